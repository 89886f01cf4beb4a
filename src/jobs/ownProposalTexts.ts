import type { ProposalStatus } from '@/core/records/projects';
import { isAr, t } from '@/core/words';
import { NEUTRAL_LABEL, proposalStatusLabel } from '@/ui/statusLabels';

/** On a project that the viewer has sent a proposal to: "Applied · Awaiting reply". */
export function appliedLine(status: ProposalStatus): string {
  const label = proposalStatusLabel(status, isAr);
  return `${t('تم التقديم', 'Applied')} · ${label === NEUTRAL_LABEL ? '' : label}`;
}

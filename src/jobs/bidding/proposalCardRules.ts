import type { Proposal, ProposalStatus } from '@/core/records/projects';
import { t } from '@/core/words';
import type { StatusTone } from '@/ui/StatusPill';

const TONES: Record<ProposalStatus, StatusTone> = {
  pending: 'active',
  shortlisted: 'open',
  accepted: 'done',
  rejected: 'danger',
  withdrawn: 'muted',
};

export function proposalTone(status: ProposalStatus): StatusTone {
  return Object.hasOwn(TONES, status) ? TONES[status] : 'muted';
}

/** The buyer may still choose it, and the seller change it. */
export function isUnderConsideration({ status }: Pick<Proposal, 'status'>): boolean {
  return status === 'pending' || status === 'shortlisted';
}

/** What the buyer has done with it so far. */
export function receiptLine({
  update_requested_at,
  viewed_at,
}: Pick<Proposal, 'update_requested_at' | 'viewed_at'>): string {
  if (update_requested_at) {
    return t(
      'طلب المشتري عرضاً محدّثاً: اضغط «تعديل العرض».',
      'The buyer asked for an updated offer: tap “Edit offer”.',
    );
  }
  return viewed_at
    ? t('اطّلع عليه المشتري', 'Viewed by the buyer')
    : t('لم يطّلع عليه المشتري بعد', 'Not viewed yet');
}

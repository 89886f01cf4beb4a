import type { Job } from '@/core/records/projects';
import { AR_UNITS, counted, t } from '@/core/words';

/** How many proposals a project has had, or has, where the server tells no more. */
export function proposalsShown({
  proposals_received,
  proposal_count,
}: Partial<Pick<Job, 'proposals_received' | 'proposal_count'>>): number {
  return proposals_received ?? proposal_count ?? 0;
}

export const proposalsCounted = (count: number) =>
  count ? counted(count, AR_UNITS.proposal, 'proposal') : t('لا عروض بعد', 'no proposals yet');

/** For its buyer, while nobody else sees it. */
export const UNDER_REVIEW = t(
  'قيد المراجعة: لن يظهر للبائعين حتى يراجعه فريق نوفيل، وعادةً خلال يوم عمل.',
  'Under review: hidden from sellers until the Nuvel team reviews it, usually within one business day.',
);

import type { Job, Proposal, ProposalStatus } from '@/core/records/projects';
import { AR_UNITS, arabicCount, counted, isAr, META_SEP, t } from '@/core/words';
import type { StatusTone } from '@/ui/StatusPill';
import { PROPOSAL_STATUS_LABELS, proposalStatusLabel } from '@/ui/statusLabels';

/** As the buyer chooses them. */
export const SORT_CHOICES = [
  { key: 'best_match', label: t('الأنسب', 'Best match') },
  { key: 'newest', label: t('الأحدث', 'Newest') },
  { key: 'bid_low', label: t('السعر: الأقل', 'Bid: low') },
  { key: 'bid_high', label: t('السعر: الأعلى', 'Bid: high') },
  { key: 'rating', label: t('التقييم', 'Rating') },
  { key: 'delivery', label: t('التسليم', 'Delivery') },
] as const;

const TONES: Partial<Record<ProposalStatus, StatusTone>> = {
  pending: 'active',
  shortlisted: 'open',
  accepted: 'done',
};

/** For the buyer, to whom a refusal is nothing bad. A status that this version doesn't know stands as it is. */
export function receivedStatus(status: ProposalStatus): { label: string; tone: StatusTone } {
  const isKnown = Object.hasOwn(PROPOSAL_STATUS_LABELS, status);
  return {
    label: isKnown ? proposalStatusLabel(status, isAr) : status,
    tone: (isKnown && TONES[status]) || 'muted',
  };
}

/** Empty when the number did not come. */
export function projectsDone(count: number | null | undefined): string {
  return count == null ? '' : counted(count, AR_UNITS.completedProject, 'project') + t('', ' done');
}

/** Why this seller is worth a look, beside the offer; empty when nothing tells. */
export const closenessLine = ({ invited, category_match }: Proposal) =>
  [
    invited && t('دعوتَه', 'You invited them'),
    category_match && t('لديه خدمة في هذا التصنيف', 'Has a service in this category'),
  ]
    .filter(Boolean)
    .join(META_SEP);

/** Null while the project takes proposals. */
export function pausedNote(job: Job | undefined): string | null {
  if (job?.status !== 'open' || job.accepting_proposals !== false) return null;
  const waiting = job.proposal_count;
  return t(
    `عندك ${arabicCount(waiting, AR_UNITS.proposal)} بانتظار ردّك، فتوقّف المشروع عن استقبال عروض جديدة. ارفض ما لن تنظر فيه ليُفتح من جديد.`,
    `New proposals are paused at ${waiting} waiting. Reject the ones you won't consider to reopen.`,
  );
}

/** Why there are no proposals. */
export function noProposals(status: Job['status'] | undefined): { title: string; body: string } {
  switch (status) {
    case 'pending_review':
      return {
        title: t('مشروعك قيد المراجعة', 'Your project is under review'),
        body: t(
          'تصل عروض الأسعار بعد نشره، وسيصلك إشعار عند أول عرض.',
          "Proposals arrive after it is published; you'll be notified at the first one.",
        ),
      };
    case 'closed':
    case 'cancelled':
    case 'completed':
      return {
        title: t('المشروع مغلق', 'This project is closed'),
        body: t('لا يستقبل عروضاً جديدة.', 'It no longer receives proposals.'),
      };
    default:
      return {
        title: t('لا توجد عروض أسعار بعد', 'No proposals yet'),
        body: t(
          'سيصلك إشعار عند وصول أول عرض سعر.',
          "You'll be notified when the first proposal arrives.",
        ),
      };
  }
}

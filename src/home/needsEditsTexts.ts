import type { HomeSummary, ListingNeedingEdits } from '@/core/records/account';
import { isAr } from '@/core/words';
import { deadlineSentence, saveAndResubmitLabel } from '@/ui/moderationWords';
import { formatCount } from '@/ui/money';

export type EditsAsked = Pick<
  HomeSummary,
  'services_needing_edits' | 'needing_edits' | 'needs_revision_service' | 'stale_draft_service'
>;

/** What the count and the list say may differ: nothing is left out. */
export function needsEditsCount({ services_needing_edits, needing_edits }: EditsAsked): number {
  return Math.max(services_needing_edits ?? 0, needing_edits?.length ?? 0);
}

export function needsEditsHeading(count: number, ar: boolean = isAr): string {
  if (ar) {
    return count === 1
      ? 'خدمة تحتاج إلى تعديلك'
      : `خدمات تحتاج إلى تعديلك: ${formatCount(count, true)}`;
  }
  return count === 1 ? 'A service needs your edits' : `${count} services need your edits`;
}

export type ListingStep = { kind: 'revision' | 'draft'; id: string; line: string };

/** The one service that is named as the seller's next step. */
export function nextListingStep(
  { needs_revision_service: revision, stale_draft_service: draft }: EditsAsked,
  ar: boolean = isAr,
): ListingStep | null {
  // A draft may have no title yet.
  const named = (title: string | null) => (title ? (ar ? ` «${title}»` : ` “${title}”`) : '');
  if (revision) {
    const line = ar
      ? `خدمتك${named(revision.title)} بانتظار تعديلاتك. نفّذ الملاحظات ثم أعد الإرسال`
      : `Your service${named(revision.title)} is waiting for your edits: make the changes, then resubmit`;
    return { kind: 'revision', id: revision.id, line };
  }
  if (!draft) return null;
  const line = ar
    ? `مسودة خدمتك${named(draft.title)} لم تُرسل للمراجعة بعد`
    : `Your draft${named(draft.title)} hasn't been sent for review yet`;
  return { kind: 'draft', id: draft.id, line };
}

/** What the card is headed with: a service is named only when it is the only one. */
export function editsTitle(asked: EditsAsked, ar: boolean = isAr): string {
  const count = needsEditsCount(asked);
  const step = nextListingStep(asked, ar);
  return count === 1 && step?.kind === 'revision' ? step.line : needsEditsHeading(count, ar);
}

export function needsEditsRowHint(
  { live_edit }: Pick<ListingNeedingEdits, 'live_edit'>,
  ar: boolean = isAr,
): string {
  const label = saveAndResubmitLabel(ar);
  if (live_edit) {
    return ar
      ? `خدمتك ما زالت منشورة. أجرِ التغييرات المطلوبة ثم اضغط «${label}».`
      : `Your service is still live. Make the requested changes, then press “${label}”.`;
  }
  return ar
    ? `المشترون لا يرونها حتى تعدّلها وتضغط «${label}».`
    : `Buyers can't see it until you edit it and press “${label}”.`;
}

/** "Last edit request · Due by 5 January, then it's archived for now" */
export function needsEditsMeta(
  { final, due_at, live_edit }: Pick<ListingNeedingEdits, 'final' | 'due_at' | 'live_edit'>,
  now: number,
  ar: boolean = isAr,
): string {
  const tail = live_edit ? { withWithdrawTail: true } : { withArchiveTail: true };
  return [
    final && (ar ? 'آخر طلب تعديل' : 'Last edit request'),
    deadlineSentence(due_at, { ar, now, ...tail }),
  ]
    .filter(Boolean)
    .join(' · ');
}

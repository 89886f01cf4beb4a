import type { Service } from '@/core/records/services';
import { AR_UNITS, counted, t } from '@/core/words';
import { deadlineSentence, roundLabel } from '@/ui/moderationWords';
import { publicPackages } from '@/ui/packageTexts';

export function isOwnerOf(service: Service, userId: string | null | undefined): boolean {
  return !!service.freelancer && service.freelancer.id === userId;
}

/** A reason with an archived service means that staff closed it, and no edit brings it back. */
export function isRejectedForGood({ status, rejection_reason }: Service): boolean {
  return status === 'rejected' || (status === 'archived' && !!rejection_reason);
}

export function lowestPrice(service: Service): number | null {
  const prices = publicPackages(service.packages).map(({ price }) => price);
  return prices.length > 0 ? Math.min(...prices) : null;
}

export function galleryImages({ images, thumbnail_url }: Service): string[] {
  if (images?.length) return images;
  return thumbnail_url ? [thumbnail_url] : [];
}

export function completedOrdersText(count: number): string {
  const orders = counted(count, AR_UNITS.completedOrder, 'order');
  return t(orders, `${orders} completed`);
}

export type ReviewerRequest = { heading: string; note: string; deadline: string | null };

/** What the reviewer asks of the whole service; the deadline counts only while it can be met. */
export function reviewerRequest(service: Service, now: number): ReviewerRequest | null {
  const { status, revision_note, revision_round, revision_due_at, revision_archived_at } = service;
  const waits = status === 'needs_revision';
  const overdue = status === 'archived' && !!revision_archived_at;
  if (!revision_note || !(waits || overdue)) return null;
  return {
    heading: roundLabel(revision_round) ?? t('طلب المراجع', "Reviewer's request"),
    note: revision_note,
    deadline: waits ? deadlineSentence(revision_due_at, { now }) : null,
  };
}

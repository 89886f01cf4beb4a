import type { Service } from '@/core/records/services';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import {
  activePendingEdit,
  needsSellerAction,
  pendingEditImageMessage,
} from '@/ui/moderationWords';
import { sentForReview } from './saveEdits';

/** A new picture may itself have begun a review; an edit that was sent back waits for its seller. */
export function tellImageAdded(next: Service, previous: Service): void {
  const title = t('أُرسلت للمراجعة', 'Sent for review');
  if (activePendingEdit(next)?.state === 'in_review') {
    // Of a paused service buyers see nothing after the review, either.
    alert({ title, message: next.status === 'paused' ? undefined : pendingEditImageMessage() });
  } else if (next.status === 'pending_review' && previous.status !== 'pending_review') {
    alert({
      title,
      message: needsSellerAction(previous)
        ? t(
            'أُرسلت للمراجعة مع صورتك الجديدة. إن كان المراجع طلب تعديلات أخرى فنفّذها الآن واحفظ، وستُضاف لنفس المراجعة.',
            'Sent for review with your new image. If the reviewer asked for other changes too, make them now and save; they join the same review.',
          )
        : sentForReview(),
    });
  }
}

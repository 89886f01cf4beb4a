import type { PendingEdit } from '@/core/records/services';
import { pendingEditBadge } from '@/ui/moderationWords';
import { ReviewPill } from '../reviews/ReviewPill';

/** Where the edit of a published service stands. */
export function PendingEditBadge({ state }: Pick<PendingEdit, 'state'>) {
  const statusKey = state === 'needs_edits' ? 'needs_revision' : 'pending_review';
  return <ReviewPill statusKey={statusKey} {...pendingEditBadge(state)} />;
}

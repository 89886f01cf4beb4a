/*
 * Turns the state of a pending edit into a ReviewPill: needs_edits selects needs_revision, any
 * other state pending_review, with texts from pendingEditBadge.
 */
import type { PendingEdit } from '@/core/records/services';
import { pendingEditBadge } from './moderationWords';
import { ReviewPill } from './ReviewPill';

/** Where the edit of a published service stands. */
export function PendingEditBadge({ state }: Pick<PendingEdit, 'state'>) {
  const statusKey = state === 'needs_edits' ? 'needs_revision' : 'pending_review';
  return <ReviewPill statusKey={statusKey} {...pendingEditBadge(state)} />;
}

import type { PendingEdit, Service } from '@/core/records/services';
import { activePendingEdit } from '@/ui/moderationWords';

/** Where a listing stands with the reviewers, and what its editor offers there. */
export type ReviewStage = {
  /** It can only be read. */
  isRejected: boolean;
  /** Archived, as the asked edits did not come in time; sending it brings it back. */
  isOverdue: boolean;
  /** The reviewers asked for edits of a listing that buyers don't see. */
  isRevision: boolean;
  isDraft: boolean;
  /** Published, be it paused: changes are reviewed before buyers see them. */
  isLive: boolean;
  pendingEdit: PendingEdit | null;
  /** The main button sends it for review. */
  canSend: boolean;
};

export function reviewStage(service: Service): ReviewStage {
  const { status } = service;
  const isArchived = status === 'archived';
  const isDraft = status === 'draft';
  const isOverdue = isArchived && !!service.revision_archived_at;
  const isRevision = status === 'needs_revision' || isOverdue;
  const pendingEdit = activePendingEdit(service);
  return {
    isRejected: status === 'rejected' || (isArchived && !!service.rejection_reason),
    isOverdue,
    isRevision,
    isDraft,
    isLive: status === 'active' || status === 'paused',
    pendingEdit,
    canSend: isDraft || isRevision || pendingEdit?.state === 'needs_edits',
  };
}

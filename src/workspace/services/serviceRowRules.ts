import type { Service } from '@/core/records/services';
import { isAr } from '@/core/words';
import {
  createNewLabel,
  hasPendingEditNeedingChanges,
  needsSellerAction,
  pendingEditActionLabel,
  reviewStatusView,
} from '@/ui/moderationWords';

/** What the seller can do with each of their services, and in which order these stand. */

type Rejectable = Pick<Service, 'status' | 'rejection_reason'>;

/** Refused for good, also when its seller has put it away since. */
export function isRejectedRow({ status, rejection_reason }: Rejectable): boolean {
  return status === 'rejected' || (status === 'archived' && Boolean(rejection_reason));
}

/** Its orders keep it from being deleted. */
export function archivesInsteadOfDelete({
  status,
  orders_count = 0,
}: Pick<Service, 'status' | 'orders_count'>): boolean {
  return ['active', 'paused', 'rejected'].includes(status) && orders_count > 0;
}

/** Put away by the seller, not for a missed deadline. */
export function sellerArchived({
  status,
  revision_archived_at,
}: Pick<Service, 'status' | 'revision_archived_at'>): boolean {
  return status === 'archived' && !revision_archived_at;
}

export const isPublished = ({ status }: Pick<Service, 'status'>): boolean =>
  status === 'active' || status === 'paused';

// ---- Order ----

function rank(service: Service): number {
  if (needsSellerAction(service)) return 0;
  return sellerArchived(service) ? 2 : 1;
}

/** What waits for the seller first, what they put away last; within these the latest change first. */
export function sortServices(services: readonly Service[]): Service[] {
  return [...services].sort((a, b) => {
    const [changedA, changedB] = [a.updated_at ?? '', b.updated_at ?? ''];
    return rank(a) - rank(b) || Number(changedB > changedA) - Number(changedA > changedB);
  });
}

// ---- Actions ----

export type MainAction = { label: string; leadsTo: 'editor' | 'new service'; filled: boolean };
export type MoreAction = 'analytics' | 'pause' | 'archive' | 'restore' | 'delete';

export type RowActions = {
  main: MainAction | null;
  second: 'analytics' | 'resume' | null;
  more: MoreAction[];
};

function mainAction(service: Service, ar: boolean): MainAction | null {
  if (isRejectedRow(service)) {
    return { label: createNewLabel(ar), leadsTo: 'new service', filled: true };
  }
  const { action } = reviewStatusView(service, ar);
  if (!action || sellerArchived(service)) return null;
  return {
    label: hasPendingEditNeedingChanges(service) ? pendingEditActionLabel(ar) : action.label,
    leadsTo: 'editor',
    filled: needsSellerAction(service) || service.status === 'draft',
  };
}

export function rowActions(service: Service, ar: boolean = isAr): RowActions {
  const { status } = service;
  const archives = archivesInsteadOfDelete(service);
  const putAway = sellerArchived(service);
  const offered: Record<MoreAction, boolean> = {
    analytics: status === 'paused',
    pause: status === 'active',
    archive: archives,
    restore: putAway && !service.rejection_reason,
    delete: status !== 'pending_review' && !archives && !putAway,
  };
  const second = { active: 'analytics', paused: 'resume' } as const;
  return {
    main: mainAction(service, ar),
    second: status === 'active' || status === 'paused' ? second[status] : null,
    more: (Object.keys(offered) as MoreAction[]).filter((action) => offered[action]),
  };
}

import { disputesApi } from '@/core/api/disputesApi';
import { reloadReads, type ServerRead, useServerRead } from '@/core/reads/serverRead';
import type { Dispute } from '@/core/records/orders';
import { useOrderPartRead } from './orderRead';

/** Null when there is none. */
export type DisputeRead = ServerRead<Dispute | null>;

/** The page asks for it only where there may be one. */
export function useOrderDispute(orderId: string, wanted = true): DisputeRead {
  return useOrderPartRead(orderId, 'dispute', wanted, () => disputesApi.getForOrder(orderId));
}

const MILESTONES = 'milestone-dispute/';

export function useMilestoneDispute(milestoneId: string): DisputeRead {
  return useServerRead(MILESTONES + milestoneId, {
    ask: () => disputesApi.getForMilestone(milestoneId),
  });
}

/** Belongs to each load of a contract, as the other party may have answered. */
export const reloadMilestoneDisputes = () => reloadReads(MILESTONES);

import type { Dispute } from '../records/orders';
import { api, bodyOf } from './client';
import { errorAnswer } from './errorBody';
import { path } from './path';

/** Most orders and milestones have no dispute: that is no failure. */
async function orNull(address: string): Promise<Dispute | null> {
  try {
    return await bodyOf(api.get<Dispute | null>(address, { mayBeEmpty: true }));
  } catch (failure) {
    if (errorAnswer(failure)?.status === 404) return null;
    throw failure;
  }
}

export const disputesApi = {
  getForOrder: (orderId: string) => orNull(path`/disputes/orders/${orderId}`),
  getForMilestone: (milestoneId: string) => orNull(path`/disputes/milestones/${milestoneId}`),
  respond: (disputeId: string, answer: { statement: string; evidence_files: string[] }) =>
    bodyOf(api.post<Dispute>(path`/disputes/${disputeId}/response`, answer)),
};

import type { BuyerRequest, BuyerRequestOffer } from '../records/projects';
import { api, bodyOf } from './client';
import { path } from './path';

export const buyerRequestsApi = {
  myRequests: () => bodyOf(api.get<BuyerRequest[]>('/buyer-requests/my')),
  getRequest: (id: string) => bodyOf(api.get<BuyerRequest>(path`/buyer-requests/${id}`)),
  cancelRequest: async (id: string): Promise<void> => {
    await api.delete(path`/buyer-requests/${id}`);
  },
  /** The owner of the request only. */
  listOffers: (id: string) =>
    bodyOf(api.get<BuyerRequestOffer[]>(path`/buyer-requests/${id}/offers`)),
  acceptOffer: (id: string, offerId: string) =>
    bodyOf(
      api.patch<{ conversation_id?: string }>(path`/buyer-requests/${id}/offers/${offerId}/accept`),
    ),
  rejectOffer: (id: string, offerId: string) =>
    bodyOf(api.patch<BuyerRequestOffer>(path`/buyer-requests/${id}/offers/${offerId}/reject`)),
};

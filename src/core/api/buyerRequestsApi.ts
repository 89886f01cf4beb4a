import type { BuyerRequest, BuyerRequestOffer } from '../records/projects';
import { api } from './client';
import { path } from './path';

export const buyerRequestsApi = {
  myRequests: async () => (await api.get<BuyerRequest[]>('/buyer-requests/my')).data,
  getRequest: async (id: string) => (await api.get<BuyerRequest>(path`/buyer-requests/${id}`)).data,
  cancelRequest: async (id: string): Promise<void> => {
    await api.delete(path`/buyer-requests/${id}`);
  },
  /** The owner of the request only. */
  listOffers: async (id: string) =>
    (await api.get<BuyerRequestOffer[]>(path`/buyer-requests/${id}/offers`)).data,
  acceptOffer: async (id: string, offerId: string) =>
    (
      await api.patch<{ conversation_id?: string }>(
        path`/buyer-requests/${id}/offers/${offerId}/accept`,
      )
    ).data,
  rejectOffer: async (id: string, offerId: string) =>
    (await api.patch<BuyerRequestOffer>(path`/buyer-requests/${id}/offers/${offerId}/reject`)).data,
};

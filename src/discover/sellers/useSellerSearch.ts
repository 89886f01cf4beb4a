import { usersApi } from '@/core/api/usersApi';
import type { FreelancerProfile } from '@/core/records/account';
import { useSearchList } from '../browse/useSearchList';
import { FREELANCER_LIST_KEY } from '../moderation/blockedSellers';

const PAGE_SIZE = 20;

export type SellerCriteria = { query: string; sort: 'rating' | 'newest'; onlineOnly: boolean };

const EVERYONE: SellerCriteria = { query: '', sort: 'rating', onlineOnly: false };

async function fetchSellers({ query, sort, onlineOnly }: SellerCriteria, asked: number) {
  const { users, page, total_pages } = await usersApi.searchFreelancers({
    q: query || undefined,
    sort_by: sort,
    online_only: onlineOnly || undefined,
    page: asked,
    page_size: PAGE_SIZE,
  });
  return { rows: users, page, totalPages: total_pages };
}

const idOf = (seller: FreelancerProfile) => seller.id;

/** What is asked for, and the sellers who fit it. */
export const useSellerSearch = () =>
  useSearchList({
    snapshotKey: FREELANCER_LIST_KEY,
    start: EVERYONE,
    fetchPage: fetchSellers,
    sellerOf: idOf,
  });

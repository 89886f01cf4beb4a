import { usersApi } from '@/core/api/usersApi';
import type { FreelancerProfile } from '@/core/records/account';
import { useAppReturn } from '@/core/tabPlace';
import { useSearchList } from '../browse/useSearchList';
import { FREELANCER_LIST_KEY } from '../moderation/blockedSellers';

const PAGE_SIZE = 20;
/** A shorter look at another app changes nothing worth asking for. */
const MIN_AWAY_MS = 2000;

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
export function useSellerSearch() {
  const search = useSearchList({
    snapshotKey: FREELANCER_LIST_KEY,
    start: EVERYONE,
    fetchPage: fetchSellers,
    sellerOf: idOf,
  });
  const { reloadQuietly } = search.feed.list;
  useAppReturn((awayMs) => awayMs > MIN_AWAY_MS && reloadQuietly());
  return search;
}

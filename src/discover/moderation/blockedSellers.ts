import { forgetListSnapshot } from '@/core/listSnapshots';
import { forgetLastKnown } from '@/core/live/lastKnown';
import { reloadReads } from '@/core/reads/serverRead';

export const SERVICE_LIST_KEY = 'service-list';
export const FREELANCER_LIST_KEY = 'freelancer-list';
export const JOB_LIST_KEY = 'job-list';
const SEARCHES = [SERVICE_LIST_KEY, FREELANCER_LIST_KEY, JOB_LIST_KEY];

const listeners = new Set<(sellerId: string) => void>();

/** Called once the server has blocked a person: nothing of theirs may come back from memory. */
export function dropSellerFromLists(sellerId: string): void {
  SEARCHES.forEach(forgetListSnapshot);
  forgetLastKnown();
  for (const listener of listeners) listener(sellerId);
  reloadSearches();
}

/** They stay as they were left, but not when somebody is blocked, or no longer: who is found changes. */
export function reloadSearches(): void {
  SEARCHES.forEach(reloadReads);
}

/** For lists that stay mounted in another tab while a person is blocked. */
export function onSellerBlocked(listener: (sellerId: string) => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { usersApi } from '@/core/api/usersApi';
import { listenAppForeground } from '@/core/appForeground';
import { onReconnect } from '@/core/connectivity';
import type { FreelancerProfile } from '@/core/records/account';
import { useListSnapshot } from '@/ui/lists/useListSnapshot';
import { FREELANCER_LIST_KEY, onSellerBlocked } from './blockedSellers';
import { createSellerList, type SellerCriteria } from './sellerList';

const TYPING_PAUSE_MS = 300;
/** A shorter look at another app changes nothing worth asking for. */
const MIN_AWAY_MS = 2000;

type SavedList = SellerCriteria & { rows: FreelancerProfile[]; page: number; totalPages: number };

/** What is asked for, and the sellers who fit it. */
export function useSellerSearch() {
  const snapshot = useListSnapshot<SavedList>(FREELANCER_LIST_KEY, ({ rows }) => rows.length > 0);
  const { restored, keep, startOver } = snapshot;
  const [text, setText] = useState(restored?.query ?? '');
  const [criteria, setCriteria] = useState<SellerCriteria>(() => ({
    query: restored?.query ?? '',
    sort: restored?.sort ?? 'rating',
    onlineOnly: restored?.onlineOnly ?? false,
  }));
  const [list] = useState(() => createSellerList(usersApi.searchFreelancers, restored));
  const state = useStore(list.store);

  // A step that changes nothing asks for nothing.
  const change = (changes: Partial<SellerCriteria>) =>
    setCriteria((held) => {
      const next = { ...held, ...changes };
      const isSame =
        next.query === held.query && next.sort === held.sort && next.onlineOnly === held.onlineOnly;
      return isSame ? held : next;
    });

  // biome-ignore lint/correctness/useExhaustiveDependencies: only the typed text starts the pause
  useEffect(() => {
    const pause = setTimeout(() => change({ query: text.trim() }), TYPING_PAUSE_MS);
    return () => clearTimeout(pause);
  }, [text]);

  useEffect(() => list.show(criteria), [list, criteria]);
  useEffect(() => list.close, [list]);
  useEffect(
    () => listenAppForeground((awayMs) => awayMs > MIN_AWAY_MS && list.refreshSilently()),
    [list],
  );
  useEffect(() => onReconnect(list.retry), [list]);
  useEffect(() => onSellerBlocked(list.drop), [list]);

  const { rows, page, totalPages, loading, generation } = state;
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a load of other rows counts
  useEffect(() => {
    if (loading) startOver();
  }, [loading]);
  useEffect(() => {
    const isWorthKeeping = rows.length > 0 && !loading;
    keep(isWorthKeeping ? { ...criteria, rows, page, totalPages } : null, generation);
  });

  return { text, setText, criteria, change, state, list, snapshot };
}

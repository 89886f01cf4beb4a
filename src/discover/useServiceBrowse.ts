import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { servicesApi } from '@/core/api/servicesApi';
import { onReconnect } from '@/core/connectivity';
import { useNavStore } from '@/core/navigation';
import type { ServiceCard } from '@/core/records/services';
import { useListSnapshot } from '@/ui/lists/useListSnapshot';
import { onSellerBlocked, SERVICE_LIST_KEY } from './blockedSellers';
import { type BrowseCriteria, EVERYTHING, sameCriteria } from './browseCriteria';
import { createServiceList } from './serviceList';

const TYPING_PAUSE_MS = 300;

type SavedList = BrowseCriteria & { items: ServiceCard[]; page: number; totalPages: number };

/** The criteria of the browse list and the rows that fit them. */
export function useServiceBrowse() {
  const pendingCategory = useNavStore((state) => state.pendingBrowseCategory);
  const snapshot = useListSnapshot<SavedList>(
    SERVICE_LIST_KEY,
    (saved) => saved.items.length > 0 && useNavStore.getState().pendingBrowseCategory === null,
  );
  const { restored, keep, startOver } = snapshot;

  const [criteria, setCriteria] = useState<BrowseCriteria>(() =>
    restored ? criteriaOf(restored) : { ...EVERYTHING, categoryId: pendingCategory },
  );
  const [firstCriteria] = useState(criteria);
  const [text, setText] = useState(criteria.query);
  const [list] = useState(() => createServiceList(servicesApi.list, restored));
  const rows = useStore(list.store);

  // A step that changes nothing asks for nothing.
  const change = (changes: Partial<BrowseCriteria>) =>
    setCriteria((held) => {
      const next = { ...held, ...changes };
      return sameCriteria(held, next) ? held : next;
    });
  const changeWithText = (changes: Partial<BrowseCriteria>) => {
    setText('');
    change({ ...changes, query: '' });
  };

  useEffect(() => list.show(criteria), [list, criteria]);
  useEffect(() => list.close, [list]);
  useEffect(() => onReconnect(list.refreshSilently), [list]);
  useEffect(
    () => onSellerBlocked((sellerId) => list.drop((row) => row.freelancer?.id === sellerId)),
    [list],
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: only the typed text starts the pause
  useEffect(() => {
    const pause = setTimeout(() => change({ query: text.trim() }), TYPING_PAUSE_MS);
    return () => clearTimeout(pause);
  }, [text]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: only a category from elsewhere counts
  useEffect(() => {
    if (pendingCategory === null) return;
    changeWithText({ ...EVERYTHING, categoryId: pendingCategory });
    useNavStore.getState().setPendingBrowseCategory(null);
  }, [pendingCategory]);

  const { items, page, totalPages, loading, generation } = rows;
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a load of other rows counts
  useEffect(() => {
    if (loading) startOver();
  }, [loading]);
  useEffect(() => {
    const worthKeeping = items.length > 0 && !loading;
    keep(worthKeeping ? { ...criteria, items, page, totalPages } : null, generation);
  });

  const startOffset = restored && criteria === firstCriteria ? restored.scrollOffset : 0;
  return { text, setText, criteria, change, changeWithText, rows, list, snapshot, startOffset };
}

function criteriaOf(saved: SavedList): BrowseCriteria {
  const { query, categoryId, subcategoryId, sortBy, minPrice, maxPrice, onlineOnly } = saved;
  return { query, categoryId, subcategoryId, sortBy, minPrice, maxPrice, onlineOnly };
}

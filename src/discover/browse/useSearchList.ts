import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { onReconnect } from '@/core/connectivity';
import type { Row } from '@/ui/lists/rowMerging';
import { useListSnapshot } from '@/ui/lists/useListSnapshot';
import { onSellerBlocked } from '../moderation/blockedSellers';
import { createSearchList, type ListPage } from './searchList';

const TYPING_PAUSE_MS = 300;

type SavedList<T, Criteria> = { criteria: Criteria; rows: T[]; page: number; totalPages: number };

type SearchListSetup<T, Criteria> = {
  /** Under which the list is remembered while its screen is away. */
  snapshotKey: string;
  /** What to begin with when nothing is remembered. */
  start: Criteria;
  /** Turns down what is remembered. */
  startsAnew?: boolean;
  fetchPage: (criteria: Criteria, page: number) => Promise<ListPage<T>>;
  persists?: boolean;
  sellerOf: (row: T) => string | undefined;
};

/**
 * A list that is searched: what is typed, what is asked for once typing pauses, and the rows that
 * fit. All of it stands as it was when the screen comes back within minutes.
 */
export function useSearchList<T extends Row, Criteria extends { query: string }>({
  snapshotKey,
  start,
  startsAnew = false,
  fetchPage,
  persists,
  sellerOf,
}: SearchListSetup<T, Criteria>) {
  const snapshot = useListSnapshot<SavedList<T, Criteria>>(
    snapshotKey,
    ({ rows }) => rows.length > 0 && !startsAnew,
  );
  const { restored, keep, startOver } = snapshot;
  const [criteria, setCriteria] = useState(restored?.criteria ?? start);
  const [firstCriteria] = useState(criteria);
  const [text, setText] = useState(criteria.query);
  const [list] = useState(() => createSearchList(fetchPage, { restored, persists }));
  const state = useStore(list.store);

  // A step that changes nothing asks for nothing.
  const change = (changes: Partial<Criteria>) =>
    setCriteria((held) => {
      const names = Object.keys(changes) as (keyof Criteria)[];
      return names.every((name) => changes[name] === held[name]) ? held : { ...held, ...changes };
    });

  // biome-ignore lint/correctness/useExhaustiveDependencies: only the typed text starts the pause
  useEffect(() => {
    const query = { query: text.trim() } as Partial<Criteria>;
    const pause = setTimeout(() => change(query), TYPING_PAUSE_MS);
    return () => clearTimeout(pause);
  }, [text]);

  useEffect(() => list.show(criteria), [list, criteria]);
  useEffect(() => list.close, [list]);
  useEffect(() => onReconnect(list.refreshSilently), [list]);
  useEffect(
    () => onSellerBlocked((sellerId) => list.drop((row) => sellerOf(row) === sellerId)),
    [list, sellerOf],
  );

  const { rows, page, totalPages, busy, generation } = state;
  const isReplaced = busy === 'initial';
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a load of other rows counts
  useEffect(() => {
    if (isReplaced) startOver();
  }, [isReplaced]);
  useEffect(() => {
    const isWorthKeeping = rows.length > 0 && !isReplaced;
    keep(isWorthKeeping ? { criteria, rows, page, totalPages } : null, generation);
  });

  const startOffset = restored && criteria === firstCriteria ? restored.scrollOffset : 0;
  return {
    text,
    setText,
    criteria,
    change,
    /** Apart from the typed text, so that typing draws no row anew. */
    feed: { state, list, snapshot, startOffset },
  };
}

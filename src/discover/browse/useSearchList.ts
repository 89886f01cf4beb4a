import { useEffect, useState } from 'react';
import { sessionNumber } from '@/core/personalMemory';
import type { LoadMode } from '@/core/reads/readValue';
import { changeRead, useServerRead } from '@/core/reads/serverRead';
import { useScreenReturn } from '@/core/tabPlace';
import { type NumberedPage, numberedPages } from '@/ui/lists/numberedPages';
import type { Row } from '@/ui/lists/rowMerging';
import { useListSnapshot } from '@/ui/lists/useListSnapshot';
import { onSellerBlocked } from '../moderation/blockedSellers';

const TYPING_PAUSE_MS = 300;

type SearchListSetup<T, Criteria> = {
  /** Under which the list is remembered while its screen is away. */
  snapshotKey: string;
  /** What to begin with when nothing is remembered. */
  start: Criteria;
  /** Turns down what is remembered. */
  startsAnew?: boolean;
  fetchPage: (criteria: Criteria, page: number, mode: LoadMode) => Promise<NumberedPage<T>>;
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
  sellerOf,
}: SearchListSetup<T, Criteria>) {
  const snapshot = useListSnapshot<{ criteria: Criteria; list: NumberedPage<T> }>(
    snapshotKey,
    () => !startsAnew,
  );
  const { restored, keep, startOver } = snapshot;
  const [criteria, setCriteria] = useState(restored?.criteria ?? start);
  const [firstCriteria] = useState(criteria);
  const [text, setText] = useState(criteria.query);

  const key = `${snapshotKey}:${JSON.stringify(criteria)}`;
  const asBefore = criteria === firstCriteria ? restored : null;
  const { value, ...list } = useServerRead(key, {
    ...numberedPages<T>((page, mode) => fetchPage(criteria, page, mode)),
    start: asBefore?.list,
    staysAsLeft: true,
  });
  // Whoever comes back from a card finds the list as they left it, and what is new joins it.
  useScreenReturn(list.reloadQuietly);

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

  useEffect(
    () =>
      onSellerBlocked((sellerId) =>
        changeRead<NumberedPage<T>>(key, (held) => ({
          ...held,
          rows: held.rows.filter((row) => sellerOf(row) !== sellerId),
        })),
      ),
    [key, sellerOf],
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: other rows are read from their top
  useEffect(() => {
    if (criteria !== firstCriteria) startOver();
  }, [criteria]);
  useEffect(() => {
    keep(value?.rows.length ? { criteria, list: value } : null, sessionNumber());
  });

  return {
    text,
    setText,
    criteria,
    change,
    /** Apart from the typed text, so that typing draws no row anew. */
    feed: {
      key,
      rows: value?.rows ?? [],
      total: value?.total ?? null,
      list,
      snapshot,
      startOffset: asBefore?.scrollOffset ?? 0,
    },
  };
}

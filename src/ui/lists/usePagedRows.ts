import { useState } from 'react';
import { createStore, useStore } from 'zustand';
import { appendPage, PAGE_SIZE } from '@/core/api/offsetPaging';

type Row = { id: string };

export type RowsPage<T> = { rows: T[]; total: number };
export type FetchPage<T> = (page: { limit: number; offset: number }) => Promise<RowsPage<T>>;

type PagedState<T> = RowsPage<T> & { loadingMore: boolean; moreError: boolean };

/** The rows of a list that the server pages by limit and offset. */
export function createPagedRows<T extends Row>(initialRows: readonly T[] = [], total?: number) {
  const store = createStore<PagedState<T>>()(() => ({
    rows: [...initialRows],
    total: total ?? initialRows.length,
    loadingMore: false,
    moreError: false,
  }));
  // Rises when the whole list is replaced: a page that was asked for before belongs to the old list.
  let generation = 0;

  return {
    store,

    /** Right also inside a callback, before the screen has redrawn. */
    loadedCount: (): number => store.getState().rows.length,

    replace(rows: readonly T[], newTotal: number): void {
      generation += 1;
      store.setState({ rows: [...rows], total: newTotal, loadingMore: false, moreError: false });
    },

    /** Changes the rows in place; removed ones lower the total, added ones never do. */
    mutate(change: (rows: T[]) => T[]): void {
      const { rows, total: oldTotal } = store.getState();
      const next = change(rows);
      const removed = Math.max(0, rows.length - next.length);
      store.setState({ rows: next, total: Math.max(next.length, oldTotal - removed) });
    },

    async loadMore(fetchPage: FetchPage<T>): Promise<void> {
      const { rows, total: known, loadingMore } = store.getState();
      if (loadingMore || rows.length >= known) return;
      const askedAt = generation;
      store.setState({ loadingMore: true, moreError: false });
      try {
        const page = await fetchPage({ limit: PAGE_SIZE, offset: rows.length });
        if (generation !== askedAt) return;
        store.setState((state) => ({
          rows: appendPage(state.rows, page.rows),
          total: page.total,
          loadingMore: false,
        }));
      } catch {
        if (generation === askedAt) store.setState({ loadingMore: false, moreError: true });
      }
    },
  };
}

export function usePagedRows<T extends Row>(initialRows?: readonly T[], initialTotal?: number) {
  const [paged] = useState(() => createPagedRows<T>(initialRows, initialTotal));
  const state = useStore(paged.store);
  return {
    ...state,
    hasMore: state.rows.length < state.total,
    loadedCount: paged.loadedCount,
    replace: paged.replace,
    mutate: paged.mutate,
    loadMore: paged.loadMore,
  };
}

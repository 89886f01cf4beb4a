import { appendPage, PAGE_SIZE, refreshLimit } from '@/core/api/offsetPaging';
import { changeRead, useServerRead } from '@/core/reads/serverRead';

type Row = { id: string };

export type RowsPage<T> = { rows: T[]; total: number };
export type FetchPage<T> = (page: { limit: number; offset: number }) => Promise<RowsPage<T>>;

/** The rows of a list that the server pages by limit and offset. */
export function usePagedRows<T extends Row>(key: string, fetchPage: FetchPage<T>) {
  const { value, ...read } = useServerRead<RowsPage<T>>(key, {
    ask: (held, mode) =>
      held && mode === 'more'
        ? withNextPage(held, fetchPage)
        : fetchPage({ limit: refreshLimit(held?.rows.length ?? 0), offset: 0 }),
    hasMore,
  });
  return {
    ...read,
    rows: value?.rows ?? [],
    total: value?.total ?? 0,
    hasMore: value !== undefined && hasMore(value),
    moreError: read.moreFailed,
    /** Changes the rows in place, without asking the server. */
    mutate: (change: (rows: T[]) => T[]) =>
      changeRead<RowsPage<T>>(key, (held) => changeRows(held, change)),
  };
}

/** For writes to a list: removed rows lower its total, added ones never do. */
export function changeRows<T>(
  { rows, total }: RowsPage<T>,
  change: (rows: T[]) => T[],
): RowsPage<T> {
  const next = change(rows);
  const removed = Math.max(0, rows.length - next.length);
  return { rows: next, total: Math.max(next.length, total - removed) };
}

function hasMore({ rows, total }: RowsPage<unknown>): boolean {
  return rows.length < total;
}

async function withNextPage<T extends Row>(
  { rows, total }: RowsPage<T>,
  fetchPage: FetchPage<T>,
): Promise<RowsPage<T>> {
  const page = await fetchPage({ limit: PAGE_SIZE, offset: rows.length });
  if (page.total < total) {
    // Rows have gone since, and those after them moved up to where nobody would look again.
    return fetchPage({ limit: refreshLimit(rows.length + PAGE_SIZE), offset: 0 });
  }
  return { rows: appendPage(rows, page.rows), total: page.total };
}

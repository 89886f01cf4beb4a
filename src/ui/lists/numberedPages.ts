import type { Reading } from '@/core/sharedRead';
import { appendUnique, mergeFreshHead, type Row } from './rowMerging';

export type NumberedPage<T> = {
  rows: T[];
  /** The last page that `rows` reaches to. */
  page: number;
  totalPages: number;
  total?: number;
};

/** For `useServerRead`: a list that the server pages by number. */
export function numberedPages<T extends Row>(
  fetchPage: (page: number) => Promise<NumberedPage<T>>,
): Pick<Reading<NumberedPage<T>>, 'ask' | 'hasMore'> {
  return {
    async ask(held, mode) {
      if (held && mode === 'more') return withNextPage(held, fetchPage);
      const head = await fetchPage(1);
      const isWhole = !held || held.page <= 1 || head.totalPages <= 1;
      if (isWhole || mode !== 'quiet') return head;
      const rows = mergeFreshHead(held.rows, head.rows);
      // What is new has pushed the held rows on to later pages.
      const page = Math.max(held.page, Math.floor(rows.length / head.rows.length));
      return { ...head, rows, page };
    },
    hasMore: ({ page, totalPages }) => page < totalPages,
  };
}

async function withNextPage<T extends Row>(
  { rows, page, total = 0 }: NumberedPage<T>,
  fetchPage: (page: number) => Promise<NumberedPage<T>>,
): Promise<NumberedPage<T>> {
  const next = await fetchPage(page + 1);
  // Where rows have gone since, those after them moved up to the page before.
  const movedUp = (next.total ?? total) < total ? (await fetchPage(page)).rows : [];
  return { ...next, rows: appendUnique(appendUnique(rows, movedUp), next.rows) };
}

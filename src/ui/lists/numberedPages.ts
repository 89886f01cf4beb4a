import type { LoadMode, Reading } from '@/core/reads/readValue';
import { appendUnique, type Row, refreshHead } from './rowMerging';

export type NumberedPage<T> = {
  rows: T[];
  /** The last page that `rows` reaches to. */
  page: number;
  totalPages: number;
  total?: number;
};
type FetchPage<Page> = (page: number, mode: LoadMode) => Promise<Page>;

/**
 * For `useServerRead`: a list that the server pages by number. `joinHead` lays a newly read first
 * page over the rows that are held; `isListed` is false for held rows that the server's list no
 * longer has.
 */
export function numberedPages<T extends Row, Page extends NumberedPage<T> = NumberedPage<T>>(
  fetchPage: FetchPage<Page>,
  joinHead: (rows: T[], head: T[], pages: number) => T[] = refreshHead,
  isListed: (row: T) => boolean = () => true,
) {
  return {
    async ask(held, mode) {
      if (held && mode === 'more') return withNextPage<T, Page>(held, fetchPage);
      const head = await fetchPage(1, mode);
      if (!held || mode !== 'quiet' || head.totalPages <= 1) return head;
      const rows = joinHead(held.rows, head.rows, held.page);
      // What is new has pushed the held rows on to later pages; where rows have gone, those after them
      // have moved up to pages that were read before.
      const listed = rows.filter(isListed).length;
      const pushedTo = Math.max(held.page, Math.floor(listed / head.rows.length));
      const gone = Math.max(0, (held.total ?? 0) - (head.total ?? 0));
      const page = Math.max(1, pushedTo - Math.ceil(gone / head.rows.length));
      return { ...head, rows, page };
    },
    hasMore: ({ page, totalPages }) => page < totalPages,
  } satisfies Reading<Page>;
}

async function withNextPage<T extends Row, Page extends NumberedPage<T>>(
  { rows, page, total = 0 }: Page,
  fetchPage: FetchPage<Page>,
): Promise<Page> {
  const next = await fetchPage(page + 1, 'more');
  // Where rows have gone since, those after them moved up to the page before.
  const movedUp = (next.total ?? total) < total ? (await fetchPage(page, 'more')).rows : [];
  return { ...next, rows: appendUnique(appendUnique(rows, movedUp), next.rows) };
}

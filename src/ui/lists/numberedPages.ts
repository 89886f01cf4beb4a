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
      // What is new has pushed the held rows on to later pages.
      const listed = rows.filter(isListed).length;
      const page = Math.max(held.page, Math.floor(listed / head.rows.length));
      // Where so many have gone that there are fewer pages, the last one still holds what wasn't read.
      const hadMore = held.page < held.totalPages;
      return { ...head, rows, page: hadMore ? Math.min(page, head.totalPages - 1) : page };
    },
    hasMore: ({ page, totalPages }) => page < totalPages,
  } satisfies Reading<Page>;
}

async function withNextPage<T extends Row, Page extends NumberedPage<T>>(
  { rows, page }: Page,
  fetchPage: FetchPage<Page>,
): Promise<Page> {
  const [last, next] = await Promise.all([
    page > 0 ? fetchPage(page, 'more').catch(() => undefined) : undefined,
    fetchPage(page + 1, 'more'),
  ]);
  // Where rows have gone since, those after them have moved up to the end of the page before.
  const held = new Set(rows.map(({ id }) => id));
  const movedUp = last?.rows.slice(last.rows.findLastIndex(({ id }) => held.has(id)) + 1) ?? [];
  return { ...next, rows: appendUnique([...rows, ...movedUp], next.rows) };
}

import type { LoadMode, Reading } from '@/core/reads/readValue';
import type { NumberedPage } from './numberedPages';
import { appendUnique, type Row } from './rowMerging';

const PAGE_SIZE = 20;

type Paging = { page: number; page_size: number };
type Answer<T> = { rows: T[]; page: number; total_pages: number };

/**
 * For `useServerRead`: a list of projects, proposals or contracts. Others add, withdraw and change them
 * at any time, so that rows move from page to page: a quiet look asks for all the pages that are held.
 */
export function heldPages<T extends Row>(ask: (paging: Paging) => Promise<Answer<T>>) {
  return {
    async ask(held, mode) {
      const pages = await Promise.all(
        pagesFor(mode, held?.page ?? 1).map((page) => ask({ page, page_size: PAGE_SIZE })),
      );
      const { page, total_pages } = pages.at(-1)!;
      const before = mode === 'more' && held ? held.rows : [];
      const rows = pages.reduce<T[]>((all, next) => appendUnique(all, next.rows), before);
      return { rows, page, totalPages: total_pages };
    },
    hasMore: ({ page, totalPages }) => page < totalPages,
  } satisfies Reading<NumberedPage<T>>;
}

function pagesFor(mode: LoadMode, last: number): number[] {
  // Where rows have left, those after them moved up to the end of the page before.
  if (mode === 'more') return [last, last + 1];
  return mode === 'quiet' ? Array.from({ length: last }, (_, at) => at + 1) : [1];
}

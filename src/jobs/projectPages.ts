import { type NumberedPage, numberedPages } from '@/ui/lists/numberedPages';
import { appendUnique, type Row } from '@/ui/lists/rowMerging';

const PAGE_SIZE = 20;

type Paging = { page: number; page_size: number };
type Answer<T> = { rows: T[]; page: number; total_pages: number; total?: number };

/** For `useServerRead`: a list of projects or proposals, whose rows may leave it at any time. */
export function projectPages<T extends Row>(ask: (paging: Paging) => Promise<Answer<T>>) {
  const fetchPage = async (page: number): Promise<NumberedPage<T>> => {
    const { total_pages, ...answer } = await ask({ page, page_size: PAGE_SIZE });
    return { ...answer, totalPages: total_pages };
  };
  const pages = numberedPages<T>(fetchPage, underFreshHead);
  return {
    ...pages,
    ask: async (held, mode) =>
      pages.ask(held && mode === 'more' ? await withoutGap(held, fetchPage) : held, mode),
  } satisfies typeof pages;
}

/** Where rows have left, those after them moved up: the next page would begin too late. */
async function withoutGap<T extends Row>(
  held: NumberedPage<T>,
  fetchPage: (page: number) => Promise<NumberedPage<T>>,
): Promise<NumberedPage<T>> {
  if (held.rows.length >= held.page * PAGE_SIZE) return held;
  const lastPage = await fetchPage(held.page);
  return { ...held, rows: appendUnique(held.rows, lastPage.rows) };
}

/** The fresh first page stands for all the rows down to its last one: what it lacks is gone. */
function underFreshHead<T extends Row>(rows: T[], head: T[]): T[] {
  const last = rows.findIndex(({ id }) => id === head.at(-1)?.id);
  return appendUnique(head, rows.slice(last + 1));
}

import type { Reading } from '@/core/reads/readValue';
import type { SupportTicket, SupportTicketPage } from '@/core/records/support';
import { appendUnique, mergeFreshHead } from '@/ui/lists/rowMerging';

export const SUPPORT_INBOX_PAGE_SIZE = 20;

export type HeldQueue = {
  /** With tickets that have left the tab since the last full load. */
  rows: SupportTicket[];
  total: number;
  /** So many of the server's list, counted from its beginning, are surely among the rows. */
  reached: number;
};

type FetchPage = (page: number) => Promise<Pick<SupportTicketPage, 'conversations' | 'total'>>;

/**
 * For `useServerRead`: a queue out of which colleagues take tickets while it is read. Those behind
 * them move up, into pages that were loaded before: the next page begins where nobody is skipped.
 */
export function queuePages(fetchPage: FetchPage) {
  return {
    async ask(held, mode) {
      if (held && mode === 'more') return withMore(held, fetchPage);
      const { conversations: head, total } = await fetchPage(1);
      const isLong = held && held.rows.length > SUPPORT_INBOX_PAGE_SIZE;
      if (!isLong || mode !== 'quiet') return { rows: head, total, reached: head.length };
      const last = head.at(-1)?.id;
      // Without a ticket in common there may be others between the new page and the held rows.
      const joins = held.rows.some(({ id }) => id === last);
      const left = Math.max(0, held.total - total);
      return {
        rows: mergeFreshHead(held.rows, head),
        total,
        reached: joins ? Math.max(head.length, held.reached - left) : head.length,
      };
    },
    hasMore: ({ reached, total }) => reached < total,
  } satisfies Reading<HeldQueue>;
}

async function withMore(held: HeldQueue, fetchPage: FetchPage): Promise<HeldQueue> {
  let { rows, total, reached } = held;
  while (reached < total) {
    const begin = reached - (reached % SUPPORT_INBOX_PAGE_SIZE);
    const answer = await fetchPage(begin / SUPPORT_INBOX_PAGE_SIZE + 1);
    const left = Math.max(0, total - answer.total);
    total = answer.total;
    if (reached - left < begin) {
      reached = Math.max(0, reached - left);
      continue;
    }
    const { conversations } = answer;
    const grown = appendUnique(rows, conversations);
    reached = conversations.length > 0 ? begin + conversations.length : total;
    if (grown.length > rows.length) return { rows: grown, total, reached };
    rows = grown;
  }
  return { rows, total, reached };
}

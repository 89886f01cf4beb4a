import { useEffect, useRef } from 'react';
import { messagesApi } from '@/core/api/messagesApi';
import { changeRead, useServerRead } from '@/core/reads/serverRead';
import type { Message } from '@/core/records/messages';
import { markConversationRead } from '../inbox/heldInbox';
import { isThreadRead, untilThreadIsRead, useThreadReader } from './threadReaders';
import {
  addedRows,
  type ThreadSnapshot,
  threadRows,
  trimSnapshot,
  withLivePage,
  withOlderPage,
} from './threadRows';

export const THREAD_FIRST_PAGE_SIZE = 50;
/** So many conversations keep their older rows after they were left; the others their first page. */
export const MAX_CACHED_THREADS = 5;

const historyKey = (conversationId: string) => `thread:${conversationId}`;

export type PageNews = {
  /** Messages that were not there before. */
  added: Message[];
  askedAt: number;
  /** Somebody asked for it. */
  isAwaited: boolean;
};

/**
 * The messages of a conversation: the server's first page, which is loaded again and again, and the
 * older ones, which the person pulls in page by page. They are remembered until the session ends.
 */
export function useThreadHistory(
  conversationId: string,
  onPage: (news: PageNews) => void = () => {},
) {
  useThreadReader(conversationId);
  useLeftThread(conversationId);
  /** When the newest messages were last asked for; 0: never. */
  const askedAt = useRef(0);

  const { value, ...read } = useServerRead<ThreadSnapshot>(historyKey(conversationId), {
    keptMs: Number.POSITIVE_INFINITY,
    hasMore: ({ hasMore }) => hasMore,
    async ask(held, mode) {
      if (mode === 'more' && held?.cursor) {
        const { created_at, id } = held.cursor;
        const before = { before_created_at: created_at, before_id: id };
        return withOlderPage(held, await messagesApi.getMessages(conversationId, before));
      }
      if (held && !isThreadRead(conversationId)) return held;
      await untilThreadIsRead(conversationId);
      askedAt.current = Date.now();
      const page = await messagesApi.getMessages(conversationId, {
        page: 1,
        page_size: THREAD_FIRST_PAGE_SIZE,
      });
      markConversationRead(conversationId);
      const fresh = withLivePage(held, page);
      onPage({
        added: addedRows(held?.live ?? [], fresh.live),
        askedAt: askedAt.current,
        isAwaited: mode !== 'quiet',
      });
      return fresh;
    },
  });

  return {
    ...read,
    askedAt,
    /** Oldest first; undefined as long as nothing is known. */
    rows: value && threadRows(value.older, value.live),
    ...(value
      ? {
          hasMore: value.hasMore,
          loadingOlder: read.loadingMore,
          failed: read.moreFailed,
          loadOlder: read.moreFailed ? read.retryMore : read.loadMore,
        }
      : // A message that waits to be sent is shown alone; above it all others are missing.
        {
          hasMore: true,
          loadingOlder: read.loading,
          failed: read.error !== null,
          loadOlder: read.reload,
        }),
  };
}

export type ThreadHistory = ReturnType<typeof useThreadHistory>;

/** Changes what is held of a conversation; see `changeRead`. */
export function changeThread(
  conversationId: string,
  change: (held: ThreadSnapshot) => ThreadSnapshot,
  how?: { isNews: boolean },
): void {
  changeRead(historyKey(conversationId), change, how);
}

/** The conversations that were left, the last one first. */
let left: string[] = [];

/** Bounds what stays in memory of conversations that nobody looks at. */
function useLeftThread(conversationId: string): void {
  useEffect(() => {
    left = left.filter((id) => id !== conversationId);
    return () => {
      const trim = (id: string, max?: number) =>
        changeThread(id, (held) => trimSnapshot(held, max), { isNews: true });
      trim(conversationId);
      left = [conversationId, ...left];
      for (const id of left.splice(MAX_CACHED_THREADS)) trim(id, 0);
    };
  }, [conversationId]);
}

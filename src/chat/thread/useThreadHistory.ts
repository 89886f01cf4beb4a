import { useEffect, useRef } from 'react';
import { messagesApi } from '@/core/api/messagesApi';
import type { Message } from '@/core/records/messages';
import { changeRead, useServerRead } from '@/core/serverRead';
import { markConversationRead } from '../inbox/heldInbox';
import { isThreadRead, untilThreadIsRead, useThreadReader } from './threadReaders';
import {
  addedRows,
  patchRows,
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

type PageNews = {
  /** Messages that were not there before. */
  added: Message[];
  /** Nothing of the conversation was known before. */
  isFirst: boolean;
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
  /** When the newest messages were last asked for; 0: never, or to be asked again soon. */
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
        isFirst: !held,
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
    hasMore: value?.hasMore ?? false,
    loadingOlder: read.loadingMore,
    failed: read.moreFailed,
    loadOlder: read.moreFailed ? read.retryMore : read.loadMore,
    patch: (change: (row: Message) => Message) => patchThread(conversationId, change),
  };
}

export type ThreadHistory = ReturnType<typeof useThreadHistory>;

/** Changes what is held of a conversation, without asking the server. */
export function changeThread(
  conversationId: string,
  change: (held: ThreadSnapshot) => ThreadSnapshot,
): void {
  changeRead<ThreadSnapshot>(historyKey(conversationId), change);
}

export function patchThread(conversationId: string, change: (row: Message) => Message): void {
  changeThread(conversationId, (held) => patchRows(held, change));
}

/** The conversations that were left, the last one first. */
let left: string[] = [];

/** Bounds what stays in memory of conversations that nobody looks at. */
function useLeftThread(conversationId: string): void {
  useEffect(() => {
    left = left.filter((id) => id !== conversationId);
    return () => {
      changeThread(conversationId, (held) => trimSnapshot(held));
      left = [conversationId, ...left];
      for (const id of left.splice(MAX_CACHED_THREADS)) {
        changeThread(id, (held) => trimSnapshot(held, 0));
      }
    };
  }, [conversationId]);
}

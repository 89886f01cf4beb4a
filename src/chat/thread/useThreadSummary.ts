import { useRef, useState } from 'react';
import { messagesApi } from '@/core/api/messagesApi';
import { changeRead, useServerRead } from '@/core/reads/serverRead';
import type { Conversation } from '@/core/records/messages';
import { orderStatusAfterLines } from '../events/orderEventPreviews';
import { deriveHeaderInfo, summaryAfterOrderStatus } from './headerRules';
import { takeHeaderSeed } from './headerSeed';
import type { PageNews } from './useThreadHistory';

const summaryKey = (conversationId: string) => `thread-summary:${conversationId}`;

/** Whom a conversation is with, what it is about, and whether it is open. */
export function useThreadSummary(conversationId: string) {
  const [seed] = useState(() => takeHeaderSeed(conversationId));
  const cameAt = useRef(Number.POSITIVE_INFINITY);
  const { value, loading, reloadQuietly } = useServerRead<Conversation>(
    summaryKey(conversationId),
    {
      async ask() {
        const summary = await messagesApi.getConversationSummary(conversationId);
        cameAt.current = Date.now();
        return summary;
      },
    },
  );
  const summary = value ?? seed;
  const header = summary && deriveHeaderInfo(summary);
  return {
    header,
    /**
     * With each load of the messages: a new line on a dispute closes or opens the conversation at
     * once, unless the summary is newer. As a dispute may also end without a line, the server has the
     * last word.
     */
    check({ added, askedAt }: Pick<PageNews, 'added' | 'askedAt'>) {
      const status = orderStatusAfterLines(added);
      if (status && askedAt > cameAt.current) {
        changeRead<Conversation>(summaryKey(conversationId), (held) =>
          summaryAfterOrderStatus(held, status),
        );
      }
      // The first answer may be on its way still.
      if (loading) return;
      if (status || !value || header?.lockMessage) reloadQuietly();
    },
  };
}

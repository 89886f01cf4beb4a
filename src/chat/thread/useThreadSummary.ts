import { useState } from 'react';
import { messagesApi } from '@/core/api/messagesApi';
import type { Conversation, Message } from '@/core/records/messages';
import { changeRead, useServerRead } from '@/core/serverRead';
import { orderStatusAfterLines } from '../events/orderEventPreviews';
import { deriveHeaderInfo, summaryAfterOrderStatus } from './headerRules';
import { takeHeaderSeed } from './headerSeed';

const summaryKey = (conversationId: string) => `thread-summary:${conversationId}`;

/** Whom a conversation is with, what it is about, and whether it is open. */
export function useThreadSummary(conversationId: string) {
  const [seed] = useState(() => takeHeaderSeed(conversationId));
  const { value, reloadQuietly } = useServerRead<Conversation>(summaryKey(conversationId), {
    ask: () => messagesApi.getConversationSummary(conversationId),
  });
  const summary = value ?? seed;
  const header = summary && deriveHeaderInfo(summary);
  return {
    header,
    /** With each load of the messages: a lock may end without a line that tells of it. */
    check() {
      if (!value || header?.lockMessage) reloadQuietly();
    },
  };
}

/** Lines that came in while the conversation was known close or open it at once. */
export function noteOrderLines(conversationId: string, lines: readonly Message[]): void {
  const status = orderStatusAfterLines(lines);
  if (!status) return;
  changeRead<Conversation>(summaryKey(conversationId), (held) =>
    summaryAfterOrderStatus(held, status),
  );
}

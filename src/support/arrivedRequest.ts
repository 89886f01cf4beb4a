import { messagesApi } from '@/core/api/messagesApi';
import type { Conversation } from '@/core/records/messages';

/** The phone's clock may be this far from the server's. */
const CLOCKS_APART_MS = 5 * 60 * 1000;

/**
 * The conversation that a request to support has begun although its answer was lost; null when it
 * did not arrive. Sent once more, it would begin a second one.
 */
export async function findArrivedRequest(
  words: string,
  since: number,
): Promise<Conversation | null> {
  const { conversations } = await messagesApi.listConversations();
  const newest = conversations.find(({ conversation_type }) => conversation_type === 'support');
  if (!newest) return null;
  const { messages } = await messagesApi.getMessages(newest.id);
  const hasArrived = messages.some(
    ({ content, created_at }) =>
      content === words && Date.parse(created_at) > since - CLOCKS_APART_MS,
  );
  return hasArrived ? newest : null;
}

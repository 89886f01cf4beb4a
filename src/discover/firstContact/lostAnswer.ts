import { api } from '@/core/api/client';
import { type ConversationPage, messagesApi } from '@/core/api/messagesApi';
import type { Conversation } from '@/core/records/messages';
import type { MessageContext } from './firstMessage';

/** A message that was sent without an answer: it may have arrived all the same. */
export type UnansweredMessage = { content: string; firstTriedAt: number };

/** The server dates its answers in whole seconds. */
const DATE_STEP_MS = 1000;

/** The conversation that holds such a message already, if there is one. */
export async function findArrived(
  recipientId: string,
  context: MessageContext,
  { content, firstTriedAt }: UnansweredMessage,
): Promise<Conversation | undefined> {
  const { serviceId, jobId, orderId } = context;
  const isLinked = Boolean(jobId || orderId);
  const [{ data, headers }, aboutService] = await Promise.all([
    api.get<ConversationPage>('/messages/conversations'),
    // A conversation tells only the title of its service.
    serviceId && !isLinked ? messagesApi.lookupPreOrderConversation(recipientId, serviceId) : null,
  ]);
  const isAboutIt = ({ id, service, job, order }: Conversation) => {
    if (orderId) return order?.id === orderId;
    if (jobId) return job?.id === jobId;
    return aboutService ? id === aboutService.conversation_id : !service && !job && !order;
  };

  // Two ages, each by one clock: the phone's may be wrong.
  const now = Date.now();
  const serverNow = Date.parse(headers.date) || now;
  const ageLimit = now - firstTriedAt + DATE_STEP_MS;
  const isNewEnough = ({ last_message_at }: Conversation) =>
    last_message_at !== null && serverNow - Date.parse(last_message_at) <= ageLimit;

  return data.conversations.find(
    (one) =>
      one.other_user?.id === recipientId &&
      one.last_message_text === content &&
      isAboutIt(one) &&
      isNewEnough(one),
  );
}

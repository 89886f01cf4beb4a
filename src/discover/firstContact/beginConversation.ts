import { api } from '@/core/api/client';
import { type ConversationPage, type FirstMessage, messagesApi } from '@/core/api/messagesApi';
import { makeOnce, type NoteTry } from '@/core/reads/sendOnce';
import type { Conversation } from '@/core/records/messages';

/** The server dates its answers in whole seconds. */
const DATE_STEP_MS = 1000;

/** Sends somebody a first message, once: where the answer is lost, the inbox tells if it arrived. */
export function beginConversation(message: FirstMessage, noteTry: NoteTry): Promise<Conversation> {
  const { before, isAgain } = noteTry(Date.now());
  return makeOnce(
    `first-message:${JSON.stringify(message)}`,
    () => findArrived(message, before),
    () => messagesApi.startConversation(message),
    isAgain,
  );
}

/** The conversation that holds such a message already, if there is one. */
export async function findArrived(
  message: FirstMessage,
  firstTriedAt: number,
): Promise<Conversation | undefined> {
  const { recipient_id, service_id, job_id, order_id, initial_message } = message;
  const isLinked = Boolean(job_id || order_id);
  const [{ data, headers }, aboutService] = await Promise.all([
    api.get<ConversationPage>('/messages/conversations'),
    // A conversation tells only the title of its service.
    service_id && !isLinked
      ? messagesApi.lookupPreOrderConversation(recipient_id, service_id)
      : null,
  ]);
  const isAboutIt = ({ id, service, job, order }: Conversation) => {
    if (order_id) return order?.id === order_id;
    if (job_id) return job?.id === job_id;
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
      one.other_user?.id === recipient_id &&
      one.last_message_text === initial_message &&
      isAboutIt(one) &&
      isNewEnough(one),
  );
}

import { type FirstMessage, messagesApi } from '@/core/api/messagesApi';
import { makeOnce, type NoteTry } from '@/core/reads/sendOnce';
import type { Conversation } from '@/core/records/messages';
import { findBegunConversation } from '@/core/sentMessages';

/** Sends somebody a first message, once: where the answer is lost, the inbox tells if it arrived. */
export function beginConversation(message: FirstMessage, noteTry: NoteTry): Promise<Conversation> {
  const { before, mayRepeat } = noteTry(Date.now());
  return makeOnce(
    `first-message:${JSON.stringify(message)}`,
    () => findArrived(message, before),
    () => messagesApi.startConversation(message),
    mayRepeat,
  );
}

/** The conversation that holds such a message already, if there is one. */
export async function findArrived(
  { recipient_id, service_id, job_id, order_id, initial_message }: FirstMessage,
  firstTriedAt: number,
): Promise<Conversation | undefined> {
  const isLinked = Boolean(job_id || order_id);
  // A conversation tells only the title of its service.
  const aboutService =
    service_id && !isLinked
      ? await messagesApi.lookupPreOrderConversation(recipient_id, service_id)
      : null;
  return findBegunConversation(initial_message, firstTriedAt, (one) => {
    const { id, other_user, service, job, order } = one;
    if (other_user?.id !== recipient_id) return false;
    if (order_id) return order?.id === order_id;
    if (job_id) return job?.id === job_id;
    return aboutService ? id === aboutService.conversation_id : !service && !job && !order;
  });
}

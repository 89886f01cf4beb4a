import { newClientMsgId } from '@/chat/thread/newSend';
import { onOwnerGone } from '@/core/personalMemory';

type Try = { words: string; clientMsgId: string };

/** The reply that was sent last in each ticket, and is not known to have arrived. */
const tries = new Map<string, Try>();
onOwnerGone(() => tries.clear());

/** The same for the same words, also after another screen: the server takes them once. */
export function clientMsgIdFor(ticketId: string, words: string): string {
  const last = tries.get(ticketId);
  if (last?.words === words) return last.clientMsgId;
  const clientMsgId = newClientMsgId();
  tries.set(ticketId, { words, clientMsgId });
  return clientMsgId;
}

export function noteReplyArrived(ticketId: string): void {
  tries.delete(ticketId);
}

import { newClientMsgId } from '@/chat/thread/newSend';
import { onOwnerGone } from '@/core/personalMemory';
import { deviceList } from '@/device/deviceList';

/** The reply that was sent last in a ticket, and is not known to have arrived. */
type Try = { ticketId: string; words: string; clientMsgId: string };

/** Kept as long as their words, which wait among the chat's drafts, also after the app's end. */
const tries = deviceList('support-replies.v1', readTry, { forgetOn: onOwnerGone });

/** The same for the same words, also after another screen: the server takes them once. */
export function clientMsgIdFor(ticketId: string, words: string): string {
  const last = tries.store.getState().find((one) => one.ticketId === ticketId);
  if (last?.words === words) return last.clientMsgId;
  const clientMsgId = newClientMsgId();
  tries.change((held) => [...othersThan(ticketId, held), { ticketId, words, clientMsgId }]);
  return clientMsgId;
}

export function noteReplyArrived(ticketId: string): void {
  tries.change((held) => othersThan(ticketId, held));
}

const othersThan = (ticketId: string, held: readonly Try[]) =>
  held.filter((one) => one.ticketId !== ticketId);

function readTry(stored: unknown): Try | null {
  const { ticketId, words, clientMsgId } = (stored ?? {}) as Partial<Try>;
  return ticketId && words && clientMsgId ? { ticketId, words, clientMsgId } : null;
}

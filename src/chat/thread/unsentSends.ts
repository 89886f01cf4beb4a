import { useStore } from 'zustand';
import { useShallow } from 'zustand/react/shallow';
import { onOwnerGone, onSessionEnd } from '@/core/personalMemory';
import { deviceList } from '@/device/deviceList';
import { chatDraftsRead, getChatDraft, saveChatDraft } from '../composer/chatDrafts';
import { typedText } from '../messages/messageKinds';
import type { UnsentSend } from './sendRules';

/** In the order of sending, for all conversations; each change is on the device at once. */
const { store, change, read } = deviceList('chat-unsent.v1', readSend, { forgetOn: onOwnerGone });

/** The messages of a conversation that the server does not have yet. */
export function useUnsentSends(conversationId: string): UnsentSend[] {
  return useStore(
    store,
    useShallow((sends) => sends.filter((one) => one.conversationId === conversationId)),
  );
}

export function unsentSends(conversationId: string): UnsentSend[] {
  return store.getState().filter((one) => one.conversationId === conversationId);
}

export function keepSend(send: UnsentSend): void {
  change((sends) => [...sends, send]);
}

export function markSend(
  tempId: string,
  mark: Partial<Pick<UnsentSend, 'state' | 'messageId'>>,
): void {
  change((sends) => sends.map((one) => (one.tempId === tempId ? { ...one, ...mark } : one)));
}

/** Sent, or given up. */
export function dropSend(tempId: string): void {
  change((sends) => sends.filter((one) => one.tempId !== tempId));
}

/** The server has taken a message, which therefore is none of those that still wait. */
export function noteArrived(tempId: string, messageId: string): void {
  change((sends) => {
    const own = sends.find((one) => one.tempId === tempId);
    return sends
      .filter((one) => one !== own)
      .map((one) =>
        one.conversationId === own?.conversationId
          ? { ...one, others: [...one.others, messageId] }
          : one,
      );
  });
}

// No answer will reach them any more.
onSessionEnd(() => change((sends) => sends.map(waiting)));

const waiting = (send: UnsentSend): UnsentSend => ({ ...send, state: 'failed' });

// The app may have ended before the emptied composer was written down.
void Promise.all([read, chatDraftsRead]).then(() => {
  for (const { conversationId, state, message, attachments } of store.getState()) {
    const draft = getChatDraft(conversationId);
    const isSame =
      draft?.text.trim() === typedText(message) && draft.attachments.length === attachments.length;
    if (state === 'failed' && isSame) saveChatDraft(conversationId, { text: '', attachments: [] });
  }
});

/** What the run before could not bring to its end waits for the person. */
function readSend(stored: unknown): UnsentSend | null {
  const send = stored as Partial<UnsentSend> | null;
  const isWhole =
    typeof send?.tempId === 'string' &&
    typeof send.conversationId === 'string' &&
    typeof send.clientMsgId === 'string' &&
    typeof send.message?.id === 'string' &&
    typeof send.message.content === 'string' &&
    Array.isArray(send.message.attachments) &&
    Array.isArray(send.others);
  return isWhole ? waiting(send as UnsentSend) : null;
}

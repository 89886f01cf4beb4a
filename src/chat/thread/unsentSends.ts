import { useStore } from 'zustand';
import { useShallow } from 'zustand/react/shallow';
import { createStore } from 'zustand/vanilla';
import { onOwnerGone, onSessionEnd } from '@/core/personalMemory';
import { deviceValue } from '@/device/deviceValue';
import { getChatDraft, hydrateChatDrafts, saveChatDraft } from '../composer/chatDrafts';
import { typedText } from '../messages/messageKinds';
import type { UnsentSend } from './sendRules';

const kept = deviceValue('chat-unsent.v1', storedSends);

/** In the order of sending, for all conversations; each change is on the device at once. */
const store = createStore<{ sends: UnsentSend[] }>()(() => ({ sends: [] }));

/** Moves with each wipe, so that a load from before it brings nothing back. */
let generation = 0;
const loaded = load();

/** The messages of a conversation that the server does not have yet. */
export function useUnsentSends(conversationId: string): UnsentSend[] {
  return useStore(
    store,
    useShallow(({ sends }) => sends.filter((one) => one.conversationId === conversationId)),
  );
}

export function unsentSends(conversationId: string): UnsentSend[] {
  return store.getState().sends.filter((one) => one.conversationId === conversationId);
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

/** Their person is gone from this phone. */
export function clearUnsentSends(): Promise<unknown> {
  generation += 1;
  store.setState({ sends: [] });
  return kept.forget();
}
onOwnerGone(clearUnsentSends);

// No answer will reach them any more.
onSessionEnd(() => change((sends) => sends.map(waiting)));

const waiting = (send: UnsentSend): UnsentSend => ({ ...send, state: 'failed' });

function change(update: (sends: UnsentSend[]) => UnsentSend[]): void {
  store.setState(({ sends }) => ({ sends: update(sends) }));
  void persist();
}

async function persist(): Promise<void> {
  const own = generation;
  // Before the stored ones are there, a write would wipe them.
  await loaded;
  if (own !== generation) return;
  const { sends } = store.getState();
  await (sends.length > 0 ? kept.write(sends) : kept.forget());
}

/** What the run before could not bring to its end waits for the person. */
async function load(): Promise<void> {
  const own = generation;
  const [stored] = await Promise.all([kept.read(), hydrateChatDrafts()]);
  if (own !== generation) return;
  const sends = (stored ?? []).map(waiting);
  for (const send of sends) removeFromDraft(send);
  store.setState((now) => ({ sends: [...sends, ...now.sends] }));
}

/** The app may have ended before the emptied composer was written down. */
function removeFromDraft({ conversationId, message, attachments }: UnsentSend): void {
  const draft = getChatDraft(conversationId);
  const isSame =
    draft?.text.trim() === typedText(message) && draft.attachments.length === attachments.length;
  if (isSame) saveChatDraft(conversationId, { text: '', attachments: [] });
}

function storedSends(stored: string): UnsentSend[] | null {
  const list: unknown = JSON.parse(stored);
  return Array.isArray(list) ? list.filter(isSend) : null;
}

function isSend(value: unknown): value is UnsentSend {
  const send = value as Partial<UnsentSend> | null;
  return (
    typeof send?.tempId === 'string' &&
    typeof send.conversationId === 'string' &&
    typeof send.clientMsgId === 'string' &&
    typeof send.message?.id === 'string' &&
    typeof send.message.content === 'string' &&
    Array.isArray(send.message.attachments) &&
    Array.isArray(send.others)
  );
}

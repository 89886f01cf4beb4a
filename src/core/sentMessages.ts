import { api } from './api/client';
import { type ConversationPage, messagesApi } from './api/messagesApi';
import type { Conversation, Message } from './records/messages';

/** The server dates its answers in whole seconds. */
const DATE_STEP_MS = 1000;

/** The message that `isIt` tells, if it was written since, however much has come after it. */
export async function findMessage(
  conversationId: string,
  since: number,
  isIt: (message: Message) => boolean,
): Promise<Message | undefined> {
  const isNew = ({ created_at }: Message) => Date.parse(created_at) >= since;
  let page = await messagesApi.getMessages(conversationId);
  for (;;) {
    const found = page.messages.find((one) => isNew(one) && isIt(one));
    const { next_before_created_at: before_created_at, next_before_id: before_id } = page;
    const isEnd = !before_created_at || !before_id || !page.messages.every(isNew);
    if (found || isEnd || page.messages.length === 0) return found;
    page = await messagesApi.getMessages(conversationId, { before_created_at, before_id });
  }
}

/** The conversation that such a message has begun, although its answer was lost. */
export async function findBegunConversation(
  words: string,
  firstTriedAt: number,
  isAboutIt: (conversation: Conversation) => boolean,
): Promise<Conversation | undefined> {
  const { data, headers } = await api.get<ConversationPage>('/messages/conversations');
  // By the server's clock: the phone's may be wrong.
  const now = Date.now();
  const since = firstTriedAt - now + (Date.parse(headers.date) || now) - DATE_STEP_MS;
  for (const one of data.conversations ?? []) {
    const isNew = Date.parse(one.last_message_at ?? '') >= since;
    const isIt = ({ content }: Message) => content === words;
    if (isNew && isAboutIt(one) && (await findMessage(one.id, since, isIt))) return one;
  }
  return undefined;
}

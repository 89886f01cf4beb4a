import { isAxiosError } from 'axios';
import type { Message, UploadedFile } from '@/core/records/messages';
import { MAX_FILES_PER_MESSAGE } from '@/files/uploadKinds';
import type { ChatDraft } from '../composer/chatDrafts';
import { COMPOSER_MAX_CHARS } from '../composer/composerRules';
import { typedText } from '../messages/messageKinds';

/** A message from the press on, until the server has it or the person gives it up. */
export type UnsentSend = {
  conversationId: string;
  tempId: string;
  content: string;
  attachments: UploadedFile[];
  /** The same at each try: the server takes the message once. */
  clientMsgId: string;
  /** The row that is shown for it. */
  message: Message;
  state: 'sending' | 'retrying' | 'failed';
  /** When the newest message was written that was known at the press; null when none was. */
  after: string | null;
  /** Messages that are known to be others, though they may say the same. */
  others: string[];
  /** What the server has made of it, from its answer on. */
  messageId?: string;
};

// ---- What became of it ----

export function isRetryableSendStatus(status: number | null | undefined): boolean {
  return !status || status === 408 || status === 429 || status >= 500;
}

export function retryableSendFailure(failure: unknown): boolean {
  return isAxiosError(failure) && isRetryableSendStatus(failure.response?.status);
}

export function appendUnsent(rows: Message[], unsent: readonly Message[]): Message[] {
  if (unsent.length === 0) return rows;
  const ids = new Set(rows.map(({ id }) => id));
  return [...rows, ...unsent.filter(({ id }) => !ids.has(id))];
}

/**
 * Those that the conversation shows already. The server's answer names the row; where it was lost,
 * the row is one of the same person and words that was not there before. Where two are left that say
 * the same, also while one of them is tried again, neither takes the other's row.
 */
export function arrivedSends(
  sends: readonly UnsentSend[],
  rows: readonly Message[],
): { tempId: string; messageId: string }[] {
  return sends.flatMap((send) => {
    const { messageId } = send;
    if (messageId && rows.some(({ id }) => id === messageId)) {
      return [{ tempId: send.tempId, messageId }];
    }
    if (send.state !== 'failed') return [];
    if (sends.some((one) => one !== send && saysTheSame(one, send))) return [];
    const { after, others, message, tempId } = send;
    const row = rows.findLast(
      (one) =>
        after !== null &&
        Date.parse(one.created_at) > Date.parse(after) &&
        one.sender?.id === message.sender?.id &&
        saysTheSame(one, send) &&
        !others.includes(one.id),
    );
    return row ? [{ tempId, messageId: row.id }] : [];
  });
}

type Said = Pick<Message, 'content' | 'attachments'>;

const saysTheSame = (one: Said, other: Said) => fingerprint(one) === fingerprint(other);

const fingerprint = ({ content, attachments }: Said) =>
  JSON.stringify([content, attachments.map((file) => ('url' in file ? file.url : ''))]);

// ---- Back into the composer ----

/** What was sent, before whatever came into the composer since; null when both are too much. */
export function joinedDraft({ message }: UnsentSend, draft: ChatDraft): ChatDraft | null {
  const text = [typedText(message), draft.text].filter((part) => part.trim()).join('\n');
  const attachments = [...(message.attachments as UploadedFile[]), ...draft.attachments];
  const fits = text.length <= COMPOSER_MAX_CHARS && attachments.length <= MAX_FILES_PER_MESSAGE;
  return fits ? { text, attachments } : null;
}

/** Fills what is empty in the composer, and leaves alone what isn't. */
export function refilledDraft({ message, attachments }: UnsentSend, draft: ChatDraft): ChatDraft {
  return {
    text: draft.text.trim() ? draft.text : typedText(message),
    attachments: draft.attachments.length > 0 ? draft.attachments : attachments,
  };
}

/** Whether a refill loses nothing of the message. */
export function takesWhole({ message, attachments }: UnsentSend, draft: ChatDraft): boolean {
  const textFits = !draft.text.trim() || !typedText(message);
  return textFits && (draft.attachments.length === 0 || attachments.length === 0);
}

import type { CustomOffer, Message, UploadedFile } from '@/core/records/messages';
import { t } from '@/core/words';
import { ratingRequest } from '../tickets/ticketRatingRules';

/** Before the server has answered, a message has an id of this phone's making. */
export const TEMPORARY_ID = 'temp-';
const PLACEHOLDERS = ['(مرفق)', '(attachment)', '\u{1F4CE}'];

const placeholder = () => t('(مرفق)', '(attachment)');

// ---- Kinds ----

export type OfferMessage = Message & { attachments: [CustomOffer, ...Message['attachments']] };

export function isSystemMessage(message: Pick<Message, 'is_system' | 'message_type'>): boolean {
  return message.is_system || message.message_type === 'system';
}

/** The offer itself is the first attachment. */
export function isCustomOfferMessage(message: Message): message is OfferMessage {
  if (message.message_type !== 'custom_offer') return false;
  const first: unknown = message.attachments?.[0];
  return isRecord(first) && first.type === 'offer';
}

/** Not known to the server yet. */
export function isUnsentMessage({ id }: Pick<Message, 'id'>): boolean {
  return id.startsWith(TEMPORARY_ID);
}

/** Only plain messages carry files to look at. */
export function filesOfMessage(
  message: Pick<Message, 'message_type' | 'attachments'>,
): UploadedFile[] {
  if (message.message_type !== 'text') return [];
  return (message.attachments ?? []).filter(isFile);
}

function isFile(attachment: unknown): attachment is UploadedFile {
  return (
    isRecord(attachment) &&
    ['url', 'filename', 'mime_type', 'size_bytes'].every((key) => key in attachment)
  );
}

export function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null;
}

// ---- Words ----

/** Files sent without words carry one of these in their place, in the sender's language. */
export function isAttachmentPlaceholder(text: string | null | undefined): boolean {
  return PLACEHOLDERS.includes((text ?? '').trim());
}

export function bubbleText(content: string | null | undefined, hasFiles: boolean): string {
  const text = content ?? '';
  return hasFiles && (!text.trim() || isAttachmentPlaceholder(text)) ? '' : text;
}

/** What goes back into a text field of a message that was sent or is being edited. */
export function typedText(message: Pick<Message, 'content' | 'message_type' | 'attachments'>) {
  return bubbleText(message.content, filesOfMessage(message).length > 0);
}

/** The content of a message that carries files. */
export function messageContentOrPlaceholder(text: string): string {
  return text.trim() || placeholder();
}

/** One line on the newest message of a conversation; null when there is none. */
export function conversationPreview(
  lastText: string | null | undefined,
  messageCount: number,
): string | null {
  // Messages, but no words of any: all were deleted.
  if (lastText === null && messageCount > 0) return t('حُذفت الرسالة', 'Message deleted');
  const text = (ratingRequest(lastText)?.words ?? lastText ?? '').trim();
  if (isAttachmentPlaceholder(text) || (!text && messageCount > 0)) return placeholder();
  return text || null;
}

import type { GuestSupportRequest } from '@/core/api/supportApi';
import { toAsciiDigits } from '@/core/words';
import type { GuestTopic } from './supportTopics';

export const MIN_MESSAGE_LENGTH = 20;
export const MAX_MESSAGE_LENGTH = 4000;
export const MAX_ORDER_REF_LENGTH = 20;
const ORDER_REF = /^NVL-[A-Z0-9]{4,}$/;

export type GuestForm = { email: string; topic: GuestTopic; orderRef: string; message: string };

/** What the form sends; null while something in it is missing. */
export function guestRequest({
  email,
  topic,
  orderRef,
  message,
}: GuestForm): GuestSupportRequest | null {
  const contents = { email: email.trim(), message: message.trim() };
  if (!contents.email.includes('@') || contents.message.length < MIN_MESSAGE_LENGTH) return null;
  if (topic !== 'appeal') return { ...contents, category: topic };
  // A pasted reference may bring direction marks along.
  const reference = toAsciiDigits(orderRef).trim().toUpperCase();
  if (!ORDER_REF.test(reference)) return null;
  return { ...contents, category: 'account', appeal: true, order_ref: reference };
}

export function isMessageShort(message: string): boolean {
  const length = message.trim().length;
  return length > 0 && length < MIN_MESSAGE_LENGTH;
}

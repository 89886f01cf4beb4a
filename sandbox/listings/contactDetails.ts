/** Ways around the platform, as people write them into their listings. */

const PHONE = /(?:\+|\b00)\d(?:[\s().-]?\d){7,13}|(?:\b964[\s.-]?|\b0)7\d(?:[\s.-]?\d){8}\b/;
const MAIL = /[^\s@]+@[^\s@]+\.\p{L}{2,}/u;
const CHAT_LINK =
  /\b(?:wa\.me|whatsapp\.com|t\.me|telegram\.(?:me|org)|m\.me|signal\.me|viber\.(?:com|me)|discord\.gg)\b/i;
/** A word for a number or an account, and the way out that it belongs to. */
const ASKS_OUTSIDE =
  /(?:رقم|حساب|معرّ?ف|رابط)\s+\S*(?:هاتف|موبايل|جوال|تلفون|نقال|واتس|تلي[كغج]رام)|(?:بريد|[إا]يميل)ك|\b(?:your|phone|mobile|contact)\s+(?:phone|mobile|whats\s?app|telegram|e-?mail|number)/i;

const EASTERN_DIGITS = /[\u0660-\u0669\u06F0-\u06F9]/g;
const latinDigits = (text: string) =>
  text.replace(EASTERN_DIGITS, (digit) => String((digit.codePointAt(0) ?? 0) & 15));

export type ContactDetail = 'phone' | 'mail' | 'chat_link';

export function contactDetailsIn(text: string): ContactDetail[] {
  const plain = latinDigits(text);
  const found: ContactDetail[] = [];
  if (PHONE.test(plain)) found.push('phone');
  if (MAIL.test(plain)) found.push('mail');
  if (CHAT_LINK.test(plain)) found.push('chat_link');
  return found;
}

export const asksForContact = (question: string) =>
  ASKS_OUTSIDE.test(question) || contactDetailsIn(question).length > 0;

import { arabicCount, isAr } from '@/core/words';
import { formatCount } from '@/ui/money';

export const MIN_MESSAGE_LENGTH = 10;
export const MAX_MESSAGE_LENGTH = 5000;

export function isMessageComplete(message: string): boolean {
  return message.trim().length >= MIN_MESSAGE_LENGTH;
}

/** How much is still missing, and from then on how much room is left. */
export function messageCounter(message: string, ar: boolean = isAr): string {
  const { length } = message.trim();
  if (length >= MIN_MESSAGE_LENGTH) {
    return `${formatCount(length, ar)}/${formatCount(MAX_MESSAGE_LENGTH, ar)}`;
  }
  const missing = MIN_MESSAGE_LENGTH - length;
  return ar
    ? `بحاجة إلى ${arabicCount(missing, ['حرف', 'حرفين', 'أحرف'])} على الأقل`
    : `${missing} more ${missing === 1 ? 'character' : 'characters'} needed`;
}

import { arabicCount, isAr, t } from '@/core/words';
import { formatCount } from '@/ui/money';

export const MIN_MESSAGE_LENGTH = 10;
export const MAX_MESSAGE_LENGTH = 5000;

export function isMessageComplete(message: string): boolean {
  return message.trim().length >= MIN_MESSAGE_LENGTH;
}

/** What is asked before an unsent message is given up. */
export const unsentMessage = {
  title: t('تجاهل رسالتك؟', 'Discard your message?'),
  message: t('لم ترسلها بعد.', "You haven't sent it yet."),
};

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

import { baghdadFormat } from '../dates';
import { numberFormat } from '../words';

const DAY_MS = 86_400_000;

/** How much more time a seller may ask for. */
export const EXTENSION_MIN_DAYS = 1;
export const EXTENSION_MAX_DAYS = 14;
/** Characters. */
export const EXTENSION_REASON_MAX = 300;

/** Why the server takes no more requests for this order; null for a code without words. */
export function extensionBlockedNote(code: string | null | undefined, ar: boolean): string | null {
  if (code === 'limit') {
    return ar
      ? 'طلبت وقتاً إضافياً ثلاث مرات على هذا الطلب. تحدّث مع المشتري في المحادثة أو تواصل مع فريق الدعم.'
      : 'You have asked for more time three times on this order. Talk to the buyer in the chat or contact support.';
  }
  if (code === 'too_late') {
    return ar
      ? 'تجاوز الطلب موعد التسليم بأكثر من ٢٤ ساعة، فلم يعد طلب وقت إضافي متاحاً. سلّم الطلب أو تحدّث مع المشتري.'
      : 'The order is more than 24 hours past its due date, so you can no longer ask for more time. Deliver, or talk to the buyer.';
  }
  return null;
}

export function extensionDayOptions(min = EXTENSION_MIN_DAYS, max = EXTENSION_MAX_DAYS): number[] {
  return Array.from({ length: Math.max(0, max - min + 1) }, (_, index) => min + index);
}

export function extensionDays(days: number, ar: boolean): string {
  if (!ar) return days === 1 ? '1 day' : `${days} days`;
  if (days === 1) return 'يوم واحد';
  if (days === 2) return 'يومان';
  return `${numberFormat(true).format(days)} ${days <= 10 ? 'أيام' : 'يوماً'}`;
}

/** Weekday, date and hour as Baghdad has them; empty for an unreadable date. */
export const formatDueDate = baghdadFormat(
  { weekday: 'long', day: 'numeric', month: 'long', hour: 'numeric', minute: '2-digit' },
  'en-GB',
);

/** The due date that many days of 24 hours later; null for an unreadable one. */
export function proposedDueDate(dueDate: string, days: number): string | null {
  const time = Date.parse(dueDate) + days * DAY_MS;
  return Number.isNaN(time) ? null : new Date(time).toISOString();
}

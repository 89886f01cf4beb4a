import { dateFormat } from '@/core/dates';
import type { AppNotification } from '@/core/records/messages';
import { AR_UNITS, arabicCount, type CountedNoun, formatBadgeCount, t } from '@/core/words';
import { withoutLink } from '@/money/refundText';
import type { NotificationFilters } from './notificationFilters';

const SECOND_MS = 1000;
const RELATIVE_DAYS = 30;
const UNREAD_CAP = 999;

const calendarDate = dateFormat({ dateStyle: 'medium' }, 'en-GB');

function ago(count: number, noun: CountedNoun, englishUnit: string): string {
  return t(`قبل ${arabicCount(count, noun)}`, `${count}${englishUnit} ago`);
}

/** Nothing for a time that can't be read. */
export function formatRelative(createdAt: string, now: number): string {
  const time = Date.parse(createdAt);
  if (Number.isNaN(time)) return '';
  const minutes = Math.floor((now - time) / SECOND_MS / 60);
  if (minutes < 1) return t('الآن', 'just now');
  if (minutes < 60) return ago(minutes, AR_UNITS.minute, 'm');
  const hours = Math.floor(minutes / 60);
  if (hours < 24) return ago(hours, AR_UNITS.hour, 'h');
  const days = Math.floor(hours / 24);
  if (days < RELATIVE_DAYS) return ago(days, AR_UNITS.day, 'd');
  return calendarDate(time);
}

export function unreadPillLabel(unreadInView: number): string {
  const label = t('غير المقروءة', 'Unread');
  return unreadInView > 0 ? `${label} (${formatBadgeCount(unreadInView, UNREAD_CAP)})` : label;
}

export function emptyTitle({ category, unreadOnly }: NotificationFilters): string {
  if (category === 'all') {
    return unreadOnly
      ? t('لا توجد إشعارات غير مقروءة', 'No unread notifications')
      : t('لا توجد إشعارات بعد', 'No notifications yet');
  }
  return unreadOnly
    ? t('لا توجد إشعارات غير مقروءة في هذا النوع', 'No unread notifications in this category')
    : t('لا توجد إشعارات في هذا النوع', 'No notifications in this category');
}

/** A refund's notification links to a web form that the app has itself. */
export function messageOf({ message, link_type }: AppNotification): string {
  return link_type === 'refund_details' ? withoutLink(message) : message;
}

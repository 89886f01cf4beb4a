import { dateFormat } from '@/core/dates';
import type { Conversation } from '@/core/records/messages';
import { formatCount, t } from '@/core/words';
import { orderEventInboxPreview } from '../events/orderEventPreviews';
import { conversationPreview } from '../messages/messageKinds';
import { nameInChat } from '../thread/headerRules';

const MINUTE_MS = 60_000;
const HOUR_MINUTES = 60;
const DAY_HOURS = 24;
const WEEK_MS = 7 * DAY_HOURS * HOUR_MINUTES * MINUTE_MS;

const shortDate = dateFormat({ month: 'short', day: 'numeric' });

/**
 * How long ago, in a number and a letter; empty for an unreadable time. Arabic parts the two: "١ي" reads
 * as the word "اي".
 */
export function relativeTime(iso: string | null | undefined, now: number): string {
  const minutes = Math.floor((now - Date.parse(iso ?? '')) / MINUTE_MS);
  if (Number.isNaN(minutes)) return '';
  if (minutes < 1) return t('الآن', 'now');
  if (minutes < HOUR_MINUTES) return t(`${formatCount(minutes)} د`, `${minutes}m`);
  const hours = Math.floor(minutes / HOUR_MINUTES);
  if (hours < DAY_HOURS) return t(`${formatCount(hours)} س`, `${hours}h`);
  const days = Math.floor(hours / DAY_HOURS);
  return t(`${formatCount(days)} ي`, `${days}d`);
}

/** The same, and after a week a short date. */
export function formatRelativeDate(iso: string, now: number): string {
  return now - Date.parse(iso) >= WEEK_MS ? shortDate(iso) : relativeTime(iso, now);
}

/** The newest message in one line. */
export function rowPreview(
  { last_message_event, last_message_text, message_count }: Conversation,
  label: string | null,
): string {
  const preview =
    orderEventInboxPreview(last_message_event, last_message_text) ??
    conversationPreview(last_message_text, message_count);
  if (!preview) return t('لا توجد رسائل بعد', 'No messages yet');
  return label ? `${label}: ${preview}` : preview;
}

type RowPerson = { display: string; avatarPath: string | null; supportIcon?: true };

export function deriveDisplay({ conversation_type, other_user }: Conversation): RowPerson {
  if (conversation_type === 'support') {
    return { display: t('دعم نوفيل', 'Nuvel Support'), avatarPath: null, supportIcon: true };
  }
  return {
    display: other_user ? nameInChat(other_user) : '',
    avatarPath: other_user?.avatar_url ?? null,
  };
}

/** In the name of what bears the badge. */
export function unreadLabel(count: number): string {
  return count > 0 ? t(`${formatCount(count)} غير مقروء`, `${count} unread`) : '';
}

export function moreChatsLabel(hidden: number): string {
  const chats = hidden > 10 ? 'محادثة' : 'محادثات';
  return t(
    hidden === 1 ? '+محادثة أخرى' : `+${formatCount(hidden)} ${chats} أخرى`,
    `+${hidden} more ${hidden === 1 ? 'chat' : 'chats'}`,
  );
}

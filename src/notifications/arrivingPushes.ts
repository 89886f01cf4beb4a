import { notificationsApi } from '@/core/api/notificationsApi';
import { listSnapshotGeneration } from '@/core/listSnapshots';
import { invalidateReads, READ_KEYS } from '@/core/readCache';
import type { PushMessage } from '@/device/push';
import { announceNotificationsChanged } from '@/shell/state/notificationsChanged';
import { parseUnreadCount, refreshUnreadBadges, useUnreadStore } from '@/shell/state/unreadBadges';
import { showForegroundBanner } from './bannerSlot';
import { openTappedPush } from './pushTaps';

async function readNotificationCount(): Promise<void> {
  const generation = listSnapshotGeneration();
  const count = await notificationsApi.unreadCount({ fresh: true });
  // Not into the badge of whoever signed in meanwhile.
  if (generation === listSnapshotGeneration()) useUnreadStore.getState().setNotifications(count);
}

function syncBadgesFromMessage(data: PushMessage['data']): void {
  // A count read before this push would put the old number back at the next poll.
  invalidateReads(READ_KEYS.homeSummary);
  invalidateReads(READ_KEYS.messagesUnread);
  invalidateReads(READ_KEYS.notificationsUnread);

  const count = parseUnreadCount(data.unread_count);
  if (count === null) readNotificationCount().catch(() => {});
  else useUnreadStore.getState().setNotifications(count);
  if (data.link_type === 'message' || data.link_type === 'conversation') void refreshUnreadBadges();
  announceNotificationsChanged();
}

function textsOf(data: PushMessage['data']): Record<string, string> {
  return Object.fromEntries(
    Object.entries(data).filter((entry): entry is [string, string] => typeof entry[1] === 'string'),
  );
}

/** A push that arrives while the app is in front: the phone shows nothing, so the app does. */
export function receivePushInFront(message: PushMessage): void {
  syncBadgesFromMessage(message.data);
  if (!message.title) return;
  showForegroundBanner({
    title: message.title,
    body: message.body ?? '',
    data: textsOf(message.data),
    open: () => openTappedPush(message),
  });
}

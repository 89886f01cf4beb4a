import { notificationsApi } from '@/core/api/notificationsApi';
import { forgetUnreadCounts } from '@/core/reads/readCache';
import { catchUpWithNews } from '@/core/reads/serverRead';
import type { PushMessage } from '@/device/push';
import {
  countsAskedNow,
  parseUnreadCount,
  refreshUnreadBadges,
  useUnreadStore,
} from '@/shell/state/unreadBadges';
import { showForegroundBanner } from './bannerSlot';
import { openTappedPush } from './pushTaps';

async function readNotificationCount(): Promise<void> {
  const show = countsAskedNow();
  show({ notifications: await notificationsApi.unreadCount({ fresh: true }) });
}

function syncBadgesFromMessage(data: PushMessage['data']): void {
  forgetUnreadCounts();
  const count = parseUnreadCount(data.unread_count);
  if (count === null) readNotificationCount().catch(() => {});
  else useUnreadStore.getState().setNotifications(count);
  if (data.link_type === 'message' || data.link_type === 'conversation') void refreshUnreadBadges();
  catchUpWithNews();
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

import { notificationsApi } from '@/core/api/notificationsApi';
import { useNavStore } from '@/core/navigation';
import { openOn } from '@/core/openScreen';
import { catchUpWithNews } from '@/core/reads/serverRead';
import { isStaff } from '@/core/session/activeMode';
import { useAuthStore } from '@/core/session/authStore';
import { launchMessage, type PushMessage } from '@/device/push';
import { refreshUnreadBadges, useUnreadStore } from '@/shell/state/unreadBadges';
import { pushTapToDeepLink, routeNotificationLink, TOLD_IN_PLACE } from './notificationLinks';
import { pushSupported } from './pushSupport';

/** Push data comes as texts; anything else counts as absent. */
function textIn(data: PushMessage['data'], field: string): string | null {
  const value = data[field];
  return typeof value === 'string' ? value : null;
}

async function markTappedNotificationRead(id: string): Promise<void> {
  try {
    const marked = await notificationsApi.markRead([id]);
    if (marked > 0) useUnreadStore.getState().decrementNotifications(marked);
    catchUpWithNews();
  } catch {
    await refreshUnreadBadges();
  }
}

/** Opens what a tapped push is about, in place of a payment's result or another page that fills the app. */
export function openTappedPush(message: PushMessage): void {
  useAuthStore.getState().clearPendingDeepLink();
  openSubject(message);
}

/** Signed out, that waits behind the sign-in. */
function openSubject({ data }: PushMessage): void {
  const linkType = textIn(data, 'link_type');
  const linkId = textIn(data, 'link_id');
  const { isAuthenticated, user, setPendingDeepLink } = useAuthStore.getState();
  if (!isAuthenticated) {
    setPendingDeepLink(pushTapToDeepLink(linkType, linkId));
    return;
  }

  // The place may stand open already, and not have what the push tells of.
  catchUpWithNews();
  const notificationId = textIn(data, 'notification_id');
  // The list opens only an unread one by itself, and marks it then.
  const opensThere = linkType === TOLD_IN_PLACE && linkId;
  if (notificationId && !opensThere) void markTappedNotificationRead(notificationId);

  const ownUsername = user?.username ?? null;
  const nav = { ...useNavStore.getState(), ownUsername, isStaff: isStaff(user) };
  if (!routeNotificationLink(linkType, linkId, nav, textIn(data, 'type'))) {
    openOn('home', { kind: 'notifications' });
  }
}

/** The push whose tap brought the app here: the phone hands it out once, however often the tabs are built. */
export async function routeColdStartTap(): Promise<void> {
  if (!pushSupported()) return;
  const message = await launchMessage().catch(() => null);
  if (message) openSubject(message);
}

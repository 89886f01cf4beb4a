import { useEffect, useRef } from 'react';
import { messagesApi } from '@/core/api/messagesApi';
import { notificationsApi } from '@/core/api/notificationsApi';
import { usersApi } from '@/core/api/usersApi';
import { isAppInBackground, listenAppForeground } from '@/core/appForeground';
import { listSnapshotGeneration } from '@/core/listSnapshots';
import { useWsEvent } from '@/core/live/useWsEvent';
import { useNavStore } from '@/core/navigation';
import { registerOrdersBadgeRefresh } from '@/core/ordersBadge';
import { invalidateReads, READ_KEYS } from '@/core/readCache';
import type { HomeSummary } from '@/core/records/account';
import { resetNotificationFilters } from '@/notifications/notificationFilters';
import { announceNotificationsChangedSoon } from './state/notificationsChanged';
import { refreshUnreadBadges, useUnreadStore } from './state/unreadBadges';

const BADGE_POLL_MS = 60000;
const BADGE_EVENT_DEBOUNCE_MS = 800;

function applySummary(summary: HomeSummary): void {
  const { setMessages, setOrdersAction } = useUnreadStore.getState();
  setMessages(summary.unread_messages);
  if (typeof summary.orders_action_count === 'number') setOrdersAction(summary.orders_action_count);
}

function poll(staff: boolean, isCurrent: () => boolean): void {
  const apply = <T>(read: Promise<T>, use: (answer: T) => void) => {
    read.then((answer) => isCurrent() && use(answer)).catch(() => {});
  };
  if (staff) {
    apply(messagesApi.unreadCount(), (count) => useUnreadStore.getState().setMessages(count));
  } else {
    apply(usersApi.homeSummary(), applySummary);
  }
  apply(notificationsApi.unreadCount(), (count) => {
    const { notifications, setNotifications } = useUnreadStore.getState();
    setNotifications(count);
    if (count !== notifications) announceNotificationsChangedSoon();
  });
}

function startPolling(staff: boolean): () => void {
  let current = true;
  const pollNow = () => poll(staff, () => current);
  pollNow();
  const timer = setInterval(() => {
    if (!isAppInBackground()) pollNow();
  }, BADGE_POLL_MS);
  const stopForeground = listenAppForeground(pollNow);
  return () => {
    current = false;
    clearInterval(timer);
    stopForeground();
  };
}

/** Keeps the badges true: by polls, after order writes and after live frames. */
export function useBadgePolling(isAuthenticated: boolean, staff: boolean): void {
  const activeTab = useNavStore((state) => state.activeTab);
  const atRoot = useNavStore((state) => state.stacks[state.activeTab].length === 0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: every move between screens polls anew
  useEffect(() => {
    if (isAuthenticated) return startPolling(staff);
    useUnreadStore.getState().reset();
    resetNotificationFilters();
    return undefined;
  }, [isAuthenticated, staff, activeTab, atRoot]);

  useEffect(() => {
    if (!isAuthenticated || staff) return;
    return registerOrdersBadgeRefresh(async () => {
      const askedIn = listSnapshotGeneration();
      const summary = await usersApi.homeSummary({ fresh: true });
      if (askedIn === listSnapshotGeneration()) applySummary(summary);
    });
  }, [isAuthenticated, staff]);

  const refreshTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(refreshTimer.current), []);
  const refreshSoon = () => {
    clearTimeout(refreshTimer.current);
    refreshTimer.current = setTimeout(() => {
      // An answer cached before this frame would put the old number back.
      invalidateReads(READ_KEYS.homeSummary);
      invalidateReads(READ_KEYS.messagesUnread);
      invalidateReads(READ_KEYS.notificationsUnread);
      void refreshUnreadBadges();
    }, BADGE_EVENT_DEBOUNCE_MS);
  };
  const notificationsMoved = () => {
    refreshSoon();
    announceNotificationsChangedSoon();
  };
  useWsEvent('message', refreshSoon);
  useWsEvent('notification', notificationsMoved);
  useWsEvent('notification_read', notificationsMoved);
}

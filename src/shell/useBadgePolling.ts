import { useEffect } from 'react';
import { recheckPayments } from '@/checkout/askIfPaid';
import { messagesApi } from '@/core/api/messagesApi';
import { notificationsApi } from '@/core/api/notificationsApi';
import { usersApi } from '@/core/api/usersApi';
import { isAppInBackground, listenAppForeground } from '@/core/appForeground';
import { onReconnect } from '@/core/connectivity';
import { HOME_SUMMARY_READ } from '@/core/homeSummary';
import { useWsEvent, useWsState } from '@/core/live/useWsEvent';
import { useNavStore } from '@/core/navigation';
import { registerOrdersBadgeRefresh, scheduleOrdersBadgeRefresh } from '@/core/orders/ordersBadge';
import { forgetUnreadCounts } from '@/core/reads/readCache';
import { catchUpWithNews, reloadReads } from '@/core/reads/serverRead';
import type { HomeSummary } from '@/core/records/account';
import { resetNotificationFilters } from '@/notifications/notificationFilters';
import { afterHomeDrawn } from './state/homeDrawn';
import {
  countsAskedNow,
  refreshUnreadBadges,
  refreshUnreadBadgesSoon,
  useUnreadStore,
} from './state/unreadBadges';

const BADGE_POLL_MS = 60000;
/** An app that opens elsewhere does not draw its home. */
const FIRST_POLL_MAX_WAIT_MS = 1000;

/** A burst of news settles into one look at what is shown. */
const NEWS_PAUSE_MS = 1000;
let newsPause: ReturnType<typeof setTimeout> | undefined;

function catchUpWithNewsSoon(): void {
  clearTimeout(newsPause);
  newsPause = setTimeout(catchUpWithNews, NEWS_PAUSE_MS, performance.now());
}

const countsIn = ({ unread_messages, orders_action_count }: HomeSummary) => ({
  messages: unread_messages,
  ordersAction: orders_action_count,
});

/** Its cards take the same answer, which is kept for a moment. */
const showOnHome = () => {
  reloadReads(HOME_SUMMARY_READ);
  void recheckPayments();
};

function poll(staff: boolean, isCurrent: () => boolean): void {
  const show = countsAskedNow();
  const apply = <T>(read: Promise<T>, use: (answer: T) => void) => {
    read.then((answer) => isCurrent() && use(answer)).catch(() => {});
  };
  if (staff) apply(messagesApi.unreadCount(), (messages) => show({ messages }));
  else {
    apply(usersApi.homeSummary(), (summary) => {
      show(countsIn(summary));
      showOnHome();
    });
  }
  apply(notificationsApi.unreadCount(), (notifications) => {
    const before = useUnreadStore.getState().notifications;
    show({ notifications });
    if (useUnreadStore.getState().notifications !== before) catchUpWithNewsSoon();
  });
}

function startPolling(staff: boolean): () => void {
  let current = true;
  const pollNow = () => poll(staff, () => current);
  // The badges that the device kept stand already.
  void afterHomeDrawn(0, FIRST_POLL_MAX_WAIT_MS).then(() => current && pollNow());
  const timer = setInterval(() => {
    if (!isAppInBackground()) pollNow();
  }, BADGE_POLL_MS);
  const stopForeground = listenAppForeground(pollNow);
  const stopReconnect = onReconnect(() => {
    forgetUnreadCounts();
    pollNow();
  });
  return () => {
    current = false;
    clearInterval(timer);
    stopForeground();
    stopReconnect();
  };
}

/** No frame told what came before the live connection stood. */
async function askWhatWasMissed(): Promise<void> {
  const before = useUnreadStore.getState().notifications;
  await refreshUnreadBadges();
  if (useUnreadStore.getState().notifications !== before) catchUpWithNewsSoon();
}

function notificationsMoved(): void {
  refreshUnreadBadgesSoon();
  catchUpWithNewsSoon();
}

/** Keeps the badges true: by polls, after order writes and after live frames. */
export function useBadgePolling(isAuthenticated: boolean, staff: boolean, shown: boolean): void {
  const activeTab = useNavStore((state) => state.activeTab);
  const atRoot = useNavStore((state) => state.stacks[state.activeTab].length === 0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: every move between screens polls anew
  useEffect(() => {
    if (isAuthenticated) return shown ? startPolling(staff) : undefined;
    useUnreadStore.getState().reset();
    resetNotificationFilters();
    return undefined;
  }, [isAuthenticated, staff, shown, activeTab, atRoot]);

  useEffect(() => {
    if (!isAuthenticated || staff) return;
    return registerOrdersBadgeRefresh(async () => {
      const show = countsAskedNow();
      show(countsIn(await usersApi.homeSummary({ fresh: true })));
      showOnHome();
    });
  }, [isAuthenticated, staff]);

  useWsState((state) => {
    if (state === 'open' && isAuthenticated) void askWhatWasMissed();
  });
  useWsEvent('message', refreshUnreadBadgesSoon);
  useWsEvent('notification', () => {
    notificationsMoved();
    // It may tell of an order that has moved on by itself, or by the other side.
    scheduleOrdersBadgeRefresh();
  });
  useWsEvent('notification_read', notificationsMoved);
}

import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useStore } from 'zustand';
import { useNavStore } from '@/core/navigation';
import type { AppNotification } from '@/core/records/messages';
import { useAuthStore } from '@/core/session/authStore';
import { useTabVisible } from '@/core/tabPlace';
import { useReconnectRefetch } from '@/core/useReconnectRefetch';
import { onNotificationsChanged } from '@/shell/state/notificationsChanged';
import { useListSnapshot } from '@/ui/lists/useListSnapshot';
import {
  type NotificationFilters,
  saveNotificationFilters,
  useNotificationFilters,
} from './notificationFilters';
import { routeNotificationLink } from './notificationLinks';
import { createNotificationList, type NotificationListState } from './notificationList';

type SavedList = Pick<
  NotificationListState,
  'rows' | 'page' | 'hasMore' | 'unread' | 'unreadInView'
> & { filters: NotificationFilters };

function sameFilters(one: NotificationFilters, other: NotificationFilters): boolean {
  return one.category === other.category && one.unreadOnly === other.unreadOnly;
}

/** The list, which is as it was left when a notification opened a screen above it. */
function useNotificationList(filters: NotificationFilters) {
  const place = useListSnapshot<SavedList>('notifications', (saved) =>
    sameFilters(saved.filters, filters),
  );
  const [list] = useState(() => createNotificationList(place.restored));

  const keep = useEffectEvent(() => {
    const { rows, page, hasMore, unread, unreadInView, loading } = list.store.getState();
    const settled = rows.length > 0 && loading !== 'initial';
    place.keep(settled ? { rows, page, hasMore, unread, unreadInView, filters } : null);
  });
  useEffect(() => {
    // Not from the drawing: the tap that leaves the screen also changes the list.
    const stopKeeping = list.store.subscribe(() => keep());
    const { loading } = list.store.getState();
    if (loading) void list.load('initial');
    else {
      keep();
      void list.refreshQuietly();
    }
    const stopListening = onNotificationsChanged(() => void list.refreshQuietly());
    return () => {
      stopKeeping();
      stopListening();
      list.end();
    };
  }, [list]);
  useReconnectRefetch(() => void list.refreshQuietly());

  return { list, place };
}

export function useNotifications() {
  const filters = useNotificationFilters();
  const { list, place } = useNotificationList(filters);
  const state = useStore(list.store);
  const [detail, setDetail] = useState<AppNotification | null>(null);

  const open = (notification: AppNotification) => {
    if (!notification.is_read) list.markRead(notification.id);
    const { link_type, link_id, type } = notification;
    const ownUsername = useAuthStore.getState().user?.username ?? null;
    const nav = { ...useNavStore.getState(), ownUsername };
    if (!routeNotificationLink(link_type, link_id, nav, type)) setDetail(notification);
  };
  useWaitingRefund(state.rows, open);

  return {
    ...state,
    filters,
    place,
    detail,
    open,
    closeDetail: () => setDetail(null),
    changeFilters(changes: Partial<NotificationFilters>) {
      saveNotificationFilters(changes);
      place.startOver();
      void list.load('initial');
    },
    load: list.load,
    loadMore: list.loadMore,
    markAllRead: list.markAllRead,
    hideNotice: list.hideNotice,
  };
}

/** Money that waits for the person's word is shown by itself, once a visit. */
function useWaitingRefund(
  rows: AppNotification[],
  open: (notification: AppNotification) => void,
): void {
  const visible = useTabVisible();
  const shown = useRef(false);
  const show = useEffectEvent(open);
  useEffect(() => {
    // The list also changes behind another tab, where a sheet would come out of nowhere.
    if (shown.current || !visible) return;
    const refund = rows.find(
      (row) => !row.is_read && row.link_type === 'refund_details' && row.link_id,
    );
    if (!refund) return;
    shown.current = true;
    show(refund);
  }, [rows, visible]);
}

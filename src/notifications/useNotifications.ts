import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { notificationsApi } from '@/core/api/notificationsApi';
import { useNavStore } from '@/core/navigation';
import { sessionNumber } from '@/core/personalMemory';
import { useServerRead } from '@/core/reads/serverRead';
import type { AppNotification } from '@/core/records/messages';
import { isStaff } from '@/core/session/activeMode';
import { useAuthStore } from '@/core/session/authStore';
import { useInFront, useTabVisible } from '@/core/tabPlace';
import { t } from '@/core/words';
import { refundStage } from '@/money/pendingRefunds';
import { refreshUnreadBadges, useUnreadStore } from '@/shell/state/unreadBadges';
import { useListSnapshot } from '@/ui/lists/useListSnapshot';
import { useAction } from '@/ui/useAction';
import {
  type NotificationFilters,
  saveNotificationFilters,
  useNotificationFilters,
} from './notificationFilters';
import { routeNotificationLink } from './notificationLinks';
import {
  type NotificationList,
  notificationPages,
  withAllRead,
  withRead,
} from './notificationList';

/** The list, which is as it was left when a notification opened a screen above it. */
function useNotificationList(filters: NotificationFilters) {
  const key = `notifications:${filters.category}:${filters.unreadOnly}`;
  const place = useListSnapshot<{ key: string; list: NotificationList }>(
    'notifications',
    // What is new stands at the top.
    (saved) => saved.key === key && useUnreadStore.getState().notifications === 0,
  );
  const list = useServerRead<NotificationList>(key, {
    ...notificationPages(filters),
    start: place.restored?.key === key ? place.restored.list : undefined,
  });
  const { value } = list;
  useEffect(() => {
    place.keep(value?.rows.length ? { key, list: value } : null, sessionNumber());
  });
  return { key, place, ...list };
}

export function useNotifications() {
  const filters = useNotificationFilters();
  const { value, write, ...list } = useNotificationList(filters);
  const rows = value?.rows ?? NONE;
  const [detail, setDetail] = useState<AppNotification | null>(null);
  const marking = useAction();
  const failure = failureNotice(list);
  const [hidden, setHidden] = useState<string | null>(null);
  if (hidden !== null && failure === null) setHidden(null);

  const markRead = ({ id }: AppNotification) => {
    useUnreadStore.getState().decrementNotifications();
    write(() => notificationsApi.markRead([id]), {
      atOnce: true,
      show: (held) => withRead(held, id, filters),
    }).catch(() => refreshUnreadBadges());
  };

  const open = (notification: AppNotification) => {
    if (!notification.is_read) markRead(notification);
    const { link_type, link_id, type } = notification;
    const { user } = useAuthStore.getState();
    const ownUsername = user?.username ?? null;
    const nav = { ...useNavStore.getState(), ownUsername, isStaff: isStaff(user) };
    if (!routeNotificationLink(link_type, link_id, nav, type)) setDetail(notification);
  };
  useWaitingRefund(rows, detail === null, open);

  return {
    ...list,
    rows,
    unread: value?.unread ?? 0,
    unreadInView: value?.unreadInView ?? 0,
    filters,
    /** What failed while rows are shown. */
    notice: marking.error ?? (failure === hidden ? null : failure),
    hideNotice() {
      marking.setError(null);
      setHidden(failure);
    },
    refresh() {
      marking.setError(null);
      list.refresh();
    },
    detail,
    open,
    closeDetail: () => setDetail(null),
    changeFilters(changes: Partial<NotificationFilters>) {
      marking.setError(null);
      saveNotificationFilters(changes);
      list.place.startOver();
    },
    isMarking: marking.busy,
    markAllRead: () =>
      marking.run(async () => {
        const category = filters.category === 'all' ? undefined : filters.category;
        const marked = await write(() => notificationsApi.markAllRead(category), {
          show: (held, count = 0) => withAllRead(held, category ? count : held.unread),
          isDone: ({ unreadInView }) => unreadInView === 0,
        });
        const { clearNotifications, decrementNotifications } = useUnreadStore.getState();
        if (!category) clearNotifications();
        else if (marked) decrementNotifications(marked);
      }),
  };
}

const NONE: AppNotification[] = [];

function failureNotice({ moreFailed, error }: { moreFailed: boolean; error: string | null }) {
  if (moreFailed) {
    return t(
      'تعذّر تحميل المزيد. اسحب للأسفل للمحاولة مجدداً.',
      'Could not load more. Pull down to try again.',
    );
  }
  return error === null
    ? null
    : t('تعذّر التحديث. هذه آخر نسخة محمّلة.', 'Could not refresh. Showing the last loaded list.');
}

/** Money that waits for the person's word is shown by itself, once a visit, over nothing else. */
function useWaitingRefund(
  rows: AppNotification[],
  free: boolean,
  open: (notification: AppNotification) => void,
): void {
  const visible = useTabVisible();
  const inFront = useInFront();
  const shown = useRef(false);
  const show = useEffectEvent((refund: AppNotification) => {
    shown.current = free && inFront();
    if (shown.current) open(refund);
  });
  useEffect(() => {
    // The list also changes behind another tab, where a sheet would come out of nowhere.
    if (shown.current || !visible || !free) return;
    shown.current = true;
    void firstUnanswered(rows).then((refund) => {
      if (refund) show(refund);
      else shown.current = false;
    });
  }, [rows, visible, free]);
}

/** The home page asks for the same: who has answered there is not asked again. */
async function firstUnanswered(rows: AppNotification[]): Promise<AppNotification | undefined> {
  for (const row of rows) {
    if (row.is_read || row.link_type !== 'refund_details' || !row.link_id) continue;
    const stage = await refundStage(row.link_id).catch(() => 'asked');
    if (stage === 'asked') return row;
  }
  return undefined;
}

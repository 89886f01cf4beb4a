import { notificationsApi } from '@/core/api/notificationsApi';
import type { AppNotification } from '@/core/records/messages';
import { countsAskedNow } from '@/shell/state/unreadBadges';
import { type NumberedPage, numberedPages } from '@/ui/lists/numberedPages';
import { appendUnique } from '@/ui/lists/rowMerging';
import type { NotificationFilters } from './notificationFilters';

const PAGE_SIZE = 20;

export type NotificationList = NumberedPage<AppNotification> & {
  unread: number;
  /** Unread within the chosen category. */
  unreadInView: number;
};

export function notificationPages(filters: NotificationFilters) {
  const fetchPage = async (page: number): Promise<NotificationList> => {
    const showBadge = countsAskedNow();
    const answer = await notificationsApi.list({ ...filters, page, pageSize: PAGE_SIZE });
    showBadge({ notifications: answer.unread_count });
    return {
      rows: answer.notifications,
      page,
      totalPages: answer.total_pages,
      unread: answer.unread_count,
      unreadInView: answer.unread_in_view ?? answer.unread_count,
    };
  };
  return numberedPages(
    fetchPage,
    mergeLatestPage,
    ({ is_read }: AppNotification) => !is_read || !filters.unreadOnly,
  );
}

/**
 * A newly read first page over a longer list. Rows that are newer than the page's end and no longer
 * in it are gone.
 */
export function mergeLatestPage(
  rows: AppNotification[],
  latest: AppNotification[],
): AppNotification[] {
  const oldest = Math.min(...latest.map((row) => Date.parse(row.created_at)));
  return appendUnique(
    latest,
    rows.filter((row) => !(Date.parse(row.created_at) > oldest)),
  );
}

/** The list once a notification has been read. */
export function withRead(
  list: NotificationList,
  id: string,
  { unreadOnly }: NotificationFilters,
): NotificationList {
  if (!list.rows.some((row) => row.id === id && !row.is_read)) return list;
  const rows = list.rows.map((row) => (row.id === id ? { ...row, is_read: true } : row));
  // The server's list of unread ones has become shorter, and what follows moved up.
  const movesUp = unreadOnly && list.page < list.totalPages;
  const listed = rows.filter((row) => !row.is_read).length;
  return {
    ...list,
    rows,
    page: movesUp ? Math.floor(listed / PAGE_SIZE) : list.page,
    unread: Math.max(0, list.unread - 1),
    unreadInView: Math.max(0, list.unreadInView - 1),
  };
}

/** The list once the server has marked so many as read: all that are in view. */
export function withAllRead(list: NotificationList, marked: number): NotificationList {
  return {
    ...list,
    rows: list.rows.map((row) => (row.is_read ? row : { ...row, is_read: true })),
    unread: Math.max(0, list.unread - marked),
    unreadInView: 0,
  };
}

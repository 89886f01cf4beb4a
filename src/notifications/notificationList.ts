import { createStore } from 'zustand';
import { getApiError } from '@/core/api/errors';
import { type NotificationPage, notificationsApi } from '@/core/api/notificationsApi';
import type { AppNotification } from '@/core/records/messages';
import { t } from '@/core/words';
import { countsAskedNow, refreshUnreadBadges, useUnreadStore } from '@/shell/state/unreadBadges';
import { createRaceGuard } from '@/ui/lists/raceGuard';
import { appendUnique } from '@/ui/lists/rowMerging';
import { getNotificationFilters } from './notificationFilters';

const PAGE_SIZE = 20;

export type LoadMode = 'initial' | 'refresh' | 'append';

export type NotificationListState = {
  rows: AppNotification[];
  /** The last page that was loaded. */
  page: number;
  hasMore: boolean;
  /** The load that runs; null while the list rests. */
  loading: LoadMode | null;
  /** Why there is nothing to show. */
  error: string | null;
  /** What failed while rows are shown. */
  notice: string | null;
  unread: number;
  /** Unread within the chosen category. */
  unreadInView: number;
};

const UNLOADED: NotificationListState = {
  rows: [],
  page: 1,
  hasMore: true,
  loading: 'initial',
  error: null,
  notice: null,
  unread: 0,
  unreadInView: 0,
};

/**
 * A newly read first page over a longer list. Rows that are newer than the page's end and no longer
 * in it are gone; a page that is not full is the whole list.
 */
export function mergeLatestPage(
  rows: AppNotification[],
  latest: AppNotification[],
  pageSize: number,
): AppNotification[] {
  if (latest.length < pageSize) return latest;
  const oldest = Math.min(...latest.map((row) => Date.parse(row.created_at)));
  return appendUnique(
    latest,
    rows.filter((row) => !(Date.parse(row.created_at) > oldest)),
  );
}

function failureNotice(mode: LoadMode): string {
  return mode === 'append'
    ? t(
        'تعذّر تحميل المزيد. اسحب للأسفل للمحاولة مجدداً.',
        'Could not load more. Pull down to try again.',
      )
    : t('تعذّر التحديث. هذه آخر نسخة محمّلة.', 'Could not refresh. Showing the last loaded list.');
}

const asRead = (row: AppNotification): AppNotification =>
  row.is_read ? row : { ...row, is_read: true };

/** The loaded notifications of one visit to their screen, kept in step with the app's badge. */
export function createNotificationList(saved?: Partial<NotificationListState> | null) {
  const store = createStore<NotificationListState>()(() => ({
    ...UNLOADED,
    ...(saved && { ...saved, loading: null }),
  }));
  const loads = createRaceGuard();
  const refreshes = createRaceGuard();

  async function ask(page: number): Promise<NotificationPage> {
    const showBadge = countsAskedNow();
    const filters = getNotificationFilters();
    const answer = await notificationsApi.list({ ...filters, page, pageSize: PAGE_SIZE });
    showBadge({ notifications: answer.unread_count });
    return answer;
  }

  function countsOf({ unread_count, unread_in_view = unread_count }: NotificationPage) {
    return { unread: unread_count, unreadInView: unread_in_view };
  }

  async function load(mode: LoadMode): Promise<void> {
    const ticket = loads.begin();
    refreshes.begin();
    const page = mode === 'append' ? store.getState().page + 1 : 1;
    store.setState({ loading: mode, error: null });
    try {
      const answer = await ask(page);
      if (loads.isStale(ticket)) return;
      const loaded = answer.notifications;
      const counts = countsOf(answer);
      store.setState(({ rows }) => ({
        ...counts,
        rows: mode === 'append' ? appendUnique(rows, loaded) : loaded,
        page,
        hasMore: page < answer.total_pages,
        notice: null,
        loading: null,
      }));
    } catch (failure) {
      if (loads.isStale(ticket)) return;
      const nothingToKeep = mode === 'initial' || store.getState().rows.length === 0;
      store.setState({
        ...(nothingToKeep
          ? { rows: [], error: getApiError(failure) }
          : { notice: failureNotice(mode) }),
        loading: null,
      });
    }
  }

  /** Brings the newest rows in without a word; a load that runs or begins has precedence. */
  async function refreshQuietly(): Promise<void> {
    if (store.getState().loading) return;
    const ticket = refreshes.begin();
    const answer = await ask(1).catch(() => null);
    if (!answer || refreshes.isStale(ticket)) return;
    const counts = countsOf(answer);
    store.setState(({ rows }) => ({
      ...counts,
      rows: mergeLatestPage(rows, answer.notifications, PAGE_SIZE),
      notice: null,
      error: null,
    }));
  }

  function markRead(id: string): void {
    store.setState(({ rows, unread, unreadInView }) => ({
      rows: rows.map((row) => (row.id === id ? asRead(row) : row)),
      unread: Math.max(0, unread - 1),
      unreadInView: Math.max(0, unreadInView - 1),
    }));
    useUnreadStore.getState().decrementNotifications();
    notificationsApi.markRead([id]).catch(() => {
      void refreshUnreadBadges();
      void refreshQuietly();
    });
  }

  async function markAllRead(): Promise<void> {
    const { category } = getNotificationFilters();
    const { clearNotifications, decrementNotifications } = useUnreadStore.getState();
    try {
      if (category === 'all') {
        await notificationsApi.markAllRead();
        clearNotifications();
        store.setState(({ rows }) => ({ rows: rows.map(asRead), unread: 0, unreadInView: 0 }));
        return;
      }
      const marked = await notificationsApi.markAllRead(category);
      if (marked > 0) decrementNotifications(marked);
      // Another category may have been chosen meanwhile, and its rows are still unread.
      if (getNotificationFilters().category !== category) return;
      store.setState(({ rows, unread }) => ({
        rows: rows.map(asRead),
        unread: Math.max(0, unread - marked),
        unreadInView: 0,
      }));
    } catch (failure) {
      store.setState({ notice: getApiError(failure) });
    }
  }

  return {
    store,
    load,
    refreshQuietly,
    markRead,
    markAllRead,
    loadMore(): void {
      const { loading, hasMore } = store.getState();
      if (hasMore && loading !== 'initial' && loading !== 'append') void load('append');
    },
    hideNotice: () => store.setState({ notice: null }),
    /** Answers that are still on their way come too late. */
    end(): void {
      loads.begin();
      refreshes.begin();
    },
  };
}

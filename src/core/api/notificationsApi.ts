import { cachedRead, READ_KEYS } from '../reads/readCache';
import type { AppNotification } from '../records/messages';
import { api, bodyOf } from './client';
import { withListsOf } from './tidyAnswer';

const UNREAD_COUNT_REUSE_MS = 15_000;

export type NotificationCategory =
  'orders' | 'messages' | 'reviews' | 'payments' | 'disputes' | 'services' | 'account';

export type NotificationPage = {
  notifications: AppNotification[];
  total_pages: number;
  unread_count: number;
  /** Unread within the asked category; `unread_count` stands in for it. */
  unread_in_view?: number;
};

export type NotificationQuery = {
  unreadOnly?: boolean;
  page?: number;
  pageSize?: number;
  category?: NotificationCategory | 'all';
};

export const notificationsApi = {
  list: ({ unreadOnly, page, pageSize, category }: NotificationQuery = {}) =>
    withListsOf(
      bodyOf(
        api.get<NotificationPage>('/notifications', {
          params: {
            ...(unreadOnly ? { unread_only: true } : {}),
            ...(page ? { page } : {}),
            ...(pageSize ? { page_size: pageSize } : {}),
            ...(category && category !== 'all' ? { category } : {}),
          },
        }),
      ),
      'notifications',
    ),

  unreadCount: ({ fresh = false }: { fresh?: boolean } = {}): Promise<number> =>
    cachedRead(
      READ_KEYS.notificationsUnread,
      async () => (await api.get<{ count: number }>('/notifications/unread-count')).data.count,
      { ttlMs: UNREAD_COUNT_REUSE_MS, fresh },
    ),

  /** How many were newly marked. */
  markRead: async (ids: string[]): Promise<number> =>
    (await api.post<{ marked: number }>('/notifications/mark-read', { notification_ids: ids })).data
      .marked,

  markAllRead: async (category?: NotificationCategory): Promise<number> =>
    (
      await api.post<{ marked: number }>('/notifications/mark-all-read', undefined, {
        params: category ? { category } : undefined,
      })
    ).data.marked,
};

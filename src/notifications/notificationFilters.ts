import { create } from 'zustand';
import type { NotificationCategory } from '@/core/api/notificationsApi';
import { t } from '@/core/words';

export type CategoryFilter = NotificationCategory | 'all';
export type NotificationFilters = { category: CategoryFilter; unreadOnly: boolean };

/** In the order in which they are offered. */
export const NOTIFICATION_CATEGORY_LABELS: Record<CategoryFilter, string> = {
  all: t('كل الأنواع', 'All types'),
  orders: t('الطلبات والمشاريع', 'Orders & projects'),
  messages: t('الرسائل', 'Messages'),
  reviews: t('التقييمات', 'Reviews'),
  payments: t('المدفوعات', 'Payments'),
  disputes: t('النزاعات', 'Disputes'),
  services: t('الخدمات', 'Services'),
  account: t('الحساب والنظام', 'Account & system'),
};

const EVERYTHING: NotificationFilters = { category: 'all', unreadOnly: false };

/** What the notifications screen shows; remembered while a person stays signed in. */
export const useNotificationFilters = create<NotificationFilters>()(() => EVERYTHING);

export const getNotificationFilters = useNotificationFilters.getState;

export function saveNotificationFilters(changes: Partial<NotificationFilters>): void {
  useNotificationFilters.setState(changes);
}

export function resetNotificationFilters(): void {
  useNotificationFilters.setState(EVERYTHING);
}

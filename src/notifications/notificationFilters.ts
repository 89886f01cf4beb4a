import { create } from 'zustand';

export type NotificationFilters = { category: string | null; unreadOnly: boolean };

const EVERYTHING: NotificationFilters = { category: null, unreadOnly: false };

/** What the notifications screen shows; remembered while a person stays signed in. */
export const useNotificationFilters = create<NotificationFilters>()(() => EVERYTHING);

export function resetNotificationFilters(): void {
  useNotificationFilters.setState(EVERYTHING);
}

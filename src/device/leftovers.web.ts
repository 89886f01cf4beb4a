import { clearNotificationCards } from './notificationCard';

/** Picked files go with the page; what other sites keep, a browser lets nobody else touch. */
export async function clearLeftovers(): Promise<void> {
  clearNotificationCards();
}

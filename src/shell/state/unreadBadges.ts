import { create } from 'zustand';
import { messagesApi } from '@/core/api/messagesApi';
import { notificationsApi } from '@/core/api/notificationsApi';
import { onSessionEnd, sessionNumber } from '@/core/personalMemory';
import { forgetUnreadCounts, invalidateReads, READ_KEYS } from '@/core/reads/readCache';
import { deviceValue } from '@/device/deviceValue';

const BADGE_EVENT_DEBOUNCE_MS = 800;

type Count = 'notifications' | 'messages' | 'ordersAction';

const kept = {
  notifications: deviceValue('nuvel.unread_notifications', Number),
  messages: deviceValue('nuvel.unread_messages', Number),
  ordersAction: deviceValue('nuvel.orders_action', Number),
};
const COUNTS = Object.keys(kept) as Count[];

type UnreadState = Record<Count, number> & {
  setNotifications(count: number): void;
  setMessages(count: number): void;
  setOrdersAction(count: number): void;
  decrementNotifications(by?: number): void;
  clearNotifications(): void;
  reset(): void;
};

/** Counts that the running app has set, so that an older stored value does not replace them. */
const live = new Set<Count>();

/** Everything that asks for a count or sets one takes the next number. */
let steps = 0;
/** The step in which each shown count was asked for, or was set by the app itself. */
const shownSince: Record<Count, number> = { notifications: 0, messages: 0, ordersAction: 0 };

function clamp(count: number): number {
  return Number.isFinite(count) && count > 0 ? Math.floor(count) : 0;
}

export const useUnreadStore = create<UnreadState>()((set, get) => {
  function note(count: Count): void {
    live.add(count);
    steps += 1;
    shownSince[count] = steps;
  }
  function setAlways(value: number): void {
    note('notifications');
    set({ notifications: value });
    void kept.notifications.write(value);
  }
  function lowerTo(value: number): void {
    // The next poll must not take the old number from memory.
    invalidateReads(READ_KEYS.notificationsUnread);
    setAlways(value);
  }
  function setWhenChanged(count: 'messages' | 'ordersAction', value: number): void {
    note(count);
    if (get()[count] === value) return;
    set({ [count]: value });
    void kept[count].write(value);
  }
  return {
    notifications: 0,
    messages: 0,
    ordersAction: 0,
    setNotifications: (count) => setAlways(clamp(count)),
    setMessages: (count) => setWhenChanged('messages', clamp(count)),
    setOrdersAction: (count) => setWhenChanged('ordersAction', clamp(count)),
    decrementNotifications: (by = 1) => lowerTo(Math.max(0, get().notifications - by)),
    clearNotifications: () => lowerTo(0),
    reset() {
      for (const count of COUNTS) {
        note(count);
        void kept[count].forget();
      }
      set({ notifications: 0, messages: 0, ordersAction: 0 });
    },
  };
});
onSessionEnd(() => useUnreadStore.getState().reset());

async function seed(count: Count): Promise<void> {
  live.delete(count);
  const value = clamp((await kept[count].read()) ?? 0);
  if (value > 0 && !live.has(count)) useUnreadStore.setState({ [count]: value });
}

export const seedNotificationsFromDevice = () => seed('notifications');
export const seedMessagesFromDevice = () => seed('messages');
export const seedOrdersFromDevice = () => seed('ordersAction');

export async function seedBadgesFromDevice(): Promise<void> {
  await Promise.all([
    seedNotificationsFromDevice(),
    seedMessagesFromDevice(),
    seedOrdersFromDevice(),
  ]);
}

/**
 * To be called before the server is asked: gives what shows the counts of its answer. A count that
 * was asked for or set later stays, and so does everything of the next session.
 */
export function countsAskedNow(): (answer: Partial<Record<Count, number | null>>) => void {
  steps += 1;
  const askedIn = steps;
  const session = sessionNumber();
  return (answer) => {
    if (session !== sessionNumber()) return;
    const { setNotifications, setMessages, setOrdersAction } = useUnreadStore.getState();
    const setters = {
      notifications: setNotifications,
      messages: setMessages,
      ordersAction: setOrdersAction,
    };
    for (const count of COUNTS) {
      const value = answer[count];
      if (typeof value !== 'number' || askedIn < shownSince[count]) continue;
      setters[count](value);
      shownSince[count] = askedIn;
    }
  };
}

let refreshTimer: ReturnType<typeof setTimeout> | undefined;
onSessionEnd(() => clearTimeout(refreshTimer));

/** After live news, which come in bursts. */
export function refreshUnreadBadgesSoon(): void {
  clearTimeout(refreshTimer);
  refreshTimer = setTimeout(() => void refreshUnreadBadges(), BADGE_EVENT_DEBOUNCE_MS);
}

export async function refreshUnreadBadges(): Promise<void> {
  // It hears all that the news up to now were about.
  clearTimeout(refreshTimer);
  forgetUnreadCounts();
  const show = countsAskedNow();
  const [messages, notifications] = await Promise.all([
    messagesApi.unreadCount({ fresh: true }).catch(() => null),
    notificationsApi.unreadCount({ fresh: true }).catch(() => null),
  ]);
  show({ messages, notifications });
}

/** Reads an unread count out of push data, where it may be a number or its text. */
export function parseUnreadCount(value: unknown): number | null {
  if (typeof value === 'number') return Number.isInteger(value) && value >= 0 ? value : null;
  if (typeof value !== 'string') return null;
  const text = value.trim();
  return /^[0-9]{1,9}$/.test(text) ? Number(text) : null;
}

import { startTestSandbox, type TestSandbox } from '@/core/api/testSandbox';
import { useUnreadStore } from '@/shell/state/unreadBadges';
import { resetNotificationFilters, saveNotificationFilters } from './notificationFilters';
import { createNotificationList, mergeLatestPage } from './notificationList';

let sandbox: TestSandbox;
beforeAll(async () => {
  sandbox = await startTestSandbox();
});
beforeEach(async () => {
  await sandbox.reset();
  resetNotificationFilters();
  useUnreadStore.getState().reset();
});
afterAll(() => sandbox.close());

const MINUTE_MS = 60_000;
let userId: string;

/** A person with this many notifications; the newest is number 1. */
async function personWith(count: number, type = 'order_placed') {
  const email = 'fresh@nuvel.test';
  const person = await sandbox.control<{ id: string }>('set', {
    path: `users/${email}`,
    patch: {},
  });
  userId = person.id;
  for (let number = count; number >= 1; number--) await tell(number, type);
  await sandbox.signIn(email);
}

const tell = (number: number, type: string) =>
  sandbox.control('set', {
    path: `notifications/n${number}`,
    patch: {
      user_id: userId,
      type,
      title: `News ${number}`,
      message: '',
      is_read: false,
      link_type: null,
      link_id: null,
      created_at: new Date(Date.now() - number * MINUTE_MS).toISOString(),
    },
  });

const badge = () => useUnreadStore.getState().notifications;

test('pages come one after another, and the badge follows the server', async () => {
  await personWith(45);
  const list = createNotificationList();
  const state = list.store.getState;
  await list.load('initial');
  expect(badge()).toBe(45);
  await list.load('append');
  await list.load('append');
  expect(state().rows.map(({ id }) => id)).toEqual(
    Array.from({ length: 45 }, (_, index) => `n${index + 1}`),
  );
  expect(state().hasMore).toBe(false);

  await tell(0, 'order_placed');
  await list.refreshQuietly();
  expect(state().rows).toHaveLength(46);
  expect(state().rows[0]?.id).toBe('n0');
});

test('a failed refresh keeps the rows and says so; the next success takes that back', async () => {
  await personWith(3);
  const list = createNotificationList();
  const failing = { method: 'GET', path: '/notifications', status: 400, body: { detail: 'No' } };

  await sandbox.control('answer', failing);
  await list.load('initial');
  expect(list.store.getState()).toMatchObject({ rows: [], error: 'No', loading: null });
  await sandbox.control('answer', { ...failing, times: 0 });
  await list.load('initial');
  await sandbox.control('answer', { ...failing, times: 1 });
  await list.load('refresh');
  expect(list.store.getState().rows).toHaveLength(3);
  expect(list.store.getState()).toMatchObject({
    error: null,
    notice: 'Could not refresh. Showing the last loaded list.',
  });
  await list.refreshQuietly();
  expect(list.store.getState().notice).toBeNull();
});

test('the answer for a filter that was left comes too late', async () => {
  await personWith(2);
  const list = createNotificationList();
  await sandbox.control('answer', {
    method: 'GET',
    path: '/notifications',
    delay_ms: 200,
    times: 1,
  });
  const everything = list.load('initial');
  saveNotificationFilters({ category: 'payments' });
  await list.load('initial');
  await everything;
  expect(list.store.getState()).toMatchObject({ rows: [], unread: 2, unreadInView: 0 });
});

test('what is marked read here is read on the server, and the badge goes down with it', async () => {
  await personWith(3, 'payment_received');
  await tell(9, 'order_placed');
  const list = createNotificationList();
  await list.load('initial');
  list.markRead('n1');
  expect(badge()).toBe(3);

  saveNotificationFilters({ category: 'payments' });
  await list.load('initial');
  await list.markAllRead();
  expect(badge()).toBe(1);
  expect(list.store.getState()).toMatchObject({ unread: 1, unreadInView: 0 });
  expect(list.store.getState().rows.every((row) => row.is_read)).toBe(true);
});

test('a full newest page replaces its own stretch of time and keeps what is older', () => {
  const row = (id: string, minute: number) => ({
    id,
    created_at: new Date(minute * MINUTE_MS).toISOString(),
    type: 'system_alert',
    title: id,
    message: '',
    is_read: true,
    link_type: null,
    link_id: null,
  });
  const loaded = [row('gone', 9), row('b', 8), row('same moment', 7), row('old', 1)];
  const latest = [row('new', 10), row('b', 8), row('c', 7)];
  const ids = (pageSize: number) => mergeLatestPage(loaded, latest, pageSize).map(({ id }) => id);
  expect(ids(3)).toEqual(['new', 'b', 'c', 'same moment', 'old']);
  expect(ids(4)).toEqual(['new', 'b', 'c']);
});

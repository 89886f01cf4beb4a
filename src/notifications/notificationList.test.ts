import { act, renderHook } from '@testing-library/react-native';
import { testSandbox, until } from '@/core/api/testSandbox';
import { forgetSession } from '@/core/personalMemory';
import { useUnreadStore } from '@/shell/state/unreadBadges';
import { resetNotificationFilters } from './notificationFilters';
import { mergeLatestPage } from './notificationList';
import { useNotifications } from './useNotifications';

const sandbox = testSandbox();
beforeEach(async () => {
  await sandbox.reset();
  resetNotificationFilters();
  useUnreadStore.getState().reset();
});
afterEach(() => forgetSession());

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
const upTo = (count: number) => Array.from({ length: count }, (_, index) => `n${index + 1}`);

async function openScreen() {
  const { result } = await renderHook(useNotifications);
  const isAtRest = () =>
    !result.current.loading && !result.current.loadingMore && !result.current.refreshing;
  const screen = {
    read: () => result.current,
    ids: () => result.current.rows.map(({ id }) => id),
    async does(step: (screen: ReturnType<typeof useNotifications>) => unknown) {
      await act(async () => void (await step(result.current)));
      await act(() => until(isAtRest));
    },
  };
  await act(() => until(isAtRest));
  return screen;
}

test('pages come one after another, news on top, and the badge follows the server', async () => {
  await personWith(45);
  const screen = await openScreen();
  expect(badge()).toBe(45);
  await screen.does(({ loadMore }) => loadMore());
  await screen.does(({ loadMore }) => loadMore());
  expect(screen.ids()).toEqual(upTo(45));

  await tell(0, 'order_placed');
  await screen.does(({ reloadQuietly }) => reloadQuietly());
  await act(() => until(() => badge() === 46));
  expect(screen.ids()).toEqual(['n0', ...upTo(45)]);
});

test('what is read while only unread ones show loses none of the next page', async () => {
  await personWith(45);
  const screen = await openScreen();
  await screen.does(({ changeFilters }) => changeFilters({ unreadOnly: true }));
  for (const row of screen.read().rows.slice(0, 3)) await screen.does(({ open }) => open(row));
  expect(badge()).toBe(42);
  await act(() => until(async () => (await sandbox.calls()).at(-1)?.status === 200));
  for (let page = 1; page <= 3; page += 1) await screen.does(({ loadMore }) => loadMore());
  expect(screen.ids()).toEqual(expect.arrayContaining(upTo(45).slice(3)));
});

test('nor does it when the top of the list is read anew meanwhile', async () => {
  await personWith(65);
  const screen = await openScreen();
  await screen.does(({ changeFilters }) => changeFilters({ unreadOnly: true }));
  await screen.does(({ loadMore }) => loadMore());
  for (const row of screen.read().rows.slice(30, 38)) await screen.does(({ open }) => open(row));
  await screen.does(({ reloadQuietly }) => reloadQuietly());
  await act(() => until(async () => (await sandbox.calls()).at(-1)?.status === 200));
  for (let page = 1; page <= 3; page += 1) await screen.does(({ loadMore }) => loadMore());
  expect(screen.ids()).toEqual(expect.arrayContaining(upTo(65)));
});

test('a failed refresh keeps the rows and says so; the next success takes that back', async () => {
  await personWith(3);
  const failing = { method: 'GET', path: '/notifications', status: 400, body: { detail: 'No' } };
  await sandbox.control('answer', { ...failing, times: 1 });
  const screen = await openScreen();
  expect(screen.read()).toMatchObject({ rows: [], error: 'No' });
  await screen.does(({ reload }) => reload());

  const refused = 'Could not refresh. Showing the last loaded list.';
  for (let time = 1; time <= 2; time += 1) {
    await sandbox.control('answer', { ...failing, times: 1 });
    await screen.does(({ refresh }) => refresh());
    expect(screen.read().notice).toBe(refused);
    await screen.does(({ hideNotice }) => hideNotice());
    expect(screen.read().notice).toBeNull();
  }
  expect(screen.ids()).toEqual(upTo(3));
});

test('what is marked read here is read on the server, and the badge goes down with it', async () => {
  await personWith(3, 'payment_received');
  await tell(9, 'order_placed');
  const screen = await openScreen();
  await screen.does(({ open, rows }) => rows[0] && open(rows[0]));
  expect(badge()).toBe(3);

  await screen.does(({ changeFilters }) => changeFilters({ category: 'payments' }));
  await screen.does(({ markAllRead }) => markAllRead());
  expect(badge()).toBe(1);
  expect(screen.read()).toMatchObject({ unread: 1, unreadInView: 0 });
  expect(screen.read().rows.every((row) => row.is_read)).toBe(true);
});

test('a newly read first page replaces its own stretch of time and keeps what is older', () => {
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
  const ids = mergeLatestPage(loaded, latest).map(({ id }) => id);
  expect(ids).toEqual(['new', 'b', 'c', 'same moment', 'old']);
});

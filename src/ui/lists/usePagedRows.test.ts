import { act, renderHook } from '@testing-library/react-native';
import { servicesApi } from '@/core/api/servicesApi';
import { testSandbox, until } from '@/core/api/testSandbox';
import { forgetSession } from '@/core/personalMemory';
import { changeRows, usePagedRows } from './usePagedRows';

const SELLER = 'fresh@nuvel.test';

const sandbox = testSandbox();
beforeEach(() => sandbox.reset());
afterEach(() => forgetSession());

/** Number 1 is the newest. */
const publish = (number: number, freelancer_id: string) =>
  sandbox.control('set', {
    path: `services/service-${number}`,
    patch: { freelancer_id, created_at: new Date(Date.UTC(2026, 0, 1) - number).toISOString() },
  });

/** A seller's own services, the first page loaded. */
async function openList(count: number) {
  const seller = await sandbox.control<{ id: string }>('set', {
    path: `users/${SELLER}`,
    patch: {},
  });
  for (let number = 1; number <= count; number += 1) await publish(number, seller.id);
  await sandbox.signIn(SELLER);
  const { result } = await renderHook(() =>
    usePagedRows('my-services', ({ limit, offset }) =>
      servicesApi.listMyServicesPage(limit, offset),
    ),
  );
  const list = {
    read: () => result.current,
    numbers: () => result.current.rows.map(({ slug }) => Number(slug.split('-').at(-1))),
    settles: () => act(() => until(() => !result.current.loading && !result.current.loadingMore)),
    async more() {
      await act(async () => result.current.loadMore());
      await list.settles();
    },
    remove: (number: number) =>
      sandbox.control('set', {
        path: `services/service-${number}`,
        patch: { freelancer_id: 'somebody else' },
      }),
    publish: (number: number) => publish(number, seller.id),
  };
  await list.settles();
  return list;
}
const upTo = (last: number, first = 1) =>
  Array.from({ length: last - first + 1 }, (_, index) => first + index);

test('pages join without loss or repeats, whatever came and went between them', async () => {
  const list = await openList(65);
  expect(list.read()).toMatchObject({ total: 65, hasMore: true });
  await list.publish(0);
  await list.more();
  expect(list.numbers()).toEqual(upTo(59));

  await list.remove(3);
  await list.more();
  await list.more();
  expect(list.numbers()).toEqual([0, 1, 2, ...upTo(65, 4)]);
  expect(list.read().hasMore).toBe(false);
  const calls = (await sandbox.calls('GET /services/my')).length;
  await list.more();
  expect(await sandbox.calls('GET /services/my')).toHaveLength(calls);
});

test('a page that fails is asked for again only by a tap or after a fresh load', async () => {
  const list = await openList(40);
  const fail = () =>
    sandbox.control('answer', { method: 'GET', path: '/services/my', status: 400, times: 1 });
  await fail();
  await list.more();
  for (let n = 0; n < 3; n += 1) await list.more();
  expect(list.read().moreError).toBe(true);
  expect(await sandbox.calls('GET /services/my')).toHaveLength(2);

  await act(async () => list.read().retryMore());
  await list.settles();
  expect(list.read().moreError).toBe(false);
  expect(list.numbers()).toEqual(upTo(40));
});

test('a page from before a write is thrown away', async () => {
  const list = await openList(40);
  await sandbox.control('answer', { path: '/services/my', after: true, hold: true, times: 1 });
  await act(async () => list.read().loadMore());
  await act(() => until(async () => (await sandbox.calls('GET /services/my')).length === 2));
  await act(() =>
    list.read().write(() => list.remove(5), {
      show: (held) => changeRows(held, (rows) => rows.filter(({ slug }) => slug !== 'service-5')),
    }),
  );
  await sandbox.control('release', {});
  await list.settles();
  expect(list.numbers()).toEqual([...upTo(4), ...upTo(40, 6)]);
  expect(list.read().total).toBe(39);
});

test.each([
  ['a removed row', 31, 40, (rows: number[]) => rows.slice(1), 39],
  ['an added row', 30, 30, (rows: number[]) => [0, ...rows], 31],
  ['an added row of a longer list', 30, 40, (rows: number[]) => [0, ...rows], 40],
  ['a changed row', 2, 9, (rows: number[]) => rows.map((row) => row + 1), 9],
])('the total after %s', (_what, count, total, change, expected) => {
  expect(changeRows({ rows: upTo(count), total }, change).total).toBe(expected);
});

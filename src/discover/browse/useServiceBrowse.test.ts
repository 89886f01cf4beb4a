import { act, renderHook } from '@testing-library/react-native';
import { testSandbox, until } from '@/core/api/testSandbox';
import { forgetSession } from '@/core/personalMemory';
import { useServiceBrowse } from './useServiceBrowse';

const sandbox = testSandbox();
beforeEach(() => sandbox.reset());
afterEach(() => forgetSession());

async function openList() {
  const { result, unmount } = await renderHook(useServiceBrowse);
  const settles = () =>
    act(() =>
      until(() => !result.current.feed.list.loading && !result.current.feed.list.loadingMore),
    );
  return { read: () => result.current, settles, close: unmount };
}
const askedFor = async () =>
  (await sandbox.calls('GET /services')).map(({ query }) => `${query.sort_by} ${query.page}`);
const refuseNext = (times = 1) =>
  sandbox.control('answer', { method: 'GET', path: '/services', status: 429, times });

test('a busy server is asked once more for a first page, and for a further one by a tap', async () => {
  await refuseNext();
  const list = await openList();
  await list.settles();
  expect(list.read().feed.rows).toHaveLength(20);

  // Each further page is asked for together with the end of the one before.
  await refuseNext(2);
  await act(async () => list.read().feed.list.loadMore());
  await list.settles();
  expect(list.read().feed.list.moreFailed).toBe(true);
  expect((await askedFor()).slice(2).sort()).toEqual(['relevance 1', 'relevance 2']);
});

test('the list comes back with what was chosen and all of its pages', async () => {
  const list = await openList();
  await act(async () => list.read().change({ sortBy: 'rating' }));
  await list.settles();
  await act(async () => list.read().feed.list.loadMore());
  await list.settles();
  const left = list.read().feed.rows.map(({ id }) => id);
  expect(left.length).toBeGreaterThan(20);
  await list.close();

  const again = await openList();
  expect(again.read().criteria.sortBy).toBe('rating');
  expect(again.read().feed.rows.map(({ id }) => id)).toEqual(left);
  await act(async () => again.read().change({ sortBy: 'newest' }));
  expect(again.read().feed).toMatchObject({ rows: [], list: { loading: true } });
  await again.settles();
});

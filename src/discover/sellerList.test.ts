import type { FreelancerQuery } from '@/core/api/usersApi';
import type { FreelancerProfile } from '@/core/records/account';
import { createSellerList, type SellerCriteria } from './sellerList';

const EVERYONE: SellerCriteria = { query: '', sort: 'rating', onlineOnly: false };
const sellers = (ids: string) => [...ids].map((id) => ({ id })) as FreelancerProfile[];

/** A server whose answers wait for the test. */
function slowServer() {
  const asked: {
    query: FreelancerQuery;
    answer(ids: string, pages?: number): Promise<void>;
    fail(): Promise<void>;
  }[] = [];
  const settled = () => new Promise<void>((resolve) => setImmediate(resolve));
  const fetchPage = (query: FreelancerQuery = {}) =>
    new Promise<{ users: FreelancerProfile[]; page: number; total_pages: number }>(
      (resolve, reject) => {
        asked.push({
          query,
          answer(ids, pages = 3) {
            resolve({ users: sellers(ids), page: query.page ?? 1, total_pages: pages });
            return settled();
          },
          fail() {
            reject(new Error('no answer'));
            return settled();
          },
        });
      },
    );
  return { asked, fetchPage };
}

function open(restored?: { rows: string; page: number }) {
  const server = slowServer();
  const list = createSellerList(
    server.fetchPage,
    restored ? { rows: sellers(restored.rows), page: restored.page, totalPages: 5 } : null,
  );
  const rows = () =>
    list.store
      .getState()
      .rows.map(({ id }) => id)
      .join('');
  const last = () => {
    const request = server.asked.at(-1);
    if (!request) throw new Error('Nothing was asked');
    return request;
  };
  return { list, rows, last, asked: server.asked, state: () => list.store.getState() };
}

test('a late answer to earlier criteria changes nothing', async () => {
  const { list, asked, rows, state } = open();
  list.show(EVERYONE);
  list.show({ query: ' logo ', sort: 'newest', onlineOnly: true });
  expect(asked[1]?.query).toEqual({
    q: 'logo',
    sort_by: 'newest',
    online_only: true,
    page: 1,
    page_size: 20,
  });
  await asked[1]?.answer('xy');
  await asked[0]?.answer('ab');
  expect(rows()).toBe('xy');
  expect(state().loading).toBe(false);
});

test('pages join without repeats, and a failed one waits for its retry', async () => {
  const { list, asked, last, rows, state } = open();
  list.show(EVERYONE);
  await last().answer('ab');
  list.more();
  list.more();
  expect(asked).toHaveLength(2);
  await last().fail();
  expect(state()).toMatchObject({ loadingMore: false, page: 1 });
  expect(state().error).not.toBeNull();

  list.more();
  expect(asked).toHaveLength(2);
  list.retry();
  expect(last().query.page).toBe(2);
  await last().answer('bc', 2);
  expect(rows()).toBe('abc');
  list.more();
  expect(asked).toHaveLength(3);
});

test('a failed refresh keeps the rows, a failed first load has none', async () => {
  const { list, last, rows, state } = open();
  list.show(EVERYONE);
  await last().answer('ab');
  list.refresh();
  await last().fail();
  expect(rows()).toBe('ab');
  list.reload();
  await last().fail();
  expect(rows()).toBe('');
  expect(state().error).not.toBeNull();
});

test('restored pages stay below their fresh head; a visible load overtakes the silent one', async () => {
  const { list, asked, last, rows, state } = open({ rows: 'abcd', page: 2 });
  list.show(EVERYONE);
  expect(state().loading).toBe(false);
  await last().answer('xb');
  expect(rows()).toBe('xbacd');
  expect(state()).toMatchObject({ page: 2, totalPages: 5 });

  list.refreshSilently();
  list.refresh();
  await asked[2]?.answer('new');
  await asked[1]?.answer('old');
  expect(rows()).toBe('new');
});

import type { ServicePage, ServiceQuery } from '@/core/api/servicesApi';
import type { ServiceCard } from '@/core/records/services';
import { EVERYTHING } from './browseCriteria';
import { createServiceList } from './serviceList';

type Asked = {
  query: ServiceQuery;
  answer: (ids: string, page?: number, pages?: number) => Promise<void>;
  fail: (status?: number) => Promise<void>;
};

const row = (id: string) => ({ id }) as ServiceCard;
const settled = () => jest.advanceTimersByTimeAsync(0);

/** A server that answers when the test says so; each service is one letter. */
function openList(restored?: { rows: string; page: number; totalPages: number }) {
  const asked: Asked[] = [];
  const fetchPage = (query: ServiceQuery) =>
    new Promise<ServicePage>((resolve, reject) => {
      asked.push({
        query,
        answer: (ids, page = query.page ?? 1, pages = 3) => {
          resolve({ data: [...ids].map(row), page, pages, total: 50 });
          return settled();
        },
        fail: (status) => {
          reject({ isAxiosError: true, response: status && { status, data: {}, headers: {} } });
          return settled();
        },
      });
    });
  const list = createServiceList(
    fetchPage,
    restored ? { ...restored, items: [...restored.rows].map(row) } : null,
  );
  const shown = () => {
    const { items, loading, appending, refreshing } = list.store.getState();
    const busy = [loading && 'loading', appending && 'appending', refreshing && 'refreshing'];
    return [items.map(({ id }) => id).join(''), ...busy.filter(Boolean)].join(' ');
  };
  const ask = (number: number) => asked[number] as Asked;
  return { list, asked, ask, shown };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a late answer never replaces a newer one', async () => {
  const { list, ask, shown } = openList();
  list.show(EVERYTHING);
  list.show({ ...EVERYTHING, query: 'logo' });
  await ask(1).answer('L');
  await ask(0).answer('abc');
  expect(shown()).toBe('L');
  expect(ask(1).query.q).toBe('logo');
});

test('pages are added one at a time, without doubles, to the last one', async () => {
  const { list, asked, ask, shown } = openList();
  list.show(EVERYTHING);
  list.more();
  expect(asked).toHaveLength(1);
  await ask(0).answer('abc');
  list.more();
  list.more();
  expect(shown()).toBe('abc appending');
  await ask(1).answer('cde');
  list.more();
  await ask(2).answer('f');
  list.more();
  expect(shown()).toBe('abcdef');
  expect(asked.map(({ query }) => query.page)).toEqual([1, 2, 3]);
});

test('a page that fails leaves the rows and can be asked for again', async () => {
  const { list, asked, ask, shown } = openList();
  list.show(EVERYTHING);
  await ask(0).answer('abc');
  list.more();
  await ask(1).fail();
  await jest.advanceTimersByTimeAsync(5000);
  expect(asked).toHaveLength(2);
  expect(list.store.getState().moreError).toEqual(expect.any(String));
  list.more();
  await ask(2).answer('d');
  expect(shown()).toBe('abcd');
  expect(list.store.getState().moreError).toBeNull();
});

test('a passing failure is tried once more, unless something newer was asked for', async () => {
  const { list, asked, ask, shown } = openList();
  list.show(EVERYTHING);
  await ask(0).fail(503);
  expect(shown()).toBe(' loading');
  await jest.advanceTimersByTimeAsync(900);
  await ask(1).fail();
  expect(list.store.getState()).toMatchObject({ loading: false, loadError: expect.any(String) });

  list.reload();
  await ask(2).fail();
  list.show({ ...EVERYTHING, categoryId: 'c' });
  await ask(3).answer('C');
  await jest.advanceTimersByTimeAsync(5000);
  expect(asked).toHaveLength(4);
  expect(shown()).toBe('C');
});

test('a refused refresh keeps the cards; a refused first load leaves none of the old ones', async () => {
  const { list, ask, shown } = openList();
  list.show(EVERYTHING);
  await ask(0).answer('abc');
  list.refresh();
  await ask(1).fail(403);
  expect(shown()).toBe('abc');

  list.more();
  await ask(2).answer('d');
  list.show({ ...EVERYTHING, query: 'x' });
  await ask(3).fail(403);
  expect(shown()).toBe('');
  // The connection is back: the list starts at its first page, not after the pages of the old one.
  list.refreshSilently();
  await ask(4).answer('x');
  list.more();
  expect(ask(5).query.page).toBe(2);
});

test('rows from memory stand at once and get a fresh head', async () => {
  const { list, ask, shown } = openList({ rows: 'abcdef', page: 3, totalPages: 4 });
  expect(shown()).toBe('abcdef');
  list.show(EVERYTHING);
  await ask(0).answer('nba', 1, 9);
  expect(shown()).toBe('nbacdef');
  expect(list.store.getState()).toMatchObject({ page: 3, totalPages: 4, total: null });

  list.refreshSilently();
  list.show({ ...EVERYTHING, query: 'logo' });
  await ask(1).answer('old');
  await ask(2).answer('L');
  expect(shown()).toBe('L');
});

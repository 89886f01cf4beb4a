import { createSearchList, type ListPage } from './searchList';

type Letter = { id: string };

const letters = (ids: string): Letter[] => [...ids].map((id) => ({ id }));
const settled = () => jest.advanceTimersByTimeAsync(0);

/** A list of letters, and a server that answers when the test says so. */
function openList(options?: { restored?: string; persists?: boolean }) {
  const asked: {
    criteria: string;
    page: number;
    answer: (ids: string, totalPages?: number) => Promise<void>;
    fail: (status?: number) => Promise<void>;
  }[] = [];
  const fetchPage = (criteria: string, page: number) =>
    new Promise<ListPage<Letter>>((resolve, reject) => {
      asked.push({
        criteria,
        page,
        answer: (ids, totalPages = 3) => {
          resolve({ rows: letters(ids), page, totalPages, total: 50 });
          return settled();
        },
        fail: (status) => {
          reject({ isAxiosError: true, response: status && { status, data: {}, headers: {} } });
          return settled();
        },
      });
    });
  const list = createSearchList(fetchPage, {
    persists: options?.persists,
    restored: options?.restored
      ? { rows: letters(options.restored), page: 3, totalPages: 4 }
      : null,
  });
  const state = () => list.store.getState();
  const shown = () =>
    [
      state()
        .rows.map(({ id }) => id)
        .join(''),
      state().busy ?? state().failure?.mode.toUpperCase(),
    ]
      .filter(Boolean)
      .join(' ');
  const last = () => {
    const request = asked.at(-1);
    if (!request) throw new Error('Nothing was asked');
    return request;
  };
  return { list, asked, last, state, shown };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a late answer never replaces a newer one', async () => {
  const { list, asked, shown } = openList();
  list.show('everything');
  list.show('logo');
  await asked[1]?.answer('L');
  await asked[0]?.answer('abc');
  expect(shown()).toBe('L');
  expect(asked.map(({ criteria }) => criteria)).toEqual(['everything', 'logo']);
});

test('pages are added one at a time, without doubles, to the last one', async () => {
  const { list, asked, last, shown } = openList();
  list.show('everything');
  list.more();
  expect(asked).toHaveLength(1);
  await last().answer('abc');
  list.more();
  list.more();
  expect(shown()).toBe('abc more');
  await last().answer('cde');
  list.more();
  await last().answer('f');
  list.more();
  expect(shown()).toBe('abcdef');
  expect(asked.map(({ page }) => page)).toEqual([1, 2, 3]);
});

test('a page that fails leaves the rows and is asked for again by its retry', async () => {
  const { list, asked, last, shown } = openList({ persists: true });
  list.show('everything');
  await last().answer('abc');
  list.more();
  await last().fail();
  await jest.advanceTimersByTimeAsync(5000);
  expect(asked).toHaveLength(2);
  expect(shown()).toBe('abc MORE');
  list.retry();
  expect(last().page).toBe(2);
  await last().answer('d');
  expect(shown()).toBe('abcd');
});

test('a list that persists tries once more, unless something newer was asked for', async () => {
  const { list, asked, last, shown } = openList({ persists: true });
  list.show('everything');
  await last().fail(503);
  expect(shown()).toBe('initial');
  await jest.advanceTimersByTimeAsync(900);
  await last().fail();
  expect(shown()).toBe('INITIAL');

  list.reload();
  await last().fail();
  list.show('category');
  await last().answer('C');
  await jest.advanceTimersByTimeAsync(5000);
  expect(asked).toHaveLength(4);
  expect(shown()).toBe('C');
});

test('a refused refresh keeps the rows; a refused first load leaves none of the old ones', async () => {
  const { list, last, shown } = openList();
  list.show('everything');
  await last().answer('abc');
  list.refresh();
  await last().fail(403);
  expect(shown()).toBe('abc REFRESH');

  list.more();
  await last().answer('d');
  list.show('x');
  await last().fail();
  expect(shown()).toBe('INITIAL');
  // The connection is back: the list starts at its first page, not after the pages of the old one.
  list.refreshSilently();
  await last().answer('x');
  expect(shown()).toBe('x');
  list.more();
  expect(last().page).toBe(2);
});

test('rows from memory stand at once and get a fresh head', async () => {
  const { list, asked, last, state, shown } = openList({ restored: 'abcdef' });
  expect(shown()).toBe('abcdef');
  list.show('everything');
  await last().answer('nba', 9);
  expect(shown()).toBe('nbacdef');
  expect(state()).toMatchObject({ page: 3, totalPages: 4, total: null });

  list.refreshSilently();
  list.show('logo');
  await asked[1]?.answer('old');
  await asked[2]?.answer('L');
  expect(shown()).toBe('L');
});

import { createPagedRows, type RowsPage } from './usePagedRows';

type Row = { id: string };
const rows = (count: number, from = 0): Row[] =>
  Array.from({ length: count }, (_, index) => ({ id: String(from + index) }));

function pendingPage() {
  let answer!: (page: RowsPage<Row>) => void;
  let fail!: (error: Error) => void;
  const promise = new Promise<RowsPage<Row>>((resolve, reject) => {
    answer = resolve;
    fail = reject;
  });
  return { fetch: jest.fn(() => promise), answer, fail };
}

test('a further page is asked for once and joined without repeats', async () => {
  const paged = createPagedRows(rows(30), 45);
  const page = pendingPage();
  const loading = paged.loadMore(page.fetch);
  await paged.loadMore(page.fetch);
  expect(page.fetch).toHaveBeenCalledTimes(1);
  expect(page.fetch).toHaveBeenCalledWith({ limit: 30, offset: 30 });
  expect(paged.store.getState().loadingMore).toBe(true);

  page.answer({ rows: rows(16, 29), total: 45 });
  await loading;
  expect(paged.store.getState()).toMatchObject({ total: 45, loadingMore: false });
  expect(paged.loadedCount()).toBe(45);

  await paged.loadMore(page.fetch);
  expect(page.fetch).toHaveBeenCalledTimes(1);
});

test('a page of a replaced list is dropped, and its failure too', async () => {
  for (const end of ['answer', 'fail'] as const) {
    const paged = createPagedRows(rows(30), 90);
    const page = pendingPage();
    const loading = paged.loadMore(page.fetch);
    paged.replace(rows(5), 50);
    expect(paged.store.getState().loadingMore).toBe(false);

    if (end === 'answer') page.answer({ rows: rows(30, 30), total: 90 });
    else page.fail(new Error('offline'));
    await loading;
    expect(paged.store.getState()).toEqual({
      rows: rows(5),
      total: 50,
      loadingMore: false,
      moreError: false,
    });
  }
});

test('a failed page can be asked for again', async () => {
  const paged = createPagedRows(rows(30), 31);
  await paged.loadMore(() => Promise.reject(new Error('offline')));
  expect(paged.store.getState()).toMatchObject({ moreError: true, loadingMore: false });

  const retry = pendingPage();
  const loading = paged.loadMore(retry.fetch);
  expect(paged.store.getState().moreError).toBe(false);
  retry.answer({ rows: rows(1, 30), total: 31 });
  await loading;
  expect(paged.loadedCount()).toBe(31);
});

test.each([
  ['a removed row', 31, 40, (list: Row[]) => list.slice(1), 39],
  ['an added row', 30, 30, (list: Row[]) => [{ id: 'new' }, ...list], 31],
  ['an added row of a longer list', 30, 40, (list: Row[]) => [{ id: 'new' }, ...list], 40],
  ['a changed row', 2, 9, (list: Row[]) => list.map((row) => ({ ...row })), 9],
])('the total after %s', (_what, count, total, change, expected) => {
  const paged = createPagedRows(rows(count), total);
  paged.mutate(change);
  expect(paged.store.getState().total).toBe(expected);
});

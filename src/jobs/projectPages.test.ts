import { projectPages } from './projectPages';

test('rows that moved up behind those that left still show', async () => {
  let onServer = Array.from({ length: 70 }, (_, place) => ({ id: `row ${place}` }));
  const { ask, hasMore } = projectPages<{ id: string }>(async ({ page, page_size }) => ({
    rows: onServer.slice((page - 1) * page_size, page * page_size),
    page,
    total_pages: Math.ceil(onServer.length / page_size),
  }));
  const first = await ask(undefined, 'first');
  let held = await ask(first, 'more');

  // One is deleted here, another one elsewhere, of which the next look at the head tells.
  const leave = (id: string) => {
    onServer = onServer.filter((row) => row.id !== id);
  };
  leave('row 30');
  held = { ...held, rows: held.rows.filter(({ id }) => id !== 'row 30') };
  leave('row 3');
  held = await ask(held, 'quiet');
  while (hasMore(held)) held = await ask(held, 'more');
  expect(held.rows).toEqual(onServer);
});

import { heldPages } from './heldPages';

test('rows that come, go and change places between the pages all show, once', async () => {
  let onServer = Array.from({ length: 70 }, (_, place) => ({ id: `row ${place}` }));
  const { ask, hasMore } = heldPages<{ id: string }>(async ({ page, page_size }) => ({
    rows: onServer.slice((page - 1) * page_size, page * page_size),
    page,
    total_pages: Math.ceil(onServer.length / page_size),
  }));
  const leave = (id: string) => {
    onServer = onServer.filter((row) => row.id !== id);
  };
  let held = await ask(await ask(undefined, 'first'), 'more');

  // One that is still shown has left, and those after it moved up.
  const gone = { id: 'row 30' };
  leave(gone.id);
  while (hasMore(held)) held = await ask(held, 'more');
  expect(held.rows.filter(({ id }) => id !== gone.id)).toEqual(onServer);

  const moved = { id: 'row 3' };
  leave(moved.id);
  onServer = [{ id: 'new' }, ...onServer, moved];
  expect((await ask(held, 'quiet')).rows).toEqual(onServer);
});

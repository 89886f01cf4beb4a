import { appendUnique, mergeFreshHead, refreshHead } from './rowMerging';

const rows = (ids: string) => [...ids].map((id) => ({ id }));
const ids = (list: { id: string }[]) => list.map(({ id }) => id).join('');

test('pages and refreshed heads join without repeats', () => {
  expect(ids(appendUnique(rows('abc'), rows('cde')))).toBe('abcde');
  expect(ids(mergeFreshHead(rows('abcd'), rows('xb')))).toBe('xbacd');
  expect(ids(refreshHead(rows('abcd'), rows('xa'), 1))).toBe('xa');
  expect(ids(refreshHead(rows('abcd'), rows('xa'), 2))).toBe('xabcd');
});

test('a number and its text are different ids', () => {
  expect(appendUnique<{ id: string | number }>([{ id: 1 }], [{ id: '1' }])).toHaveLength(2);
});

import { createRowNames, movedRows } from './rowNames';

test.each([
  ['nothing', 'abcd', 'abcd', ''],
  ['a new one above', 'abcd', 'xabcd', ''],
  ['one is gone', 'abcd', 'acd', ''],
  ['one goes to the top', 'abcde', 'dabce', 'd'],
  ['one goes to the end', 'abcde', 'bcdea', 'a'],
  ['one goes down', 'abcde', 'bcade', 'a'],
  ['two neighbours', 'ab', 'ba', 'b'],
  ['two go up, and one is new', 'abcde', 'xecabd', 'ec'],
])('which rows were moved past others: %s', (_case, before, now, moved) => {
  expect(movedRows([...before], [...now])).toEqual([...moved]);
});

test('a row has a new name after each move, and keeps it', () => {
  const nameRows = createRowNames();
  const [a] = nameRows(['a', 'b']);
  const [b, stillA] = nameRows(['b', 'a']);
  expect(stillA).toBe(a);
  expect(nameRows(['x', 'b', 'a']).slice(1)).toEqual([b, a]);
  expect(nameRows(['a', 'b'])).not.toContain(a);
});

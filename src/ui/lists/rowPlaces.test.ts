import { createRowPlaces } from './rowPlaces';

const rows = ['a', 'b', 'c', 'd'].map((id) => ({ id }));

test('rows that were drawn stand at their own height, the others at the usual one', () => {
  const places = createRowPlaces(100);
  places.note('b', 250);
  expect(places.getItemLayout(rows, 3)).toEqual({ index: 3, length: 100, offset: 450 });
  places.note('a', 50);
  expect(places.getItemLayout(rows, 3).offset).toBe(400);
  expect(places.getItemLayout([...rows].reverse(), 3)).toMatchObject({ length: 50, offset: 450 });

  const again = createRowPlaces(100, places.heights);
  expect([0, 49, 50, 299, 300, 9999].map((offset) => again.indexAt(rows, offset))).toEqual([
    0, 0, 1, 1, 2, 3,
  ]);
  expect(again.indexAt([], 10)).toBe(0);
});

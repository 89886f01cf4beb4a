import { gallerySources, offsetForPage, pageIndexFromOffset, swipeStep } from './galleryRules';

test.each([
  // page, width, count, rtl, offset
  [0, 300, 3, false, 0],
  [2, 300, 3, false, 600],
  [0, 300, 3, true, 600],
  [2, 300, 3, true, 0],
  [9, 300, 3, false, 600],
  [1, 0, 3, true, 0],
  [1, 300, 0, true, 0],
])('page %d of width %d among %d (rtl: %s) begins at %d', (page, width, count, rtl, offset) => {
  expect(offsetForPage(page, width, count, rtl)).toBe(offset);
});

test.each([
  // offset, width, count, rtl, page
  [449, 300, 3, false, 1],
  [450, 300, 3, false, 2],
  [600, 300, 3, true, 0],
  [-80, 300, 3, true, 2],
  [5000, 300, 3, false, 2],
  [Number.NaN, 300, 3, false, 0],
  [300, 300, 0, false, 0],
])('offset %d of width %d among %d (rtl: %s) is page %d', (offset, width, count, rtl, page) => {
  expect(pageIndexFromOffset(offset, width, count, rtl)).toBe(page);
});

test.each([
  // dx, dy, rtl, step
  [-39, 0, false, null],
  [-40, 26, false, 1],
  [-40, 27, false, null],
  [80, 10, false, -1],
  [80, 10, true, 1],
  [-80, -10, true, -1],
])('a drag by %d, %d (rtl: %s) steps %s', (dx, dy, rtl, step) => {
  expect(swipeStep(dx, dy, rtl)).toBe(step);
});

test('a picture of another host is asked for in its medium size, then whole', () => {
  expect(gallerySources('https://pictures.test/a.png')).toEqual([
    'https://pictures.test/a_m.webp',
    'https://pictures.test/a.png',
  ]);
  expect(gallerySources('https://pictures.test/plain')).toEqual(['https://pictures.test/plain']);
  expect(gallerySources(' ')).toEqual([]);
});

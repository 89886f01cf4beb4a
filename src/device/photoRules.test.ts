import { fittedSides, nameWithEnding, photoType, writtenType } from './photoRules';

it.each([
  ['wide', 4000, 3000, { width: 1600, height: 1200 }],
  ['tall', 900, 3200, { width: 450, height: 1600 }],
  ['thin as a thread', 1, 8000, { width: 1, height: 1600 }],
  ['exactly as large as allowed', 1600, 1600, null],
])('fits a photo that is %s', (_, width, height, sides) => {
  expect(fittedSides(width, height, 1600)).toEqual(sides);
});

it.each([
  ['a long page', 1440, 4000, { width: 712, height: 1978 }],
  ['a wide banner', 6000, 900, { width: 2867, height: 430 }],
  ['a usual photo', 4000, 3000, { width: 1600, height: 1200 }],
  ['one that is too narrow already', 600, 4000, null],
])('makes %s no smaller than it may be', (_, width, height, sides) => {
  expect(fittedSides(width, height, 1600, { width: 712, height: 430 })).toEqual(sides);
});

const SMALLER = { quality: 0.8, maxSide: 1600 };

it.each([
  ['image/jpg', SMALLER, 'image/jpeg'],
  ['image/heic', SMALLER, 'image/jpeg'],
  [undefined, SMALLER, 'image/jpeg'],
  ['image/png', SMALLER, 'image/png'],
  ['image/gif', SMALLER, null],
  ['image/heic', { quality: 1 }, null],
])('writes %s with %j as %s', (given, options, written) => {
  expect(writtenType(photoType(given), options)).toBe(written);
});

it.each([
  ['IMG_20.HEIC', 'image/jpeg', 'IMG_20.jpg'],
  ['صورة', 'image/png', 'صورة.png'],
  ['a.b.webp', 'image/webp', 'a.b.webp'],
  [undefined, 'image/jpeg', undefined],
])('names %s as %s', (name, type, wanted) => {
  expect(nameWithEnding(name, type)).toBe(wanted);
});

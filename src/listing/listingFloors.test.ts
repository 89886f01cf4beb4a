import {
  descriptionFloorError,
  imageTooSmallMessage,
  isImageBelowFloor,
  packageDescriptionFloorError,
} from './listingFloors';

test('texts count without decoration, up to the very last character', () => {
  expect(descriptionFloorError('x'.repeat(150))).toBeNull();
  expect(descriptionFloorError(`${'x'.repeat(149)}\n\n`)).toMatch(
    /is 149 characters.*at least 150/,
  );
  expect(descriptionFloorError('x'.repeat(30), 30)).toBeNull();
  expect(packageDescriptionFloorError('x'.repeat(20))).toBeNull();
  expect(packageDescriptionFloorError(`${'x'.repeat(19)}ـــ`)).toMatch(/is 19 characters/);
});

test.each([
  [712, 430, false],
  [711, 1000, true],
  [2000, 429, true],
  [0, 300, false],
  [700, undefined, false],
])('a picture of %s × %s is too small: %s', (width, height, tooSmall) => {
  expect(isImageBelowFloor(width, height)).toBe(tooSmall);
});

test('the message names both sizes', () => {
  expect(imageTooSmallMessage(1440, 400)).toMatch(/1440×400 px.*712×430 px/);
});

import { type DrawnRange, grownRange, openRange, placesOf } from './drawnRows';
import { createStickToBottom } from './stickToBottom';

const ids = Array.from({ length: 100 }, (_, index) => `m${index}`);
const up = { up: true, down: false };
const both = { up: true, down: true };

test('opens at the newest messages, or at a place, and grows towards both ends', () => {
  expect(placesOf(ids, openRange(ids))).toEqual([85, 100]);
  const place = openRange(ids, 'm40');
  expect(placesOf(ids, place)[0]).toBe(40);
  const [from, to] = placesOf(ids, grownRange(ids, place, both));
  expect([from < 40, to > 60]).toEqual([true, true]);

  let range: DrawnRange = place;
  for (let step = 0; step < 10; step += 1) range = grownRange(ids, range, both);
  expect(placesOf(ids, range)).toEqual([0, 100]);
  expect(grownRange(ids, range, both)).toBe(range);
});

test('follows the newest message, and waits before it draws an older page', () => {
  const all = grownRange(ids.slice(0, 10), openRange(ids.slice(0, 10)), both);
  expect(placesOf(['older', ...ids.slice(0, 11)], all)).toEqual([1, 12]);
  expect(
    placesOf(['older', ...ids.slice(0, 11)], grownRange(['older', ...ids.slice(0, 11)], all, up)),
  ).toEqual([0, 12]);
  expect(placesOf(['others'], all)).toEqual([0, 1]);
  // A message whose record lacks its id.
  expect(placesOf([undefined as never], all)).toEqual([0, 1]);
});

test("only the person's own scrolling decides whether the list follows its end", () => {
  const at = (below: number) => ({
    offsetY: 1000 - below,
    viewportHeight: 500,
    contentHeight: 1500,
  });
  const stick = createStickToBottom();
  stick.onScroll(at(900));
  expect(stick.shouldFollow()).toBe(true);
  stick.beginUserScroll();
  stick.onScroll(at(81));
  expect(stick.shouldFollow()).toBe(false);
  stick.endUserScroll(at(80));
  expect(stick.shouldFollow()).toBe(true);
  stick.release();
  stick.endUserScroll(at(0));
  expect(stick.shouldFollow()).toBe(false);
});

test.each([
  ['long', 400, false],
  ['short', 40, true],
])('a %s text that is opened in its place moves nobody', (_what, below, follows) => {
  const now = jest.spyOn(Date, 'now').mockReturnValue(0);
  const stick = createStickToBottom();
  stick.unfold();
  expect(stick.shouldFollow()).toBe(false);
  stick.onScroll({ offsetY: 1000, viewportHeight: 500, contentHeight: 1500 + below });
  now.mockReturnValue(5000);
  expect(stick.shouldFollow()).toBe(follows);
  now.mockRestore();
});

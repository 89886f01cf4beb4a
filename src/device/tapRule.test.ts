import { createTapRule, type Tap } from './tapRule';

const tap = (x: number, y: number, at: number, on = 'a button'): Tap => ({ x, y, on, at });

it.each<[string, Tap, boolean]>([
  ['at the same spot at once', tap(110, 215, 1150), true],
  ['at the same spot later', tap(100, 200, 1500), false],
  ['elsewhere at once', tap(100, 240, 1150), false],
])('a tap %s after one that changed the screen', (_when, second, ignored) => {
  const rule = createTapRule();
  expect(rule.begin(tap(100, 200, 200))).toBe(false);
  rule.noteScreenChange();
  // Held for long: what counts is when it acted.
  rule.end(tap(100, 200, 1000));
  expect(rule.begin(second)).toBe(ignored);
});

it('a tap that lands at once on what has taken the place of the first does nothing', () => {
  const rule = createTapRule();
  rule.begin(tap(100, 200, 0));
  expect(rule.begin(tap(100, 200, 150, 'the next field'))).toBe(true);
  expect(rule.ignores('the next field')).toBe(true);
  expect(rule.ignores('a field that has the keyboard from the start')).toBe(false);
  expect(rule.begin(tap(100, 200, 600, 'the next field'))).toBe(false);
  expect(rule.ignores('the next field')).toBe(false);
});

it('pictures are swiped as fast as a person likes', () => {
  const rule = createTapRule();
  rule.begin(tap(300, 200, 0));
  rule.end(tap(90, 200, 80));
  expect(rule.begin(tap(300, 200, 200, 'the next picture'))).toBe(false);
});

it('lets a button be pressed as fast as a person likes while the screen stays', () => {
  const rule = createTapRule();
  for (const at of [0, 100, 200]) {
    expect(rule.begin(tap(5, 5, at))).toBe(false);
    rule.end(tap(5, 5, at + 20));
  }
});

it('ignores every further tap of a hasty row, and then none', () => {
  const rule = createTapRule();
  rule.begin(tap(5, 5, 0));
  rule.noteScreenChange();
  rule.end(tap(5, 5, 20));
  const ignored = [150, 300, 450].map((at) => {
    const answer = rule.begin(tap(5, 5, at));
    rule.end(tap(5, 5, at + 20));
    return answer;
  });
  expect(ignored).toEqual([true, true, false]);
});

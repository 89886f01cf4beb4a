import { type BackRank, createBackStack } from './backStack';

/** Handlers by name, in the order of their registration; "!" at the end uses the press. */
function pressThrough(handlers: [BackRank, string][]): string[] {
  const stack = createBackStack();
  const asked: string[] = [];
  for (const [rank, name] of handlers) {
    stack.add(rank, () => {
      asked.push(name);
      return name.endsWith('!');
    });
  }
  stack.press();
  return asked;
}

test.each<[string, [BackRank, string][], string[]]>([
  [
    'a guard mounted before the tabs is still asked first',
    [
      ['guard', 'guard!'],
      ['tabs', 'tabs!'],
    ],
    ['guard!'],
  ],
  [
    'every rank gets its turn until one uses the press',
    [
      ['tabs', 'tabs!'],
      ['top', 'top'],
      ['guard', 'guard'],
      ['sheet', 'sheet'],
      ['alert', 'alert'],
    ],
    ['alert', 'sheet', 'guard', 'top', 'tabs!'],
  ],
  [
    'of two sheets the newer one closes',
    [
      ['sheet', 'older!'],
      ['sheet', 'newer!'],
    ],
    ['newer!'],
  ],
])('%s', (_what, handlers, asked) => {
  expect(pressThrough(handlers)).toEqual(asked);
});

test('tells whether the press was used, and forgets removed handlers', () => {
  const stack = createBackStack();
  expect(stack.press()).toBe(false);
  const remove = stack.add('tabs', () => true);
  expect(stack.press()).toBe(true);
  remove();
  expect(stack.press()).toBe(false);
});

test('a handler that another one removes during the press is not asked', () => {
  const stack = createBackStack();
  const below = jest.fn(() => true);
  const removeBelow = stack.add('sheet', below);
  stack.add('sheet', () => {
    removeBelow();
    return false;
  });
  expect(stack.press()).toBe(false);
  expect(below).not.toHaveBeenCalled();
});

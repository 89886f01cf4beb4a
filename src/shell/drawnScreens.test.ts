import type { PushedScreen } from '@/core/pushedScreens';
import { drawnScreens } from './drawnScreens';

const order = (id: string): PushedScreen => ({ kind: 'order_detail', id });
const [a, b, c] = ['a', 'b', 'c'].map(order) as [PushedScreen, PushedScreen, PushedScreen];
const longWay = [...'abcdefghij'].map(order);

test.each([
  ['each screen stays below the next', [[], [a], [a, b]], [0, 1, 2]],
  [
    'the tab’s own screen stays however deep the way',
    [[], ...longWay.map((_, at) => longWay.slice(0, at + 1))],
    [0, 2, 3, 4, 5, 6, 7, 8, 9, 10],
  ],
  ['a screen that was left is gone', [[], [a], [a, b], [a]], [0, 1]],
  ['what a link passed by is drawn only when reached', [[a, b], [a]], [1]],
  [
    'one that closes below another takes nothing along',
    [[], [a], [a, b], [a, b, c], [a, c]],
    [0, 1, 2],
  ],
  ['another screen in the place of one that stayed is none', [[], [a], [a, b], [c, b]], [0, 2]],
])('%s', (_, stacks, depths) => {
  const drawn = stacks.reduce<ReturnType<typeof drawnScreens> | null>(drawnScreens, null);
  expect(drawn?.depths).toEqual(depths);
});

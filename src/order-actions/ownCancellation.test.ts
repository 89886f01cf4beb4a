import type { OrderSide } from '@/core/orders/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import { extensionChoice } from './extensionRead';
import { asksToMessageFirst } from './ownCancellation';

const NOW = Date.parse('2026-05-10T12:00:00Z');
const at = (ms: number) => new Date(NOW + ms).toISOString();
const MINUTE = 60_000;

test.each<[status: ServiceOrder['status'], side: OrderSide, age: number, first: boolean]>([
  ['in_progress', 'buying', 59, true],
  ['pending_requirements', 'buying', 59, true],
  ['in_progress', 'buying', 60, false],
  ['in_progress', 'selling', 1, false],
  // The seller has delivered within the hour.
  ['delivered', 'buying', 59, false],
  ['revision_requested', 'buying', 59, false],
])('%s, %s, %d minutes old: a message comes first: %s', (status, side, age, first) => {
  const order = { status, created_at: at(-age * MINUTE) };
  expect(asksToMessageFirst(order, side, NOW)).toBe(first);
});

test.each([
  [{}, 2, 14],
  [{ min_days: 3, max_days: 7 }, 3, 5],
  [{ min_days: 1, max_days: 1 }, 1, 1],
])('more time within %j begins at %d days', (range, first, choices) => {
  const choice = extensionChoice(range);
  expect(choice.first).toBe(first);
  expect(choice.options).toHaveLength(choices);
});

import type { OrderSide } from '@/core/orders/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import { extensionChoice } from './extensionRead';
import { asksToMessageFirst, mightLateCancel, mightSelfCancel } from './ownCancellation';

const NOW = Date.parse('2026-05-10T12:00:00Z');
const at = (ms: number) => new Date(NOW + ms).toISOString();
const MINUTE = 60_000;
const working = { status: 'in_progress', delivered_at: null, due_date: at(-1) } as ServiceOrder;

test.each<[changes: Partial<ServiceOrder>, late: boolean]>([
  [{}, true],
  [{ status: 'revision_requested' }, true],
  [{ due_date: at(0) }, false],
  [{ due_date: null }, false],
  [{ due_date: 'soon' }, false],
  [{ delivered_at: at(-MINUTE) }, false],
  [{ status: 'delivered' }, false],
])('an order with %j is late with nothing delivered: %s', (changes, late) => {
  expect(mightLateCancel({ ...working, ...changes }, NOW)).toBe(late);
});

test.each<[changes: Partial<ServiceOrder>, waits: boolean]>([
  [{ status: 'pending_requirements' }, true],
  [{ status: 'pending_requirements', requirements_submitted_at: at(0) }, false],
  // Its service asks no questions.
  [{ status: 'in_progress', requirements_submitted_at: null }, false],
])('an order with %j waits for answers: %s', (changes, waits) => {
  expect(mightSelfCancel({ ...working, ...changes })).toBe(waits);
});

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

import type { ServiceOrder } from '../records/orders';
import { disputeGate, validateDisputeDescription } from './disputeRules';
import {
  extensionDayOptions,
  extensionDays,
  formatDueDate,
  proposedDueDate,
} from './extensionRules';
import type { OrderSide } from './orderStatus';

const NOW = Date.parse('2026-03-08T10:00:00Z');
const at = (hours: number) => new Date(NOW + hours * 3_600_000).toISOString();

const order = (status: string, due_date: string | null) => ({ status, due_date }) as ServiceOrder;

test.each<[status: string, side: OrderSide | null, due: string | null, kind: string]>([
  ['delivered', 'buying', at(168), 'eligible'],
  ['delivered', 'selling', at(-168), 'not_disputable'],
  ['completed', 'buying', at(-168), 'not_disputable'],
  ['in_progress', 'buying', null, 'eligible'],
  ['in_progress', 'buying', at(-24), 'eligible'],
  ['revision_requested', 'buying', at(-23), 'in_grace'],
])('an order %s, seen from %s and due %s: %s', (status, side, due, kind) => {
  expect(disputeGate(order(status, due), side, NOW).kind).toBe(kind);
});

test('the wait for a dispute ends a day after the due date', () => {
  expect(disputeGate(order('in_progress', at(-20)), 'buying', NOW)).toEqual({
    kind: 'in_grace',
    graceEndsAt: Date.parse(at(4)),
  });
});

test.each([
  [` ${'x'.repeat(29)} `, 'too_short'],
  ['x'.repeat(30), null],
  ['x'.repeat(3000), null],
  ['x'.repeat(3001), 'too_long'],
])('a description of %#', (description, expected) => {
  expect(validateDisputeDescription(description)).toBe(expected);
});

test('more time is counted in days, in both languages', () => {
  expect([1, 2, 10, 11].map((days) => extensionDays(days, true))).toEqual([
    'يوم واحد',
    'يومان',
    '١٠ أيام',
    '١١ يوماً',
  ]);
  expect([
    extensionDayOptions().length,
    extensionDayOptions(3, 5),
    extensionDayOptions(6, 5),
  ]).toEqual([14, [3, 4, 5], []]);
  expect(proposedDueDate(at(0), 2)).toBe(at(48));
  expect(proposedDueDate('soon', 2)).toBeNull();
});

test('due dates are those of Baghdad', () => {
  expect(formatDueDate('2026-03-08T22:30:00Z', false)).toMatch(/^Monday,? 9 March at 0?1:30$/);
  expect(formatDueDate('soon', false)).toBe('');
});

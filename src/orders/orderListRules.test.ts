import type { ServiceOrder } from '@/core/records/orders';
import { dueLine, rowChips } from './orderListRules';
import { orderMoment, orderRef, partyName, reviewPublishLine } from './orderTexts';

const order = (id: string, status: string, can_pay = true) =>
  ({ id, status, can_pay }) as ServiceOrder;

test.each([
  ['buying', order('', 'pending'), 'Waiting for your payment', undefined],
  ['buying', order('', 'pending', false), 'Pending payment', undefined],
  ['buying', order('', 'delivered'), 'Delivered', 'Review delivery'],
  ['selling', order('', 'pending'), 'Pending payment', undefined],
  ['selling', order('', 'revision_requested'), 'Revision requested', 'Deliver the revision'],
] as const)('%s: %j stands at "%s" and asks for "%s"', (side, one, stands, asks) => {
  const { state, act } = rowChips(one, side);
  expect([state.label, act?.label]).toEqual([stands, asks]);
});

test.each([
  ['in_progress', '2026-03-12T10:00:00Z', 'Due 12 March'],
  ['revision_requested', '2026-03-09T22:00:00Z', 'Late since 10 March'],
  ['in_progress', null, null],
  ['delivered', '2026-03-09T22:00:00Z', null],
])('%s, to be delivered %s: "%s"', (status, due_date, line) => {
  const now = Date.parse('2026-03-10T12:00:00Z');
  expect(dueLine({ ...order('', status), due_date }, now)).toBe(line);
});

test('an order and its people are named even where the server names nothing', () => {
  expect(orderRef({ id: '0a1b2c3d-4e5f' })).toBe('#0a1b2c3d');
  expect(partyName({ first_name: ' ', last_name: '', username: 'ali' })).toBe('ali');
  expect(partyName(null)).toBe('');
});

test('dates are those of Baghdad', () => {
  expect(orderMoment('2026-03-10T22:30:00Z', true)).toMatch(/^Mar 11, 2026, 01:30\sAM$/);
  expect(orderMoment('soon')).toBe('soon');

  const now = Date.parse('2026-03-10T12:00:00Z');
  expect(reviewPublishLine('2026-03-10T12:00:00Z', 5, now)).toBe('Your review is published');
  expect(reviewPublishLine('2026-03-17T22:00:00Z', null, now)).toBe(
    'Your review publishes on Mar 18 or when the other party reviews you',
  );
});

import type { ServiceOrder } from '../records/orders';
import { buyerOrderRank, isPayableUnpaid, pickActiveOrders, sortOrders } from './orderStatus';

const order = (id: string, status: string, more?: Partial<ServiceOrder>) =>
  ({ id, status, ...more }) as ServiceOrder;

const ORDERS = [
  order('finished', 'completed'),
  order('at work', 'in_progress'),
  order('lost', 'pending', { can_pay: false }),
  order('new word', 'archived'),
  order('off', 'cancelled'),
  order('due', 'in_progress', { due_date: '2026-03-12T10:00:00Z' }),
  order('here', 'delivered', { due_date: '2026-03-01T10:00:00Z' }),
  order('fight', 'disputed'),
  order('unpaid', 'pending'),
  order('late', 'revision_requested', { due_date: '2026-03-09T10:00:00Z' }),
];

test.each([
  ['buying', ['unpaid', 'here', 'fight', 'late', 'due', 'at work', 'lost']],
  ['selling', ['late', 'due', 'at work', 'fight', 'lost', 'here', 'unpaid']],
] as const)(
  '%s: first what waits for the viewer, of the work in hand what is due first',
  (side, active) => {
    const idsOf = (orders: ServiceOrder[]) => orders.map(({ id }) => id);
    expect(idsOf(sortOrders(ORDERS, side))).toEqual([...active, 'finished', 'off', 'new word']);
    expect(idsOf(pickActiveOrders(ORDERS, side === 'buying'))).toEqual(active);
  },
);

test('a dispute that was opened just now comes before all of the seller’s work', () => {
  const updated_at = new Date(Date.now() - 3_600_000).toISOString();
  const [first] = pickActiveOrders([...ORDERS, order('new fight', 'disputed', { updated_at })]);
  expect(first?.id).toBe('new fight');
});

test('an unpaid order counts as payable until the server says otherwise', () => {
  expect(isPayableUnpaid(order('A', 'pending'))).toBe(true);
  expect(isPayableUnpaid(order('A', 'pending', { can_pay: false }))).toBe(false);
  expect(buyerOrderRank(order('A', 'pending', { can_pay: false }))).toBe(2);
});

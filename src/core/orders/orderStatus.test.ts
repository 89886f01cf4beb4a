import type { OrderStatus } from '../records/orders';
import { buyerOrderRank, isPayableUnpaid, pickActiveOrders } from './orderStatus';

const order = (id: string, status: OrderStatus, can_pay?: boolean) => ({ id, status, can_pay });

test('what waits for the viewer comes first', () => {
  const orders = [
    order('A', 'in_progress'),
    order('B', 'pending', false),
    order('C', 'pending'),
    order('D', 'delivered'),
    order('E', 'disputed'),
    order('F', 'completed'),
    order('G', 'cancelled'),
  ];
  const ids = (buyer: boolean) =>
    pickActiveOrders(orders, buyer)
      .map(({ id }) => id)
      .join('');
  expect(ids(true)).toBe('CDEAB');
  expect(ids(false)).toBe('AEBCD');
});

test('an unpaid order counts as payable until the server says otherwise', () => {
  expect(isPayableUnpaid(order('A', 'pending'))).toBe(true);
  expect(isPayableUnpaid(order('A', 'pending', false))).toBe(false);
  expect(buyerOrderRank(order('A', 'pending', false))).toBe(2);
});

import { disputeGate } from '@/core/orders/disputeRules';
import { isOverdue, mayTake } from '@/core/orders/orderLife';
import type { OrderSide } from '@/core/orders/orderStatus';
import type { OrderStatus, ServiceOrder } from '@/core/records/orders';
import {
  type OrderOptionInput,
  orderCancelPanel,
  orderMainAction,
  orderOptionRows,
} from './orderActionRules';

const NOW = Date.parse('2026-05-10T12:00:00Z');
const PAST = '2026-05-08T12:00:00Z';
const LATER = '2026-05-11T12:00:00Z';

function order(status: OrderStatus, more: Partial<ServiceOrder> = {}): ServiceOrder {
  return {
    status,
    has_reviewed: false,
    has_tipped: false,
    my_review_rating: null,
    revisions_remaining: 1,
    ...more,
  } as ServiceOrder;
}

test.each([
  ['pending', 'pending_payment', null],
  ['pending_requirements', 'requirements', null],
  ['in_progress', null, 'delivery'],
  ['revision_requested', null, 'delivery'],
  ['delivered', 'accept', null],
  ['completed', 'review', 'review'],
  ['cancelled', null, null],
  ['disputed', null, null],
] as const)('%s asks the buyer for "%s", the seller for "%s"', (status, buying, selling) => {
  expect(orderMainAction(order(status), 'buying', false)).toBe(buying);
  expect(orderMainAction(order(status), 'selling', false)).toBe(selling);
  expect(orderMainAction(order(status), null, false)).toBeNull();
});

test('while a tip is on its way no second one is offered', () => {
  const reviewed = order('completed', { has_reviewed: true, my_review_rating: 5 });
  expect(orderMainAction(reviewed, 'buying', false)).toBe('tip');
  expect(orderMainAction(reviewed, 'buying', true)).toBeNull();
});

/** What the page shows of an order for which the server allows all that it may allow. */
function optionsOf(one: ServiceOrder, side: OrderSide, more: Partial<OrderOptionInput> = {}) {
  return orderOptionRows({
    order: one,
    side,
    main: orderMainAction(one, side, false),
    disputeGate: disputeGate(one, side, NOW),
    lateCancelEligible: mayTake('late_cancel', one, side) && isOverdue(one, NOW),
    selfCancelEligible: mayTake('self_cancel', one, side),
    accepting: false,
    cancellingUnpaid: false,
    retryingPayment: false,
    decidingCancellation: false,
    paymentWait: null,
    ...more,
  });
}

test.each<[OrderStatus, more: Partial<ServiceOrder>, buyer: string, seller: string]>([
  ['pending', {}, 'cancel_pending', ''],
  ['pending_requirements', {}, 'self_cancel', 'request_cancel'],
  ['in_progress', { due_date: LATER }, 'dispute request_cancel', 'request_cancel'],
  ['in_progress', { due_date: PAST }, 'dispute late_cancel', 'request_cancel'],
  [
    'in_progress',
    { due_date: PAST, cancellation_requested_by: 'client' },
    'dispute late_cancel',
    '',
  ],
  ['in_progress', { due_date: PAST, cancellation_requested_by: 'freelancer' }, 'dispute', ''],
  ['delivered', {}, 'revision dispute request_cancel', 'request_cancel'],
  ['completed', { has_reviewed: true }, 'tip', ''],
  ['disputed', {}, '', ''],
])('%s with %j: the ways on of the buyer, and of the seller', (status, more, buyer, seller) => {
  const ids = (side: OrderSide) =>
    optionsOf(order(status, more), side)
      .map(({ id }) => id)
      .join(' ');
  expect([ids('buying'), ids('selling')]).toEqual([buyer, seller]);
});

test('what is offered but not possible says why', () => {
  const delivered = order('delivered', { revisions_remaining: 0 });
  expect(optionsOf(delivered, 'buying')[0]).toMatchObject({
    disabled: true,
    reason: 'All the revisions in this package are used.',
  });
  expect(optionsOf(order('in_progress', { due_date: LATER }), 'buying')[0]).toMatchObject({
    disabled: true,
    reason: expect.stringMatching(/after May 12, 03:00\sPM/),
  });
});

test('whoever asks a seller to cancel learns that the payment fee may be kept', () => {
  const detail = (side: OrderSide) => optionsOf(order('delivered'), side).at(-1)!.detail;
  expect(detail('buying')).toMatch('the payment fee may be kept');
  expect(detail('selling')).not.toMatch('fee');
});

test.each([
  ['in_progress', 'client', 'buying', 'mine'],
  ['in_progress', 'client', 'selling', 'incoming'],
  ['delivered', 'freelancer', 'buying', 'incoming'],
  ['disputed', 'freelancer', 'buying', null],
  ['in_progress', null, 'buying', null],
] as const)('%s, asked to cancel by %s, seen %s: %s', (status, asker, side, panel) => {
  expect(orderCancelPanel(order(status, { cancellation_requested_by: asker }), side)).toBe(panel);
});

import type { OrderStatus, ServiceOrder } from '@/core/records/orders';
import {
  isSheetWanted,
  type OrderOptionInput,
  orderCancelPanel,
  orderMainAction,
  orderNextStepLine,
  orderOptionRows,
} from './orderActionRules';

const FLAGS = { tipsOn: true, tipInitiated: false, reviewWasLow: false };

function order(status: OrderStatus, more: Partial<ServiceOrder> = {}): ServiceOrder {
  return {
    status,
    has_reviewed: false,
    has_tipped: false,
    my_review_rating: null,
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
  expect(orderMainAction(order(status), 'buying', FLAGS)).toBe(buying);
  expect(orderMainAction(order(status), 'selling', FLAGS)).toBe(selling);
  expect(orderMainAction(order(status), null, FLAGS)).toBeNull();
});

test.each([
  ['a happy buyer', { my_review_rating: 5 }, {}, 'tip'],
  ['who has tipped', { has_tipped: true }, {}, null],
  ['who is paying a tip', {}, { tipInitiated: true }, null],
  ['who gave three stars', { my_review_rating: 3 }, {}, null],
  ['who has just given three stars', {}, { reviewWasLow: true }, null],
])('after the review, %s', (_who, more, flags, action) => {
  const reviewed = order('completed', { has_reviewed: true, ...more });
  expect(orderMainAction(reviewed, 'buying', { ...FLAGS, ...flags })).toBe(action);
});

test.each<[OrderStatus, string]>([
  ['pending', ''],
  ['pending_requirements', 'requirements self_cancel request_cancel'],
  ['in_progress', 'delivery dispute late_cancel request_cancel'],
  ['revision_requested', 'delivery dispute late_cancel request_cancel'],
  ['delivered', 'dispute revision request_cancel'],
  ['completed', 'review tip'],
  ['disputed', ''],
  ['cancelled', ''],
])('what is left to fill in when an order has become %s: %s', (status, wanted) => {
  const sheets = [
    'requirements',
    'delivery',
    'review',
    'tip',
    'dispute',
    'revision',
    'late_cancel',
    'self_cancel',
    'request_cancel',
  ] as const;
  const left = (now: ServiceOrder) => sheets.filter((sheet) => isSheetWanted(sheet, now));
  expect(left(order(status)).sort()).toEqual(wanted.split(' ').filter(Boolean).sort());
  const done = {
    has_reviewed: true,
    has_tipped: true,
    cancellation_requested_by: 'client',
  } as const;
  const once = ['review', 'tip', 'request_cancel'];
  expect(left(order(status, done)).filter((sheet) => once.includes(sheet))).toEqual([]);
});

const INPUT: OrderOptionInput = {
  main: null,
  dispute: { kind: 'not_disputable' },
  disputeOpensLabel: '',
  revisionsRemaining: 1,
  canRequestCancel: false,
  myRequestPending: false,
  lateCancelEligible: false,
  selfCancelEligible: false,
  completing: false,
  cancellingPending: false,
  retryingPayment: false,
  paymentWaiting: false,
  cancelActionInFlight: false,
};

test.each([
  [
    'an overdue order, although a request to cancel is open',
    { lateCancelEligible: true, myRequestPending: true },
    'late_cancel',
  ],
  ['an overdue order whose seller asked to cancel', { lateCancelEligible: true }, ''],
  ['before the requirements', { canRequestCancel: true, selfCancelEligible: true }, 'self_cancel'],
  [
    'a delivery',
    { main: 'accept', dispute: { kind: 'eligible' }, canRequestCancel: true },
    'revision dispute request_cancel',
  ],
  ['an unpaid order', { main: 'pending_payment' }, 'cancel_pending'],
] as const)('the ways on from %s', (_what, input, ids) => {
  const rows = orderOptionRows({ ...INPUT, ...input });
  expect(rows.map(({ id }) => id).join(' ')).toBe(ids);
});

test('what is offered but not possible says why', () => {
  const [revision, dispute] = orderOptionRows({
    ...INPUT,
    main: 'accept',
    revisionsRemaining: 0,
    dispute: { kind: 'in_grace' },
    disputeOpensLabel: '4 March',
  });
  expect(revision).toMatchObject({
    disabled: true,
    reason: 'All the revisions in this package are used.',
  });
  expect(dispute).toMatchObject({
    disabled: true,
    reason: expect.stringContaining('after 4 March'),
  });
});

test.each([
  ['in_progress', 'client', 'buying', 'mine'],
  ['in_progress', 'client', 'selling', 'incoming'],
  ['delivered', 'freelancer', 'buying', 'incoming'],
  ['disputed', 'freelancer', 'buying', null],
  ['in_progress', null, 'buying', null],
] as const)('%s, asked to cancel by %s, seen %s: %s', (status, requester, side, panel) => {
  expect(orderCancelPanel(status, requester, side)).toBe(panel);
});

test('the due date is told as Baghdad has it, and left out when it is unknown', () => {
  const line = (due_date: string | null) =>
    orderNextStepLine(order('in_progress', { due_date }), 'buying', null, false);
  expect(line('2026-03-04T22:00:00Z')).toBe(
    'The seller is working on your order. Delivery is due 5 March.',
  );
  expect(line(null)).toBe('The seller is working on your order.');
});

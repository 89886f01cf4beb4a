import type { OrderStatus, ServiceOrder } from '../records/orders';
import { isOverdue, mayTake, type OrderStep } from './orderLife';

const STEPS: readonly OrderStep[] = [
  'pending_payment',
  'requirements',
  'delivery',
  'accept',
  'revision',
  'dispute',
  'request_cancel',
  'withdraw_cancel',
  'answer_cancel',
  'self_cancel',
  'late_cancel',
  'review',
  'tip',
];

const order = (status: OrderStatus, more: Partial<ServiceOrder> = {}) =>
  ({ status, revisions_remaining: 1, ...more }) as ServiceOrder;
const steps = (one: ServiceOrder, side: 'buying' | 'selling' | null) =>
  STEPS.filter((step) => mayTake(step, one, side)).join(' ');

test.each<[OrderStatus, buyer: string, seller: string]>([
  ['pending', 'pending_payment', ''],
  ['pending_requirements', 'requirements request_cancel self_cancel', 'request_cancel'],
  ['in_progress', 'dispute request_cancel late_cancel', 'delivery request_cancel'],
  ['revision_requested', 'dispute request_cancel late_cancel', 'delivery request_cancel'],
  ['delivered', 'accept revision dispute request_cancel', 'request_cancel'],
  ['completed', 'review', 'review'],
  ['disputed', '', ''],
  ['cancelled', '', ''],
])('%s: the buyer may %s; the seller may %s', (status, buyer, seller) => {
  expect(steps(order(status), 'buying')).toBe(buyer);
  expect(steps(order(status), 'selling')).toBe(seller);
  expect(steps(order(status), null)).toBe('');
});

test.each<[what: string, order: ServiceOrder, buyer: string]>([
  ['all revisions used', order('delivered', { revisions_remaining: 0 }), 'accept dispute'],
  [
    'unlimited revisions',
    order('delivered', { revisions_remaining: -1 }),
    'accept revision dispute',
  ],
  ['something delivered', order('in_progress', { delivered_at: '2026-05-10' }), 'dispute'],
  [
    'the answers sent',
    order('pending_requirements', { requirements_submitted_at: '2026-05-10' }),
    'requirements',
  ],
  ['a good review', order('completed', { has_reviewed: true, my_review_rating: 4 }), 'tip'],
  [
    'a review of unknown stars',
    order('completed', { has_reviewed: true, my_review_rating: null }),
    'tip',
  ],
  ['a poor review', order('completed', { has_reviewed: true, my_review_rating: 3 }), ''],
  ['a tip sent', order('completed', { has_reviewed: true, has_tipped: true }), ''],
])('with %s', (_what, one, buyer) => {
  expect(steps(one, 'buying').replace(' request_cancel', '')).toBe(buyer);
});

test.each([
  ['in_progress', 'client', 'dispute withdraw_cancel late_cancel', 'delivery answer_cancel'],
  ['in_progress', 'freelancer', 'dispute answer_cancel', 'delivery withdraw_cancel'],
  ['pending_requirements', 'client', 'requirements withdraw_cancel', 'answer_cancel'],
  ['disputed', 'freelancer', '', ''],
] as const)('%s, and the %s has asked to cancel', (status, asker, buyer, seller) => {
  const asked = order(status, { cancellation_requested_by: asker });
  expect([steps(asked, 'buying'), steps(asked, 'selling')]).toEqual([buyer, seller]);
});

test.each<[status: OrderStatus, due: string | null, overdue: boolean]>([
  ['in_progress', '2026-05-10T11:59:59Z', true],
  ['revision_requested', '2026-05-10T11:59:59Z', true],
  ['in_progress', '2026-05-10T12:00:00Z', false],
  ['in_progress', null, false],
  ['in_progress', 'soon', false],
  ['delivered', '2026-05-01T12:00:00Z', false],
])('%s, due %s: overdue: %s', (status, due_date, overdue) => {
  expect(isOverdue({ status, due_date }, Date.parse('2026-05-10T12:00:00Z'))).toBe(overdue);
});

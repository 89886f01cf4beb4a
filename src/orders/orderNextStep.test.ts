import type { OrderSide } from '@/core/orders/orderStatus';
import type { Delivery, Dispute, OrderStatus, ServiceOrder } from '@/core/records/orders';
import { orderNextStep } from './orderNextStep';

const NOW = Date.parse('2026-03-06T12:00:00Z');
/** The fifth by Baghdad's clock. */
const PAST = '2026-03-04T22:00:00Z';
const LATER = '2026-03-08T10:00:00Z';

const UNKNOWN = {
  dispute: null,
  disputeAwaited: false,
  deliveries: null,
  lateCancelEligible: false,
};

test.each<[OrderSide, OrderStatus, Partial<ServiceOrder>, string | null]>([
  ['buying', 'in_progress', { due_date: LATER }, 'Delivery is due 8 March.'],
  ['buying', 'in_progress', { due_date: null }, 'The seller is working on your order.'],
  ['buying', 'in_progress', { due_date: PAST }, 'The delivery is late: it was due 5 March.'],
  ['buying', 'revision_requested', { due_date: PAST }, 'The revision is late: it was due 5 March.'],
  ['selling', 'in_progress', { due_date: LATER }, 'Deliver the work by 8 March.'],
  ['selling', 'in_progress', { due_date: PAST }, 'it was due 5 March. Deliver now.'],
  ['buying', 'delivered', { due_date: PAST }, 'then accept it or ask for a revision.'],
  ['buying', 'delivered', { revisions_remaining: 0 }, 'All revisions are used'],
  ['buying', 'completed', {}, 'Time to rate the seller.'],
  ['selling', 'completed', { has_reviewed: true }, null],
])('%s, %s with %j: "%s"', (side, status, changes, words) => {
  const order = { status, revisions_remaining: 1, ...changes } as ServiceOrder;
  const line = orderNextStep(order, side, UNKNOWN, NOW)?.line;
  if (words) expect(line).toContain(words);
  else expect(line).toBeUndefined();
});

test('the way out of a late order is told once it is there', () => {
  const wayOut = (status: OrderStatus, lateCancelEligible: boolean, hoursLate: number) => {
    const due_date = new Date(NOW - hoursLate * 3_600_000).toISOString();
    const late = { status, due_date } as ServiceOrder;
    return orderNextStep(late, 'buying', { ...UNKNOWN, lateCancelEligible }, NOW)?.line;
  };
  expect(wayOut('in_progress', true, 30)).toMatch(/You can cancel under “More options”/);
  expect(wayOut('revision_requested', false, 30)).toMatch(/You can open a dispute under “More/);
  expect(wayOut('revision_requested', false, 20)).not.toMatch('You can');
});

test('it leads to the work that is to be judged, and to the answer that is awaited', () => {
  const delivered = { status: 'delivered' } as ServiceOrder;
  const deliveries = [{ id: 'd1' }] as Delivery[];
  const review = (side: OrderSide) =>
    orderNextStep(delivered, side, { ...UNKNOWN, deliveries }, NOW)?.leadsTo;
  expect([review('buying'), review('selling')]).toEqual(['deliveries', undefined]);

  const disputed = { status: 'disputed' } as ServiceOrder;
  const dispute = { status: 'open', initiated_by: 'client', created_at: LATER } as Dispute;
  const answer = (side: OrderSide) => orderNextStep(disputed, side, { ...UNKNOWN, dispute }, NOW);
  expect(answer('selling')?.leadsTo).toBe('dispute');
  expect(answer('buying')).toBeNull();
  const early = orderNextStep(disputed, 'selling', { ...UNKNOWN, disputeAwaited: true }, NOW);
  expect(early?.line).toBe('This order is under dispute.');
});

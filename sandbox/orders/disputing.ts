/** What a dispute does to its order: the work and the money wait until the staff decide. */
import { type DisputeRow, disputes, type OrderRow, orders } from '../marketplace';
import { refuse } from '../refusals';
import { DAY_MS, type World } from '../world';
import { cancelOrder } from './cancelling';
import { moveOrder } from './life';
import { refundMoney, releaseMoney } from './money';
import { countOutcome } from './standing';
import { announce } from './talk';

/** The seller has a day more before the buyer may dispute unfinished work. */
const GRACE_MS = DAY_MS;

export function refuseEarlyDispute(world: World, order: OrderRow): void {
  const opensAt = order.due_date ? Date.parse(order.due_date) + GRACE_MS : 0;
  if (order.status !== 'delivered' && opensAt > world.now())
    throw refuse(
      409,
      'يمكنك فتح نزاع بعد يوم من موعد التسليم.',
      'You can open a dispute a day after the due date.',
    );
}

export function disputeOrder(world: World, order: OrderRow, { reason, initiated_by }: DisputeRow) {
  moveOrder(world, order, { status: 'disputed' });
  announce(world, order, 'dispute_opened', [order.freelancer_id], {
    by_role: initiated_by,
    reason,
  });
}

/** Carries out what the staff decided, or lets the order go on where it stood. */
export function settleOrder(world: World, dispute: DisputeRow): void {
  const order = orders(world).get(dispute.order_id);
  if (!order) return;
  const refund = dispute.split_refund_amount ?? 0;
  const remark = dispute.resolution ?? '';
  const outcome = dispute.status.replace('resolved_', '');
  if (outcome === 'cancelled') {
    resume(world, order, dispute);
    return;
  }
  if (outcome === 'refund')
    cancelOrder(world, order, {
      reason: `Dispute resolved: refund to buyer. ${remark}`.trim(),
      cause: 'freelancer',
    });
  else {
    moveOrder(world, order, { status: 'completed', completed_at: world.iso() });
    releaseMoney(world, order, order.price_paid - refund);
    if (outcome === 'split') refundMoney(world, order, refund);
    countOutcome(world, order, 'completed');
  }
  announce(world, order, 'dispute_resolved', [order.client_id, order.freelancer_id], {
    outcome,
    ...(outcome === 'split' && {
      refund_amount: refund,
      released_amount: order.price_paid - refund,
    }),
    ...(remark && { admin_note: remark }),
  });
}

/** The days in which the buyer judges a delivery stood still, else it would be accepted at once. */
function resume(world: World, order: OrderRow, dispute: DisputeRow): void {
  const pausedMs = world.now() - Date.parse(dispute.created_at);
  const { delivered_at } = order;
  moveOrder(world, order, {
    status: dispute.status_before as OrderRow['status'],
    delivered_at: delivered_at && new Date(Date.parse(delivered_at) + pausedMs).toISOString(),
  });
}

export const disputeOfOrder = (world: World, orderId: string) =>
  disputes(world)
    .filter((one) => one.order_id === orderId)
    .at(-1);

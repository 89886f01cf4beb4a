/** What a dispute does to its milestone: its work and money wait until the staff decide. */
import { type DisputeRow, milestoneBehind } from '../marketplace';
import type { World } from '../world';
import { payMilestone } from './life';
import { refundMoney } from './money';
import { announce, bothOf, preview } from './talk';

export function disputeMilestone(world: World, dispute: DisputeRow): void {
  const found = milestoneBehind(world, dispute.milestone_id);
  if (!found) return;
  const { contract, milestone } = found;
  Object.assign(milestone, { status: 'disputed', escrow_status: 'disputed' });
  const { client_id, freelancer_id } = contract;
  const other = dispute.initiated_by === 'client' ? freelancer_id : client_id;
  announce(world, contract, 'milestone_dispute_opened', [other], {
    milestone_title: milestone.title,
    initiated_by_role: dispute.initiated_by,
    reason: dispute.reason,
    description_preview: preview(dispute.description),
  });
}

/** Carries out what the staff decided, or lets the milestone go on where it stood. */
export function settleMilestone(world: World, dispute: DisputeRow): void {
  const found = milestoneBehind(world, dispute.milestone_id);
  if (!found) return;
  const { contract, milestone } = found;
  if (contract.status === 'disputed') contract.status = 'active';
  const outcome = dispute.status.replace('resolved_', '');
  if (outcome === 'cancelled' && contract.status === 'active') {
    resume(world, found, dispute);
    return;
  }
  if (outcome === 'release' || outcome === 'split') {
    const refund = dispute.split_refund_amount ?? 0;
    payMilestone(world, found, {
      news: 'milestone_dispute_resolved',
      to: bothOf(contract),
      refund,
      told: { outcome, ...(refund > 0 && { refund_amount: refund }) },
    });
    return;
  }
  refundMoney(world, contract, milestone);
  announce(world, contract, 'milestone_dispute_resolved', bothOf(contract), {
    milestone_title: milestone.title,
    outcome: 'refund',
    amount: milestone.amount,
  });
}

/** The days in which the buyer judges the work stood still, else it would be approved at once. */
function resume(
  world: World,
  { milestone }: NonNullable<ReturnType<typeof milestoneBehind>>,
  { created_at, status_before }: DisputeRow,
): void {
  const pausedMs = world.now() - Date.parse(created_at);
  const { auto_release_at: until } = milestone;
  Object.assign(milestone, {
    status: status_before,
    escrow_status: 'funded',
    auto_release_at: until && new Date(Date.parse(until) + pausedMs).toISOString(),
  });
}

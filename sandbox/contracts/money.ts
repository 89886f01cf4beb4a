/** A milestone's money: once it is held, it reaches the seller or goes back to the buyer. */
import type { Milestone } from '@/core/records/projects';
import type { ContractRow } from '../marketplace';
import { book, bookEarning, type Movement, movements } from '../money/ledger';
import { type PaymentRow, payments } from '../money/payments';
import type { World } from '../world';

const ofMilestone = (
  { id, title }: Milestone,
  paid: Pick<Movement, 'provider'> | undefined,
  at: string,
) => ({
  milestone_id: id,
  provider: paid?.provider ?? null,
  description: `Nuvel escrow for milestone: ${title}`,
  created_at: at,
});

function endHold(world: World, milestone: Milestone, status: 'completed' | 'refunded') {
  const held = movements(world).find(
    (one) =>
      one.milestone_id === milestone.id && one.direction === 'held' && one.status === 'pending',
  );
  if (held) held.status = status;
  const payment = payments(world).find(
    (one) => one.escrow_status === 'funded' && one.reference.includes(milestone.id),
  );
  if (payment) payment.escrow_status = status === 'refunded' ? 'refunded' : 'released';
  return held;
}

/** The buyer has paid: the platform keeps it for the seller. */
export function holdMoney(
  world: World,
  contract: ContractRow,
  milestone: Milestone,
  payment: PaymentRow,
  at = world.iso(),
): void {
  book(world, {
    ...ofMilestone(milestone, payment, at),
    user_id: contract.freelancer_id,
    transaction_type: 'escrow_fund',
    direction: 'held',
    status: 'pending',
    amount: payment.amount,
  });
}

/** Pays the seller, less the platform's fee; what a split leaves over goes back. */
export function releaseMoney(
  world: World,
  contract: ContractRow,
  milestone: Milestone,
  { refund = 0, at = world.iso() } = {},
): void {
  const amount = milestone.amount - refund;
  const about = ofMilestone(milestone, endHold(world, milestone, 'completed'), at);
  contract.amount_paid += amount;
  bookEarning(world, {
    ...about,
    user_id: contract.freelancer_id,
    transaction_type: 'escrow_release',
    amount,
  });
  if (refund > 0) giveBack(world, contract, refund, about);
}

/** Gives the money back the way it came; nobody works on the milestone any more. */
export function refundMoney(
  world: World,
  contract: ContractRow,
  milestone: Milestone,
  at = world.iso(),
): void {
  const about = ofMilestone(milestone, endHold(world, milestone, 'refunded'), at);
  giveBack(world, contract, milestone.amount, about);
  Object.assign(milestone, { status: 'pending', escrow_status: 'refunded', auto_release_at: null });
}

const giveBack = (
  world: World,
  contract: ContractRow,
  amount: number,
  about: ReturnType<typeof ofMilestone>,
) =>
  book(world, {
    ...about,
    user_id: contract.client_id,
    transaction_type: 'escrow_refund',
    direction: 'in',
    amount,
  });

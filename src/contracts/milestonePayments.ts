import { isSurelyUnpaid } from '@/checkout/askIfPaid';
import {
  hirePaidId,
  notePaymentOver,
  openPayments,
  paymentOf,
  useUnconfirmedPayments,
} from '@/checkout/begunPayments';
import type { Contract, Milestone } from '@/core/records/projects';

type Paid = Pick<Contract, 'job' | 'milestones'>;

/**
 * By which the payment of a milestone is known. The first one's may have been begun as the hire's. One
 * that comes first only since others were deleted keeps its own name.
 */
export function milestonePaidId({ job, milestones = [] }: Paid, { id, order }: Milestone): string {
  const ownId = `milestone/${id}`;
  const isFirst = milestones.every((one) => one.order >= order);
  return job && isFirst && !paymentOf(ownId) ? hirePaidId(job.id) : ownId;
}

/** The server still waits for a payment. */
export const isPaymentOpen = ({ pending_escrow_id, escrow_status }: Milestone): boolean =>
  Boolean(pending_escrow_id) && escrow_status !== 'funded';

/** What is confirmed is asked about no more: its money may come back, and the milestone be paid anew. */
export function noteFunded(contract: Paid): void {
  const open = openPayments();
  for (const milestone of contract.milestones ?? []) {
    const paidId = milestonePaidId(contract, milestone);
    if (milestone.escrow_status === 'funded' && open.includes(paidId)) void notePaymentOver(paidId);
  }
}

/** Tells whether the buyer of a milestone has paid, as far as they know: only the confirmation is missing. */
export function useConfirmingMilestones(contract: Paid): (milestone: Milestone) => boolean {
  const isUnconfirmed = useUnconfirmedPayments();
  return (one) => isPaymentOpen(one) && isUnconfirmed(milestonePaidId(contract, one));
}

/**
 * Before milestones are called off: nobody loses what they have just paid for, only because it isn't
 * confirmed yet. About a payment that the server has confirmed nobody is asked.
 */
export async function areSurelySettled(
  contract: Paid,
  milestones: readonly Milestone[] = [],
): Promise<boolean> {
  for (const milestone of milestones) {
    const { status, escrow_status, title: label } = milestone;
    const isUnpaid = status === 'pending' && escrow_status !== 'funded';
    const paidId = milestonePaidId(contract, milestone);
    if (isUnpaid && !(await isSurelyUnpaid({ paidId, label }))) return false;
  }
  return true;
}

import { isSurelyUnpaid } from '@/checkout/askIfPaid';
import { useUnconfirmedPayments } from '@/checkout/begunPayments';
import type { Milestone } from '@/core/records/projects';

/** By which the payment of a milestone is known. */
export const milestonePaidId = ({ id }: Pick<Milestone, 'id'>): string => `milestone/${id}`;

/** The server still waits for a payment. */
export const isPaymentOpen = ({ pending_escrow_id, escrow_status }: Milestone): boolean =>
  Boolean(pending_escrow_id) && escrow_status !== 'funded';

/** Tells whether the buyer of a milestone has paid, as far as they know: only the confirmation is missing. */
export function useConfirmingMilestones(): (milestone: Milestone) => boolean {
  const isUnconfirmed = useUnconfirmedPayments();
  return (one) => isPaymentOpen(one) && isUnconfirmed(milestonePaidId(one));
}

/**
 * Before milestones are called off: nobody loses what they have just paid for, only because it isn't
 * confirmed yet. About a payment that the server has confirmed nobody is asked.
 */
export async function areSurelySettled(milestones: readonly Milestone[] = []): Promise<boolean> {
  for (const milestone of milestones) {
    const { status, escrow_status, title: label } = milestone;
    const isUnpaid = status === 'pending' && escrow_status !== 'funded';
    if (isUnpaid && !(await isSurelyUnpaid({ paidId: milestonePaidId(milestone), label }))) {
      return false;
    }
  }
  return true;
}

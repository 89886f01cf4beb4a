import { useUnconfirmedPayments } from '@/checkout/begunPayments';
import type { Milestone } from '@/core/records/projects';

/** The server still waits for a payment. */
export const isPaymentOpen = ({ pending_escrow_id, escrow_status }: Milestone): boolean =>
  Boolean(pending_escrow_id) && escrow_status !== 'funded';

/** Tells whether a milestone's buyer has paid, as far as they know, so that only the word is missing. */
export function useConfirmingMilestones(): (milestone: Milestone) => boolean {
  const isUnconfirmed = useUnconfirmedPayments();
  return (one) => isPaymentOpen(one) && isUnconfirmed(`milestone/${one.id}`);
}

/** A project whose buyer has chosen a seller and still has to pay. */
import { hirePaidId, useUnconfirmedPayments } from '@/checkout/begunPayments';
import { UNPAID_COPY } from '@/checkout/unpaidOrderTexts';
import type { Job, JobStatus, ProposalStatus } from '@/core/records/projects';
import { say, t } from '@/core/words';

type Awaited = Pick<Job, 'awaiting_first_payment' | 'awaiting_payment_contract_id'>;

export const isAwaitingFirstPayment = (job: Partial<Awaited> | null | undefined): boolean =>
  job?.awaiting_first_payment === true;

/** Its work has begun, and stands in a contract. */
export const hasHired = (job: Job | undefined): boolean =>
  (job?.status === 'in_progress' || job?.status === 'completed') && !isAwaitingFirstPayment(job);

/** The contract whose first payment is missing, where there is one already. */
export const awaitingPaymentContractId = (
  job: Partial<Awaited> | null | undefined,
): string | null =>
  isAwaitingFirstPayment(job) ? (job?.awaiting_payment_contract_id ?? null) : null;

/** Whether its buyer has paid, as far as they know, so that only the confirmation is missing. */
export function useIsPaying(job: Job | undefined): boolean {
  const isUnconfirmed = useUnconfirmedPayments();
  const contractId = awaitingPaymentContractId(job);
  if (!job) return false;
  return isUnconfirmed(hirePaidId(job.id)) || (contractId !== null && isUnconfirmed(contractId));
}

export const awaitingPaymentLabel = (isPaying: boolean) =>
  isPaying
    ? say(UNPAID_COPY.confirming)
    : t('تم اختيار بائع، بانتظار الدفع', 'Seller chosen, awaiting payment');

export const completePaymentLabel = () => t('إكمال الدفع', 'Complete payment');

/** Whether the buyer is about to hire somebody else: the server tells the chosen seller otherwise. */
export const isSiblingAwaitingPayment = (proposal: ProposalStatus, job: JobStatus): boolean =>
  ['pending', 'shortlisted'].includes(proposal) && job === 'in_progress';

export const siblingAwaitingPaymentMessage = () =>
  t(
    'اختار المشتري عرضاً آخر وينتظر إكمال الدفع. إن لم يكتمل الدفع يعود عرضك قيد النظر.',
    "The buyer picked another offer and is completing payment. If it doesn't go through, your offer is back under consideration.",
  );

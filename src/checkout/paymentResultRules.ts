import type { ContractPage } from '@/core/api/contractsApi';
import type { PaymentOutcome } from '@/core/api/paymentsApi';
import type { PaymentReturnStatus } from '@/core/deepLinks';
import type { ServiceOrder } from '@/core/records/orders';
import type { Contract } from '@/core/records/projects';
import { formatIqd } from '@/ui/money';
import { txMethodLabel } from '@/ui/transactionTexts';
import type { CheckoutMeta } from './gatewayCheckout';
import {
  extractServiceOrderId,
  gatewaySaysFailed,
  isOutcomeReference,
  type PaymentVerdict,
} from './paymentConfirmation';

/** What was paid for, when it was no service order. */
export type OutcomeKind = 'escrow' | 'tip' | 'promotion';

export function outcomeKindOf(reference?: string): OutcomeKind | null {
  if (!isOutcomeReference(reference)) return null;
  return reference!.split('-', 1)[0]!.toLowerCase() as OutcomeKind;
}

/** The place where the paid thing lies, or the list that holds it. */
export type SubjectTarget =
  | { kind: 'contract_detail' | 'order_detail'; id: string }
  | { kind: 'contracts' | 'orders' | 'earnings' };

export function paymentSubjectTarget({
  outcomeKind,
  contractId,
  orderId,
}: {
  outcomeKind: OutcomeKind | null;
  contractId?: string | null;
  orderId?: string | null;
}): SubjectTarget {
  if (outcomeKind === 'escrow') {
    return contractId ? { kind: 'contract_detail', id: contractId } : { kind: 'contracts' };
  }
  if (outcomeKind === 'tip') {
    return orderId ? { kind: 'order_detail', id: orderId } : { kind: 'orders' };
  }
  return { kind: 'earnings' };
}

export function isExactTarget({ kind }: SubjectTarget): boolean {
  return kind === 'contract_detail' || kind === 'order_detail';
}

/** The order that was tipped, as the tip sheet told it. */
export function tipOrderIdForRef(meta: CheckoutMeta | null, reference?: string): string | null {
  if (meta?.subject?.kind !== 'order' || !meta.ref || !reference) return null;
  return reference.toLowerCase().includes(meta.ref.toLowerCase()) ? meta.subject.id || null : null;
}

export function contractHoldsRefMilestone(
  contract: Pick<Contract, 'milestones'> | null | undefined,
  reference?: string | null,
): boolean {
  const paid = reference?.toLowerCase();
  if (!paid) return false;
  return contract?.milestones?.some(({ id }) => id && paid.includes(id.toLowerCase())) ?? false;
}

export function findContractForJob(
  contracts: ContractPage['contracts'] | null | undefined,
  jobId?: string | null,
): Contract | null {
  const wanted = jobId?.toLowerCase();
  if (!wanted) return null;
  return contracts?.find(({ job }) => job?.id.toLowerCase() === wanted) ?? null;
}

export function paymentRecapLine({
  amount,
  provider,
  ar,
}: {
  amount?: number | null;
  provider?: string | null;
  ar: boolean;
}): string | null {
  if (!amount || !Number.isFinite(amount) || amount < 0) return null;
  const method = txMethodLabel({ transaction_type: 'escrow_fund', provider }, ar);
  return [formatIqd(amount, ar), method].filter(Boolean).join(' · ');
}

/** What became of the hire that was paid for; null when nobody can say. */
export function hireCheckoutView(
  state: PaymentOutcome['hire_checkout_state'] | undefined,
  verdict: PaymentVerdict,
  gatewayStatus?: PaymentReturnStatus,
): 'hired' | 'not_hired' | null {
  if (state === 'hired') return verdict === 'success' ? 'hired' : null;
  if (state !== 'not_hired') return null;
  // Before the payment is settled nobody is hired either: that alone is no failure.
  const isOver = verdict === 'fail' || gatewaySaysFailed(gatewayStatus);
  return isOver && !['success', 'refunded', 'verifying'].includes(verdict) ? 'not_hired' : null;
}

/** A paid order that can't begin before its buyer has answered the seller's questions. */
export function paidOrderAwaitsAnswers(
  order: Pick<ServiceOrder, 'id' | 'status'> | null,
  reference?: string,
): boolean {
  return (
    order?.status === 'pending_requirements' &&
    order.id.toLowerCase() === extractServiceOrderId(reference)
  );
}

export function isInsufficientBalanceReason(reason?: string | null): boolean {
  return /\bE7\b|insufficient|رصيد/i.test(reason ?? '');
}

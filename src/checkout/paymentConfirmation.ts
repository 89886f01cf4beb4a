import type { PaymentOutcome } from '@/core/api/paymentsApi';
import type { PaymentReturnStatus } from '@/core/deepLinks';

/** What the app holds for true about a payment; only the server makes it a success. */
export type PaymentVerdict =
  | 'verifying'
  | 'success'
  /** The money was taken and is on its way back. */
  | 'refunded'
  | 'fail'
  /** The payment page ended without a payment, and the order still waits for one. */
  | 'unpaid'
  /** Nobody could tell yet. */
  | 'pending_confirmation';

const ORDER_REFERENCE =
  /^(?:service|gig)-order-([0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12})$/i;
const OUTCOME_REFERENCE = /^(?:escrow|tip|promotion)-[0-9a-f-]{8,}$/i;

export function extractServiceOrderId(reference?: string | null): string | null {
  return ORDER_REFERENCE.exec(reference ?? '')?.[1]?.toLowerCase() ?? null;
}

/** The payment of a milestone, a hire, a tip or a promotion. */
export function isOutcomeReference(reference?: string | null): boolean {
  return OUTCOME_REFERENCE.test(reference ?? '');
}

export function shortPaymentRef(reference?: string | null): string | null {
  return (extractServiceOrderId(reference) ?? reference)?.slice(-8) || null;
}

/** Null: not settled yet. */
export function outcomeVerdict({
  status,
  refunded,
  escrow_status,
}: Pick<PaymentOutcome, 'status' | 'refunded' | 'escrow_status'>): PaymentVerdict | null {
  if (refunded || status === 'refunded') return 'refunded';
  if (status === 'completed') return escrow_status === 'refunded' ? 'refunded' : 'success';
  return status === 'failed' || status === 'cancelled' ? 'fail' : null;
}

export const PAID_ORDER_STATUSES: ReadonlySet<string> = new Set([
  'pending_requirements',
  'in_progress',
  'revision_requested',
  'delivered',
  'completed',
  'disputed',
]);

/** Seconds from one check to the next. */
const CONFIRM_BACKOFF_S = [2, 3, 5, 8, 13];
const CONFIRM_BACKOFF_FAILED_S = [2, 3, 5];

/** The gateway's own word: it shortens the wait for the server's, and never replaces it. */
export function gatewaySaysFailed(status?: PaymentReturnStatus): boolean {
  return status === 'fail' || status === 'cancel';
}

export function confirmBackoff(status?: PaymentReturnStatus): readonly number[] {
  return gatewaySaysFailed(status) ? CONFIRM_BACKOFF_FAILED_S : CONFIRM_BACKOFF_S;
}

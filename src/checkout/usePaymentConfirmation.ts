import { useEffect, useRef, useState } from 'react';
import type { PaymentOutcome } from '@/core/api/paymentsApi';
import type { PaymentReturnStatus } from '@/core/deepLinks';
import type { ServiceOrder } from '@/core/records/orders';
import {
  confirmBackoff,
  extractServiceOrderId,
  gatewaySaysFailed,
  isOutcomeReference,
  outcomeVerdict,
  PAID_ORDER_STATUSES,
  type PaymentVerdict,
} from './paymentConfirmation';

type Questions = {
  fetchOrders: () => Promise<Pick<ServiceOrder, 'id' | 'status'>[]>;
  fetchOutcome?: (reference: string) => Promise<PaymentOutcome>;
};

type Options = {
  /** How the payment page said that it ended. */
  gatewayStatus?: PaymentReturnStatus;
  /** Raised for another run. */
  recheck?: number;
};

/** Asks the server about a payment until it is settled, or until the last check has told nothing. */
export function usePaymentConfirmation(
  reference: string | undefined,
  userId: string | undefined,
  fetchOrders: Questions['fetchOrders'],
  fetchOutcome?: Questions['fetchOutcome'],
  { gatewayStatus, recheck = 0 }: Options = {},
): PaymentVerdict {
  const isKnown =
    extractServiceOrderId(reference) !== null ||
    (fetchOutcome !== undefined && isOutcomeReference(reference));
  const failed = gatewaySaysFailed(gatewayStatus);
  const run = userId && isKnown ? [userId, reference, recheck, failed].join(':') : null;

  const [settled, setSettled] = useState<{ run: string; verdict: PaymentVerdict } | null>(null);
  const questions = useRef<Questions>({ fetchOrders, fetchOutcome });
  useEffect(() => {
    questions.current = { fetchOrders, fetchOutcome };
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: all that matters to a run is in its name
  useEffect(() => {
    if (run === null) return;
    let live = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const backoff = confirmBackoff(gatewayStatus);
    const check = async (count: number) => {
      const seen = await askServer(reference!, questions.current, gatewayStatus);
      if (!live) return;
      const wait = backoff[count];
      if (typeof seen === 'string' || wait === undefined) {
        const unpaid = failed && typeof seen !== 'string' && seen.stillUnpaid;
        const last = unpaid ? 'unpaid' : 'pending_confirmation';
        setSettled({ run, verdict: typeof seen === 'string' ? seen : last });
      } else timer = setTimeout(check, wait * 1000, count + 1);
    };
    void check(0);
    return () => {
      live = false;
      clearTimeout(timer);
    };
  }, [run]);

  if (run === null) return 'pending_confirmation';
  return settled?.run === run ? settled.verdict : 'verifying';
}

/** A verdict, or what is known while there is none. A failed question only tells nothing. */
async function askServer(
  reference: string,
  questions: Questions,
  gatewayStatus?: PaymentReturnStatus,
): Promise<PaymentVerdict | { stillUnpaid: boolean }> {
  const orderId = extractServiceOrderId(reference);
  try {
    if (orderId) return await askAboutOrder(orderId, reference, questions, gatewayStatus);
    const outcome = await questions.fetchOutcome?.(reference);
    return (outcome && outcomeVerdict(outcome)) ?? { stillUnpaid: false };
  } catch {
    return { stillUnpaid: false };
  }
}

async function askAboutOrder(
  orderId: string,
  reference: string,
  { fetchOrders, fetchOutcome }: Questions,
  gatewayStatus?: PaymentReturnStatus,
): Promise<PaymentVerdict | { stillUnpaid: boolean }> {
  const orders = await fetchOrders();
  const status = orders.find(({ id }) => id.toLowerCase() === orderId)?.status ?? '';
  if (PAID_ORDER_STATUSES.has(status)) return 'success';
  if (status !== 'cancelled') return { stillUnpaid: status === 'pending' };
  // A payment that came after the cancellation is on its way back.
  const outcome = await fetchOutcome?.(reference).catch(() => null);
  if (outcome?.refunded) return 'refunded';
  // The payment company has the money, and will tell the server.
  return gatewayStatus === 'success' && (outcome?.status ?? 'pending') === 'pending'
    ? { stillUnpaid: false }
    : 'fail';
}

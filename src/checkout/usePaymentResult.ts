import { useEffect, useRef, useState } from 'react';
import { contractsApi } from '@/core/api/contractsApi';
import { type PaymentOutcome, paymentsApi } from '@/core/api/paymentsApi';
import { servicesApi } from '@/core/api/servicesApi';
import { notePaidOrder } from '@/core/homeSummary';
import { showOrder } from '@/core/orders/orderMemory';
import { noteOrderList } from '@/core/orders/orderStatus';
import { sessionNumber } from '@/core/personalMemory';
import { invalidateReads, noteWrite, READ_KEYS } from '@/core/reads/readCache';
import type { ServiceOrder } from '@/core/records/orders';
import { useAuthStore } from '@/core/session/authStore';
import { hirePaidId, notePaymentResult, tipPaidId, useBegunPayments } from './begunPayments';
import { outcomeFromStatus, sendCheckoutEvent } from './checkoutEvents';
import { recentCheckoutMeta } from './gatewayCheckout';
import type { PaymentResultLink } from './gatewayLinks';
import { useKeptResult } from './keptResult';
import { extractServiceOrderId, type PaymentVerdict } from './paymentConfirmation';
import {
  contractHoldsRefMilestone,
  findContractForJob,
  hireCheckoutView,
  outcomeKindOf,
  paymentSubjectTarget,
  tipOrderIdForRef,
} from './paymentResultRules';
import { WALLET_LEFT } from './superQi';
import { usePaymentConfirmation } from './usePaymentConfirmation';

const CONTRACTS_SEARCHED = 50;

/** All that is known of the payment that a link names; made for one reference. */
export function usePaymentResult(link: PaymentResultLink) {
  const { orderId: reference, status: gatewayStatus } = link;
  const card = link.card === true;
  const userId = useAuthStore(({ user }) => user?.id);
  const [recheck, setRecheck] = useState(0);
  const [meta] = useState(() => recentCheckoutMeta());
  const [order, setOrder] = useState<ServiceOrder | null>(null);
  const [outcome, setOutcome] = useState<PaymentOutcome | null>(null);

  const orderId = extractServiceOrderId(reference);
  const outcomeKind = outcomeKindOf(reference);

  const fetchOrders = async () => {
    const session = sessionNumber();
    // A list that was read before the payment would tell of an unpaid order.
    invalidateReads(READ_KEYS.ordersBuying);
    const found = await servicesApi.findMyOrder(orderId!, ['buying']);
    if (found.buying) noteOrderList(false, found.buying, session);
    // Its seller knows the order too, and may be the next to sign in on this phone.
    const own = found.order?.client_id === userId ? found.order : null;
    setOrder(own);
    // The order's page below would still ask for the money.
    if (own) showOrder(own);
    return own ? [own] : [];
  };
  const fetchOutcome = async (paid: string) => {
    const answer = await paymentsApi.getOutcome(paid);
    setOutcome(answer);
    return answer;
  };
  const settled = usePaymentConfirmation(reference, userId, fetchOrders, fetchOutcome, {
    gatewayStatus,
    recheck,
  });
  // Who only left the wallet may have paid there; and another page of it may be paid.
  const isUndecided = useBegunPayments()(orderId ?? '') !== null;
  const isUnclear = settled === 'unpaid' && (link.reason === WALLET_LEFT || isUndecided);
  const verdict = isUnclear ? 'pending_confirmation' : settled;

  const hire = hireCheckoutView(outcome?.hire_checkout_state, verdict, gatewayStatus);
  const jobId = outcome?.hire_checkout_job_id ?? null;
  const contractId = usePaidContract({
    reference: outcomeKind === 'escrow' && userId && verdict !== 'verifying' ? reference : null,
    likely: meta?.subject?.kind === 'contract' ? meta.subject.id : null,
    hiredForJob: hire === 'hired' ? jobId : null,
  });
  const tipOrderId = outcomeKind === 'tip' ? tipOrderIdForRef(meta, reference) : null;

  // An order's state told that it is paid; the receipt is the payment's.
  useEffect(() => {
    if (verdict !== 'success' || !orderId || !reference || !userId) return;
    let awaited = true;
    paymentsApi.getOutcome(reference).then(
      (answer) => awaited && setOutcome(answer),
      () => {},
    );
    return () => {
      awaited = false;
    };
  }, [verdict, orderId, reference, userId]);

  useEffect(() => {
    if (verdict === 'success' && orderId) notePaidOrder(orderId);
  }, [verdict, orderId]);
  const paidFor = orderId ?? (tipOrderId && tipPaidId(tipOrderId)) ?? (jobId && hirePaidId(jobId));
  useEffect(() => {
    if (userId) void notePaymentResult(paidFor, verdict, link);
  }, [paidFor, userId, verdict, link]);
  useResultEvents(reference, verdict, card);
  useKeptResult(link, userId, verdict);

  return {
    reference,
    orderId,
    outcomeKind,
    // No bank is about to confirm what was called off.
    card: card && !isUnclear,
    signedIn: userId !== undefined,
    verdict,
    failed: verdict === 'unpaid' || verdict === 'fail' || hire === 'not_hired',
    order,
    /** What the server says of the payment itself, where it was asked. */
    outcome,
    hire,
    jobId,
    tipOrderId,
    target: outcomeKind && paymentSubjectTarget({ outcomeKind, contractId, orderId: tipOrderId }),
    checkAgain: () => setRecheck((count) => count + 1),
  };
}

export type PaymentResult = ReturnType<typeof usePaymentResult>;

type PaidContract = {
  /** Null while there is nothing to look for. */
  reference: string | null | undefined;
  /** The contract on whose screen the payment began. */
  likely: string | null;
  hiredForJob: string | null;
};

/** The contract whose milestone, or whose hire, was paid for. */
function usePaidContract({ reference, likely, hiredForJob }: PaidContract): string | null {
  const [contractId, setContractId] = useState<string | null>(null);
  useEffect(() => {
    setContractId(null);
    if (!reference) return;
    let awaited = true;
    findPaidContract({ reference, likely, hiredForJob }).then(
      (id) => awaited && setContractId(id),
      () => {},
    );
    return () => {
      awaited = false;
    };
  }, [reference, likely, hiredForJob]);
  return contractId;
}

async function findPaidContract({ reference, likely, hiredForJob }: PaidContract) {
  const contract = likely && (await contractsApi.getById(likely).catch(() => null));
  if (contract && contractHoldsRefMilestone(contract, reference)) return contract.id;
  if (!hiredForJob) return null;
  const { contracts } = await contractsApi.getMy({ page_size: CONTRACTS_SEARCHED });
  return findContractForJob(contracts, hiredForJob)?.id ?? null;
}

function useResultEvents(reference: string | undefined, verdict: PaymentVerdict, card: boolean) {
  const told = useRef(false);
  useEffect(() => {
    sendCheckoutEvent({ step: 'returned_from_gateway', sheet: 'result', orderRef: reference });
  }, [reference]);
  useEffect(() => {
    if (verdict === 'verifying') return;
    // The payment changed what the server knows, though no write of the app did.
    noteWrite();
    if (told.current) return;
    told.current = true;
    sendCheckoutEvent({
      step: 'result_shown',
      sheet: 'result',
      orderRef: reference,
      outcome: outcomeFromStatus(verdict),
      meta: { status: verdict, ...(card && { gw: 'card' }) },
    });
  }, [verdict, reference, card]);
}

import { create } from 'zustand';
import { paymentsApi } from '@/core/api/paymentsApi';
import { servicesApi } from '@/core/api/servicesApi';
import { notePaidOrder } from '@/core/homeSummary';
import { watchForMovingOn } from '@/core/movingOn';
import { showOrder } from '@/core/orders/orderMemory';
import { onSessionEnd, sessionNumber } from '@/core/personalMemory';
import { runOnce } from '@/core/reads/underWay';
import { useAuthStore } from '@/core/session/authStore';
import { withTimeout } from '@/core/timeout';
import { t } from '@/core/words';
import { deviceValue } from '@/device/deviceValue';
import { isConfirmed } from '@/ui/isConfirmed';
import type { PaymentResultLink } from './gatewayLinks';
import { gatewaySaysFailed, outcomeVerdict, type PaymentVerdict } from './paymentConfirmation';
import { WALLET_LEFT } from './superQi';
import { paymentWaitClock } from './unpaidOrderTexts';

const HOUR_MS = 3_600_000;

/** What is known of a payment, and for how long that matters. */
const KEPT_MS = {
  /** Its page was opened, which hardly stays open for longer. */
  begun: 2 * HOUR_MS,
  /** The payment company says so, or the buyer: it is confirmed or on its way back by then. */
  paid: 24 * HOUR_MS,
  /** It came too late, and goes back. */
  refunded: 30 * 24 * HOUR_MS,
  /** Over, which another run of the app, or another window of it, may not know yet. */
  over: 24 * HOUR_MS,
};
type PaymentState = keyof typeof KEPT_MS;
/** `at`: when that was heard. */
type Payment = { state: PaymentState; at: number; begunAt: number };
type Payments = Readonly<Record<string, Payment>>;

/**
 * Payments that were begun here, and of which the server has not said yet how they ended: the money
 * may be taken already, so nothing takes it a second time without a question. An order's is known by
 * the order's id, any other by what is paid for, such as `milestone/ID`. Who signs out and in again
 * has paid all the same: they are kept with their owner's id, until somebody else pays here.
 */
const kept = deviceValue<{ owner: string; payments: Payments }>('nuvel:begun-payments', JSON.parse);
const usePayments = create<Payments>()(() => ({}));
onSessionEnd(() => usePayments.setState({}, true));

const isOfUse = ({ state, at }: Payment) => Math.abs(Date.now() - at) < KEPT_MS[state];

const isOpen = (payment: Payment) =>
  (payment.state === 'begun' || payment.state === 'paid') && isOfUse(payment);

/** What an earlier run of the app knew, or another window of it; of each payment the latest counts. */
export async function recallBegunPayments(): Promise<void> {
  const session = sessionNumber();
  const stored = await kept.read();
  if (session !== sessionNumber() || stored?.owner !== useAuthStore.getState().user?.id) return;
  usePayments.setState((now) => {
    const all = { ...now };
    for (const [id, payment] of Object.entries(stored?.payments ?? {}))
      if (!(all[id] && all[id].at >= payment.at)) all[id] = payment;
    return all;
  });
}

/** Shown at once, and on the device when it is done. */
async function note(id: string, state: PaymentState): Promise<void> {
  const owner = useAuthStore.getState().user?.id;
  if (!owner) return;
  const at = Date.now();
  const begunAt = state === 'begun' ? at : (usePayments.getState()[id]?.begunAt ?? at);
  usePayments.setState({ [id]: { state, at, begunAt } });
  const session = sessionNumber();
  await recallBegunPayments();
  if (session !== sessionNumber()) return;
  const payments = Object.entries(usePayments.getState()).filter(([, one]) => isOfUse(one));
  await kept.write({ owner, payments: Object.fromEntries(payments) });
}

/** Before a payment page, a browser or a wallet opens: the phone may end the app behind it. */
export const notePaymentBegun = (id: string) => note(id, 'begun');

export const notePaymentOver = (id: string) => void note(id, 'over');

/** What a payment's reference names, where that is a milestone. */
export const begunPaymentIn = (reference = ''): string | undefined =>
  Object.keys(usePayments.getState()).find((id) => {
    const [, paidFor] = id.split('/');
    return paidFor && reference.toLowerCase().includes(paidFor.toLowerCase());
  });

/** What the payment's result has shown: the payment company's word counts until the server's comes. */
export async function notePaymentResult(
  id: string,
  verdict: PaymentVerdict,
  { status, reason }: PaymentResultLink,
): Promise<void> {
  // Who only left the wallet may have paid there.
  const isRefused = gatewaySaysFailed(status) && reason !== WALLET_LEFT;
  const isOrder = !id.includes('/');
  if (verdict === 'refunded') await note(id, 'refunded');
  else if (verdict === 'success' || (verdict === 'fail' && !isOrder)) await note(id, 'over');
  else if (verdict === 'fail' || isRefused) {
    // One attempt has come to nothing; another one, in a browser or another window, may be paid.
    await recallBegunPayments();
    if (usePayments.getState()[id]?.state === 'begun') await note(id, 'over');
  } else if (status === 'success') await note(id, 'paid');
}

/** Tells what is known of the payment of an order or of something else; null: nothing that matters. */
export function useBegunPayments(): (id: string) => Exclude<PaymentState, 'over'> | null {
  const payments = usePayments();
  return (id) => {
    const payment = payments[id];
    return payment && payment.state !== 'over' && isOfUse(payment) ? payment.state : null;
  };
}

/** The same for who has paid as far as they know, so that only the confirmation is missing. */
export function useUnconfirmedPayments(): (id: string) => boolean {
  const stateOf = useBegunPayments();
  return (id) => stateOf(id) === 'paid';
}

/** The server may have heard since how an order's payment ended. */
export async function recheckPayments(): Promise<void> {
  const undecided = Object.entries(usePayments.getState()).filter(([, one]) => isOpen(one));
  await Promise.all(undecided.map(([id]) => verdictOn(id)));
}

/** An order that was cancelled as unpaid may have been paid too late, and on another phone. */
export async function checkCancelled(orderId: string): Promise<void> {
  await recallBegunPayments();
  if (!usePayments.getState()[orderId]) await verdictOn(orderId);
}

/** What matters now does not wait for a dying line. */
const ANSWER_LIMIT_MS = 3000;

/** Null while nobody knows. Only an order's payment can be asked for by what it pays. */
async function verdictOn(id: string): Promise<PaymentVerdict | null> {
  if (id.includes('/')) return null;
  const session = sessionNumber();
  const answer = paymentsApi.getOutcome(`service-order-${id}`).then(outcomeVerdict);
  const verdict = await withTimeout(answer, ANSWER_LIMIT_MS).catch(() => null);
  if (!verdict || session !== sessionNumber()) return null;
  if (verdict === 'success') await endPaidOrder(id);
  else void note(id, verdict === 'refunded' ? 'refunded' : 'over');
  return verdict;
}

/** Both at once: an order that still looks unpaid would ask for the money again. */
async function endPaidOrder(id: string): Promise<void> {
  const session = sessionNumber();
  notePaidOrder(id);
  const asked = servicesApi.findMyOrder(id, ['buying']);
  const found = await withTimeout(asked, ANSWER_LIMIT_MS).catch(() => null);
  if (!found || session !== sessionNumber()) return;
  notePaymentOver(id);
  if (found.order) showOrder(found.order);
}

/**
 * Before money is asked for, and before something unpaid is called off: false when the buyer has paid
 * already, and waits for the confirmation. A sheet that asked for the money closes then, by `onWait`.
 */
export const isSurelyUnpaid = (id: string, onWait?: () => void): Promise<boolean> =>
  runOnce(`is-unpaid:${id}`, () => findUnpaid(id, onWait));

async function findUnpaid(id: string, onWait?: () => void): Promise<boolean> {
  const hasMovedOn = watchForMovingOn();
  await recallBegunPayments();
  const payment = usePayments.getState()[id];
  if (!payment || !isOpen(payment) || (await verdictOn(id))) return !hasMovedOn();
  if (hasMovedOn()) return false;
  const session = sessionNumber();
  const isUnpaid = await askIfUnpaid(payment);
  if (session !== sessionNumber()) return false;
  await note(id, isUnpaid ? 'over' : 'paid');
  if (!isUnpaid) onWait?.();
  return isUnpaid;
}

function askIfUnpaid({ begunAt }: Payment): Promise<boolean> {
  const time = paymentWaitClock(new Date(begunAt).toISOString());
  return isConfirmed({
    title: t('هل دفعت بالفعل؟', 'Have you paid already?'),
    message: t(
      `بدأت عملية دفع عند الساعة ${time} ولم يصلنا تأكيدها بعد. إن كنت قد دفعت فلا تدفع مرة أخرى، فقد يتأخر التأكيد.`,
      `You began a payment at ${time}, and its confirmation hasn't reached us yet. If you paid, don't pay again: the confirmation can take a while.`,
    ),
    no: t('دفعت، سأنتظر', "I paid, I'll wait"),
    yes: t('لم أدفع، تابع', "I haven't paid, go on"),
  });
}

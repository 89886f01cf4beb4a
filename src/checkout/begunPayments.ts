import { create } from 'zustand';
import { paymentsApi } from '@/core/api/paymentsApi';
import { servicesApi } from '@/core/api/servicesApi';
import { dateFormat } from '@/core/dates';
import { notePaidOrder } from '@/core/homeSummary';
import { watchForMovingOn } from '@/core/movingOn';
import { showOrder } from '@/core/orders/orderMemory';
import { onSessionEnd, sessionNumber } from '@/core/personalMemory';
import { runOnce } from '@/core/reads/underWay';
import { useAuthStore } from '@/core/session/authStore';
import { withTimeout } from '@/core/timeout';
import { bidiIsolate, t } from '@/core/words';
import { deviceValue } from '@/device/deviceValue';
import { isConfirmed } from '@/ui/isConfirmed';
import type { CheckoutMeta } from './gatewayCheckout';
import type { PaymentResultLink } from './gatewayLinks';
import { gatewaySaysFailed, outcomeVerdict, type PaymentVerdict } from './paymentConfirmation';
import { WALLET_LEFT } from './superQi';
import { paymentWaitClock } from './unpaidOrderTexts';

const DAY_MS = 86_400_000;

/** What is known of a payment, and for how long that matters. */
const KEPT_MS = {
  /** Its page was opened: if it was paid there, that is confirmed or on its way back by then. */
  begun: DAY_MS,
  /** The payment company says so, or the buyer. */
  paid: DAY_MS,
  /** It came too late, and goes back. */
  refunded: 30 * DAY_MS,
  /** Over, which another run of the app, or another window of it, may not know yet. */
  over: DAY_MS,
};
type PaymentState = keyof typeof KEPT_MS;
/** `at`: when that was heard. */
type Payment = { state: PaymentState; at: number; begunAt: number; owner: string };
type Payments = Readonly<Record<string, Payment>>;

/**
 * Payments that were begun here, and of which the server has not said yet how they ended: the money
 * may be taken already, so nothing takes it a second time without a question. An order's is known by
 * the order's id, any other by what is paid for, such as `milestone/ID`. Who signs out and in again
 * has paid all the same: the device keeps those of everybody who pays here, each for its owner.
 */
const kept = deviceValue<Payments>('nuvel:begun-payments', JSON.parse);
const usePayments = create<Payments>()(() => ({}));
onSessionEnd(() => usePayments.setState({}, true));

const isOfUse = ({ state, at }: Payment) => Math.abs(Date.now() - at) < KEPT_MS[state];

const isOpen = (payment: Payment) =>
  (payment.state === 'begun' || payment.state === 'paid') && isOfUse(payment);

/**
 * What an earlier run of the app knew, or another window of it; of each payment the latest counts,
 * and of the one that is `noted` now nothing older, whatever the phone's clock said then. Gives all
 * that the device keeps.
 */
export async function recallBegunPayments(noted?: string): Promise<Payments> {
  const session = sessionNumber();
  const stored = (await kept.read()) ?? {};
  const owner = useAuthStore.getState().user?.id;
  if (session !== sessionNumber() || !owner) return stored;
  usePayments.setState((now) => {
    const all = { ...now };
    for (const [id, payment] of Object.entries(stored)) {
      const isNews = id !== noted && !(all[id] && all[id].at >= payment.at);
      if (isNews && payment.owner === owner) all[id] = payment;
    }
    return all;
  });
  return stored;
}

/** Shown at once, and on the device when it is done. */
async function note(id: string, state: PaymentState): Promise<void> {
  const owner = useAuthStore.getState().user?.id;
  if (!owner) return;
  const at = Date.now();
  const begunAt = state === 'begun' ? at : (usePayments.getState()[id]?.begunAt ?? at);
  usePayments.setState({ [id]: { state, at, begunAt, owner } });
  const session = sessionNumber();
  const stored = await recallBegunPayments(id);
  if (session !== sessionNumber()) return;
  const all = Object.entries({ ...stored, ...usePayments.getState() });
  await kept.write(Object.fromEntries(all.filter(([, one]) => isOfUse(one))));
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

/** Null: nothing that matters. */
export type KnownPayment = Exclude<PaymentState, 'over'> | null;

/** Tells what is known of the payment of an order or of something else. */
export function useBegunPayments(): (id: string) => KnownPayment {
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
  const begunAt = usePayments.getState()[id]?.begunAt;
  const answer = paymentsApi.getOrderOutcome(id).then(outcomeVerdict);
  const verdict = await withTimeout(answer, ANSWER_LIMIT_MS).catch(() => null);
  if (!verdict || session !== sessionNumber()) return null;
  // It may tell how the attempt before ended.
  if (begunAt !== usePayments.getState()[id]?.begunAt) return null;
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
  if (session !== sessionNumber()) return;
  // Until the order comes its page says that it waits, and asks for nothing.
  if (!found) return note(id, 'paid');
  notePaymentOver(id);
  if (found.order) showOrder(found.order);
}

type Purchase = Pick<CheckoutMeta, 'paidId' | 'label'>;

/** `left`: the person has gone elsewhere meanwhile, and nothing may cover that. */
type PaidState = 'unpaid' | 'paid' | 'left';

/** Asks the server and, where it doesn't know yet, the buyer, if something is paid already. */
export const askIfPaid = (purchase: Purchase): Promise<PaidState> =>
  runOnce(`is-unpaid:${purchase.paidId}`, () => findIfPaid(purchase));

/** Before something unpaid is called off. Who pays is asked by `openGatewayCheckout`. */
export const isSurelyUnpaid = async (purchase: Purchase): Promise<boolean> =>
  (await askIfPaid(purchase)) === 'unpaid';

async function findIfPaid({ paidId, label }: Purchase): Promise<PaidState> {
  const hasMovedOn = watchForMovingOn();
  await recallBegunPayments();
  const payment = usePayments.getState()[paidId];
  const isUndecided = payment !== undefined && isOpen(payment);
  const verdict = isUndecided && (await verdictOn(paidId));
  if (hasMovedOn()) return 'left';
  if (!isUndecided || verdict) return verdict === 'success' ? 'paid' : 'unpaid';
  const session = sessionNumber();
  const isUnpaid = await askBuyer(payment, label);
  if (session !== sessionNumber()) return 'left';
  await note(paidId, isUnpaid ? 'over' : 'paid');
  return isUnpaid ? 'unpaid' : 'paid';
}

const weekday = dateFormat({ weekday: 'long' });

function askBuyer({ begunAt }: Payment, label: Purchase['label']): Promise<boolean> {
  const begun = new Date(begunAt);
  const clock = paymentWaitClock(begun.toISOString());
  const isToday = begun.toDateString() === new Date().toDateString();
  const time = isToday
    ? t(`عند الساعة ${clock}`, `at ${clock}`)
    : t(`يوم ${weekday(begun)} عند الساعة ${clock}`, `on ${weekday(begun)} at ${clock}`);
  const message = t(
    `بدأت عملية دفع ${time} ولم يصلنا تأكيدها بعد. إن كنت قد دفعت فلا تدفع مرة أخرى، فقد يتأخر التأكيد.`,
    `You began a payment ${time}, and its confirmation hasn't reached us yet. If you paid, don't pay again: the confirmation can take a while.`,
  );
  return isConfirmed({
    title: t('هل دفعت بالفعل؟', 'Have you paid already?'),
    // The payment may have been of another amount, such as for another seller's offer.
    message: label ? `${message}\n\n${bidiIsolate(label)}` : message,
    no: t('دفعت، سأنتظر', "I paid, I'll wait"),
    yes: t('لم أدفع، تابع', "I haven't paid, go on"),
  });
}

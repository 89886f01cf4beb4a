import { paymentsApi } from '@/core/api/paymentsApi';
import { servicesApi } from '@/core/api/servicesApi';
import { dateFormat } from '@/core/dates';
import { notePaidOrder } from '@/core/homeSummary';
import { watchForMovingOn } from '@/core/movingOn';
import { showOrder } from '@/core/orders/orderMemory';
import { sessionNumber } from '@/core/personalMemory';
import { runOnce } from '@/core/reads/underWay';
import { withTimeout } from '@/core/timeout';
import { bidiIsolate, isAr, t } from '@/core/words';
import { isConfirmed } from '@/ui/isConfirmed';
import { formatIqd } from '@/ui/money';
import {
  noteDenied,
  noteDoubted,
  notePageOver,
  notePaid,
  notePaymentOver,
  openPayments,
  paymentOf,
  recallBegunPayments,
  tipPaidId,
  undecidedPayment,
} from './begunPayments';
import type { CheckoutMeta } from './gatewayCheckout';
import { isOutcomeReference, outcomeVerdict, type PaymentVerdict } from './paymentConfirmation';
import { paymentWaitClock } from './unpaidOrderTexts';

type Purchase = Pick<CheckoutMeta, 'paidId' | 'label'>;

/** `left`: the person has gone elsewhere meanwhile, and nothing may cover that. */
type PaidState = 'unpaid' | 'paid' | 'left';

/** Asks the server and, where it doesn't know yet, the buyer, if something is paid already. */
export const askIfPaid = (purchase: Purchase): Promise<PaidState> =>
  runOnce(`is-unpaid:${purchase.paidId}`, () => findIfPaid(purchase));

/** Before something unpaid is called off. Who pays is asked by `openGatewayCheckout`. */
export async function isSurelyUnpaid(purchase: Purchase): Promise<boolean> {
  await recallBegunPayments();
  // It may have been paid elsewhere, of which only the server knows.
  if (!undecidedPayment(purchase.paidId) && (await verdictOn(purchase.paidId)) === 'success')
    return false;
  return (await askIfPaid(purchase)) === 'unpaid';
}

async function findIfPaid({ paidId, label }: Purchase): Promise<PaidState> {
  const hasMovedOn = watchForMovingOn();
  await recallBegunPayments();
  const verdict = undecidedPayment(paidId) && (await verdictOn(paidId));
  if (hasMovedOn()) return 'left';
  if (verdict === 'success') return 'paid';
  // What the server has said may have settled it.
  const payment = undecidedPayment(paidId);
  if (!payment) return 'unpaid';
  const session = sessionNumber();
  const isUnpaid = await askBuyer(payment, label);
  if (session !== sessionNumber()) return 'left';
  if (isUnpaid) await noteDenied(paidId);
  // A paid tip is offered no more, so the buyer's word is not enough: they may be mistaken.
  else if (!paidId.startsWith(tipPaidId(''))) await notePaid(paidId);
  return isUnpaid ? 'unpaid' : 'paid';
}

// ---- The server ----

/** What matters now does not wait for a dying line. */
const ANSWER_LIMIT_MS = 3000;

/** The server may have heard since how an order's payment ended. */
export async function recheckPayments(): Promise<void> {
  await Promise.all(openPayments().map(verdictOn));
}

/** An order that was cancelled as unpaid may have been paid too late, and on another phone. */
export async function checkCancelled(orderId: string): Promise<void> {
  await recallBegunPayments();
  if (paymentOf(orderId)?.state !== 'refunded') await verdictOn(orderId);
}

/** Null while nobody knows. An order's payment can be asked for by the order, any other by its reference. */
async function verdictOn(id: string): Promise<PaymentVerdict | null> {
  const isOrder = !id.includes('/');
  const { begunAt, ref } = paymentOf(id) ?? {};
  if (!isOrder && !isOutcomeReference(ref)) return null;
  const session = sessionNumber();
  const outcome = isOrder ? paymentsApi.getOrderOutcome(id) : paymentsApi.getOutcome(ref!);
  const answer = outcome.then(outcomeVerdict);
  const verdict = await withTimeout(answer, ANSWER_LIMIT_MS).catch(() => null);
  if (!verdict || session !== sessionNumber()) return null;
  // It may tell how the attempt before ended.
  if (begunAt !== paymentOf(id)?.begunAt) return null;
  if (verdict === 'success') await (isOrder ? endPaidOrder(id) : notePaymentOver(id));
  else if (verdict === 'refunded') void notePaymentOver(id, verdict);
  else if (paymentOf(id)?.state === 'paid') void noteDoubted(id);
  else void notePageOver(id);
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
  if (!found) return notePaid(id, true);
  void notePaymentOver(id);
  if (found.order) showOrder(found.order);
}

// ---- The buyer ----

const weekday = dateFormat({ weekday: 'long' });

type Begun = { begunAt: number; amount?: number | null };

function askBuyer({ begunAt, amount }: Begun, label: Purchase['label']): Promise<boolean> {
  const begun = new Date(begunAt);
  const clock = paymentWaitClock(begun.toISOString());
  const isToday = begun.toDateString() === new Date().toDateString();
  const time = isToday
    ? t(`عند الساعة ${clock}`, `at ${clock}`)
    : t(`يوم ${weekday(begun)} عند الساعة ${clock}`, `on ${weekday(begun)} at ${clock}`);
  // Not that of the next payment, such as for another seller's offer.
  const sum = amount ? t(` ${formatIqd(amount, true)}`, ` of ${formatIqd(amount, isAr)}`) : '';
  const message = t(
    `بدأت عملية دفع${sum} ${time} ولم يصلنا تأكيدها بعد. إن كنت قد دفعت فما عليك إلا الانتظار، فقد يتأخر التأكيد.`,
    `You began a payment${sum} ${time}, and its confirmation hasn't reached us yet. If you paid, just wait: the confirmation can take a while.`,
  );
  return isConfirmed({
    title: t('هل دفعت بالفعل؟', 'Have you paid already?'),
    message: label ? `${message}\n\n${bidiIsolate(label)}` : message,
    no: t('دفعت، سأنتظر', "I paid, I'll wait"),
    yes: t('لم أدفع، تابع', "I haven't paid, go on"),
  });
}

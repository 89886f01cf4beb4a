import { create } from 'zustand';
import { paymentsApi } from '@/core/api/paymentsApi';
import { notePaidOrder } from '@/core/homeSummary';
import { onOwnerGone, sessionNumber } from '@/core/personalMemory';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { deviceValue } from '@/device/deviceValue';
import type { PaymentResultLink } from './gatewayLinks';
import { gatewaySaysFailed, outcomeVerdict, type PaymentVerdict } from './paymentConfirmation';
import { WALLET_LEFT } from './superQi';
import { paymentWaitClock } from './unpaidOrderTexts';

/**
 * Payments that were begun here, and of which the server has not said yet how they ended: the money
 * may be taken already, so nothing takes it a second time without a question. An order's is known by
 * the order's id, any other by what is paid for, such as `milestone/ID`.
 */
type BegunPayment = {
  at: number;
  /** The payment company says so, or the buyer. */
  isPaid?: boolean;
};
type BegunPayments = Record<string, BegunPayment>;

/** A payment page is open for no longer. */
const PAGE_MS = 60 * 60 * 1000;
/** What a payment company has taken is confirmed or on its way back by then. */
const CONFIRMED_MS = 24 * PAGE_MS;

const kept = deviceValue<BegunPayments>('nuvel:begun-payments', JSON.parse);
const useBegunPayments = create<BegunPayments>()(() => ({}));
/** What the device still holds of them is out of date. */
const over = new Set<string>();

onOwnerGone(() => {
  over.clear();
  useBegunPayments.setState({}, true);
  return kept.forget();
});

const isAwaited = ({ at, isPaid }: BegunPayment) =>
  Math.abs(Date.now() - at) < (isPaid ? CONFIRMED_MS : PAGE_MS);

/** What an earlier run of the app knew, or another window of it. */
export async function recallBegunPayments(): Promise<void> {
  const session = sessionNumber();
  const stored = Object.entries((await kept.read()) ?? {});
  if (session !== sessionNumber()) return;
  const news = stored.filter(([id, one]) => !over.has(id) && isAwaited(one));
  useBegunPayments.setState((now) => ({ ...Object.fromEntries(news), ...now }));
}

/** Shown at once, and on the device when it is done. */
async function note(id: string, payment?: BegunPayment): Promise<void> {
  const { [id]: _before, ...others } = useBegunPayments.getState();
  useBegunPayments.setState(payment ? { ...others, [id]: payment } : others, true);
  if (payment) over.delete(id);
  else over.add(id);
  const session = sessionNumber();
  await recallBegunPayments();
  if (session === sessionNumber()) await kept.write(useBegunPayments.getState());
}

/** Before a payment page, a browser or a wallet opens: the phone may end the app behind it. */
export const notePaymentBegun = (id: string) => note(id, { at: Date.now() });

export const notePaymentOver = (id: string) => void note(id);

/** What the payment's result has shown: the payment company's word counts until the server's comes. */
export function notePaymentResult(
  id: string,
  verdict: PaymentVerdict,
  { status, reason }: PaymentResultLink,
): void {
  const isDecided = verdict === 'success' || verdict === 'refunded' || verdict === 'fail';
  // Who only left the wallet may have paid there.
  const isRefused = gatewaySaysFailed(status) && reason !== WALLET_LEFT;
  if (isDecided || isRefused) notePaymentOver(id);
  else if (status === 'success') void note(id, { at: Date.now(), isPaid: true });
}

/** Tells whether something is paid as far as its buyer knows, and only the confirmation is missing. */
export function useUnconfirmedPayments(): (id: string) => boolean {
  const begun = useBegunPayments();
  return (id) => {
    const payment = begun[id];
    return payment?.isPaid === true && isAwaited(payment);
  };
}

/** The server may have heard since how an order's payment ended. */
export async function recheckPayments(): Promise<void> {
  const unconfirmed = Object.entries(useBegunPayments.getState()).filter(([, one]) => one.isPaid);
  await Promise.all(
    unconfirmed.map(async ([id]) => {
      const verdict = await verdictOn(id);
      if (verdict === 'success') notePaidOrder(id);
      if (verdict) notePaymentOver(id);
    }),
  );
}

/** Null while nobody knows. Only an order's payment can be asked for by what it pays. */
const verdictOn = async (id: string) =>
  id.includes('/')
    ? null
    : paymentsApi.getOutcome(`service-order-${id}`).then(outcomeVerdict, () => null);

/**
 * Before money is asked for, and before something unpaid is called off: false when the buyer has paid
 * already, and waits for the confirmation. A sheet that asked for the money closes then, by `onWait`.
 */
export async function isSurelyUnpaid(id: string, onWait?: () => void): Promise<boolean> {
  const session = sessionNumber();
  await recallBegunPayments();
  const payment = useBegunPayments.getState()[id];
  if (!payment || !isAwaited(payment) || (await verdictOn(id))) return true;
  if (session !== sessionNumber()) return false;
  const isPaid = await askIfPaid(payment);
  if (session !== sessionNumber()) return false;
  await note(id, isPaid ? { ...payment, isPaid } : undefined);
  if (isPaid) onWait?.();
  return !isPaid;
}

function askIfPaid({ at }: BegunPayment): Promise<boolean> {
  const time = paymentWaitClock(new Date(at).toISOString());
  return new Promise((answer) => {
    alert({
      title: t('هل دفعت بالفعل؟', 'Have you paid already?'),
      message: t(
        `بدأت عملية دفع عند الساعة ${time} ولم يصلنا تأكيدها بعد. إن كنت قد دفعت فلا تدفع مرة أخرى، فقد يتأخر التأكيد.`,
        `You began a payment at ${time}, and its confirmation hasn't reached us yet. If you paid, don't pay again: the confirmation can take a while.`,
      ),
      buttons: [
        {
          text: t('دفعت، سأنتظر', "I paid, I'll wait"),
          style: 'cancel',
          onPress: () => answer(true),
        },
        { text: t('لم أدفع، تابع', "I haven't paid, go on"), onPress: () => answer(false) },
      ],
    });
  });
}

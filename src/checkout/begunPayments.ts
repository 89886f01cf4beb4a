import { create } from 'zustand';
import { paymentsApi } from '@/core/api/paymentsApi';
import type { PaymentReturnStatus } from '@/core/deepLinks';
import { notePaidOrder } from '@/core/homeSummary';
import { onOwnerGone, sessionNumber } from '@/core/personalMemory';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { deviceValue } from '@/device/deviceValue';
import { gatewaySaysFailed, outcomeVerdict, type PaymentVerdict } from './paymentConfirmation';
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

/** A payment page is open for no longer. */
const PAGE_MS = 60 * 60 * 1000;
/** What a payment company has taken is confirmed or on its way back by then. */
const CONFIRMED_MS = 24 * PAGE_MS;

const kept = deviceValue<Record<string, BegunPayment>>('nuvel:begun-payments', JSON.parse);
const useBegunPayments = create<Record<string, BegunPayment>>()(() => ({}));

onOwnerGone(() => {
  useBegunPayments.setState({}, true);
  return kept.forget();
});

const isAwaited = ({ at, isPaid }: BegunPayment) =>
  Math.abs(Date.now() - at) < (isPaid ? CONFIRMED_MS : PAGE_MS);

function note(id: string, payment?: BegunPayment): void {
  const { [id]: _before, ...others } = useBegunPayments.getState();
  const fresh = Object.entries(others).filter(([, other]) => isAwaited(other));
  const all = { ...Object.fromEntries(fresh), ...(payment && { [id]: payment }) };
  useBegunPayments.setState(all, true);
  void kept.write(all);
}

/** What an earlier run of the app knew, or another window of it. */
export async function recallBegunPayments(): Promise<void> {
  const session = sessionNumber();
  const stored = await kept.read();
  if (session === sessionNumber()) useBegunPayments.setState((now) => ({ ...stored, ...now }));
}

export const notePaymentBegun = (id: string) => note(id, { at: Date.now() });

export function notePaymentOver(id: string): void {
  if (useBegunPayments.getState()[id]) note(id);
}

/** What the payment's result has shown: the payment company's word counts until the server's comes. */
export function notePaymentResult(
  id: string,
  verdict: PaymentVerdict,
  status: PaymentReturnStatus,
): void {
  const isOpen = verdict === 'verifying' || verdict === 'pending_confirmation';
  if (!isOpen || gatewaySaysFailed(status)) notePaymentOver(id);
  else if (status === 'success') note(id, { at: Date.now(), isPaid: true });
}

/** Tells of an order whether it is paid as far as its buyer knows, and only the confirmation is missing. */
export function useUnconfirmedPayments(): (orderId: string) => boolean {
  const begun = useBegunPayments();
  return (orderId) => {
    const payment = begun[orderId];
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

/** Before money is asked for: false when the buyer has paid already, and waits for the confirmation. */
export const mayPay = (id: string) => isUnpaid(id, () => true);

/** The same before something unpaid is called off; who has only seen a payment page isn't asked. */
export const mayCallOff = (id: string) => isUnpaid(id, (payment) => payment.isPaid === true);

async function isUnpaid(id: string, isAsked: (payment: BegunPayment) => boolean): Promise<boolean> {
  const session = sessionNumber();
  await recallBegunPayments();
  const payment = useBegunPayments.getState()[id];
  if (!payment || !isAwaited(payment) || !isAsked(payment) || (await verdictOn(id))) return true;
  if (session !== sessionNumber()) return false;
  const isPaid = await askIfPaid(payment);
  if (session !== sessionNumber()) return false;
  note(id, isPaid ? { ...payment, isPaid } : undefined);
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

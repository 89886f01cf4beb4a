import { create } from 'zustand';
import { listenAppForeground } from '@/core/appForeground';
import { onSessionEnd, sessionNumber } from '@/core/personalMemory';
import { useAuthStore } from '@/core/session/authStore';
import { deviceValue } from '@/device/deviceValue';
import type { CheckoutMeta } from './gatewayCheckout';
import type { PaymentResultLink } from './gatewayLinks';
import { gatewaySaysFailed, type PaymentVerdict } from './paymentConfirmation';
import { WALLET_LEFT } from './superQi';

const DAY_MS = 86_400_000;
/** What was paid is confirmed or on its way back within a day; but a phone's clock may be days off. */
const KEPT_MS = 7 * DAY_MS;
const REFUND_KEPT_MS = 30 * DAY_MS;

/**
 * What is known of one payment. As long as it is `begun` or `paid`, whoever is about to pay for the
 * same is asked first: "Have you paid already?". That ends once the server says that it has the money or
 * gave it back, and after a week without news. These end it, too, with one exception each:
 *
 * | What ends it                    | But not where                                              |
 * |---------------------------------|------------------------------------------------------------|
 * | a page of it came to nothing    | another may be the paid one: it is `paid`, or `isSecond`   |
 * | the buyer says "I haven't paid" | it `lasts`: they are asked again once they've left the app |
 */
type Payment = {
  state:
    | 'begun'
    /** The payment company says so, or the buyer. */
    | 'paid'
    /** It came too late, and goes back. */
    | 'refunded'
    /** It is known how it ended, which another run of the app, or another window of it, may not know. */
    | 'over';
  owner: string;
  begunAt: number;
  /** When anything was heard of it last. */
  at: number;
  /**
   * It may be paid whatever its buyer says: a page of it stands in a browser or another app, or the
   * company has the money.
   */
  lasts?: boolean;
  /** Another page may be paid, too: that one of them came to nothing says nothing of the other. */
  isSecond?: boolean;
  amount?: number | null;
  /** What the company's reference holds, or all of it once that is known: the server can be asked by it. */
  ref?: string;
  /** Of which it pays a part. */
  contractId?: string;
};
type Payments = Readonly<Record<string, Payment>>;

/**
 * Payments that were begun here, and of which the server has not said yet how they ended: the money
 * may be taken already, so nothing takes it a second time without a question. An order's is known by
 * the order's id, any other by what is paid for, such as `milestone/ID`. Who signs out and in again
 * has paid all the same: the device keeps those of everybody who pays here, each for its owner.
 */
const kept = deviceValue<Payments>('nuvel:begun-payments', JSON.parse);
const usePayments = create<Payments>()(() => ({}));

export const tipPaidId = (orderId: string): string => `tip/${orderId}`;
/** Of all the offers for a project only one is taken. */
export const hirePaidId = (jobId: string): string => `hire/${jobId}`;

/** Not paid yet, says the buyer. That holds until they leave the app, as they may pay on a page that lasts. */
const deniedNow = new Set<string>();
listenAppForeground(() => deniedNow.clear());

onSessionEnd(() => {
  usePayments.setState({}, true);
  deniedNow.clear();
});

const isOfUse = ({ state, at }: Payment) =>
  Date.now() - at < (state === 'refunded' ? REFUND_KEPT_MS : KEPT_MS);

const isOpen = (payment: Payment | undefined): payment is Payment =>
  (payment?.state === 'begun' || payment?.state === 'paid') && isOfUse(payment);

// ---- Remembering ----

const readKept = async () => (await kept.read()) ?? {};

/** Of each payment the latest counts. */
function takeIn(stored: Payments): void {
  const owner = useAuthStore.getState().user?.id;
  if (!owner) return;
  usePayments.setState((now) => {
    const isNews = ([id, payment]: [string, Payment]) =>
      payment.owner === owner && !(now[id] && now[id].at >= payment.at);
    return Object.fromEntries(Object.entries(stored).filter(isNews));
  });
}

/** What an earlier run of the app knew, or another window of it. */
export async function recallBegunPayments(): Promise<void> {
  const session = sessionNumber();
  const stored = await readKept();
  if (session === sessionNumber()) takeIn(stored);
}

/** Shown at once, and on the device when it is done. */
async function note(id: string, news: Partial<Payment> & Pick<Payment, 'state'>): Promise<void> {
  const owner = useAuthStore.getState().user?.id;
  if (!owner) return;
  const before = usePayments.getState()[id];
  // What follows is later, also where the phone's clock was put back.
  const at = Math.max(Date.now(), (before?.at ?? 0) + 1);
  usePayments.setState({ [id]: { begunAt: at, ...before, ...news, owner, at } });
  const session = sessionNumber();
  const stored = await readKept();
  if (session !== sessionNumber()) return;
  takeIn(stored);
  // The result of another person's payment may open here: that takes nothing from them.
  const others = Object.entries(stored).filter(([, one]) => one.owner !== owner);
  const all = [...Object.entries(usePayments.getState()), ...others];
  await kept.write(Object.fromEntries(all.filter(([, one]) => isOfUse(one))));
}

// ---- What becomes of a payment ----

/** Before a payment page or a wallet opens: the phone may end the app behind it. */
export function notePaymentBegun({ paidId, amount, ref, subject }: CheckoutMeta): Promise<void> {
  const before = usePayments.getState()[paidId];
  const lasts = isOpen(before) && before.lasts === true;
  deniedNow.delete(paidId);
  const contractId = subject?.kind === 'contract' ? subject.id : undefined;
  const begunAt = Date.now();
  const facts = { begunAt, amount, ref, contractId };
  return note(paidId, { state: 'begun', lasts, isSecond: lasts, ...facts });
}

/** The browser or another app has it now, and may take the money whatever becomes of it here. */
export const notePaymentOutside = (id: string) => note(id, { state: 'begun', lasts: true });

/** One page of it came to nothing, or never came. */
export async function notePageOver(id: string): Promise<void> {
  if (!usePayments.getState()[id]?.isSecond) await notePaymentOver(id);
}

/** The server knows only of a page that came to nothing. What was paid here may be another one. */
export const noteDoubted = (id: string) => note(id, { state: 'begun', isSecond: true });

/** The server has said how it ended. */
export const notePaymentOver = (id: string, state: 'over' | 'refunded' = 'over') =>
  note(id, { state, lasts: false, isSecond: false });

export const notePaid = (id: string, byCompany = false, ref = paymentOf(id)?.ref) =>
  note(id, { state: 'paid', ref, ...(byCompany && { lasts: true }) });

/** The buyer says that they haven't paid. */
export async function noteDenied(id: string): Promise<void> {
  if (!usePayments.getState()[id]?.lasts) return notePaymentOver(id);
  deniedNow.add(id);
  await note(id, { state: 'begun' });
}

/**
 * What a payment's result has shown: the payment company's word counts until the server's comes.
 * `paidFor` is missing where only the reference names it.
 */
export async function notePaymentResult(
  paidFor: string | null,
  verdict: PaymentVerdict,
  { orderId: reference, status, reason }: PaymentResultLink,
): Promise<void> {
  const session = sessionNumber();
  await recallBegunPayments();
  const id = paidFor ?? begunPaymentIn(reference);
  if (!id || session !== sessionNumber()) return;
  // Who only left the wallet may have paid there.
  const isRefused = gatewaySaysFailed(status) && reason !== WALLET_LEFT;
  const isOrder = !id.includes('/');
  if (verdict === 'refunded') await notePaymentOver(id, verdict);
  else if (verdict === 'success') await notePaymentOver(id);
  // The server's word on that very page, also where the company has called it paid.
  else if (verdict === 'fail' && !isOrder) await notePageOver(id);
  else if (verdict === 'fail' || isRefused) {
    // What is paid is not undone by another page that was called off.
    if (paymentOf(id)?.state === 'begun') await notePageOver(id);
  } else if (status === 'success') {
    // Also where nothing was begun here: it may have been paid on the site, whose result leads here,
    // too. Where a link lies, "I haven't paid yet" is a tap away.
    await notePaid(id, true, reference);
  }
}

// ---- What is known ----

/** Undefined where nothing is to be asked. */
export function undecidedPayment(id: string): Payment | undefined {
  const payment = usePayments.getState()[id];
  return isOpen(payment) && !deniedNow.has(id) ? payment : undefined;
}

export const openPayments = (): string[] =>
  Object.entries(usePayments.getState()).flatMap(([id, one]) => (isOpen(one) ? id : []));

export const paymentOf = (id: string): Payment | undefined => usePayments.getState()[id];

/** What a payment's reference names. */
function begunPaymentIn(reference = ''): string | undefined {
  const isNamed = (name?: string) => name && reference.toLowerCase().includes(name.toLowerCase());
  const all = Object.entries(usePayments.getState());
  return all.find(([id, { ref }]) => isNamed(ref) || isNamed(id.split('/')[1]))?.[0];
}

/** Null: nothing that matters. */
export type KnownPayment = Exclude<Payment['state'], 'over'> | null;

/** Tells what is known of the payment of an order or of something else. */
export function useBegunPayments(): (id: string) => KnownPayment {
  const payments = usePayments();
  return (id) => {
    const payment = payments[id];
    return payment && payment.state !== 'over' && isOfUse(payment) ? payment.state : null;
  };
}

/**
 * Tells who has paid as far as they know, so that only the confirmation is missing; of a contract,
 * whether that holds for a part of it.
 */
export function useUnconfirmedPayments(): (id: string) => boolean {
  const payments = usePayments();
  return (id) =>
    Object.entries(payments).some(
      ([paidId, one]) =>
        (paidId === id || one.contractId === id) && one.state === 'paid' && isOfUse(one),
    );
}

/** Payments: one row for each page of a payment company that was handed out, and what became of it. */
import type { PaymentOutcome } from '@/core/api/paymentsApi';
import type { TransactionType } from '@/core/records/money';
import type { CheckoutProvider } from '@/core/records/orders';
import { threadMessages } from '../conversations';
import { notify } from '../notifications';
import { refuse } from '../refusals';
import { defineTable, idFor, MINUTE_MS, type World } from '../world';
import { book, type Movement } from './ledger';

/** Zain Cash lets nobody close its page from outside: it may still be paid on for so long. */
const ZAIN_CASH_PAGE_MS = 15 * MINUTE_MS;

/** What a payment reference begins with; a dash and the id of the paid thing follow. */
export type PaidKind = 'service-order' | 'tip' | 'escrow' | 'promotion';

export interface PaymentRow extends PaymentOutcome {
  /** Names the payment in the address of its page. */
  id: string;
  reference: string;
  /** Null when a test made the payment: then everybody may ask for it. */
  payer_id: string | null;
  provider: CheckoutProvider | null;
  /** What is paid for, as the page says it. */
  title: string;
  created_at: string;
  /** When somebody first saw the page. */
  opened_at: string | null;
  /** The page sent its visitor back: nobody can pay on it any more. */
  returned_at: string | null;
  /** Paid, but the payment company tells of it only then. */
  booked_from: string | null;
}

export const payments = defineTable<PaymentRow>('payments', {
  keys: ['reference'],
  make: (world, reference) => ({ ...blankPayment(world), id: idFor(reference), reference }),
});

const blankPayment = (world: World): Omit<PaymentRow, 'id' | 'reference'> => ({
  payer_id: null,
  title: '',
  status: 'pending',
  refunded: false,
  escrow_status: null,
  hire_checkout_state: null,
  hire_checkout_job_id: null,
  offer_conversation_id: null,
  transaction_id: null,
  amount: 0,
  provider: null,
  created_at: world.iso(),
  opened_at: null,
  returned_at: null,
  booked_from: null,
});

/** How one kind of thing takes the money that was paid for it. */
interface Payable {
  transaction_type: TransactionType;
  /** Comes before the thing's name in people's lists of payments. */
  label: string;
  /** False: it cannot be used any more, and goes back. */
  take(world: World, id: string, payment: PaymentRow): boolean;
  /** The thing is called off while its page is still open. */
  giveUp?(world: World, id: string): void;
  /** Where several things share one kind: whether this is the id of such a thing. */
  owns?(world: World, id: string): boolean;
  /** The page was left without paying. */
  end?(world: World, id: string): void;
}

const payables: { kind: PaidKind; payable: Payable }[] = [];

export function definePayable(kind: PaidKind, payable: Payable): void {
  payables.push({ kind, payable });
}

function paidThing(world: World, reference: string): { payable?: Payable; id: string } {
  const [, prefix = '', name = ''] =
    /^(service-order|tip|escrow|promotion)-(.+)$/i.exec(reference) ?? [];
  const id = name.toLowerCase();
  const found = payables.find(
    ({ kind, payable }) =>
      kind === prefix.toLowerCase() && (payable.owns === undefined || payable.owns(world, id)),
  );
  return { payable: found?.payable, id };
}

export const attemptsFor = (world: World, reference: string) =>
  payments(world).filter((one) => one.reference.toLowerCase() === reference.toLowerCase());

/** The payment that decides: the one that was taken, else the latest. */
export function paymentFor(world: World, reference: string): PaymentRow | undefined {
  const attempts = attemptsFor(world, reference);
  return (
    attempts.find((one) => one.status === 'completed') ??
    attempts.find((one) => one.refunded) ??
    attempts.at(-1)
  );
}

type Start = Pick<PaymentRow, 'reference' | 'payer_id' | 'amount' | 'title'> & {
  provider: CheckoutProvider;
};

export const startPayment = (world: World, start: Start): PaymentRow =>
  payments(world).add({ ...blankPayment(world), id: world.id(), ...start });

/** Refuses while a page is open that could still be paid on. */
export function refuseWhilePageIsOpen(world: World, reference: string): void {
  const ends = attemptsFor(world, reference)
    .filter((one) => one.provider === 'zain_cash' && one.status === 'pending' && !one.returned_at)
    .map((one) => (one.opened_at ? Date.parse(one.opened_at) + ZAIN_CASH_PAGE_MS : 0));
  const retryAt = Math.max(0, ...ends);
  if (retryAt > world.now())
    throw refuse(
      409,
      'قد تكون صفحة الدفع السابقة ما زالت مفتوحة. حاول بعد قليل.',
      'The last payment page may still be open. Try again later.',
      { body: { code: 'zain_cash_page_open', retry_at: new Date(retryAt).toISOString() } },
    );
}

/** The money has arrived; what comes too late goes back. */
export function takePayment(world: World, payment: PaymentRow, isTooLate = false): void {
  if (payment.status === 'completed' || payment.refunded) return;
  const { payable, id } = paidThing(world, payment.reference);
  const transaction_type = payable?.transaction_type ?? 'escrow_fund';
  payment.booked_from = null;
  payment.status = 'completed';
  payment.transaction_id =
    bookFor(world, payment, { transaction_type, direction: 'out' })?.id ?? null;
  const isTaken = !isTooLate && (payable?.take(world, id, payment) ?? true);
  if (!isTaken) refundLatePayment(world, payment);
}

export function bookFor(
  world: World,
  payment: PaymentRow,
  entry: Pick<Movement, 'transaction_type' | 'direction'> & Partial<Movement>,
): Movement | undefined {
  if (!payment.payer_id) return undefined;
  const { payer_id, amount, provider, title, reference } = payment;
  return book(world, {
    user_id: payer_id,
    amount,
    provider,
    description: (paidThing(world, reference).payable?.label ?? 'Nuvel payment ') + title,
    payment_id: payment.id,
    ...entry,
  });
}

function refundLatePayment(world: World, payment: PaymentRow): void {
  payment.status = 'refunded';
  payment.refunded = true;
  bookFor(world, payment, { transaction_type: 'escrow_refund', direction: 'in' });
  if (payment.payer_id)
    notify(world, payment.payer_id, {
      type: 'payment_received',
      title: ['يُعاد إليك مبلغ وصل متأخراً', 'A late payment is on its way back'],
      message: [
        'وصل الدفع بعد أن لم يعد مطلوباً، فبدأنا استرداد المبلغ كاملاً.',
        'It arrived when nothing was left to pay, so the full amount is being returned.',
      ],
      link_type: 'payments',
    });
}

/** What the payment company's page can end with, as it tells the app on the way back. */
const ENDINGS = {
  paid: { says: 'success' },
  paid_told_later: { says: 'success' },
  paid_too_late: { says: 'success' },
  cancelled: { says: 'cancel', status: 'cancelled' },
  failed: { says: 'fail', status: 'failed', reason: 'Payment declined' },
  no_balance: { says: 'fail', status: 'failed', reason: 'E7 Insufficient balance' },
  timed_out: { says: 'expired', status: 'cancelled', reason: 'Session expired' },
} as const;

export type PaymentEnding = keyof typeof ENDINGS;
export const PAYMENT_ENDINGS = Object.keys(ENDINGS) as PaymentEnding[];

const TOLD_LATER_MS = MINUTE_MS;

/** Ends the payment's page; gives the query of the way back to the app. */
export function endPayment(world: World, payment: PaymentRow, ending: PaymentEnding): string {
  const known: { says: string; status?: 'cancelled' | 'failed'; reason?: string } = ENDINGS[ending];
  const isOpen = payment.status === 'pending' && !payment.booked_from;
  payment.returned_at ??= world.iso();
  if (isOpen && known.status) {
    payment.status = known.status;
    const { payable, id } = paidThing(world, payment.reference);
    payable?.end?.(world, id);
  }
  if (isOpen && ending === 'paid_told_later') payment.booked_from = world.iso(TOLD_LATER_MS);
  if (isOpen && ending === 'paid') takePayment(world, payment);
  if (isOpen && ending === 'paid_too_late') {
    const { payable, id } = paidThing(world, payment.reference);
    payable?.giveUp?.(world, id);
    takePayment(world, payment, true);
  }
  return new URLSearchParams({
    status: known.says,
    order: payment.reference,
    ...(known.reason && { reason: known.reason }),
    ...(payment.provider === 'switch' && { gw: 'card' }),
  }).toString();
}

/** Payments that the payment company tells of later. */
export function takeBookedPayments(world: World): void {
  world.whenDue((now) => {
    const due = payments(world).filter(
      (one) => one.booked_from !== null && Date.parse(one.booked_from) <= now,
    );
    for (const payment of due) takePayment(world, payment);
    return due.length > 0;
  });
}

/** The conversation in which the paid order was offered. */
export function offerThreadOf(world: World, orderId: string): string | null {
  const offer = threadMessages(world).find((message) =>
    message.attachments.some((one) => 'order_id' in one && one.order_id === orderId),
  );
  return offer?.conversation_id ?? null;
}

import type { KnownPayment } from '@/checkout/begunPayments';
import { friendlyGatewayReason, wasPaidFor } from '@/core/orders/gatewayReason';
import { isPayableUnpaid, type OrderSide } from '@/core/orders/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import { formatIqd } from '@/ui/money';
import { paymentMethodName } from '@/ui/transactionTexts';

/** Why an order was cancelled or can't be paid, for the viewer; `unpaid`: before any money was taken. */
export type CancellationWords = { text: string; unpaid: boolean };
type OrderPaymentState = { note: CancellationWords | null; unpaid: boolean };

type Wording = readonly [arabic: string, english: string];

const UNKNOWN: Wording = [
  'تم إلغاء هذا الطلب. لا توجد إجراءات إضافية متاحة.',
  'This order was cancelled. No further actions are available.',
];
const NOTHING_CHARGED: Wording = ['لم يُخصم أي مبلغ.', 'Nothing was charged.'];
const REASON: Wording = ['السبب:', 'Reason:'];
const FEE_MAY_BE_KEPT: Wording = ['قد تُخصم منه رسوم الدفع.', 'The payment fee may be kept.'];

const MUTUAL = /^Mutually cancelled \(requested by (\w+)\):\s*/i;

type Cause = {
  test: RegExp;
  buying: Wording;
  selling: Wording;
  /** Where the words to the seller speak of them. */
  staff?: Wording;
  unpaid?: true;
  /** The buyer gets all of it back, which the words don't say. */
  refunded?: true;
  /** Whoever calls off by themselves may bear the payment fee. */
  bearsFee?: true;
  /** What stands behind the matched words is shown, too: as it is, or named as the reason. */
  rest?: 'remark' | 'reason';
};

/** The server's own words for each cause that it controls; the first that fits counts. */
const CAUSES: readonly Cause[] = [
  {
    test: /bank reversed the card payment/i,
    buying: [
      'ردّ بنكك مبلغ الدفع بالبطاقة، فأُلغي الطلب.',
      'Your bank reversed the card payment, so the order was cancelled.',
    ],
    selling: [
      'ردّ بنك المشتري مبلغ الدفع بالبطاقة، فأُلغي الطلب.',
      "The buyer's bank reversed the card payment, so the order was cancelled.",
    ],
  },
  {
    test: /^Buyer self-cancel before requirements:/i,
    buying: [
      'ألغيت هذا الطلب قبل إرسال المتطلبات، ويُعاد المبلغ إلى وسيلة الدفع نفسها.',
      'You cancelled this order before sending the requirements; the amount is being returned to the same payment method.',
    ],
    selling: [
      'ألغى المشتري الطلب قبل إرسال المتطلبات، فلم يكن عليك أي عمل. يُعاد المبلغ إلى المشتري.',
      'The buyer cancelled before sending the requirements, so no work was due. The buyer is being refunded.',
    ],
    staff: [
      'ألغى المشتري الطلب قبل إرسال المتطلبات، ويُعاد المبلغ إليه.',
      'The buyer cancelled before sending the requirements. The buyer is being refunded.',
    ],
    bearsFee: true,
  },
  {
    test: /^Late delivery cancel:/i,
    buying: [
      'ألغيت هذا الطلب لأنه لم يُسلَّم في موعده، ويُعاد المبلغ كاملاً إلى وسيلة الدفع نفسها.',
      'You cancelled this order because it was not delivered on time; the full amount is being returned to the same payment method.',
    ],
    selling: [
      'ألغى المشتري الطلب لأنه لم يُسلَّم في موعده، ويُعاد المبلغ إليه.',
      'The buyer cancelled because the order was not delivered on time. The buyer is being refunded.',
    ],
  },
  {
    test: /^Auto-cancel: no requirements/i,
    buying: [
      'أُلغي الطلب تلقائياً لعدم إرسال المتطلبات، ويُعاد المبلغ كاملاً إلى وسيلة الدفع نفسها.',
      'Cancelled automatically as the requirements were not sent; the full amount is being returned to the same payment method.',
    ],
    selling: [
      'أُلغي الطلب تلقائياً لأن المشتري لم يرسل المتطلبات. لا يُحتسب هذا عليك.',
      'Cancelled automatically as the buyer sent no requirements. This does not count against you.',
    ],
    staff: [
      'أُلغي الطلب تلقائياً لأن المشتري لم يرسل المتطلبات.',
      'Cancelled automatically as the buyer sent no requirements.',
    ],
  },
  {
    test: /^Cancelled & refunded by support:\s*/i,
    ...both(
      'ألغى فريق الدعم الطلب وأعاد المبلغ إلى المشتري.',
      'Support cancelled the order and refunded the buyer.',
    ),
    rest: 'reason',
  },
  {
    test: /^Dispute resolved: refund to buyer(?:\.\s*)?/i,
    ...both(
      'حُسم النزاع بإعادة المبلغ إلى المشتري.',
      'The dispute was resolved with a refund to the buyer.',
    ),
    refunded: true,
    rest: 'remark',
  },
  {
    test: /^Cancelled by buyer before payment/i,
    buying: ['ألغيت هذا الطلب قبل الدفع.', 'You cancelled this order before paying.'],
    selling: ['ألغى المشتري الطلب قبل الدفع.', 'The buyer cancelled before paying.'],
    unpaid: true,
  },
  {
    test: /^Payment was not completed before checkout expired/i,
    ...both(
      'لم يكتمل الدفع قبل انتهاء مهلة صفحة الدفع.',
      "The payment wasn't finished before the checkout page expired.",
    ),
    unpaid: true,
  },
];

function both(arabic: string, english: string): { buying: Wording; selling: Wording } {
  return { buying: [arabic, english], selling: [arabic, english] };
}

type Payment = Pick<ServiceOrder, 'price_paid' | 'payment_provider'>;

/**
 * `side`: null for staff, who only read. `paid`: work was under way, so an unknown reason can't be a
 * payment that failed.
 */
export function describeCancellation(
  reason: string | null | undefined,
  side: OrderSide | null,
  ar: boolean,
  paid: Payment | null = null,
): CancellationWords {
  const say = ([arabic, english]: Wording) => (ar ? arabic : english);
  const text = (reason ?? '').trim();
  const withReason = (sentence: string, stated: string) =>
    stated ? `${sentence} ${say(REASON)} ${stated}` : sentence;

  const mutual = MUTUAL.exec(text);
  if (mutual) {
    const stated = text.slice(mutual[0].length).trim();
    return { text: withReason(mutualSentence(mutual[1]!, side, ar), stated), unpaid: false };
  }

  for (const cause of CAUSES) {
    const match = cause.test.exec(text);
    if (!match) continue;
    const words = say(side ? cause[side] : (cause.staff ?? cause.selling));
    const refund =
      (cause.bearsFee && say(FEE_MAY_BE_KEPT)) || (cause.refunded && paid && refundLine(paid, ar));
    const sentence = side === 'buying' && refund ? `${words} ${refund}` : words;
    if (cause.unpaid) return { text: `${sentence} ${say(NOTHING_CHARGED)}`, unpaid: true };
    const rest = cause.rest ? text.slice(match[0].length).trim() : '';
    return {
      text: cause.rest === 'remark' && rest ? `${sentence} ${rest}` : withReason(sentence, rest),
      unpaid: false,
    };
  }

  if (!text || paid) return { text: say(UNKNOWN), unpaid: false };
  const gateway = friendlyGatewayReason(text, ar);
  return {
    text: `${ar ? 'لم يكتمل الدفع' : "The payment didn't go through"}: ${gateway}. ${say(NOTHING_CHARGED)}`,
    unpaid: true,
  };
}

function refundLine({ price_paid, payment_provider }: Payment, ar: boolean): string {
  const amount = formatIqd(price_paid, ar);
  const name = paymentMethodName(payment_provider, ar);
  const method = name ? ` (${name})` : '';
  return ar
    ? `يُعاد ${amount} إلى وسيلة الدفع نفسها${method}.`
    : `${amount} is being returned to the same payment method${method}.`;
}

/** Holds the longest sentence of the app's own; what a person gave as a reason may be longer. */
const BRIEF_LENGTH = 180;

/** For a list. Cut by letters: a limit of lines would cost the app's own words in large letters. */
export function inBrief(words: string): string {
  if (words.length <= BRIEF_LENGTH) return words;
  return `${words.slice(0, BRIEF_LENGTH).replace(/\s+\S*$/, '')}…`;
}

function mutualSentence(asker: string, side: OrderSide | null, ar: boolean): string {
  const askedBy = { client: 'buying', freelancer: 'selling' }[asker.toLowerCase()];
  if (!askedBy) {
    return ar
      ? 'أُلغي الطلب باتفاق الطرفين، ويُعاد المبلغ إلى المشتري.'
      : 'Cancelled by mutual agreement; the buyer is being refunded.';
  }
  if (!side) {
    const isBuyer = askedBy === 'buying';
    const [one, other] = isBuyer ? ['buyer', 'seller'] : ['seller', 'buyer'];
    const [arOne, arOther] = isBuyer ? ['المشتري', 'البائع'] : ['البائع', 'المشتري'];
    return ar
      ? `طلب ${arOne} إلغاء الطلب ووافق ${arOther}، ويُعاد المبلغ إلى المشتري.`
      : `The ${one} asked to cancel and the ${other} agreed; the amount is being returned to the buyer.`;
  }
  const buying = side === 'buying';
  const fee = buying && askedBy === side ? ` ${FEE_MAY_BE_KEPT[ar ? 0 : 1]}` : '';
  if (ar) {
    const other = buying ? 'البائع' : 'المشتري';
    const asked =
      askedBy === side ? `طلبتَ إلغاء الطلب ووافق ${other}` : `طلب ${other} إلغاء الطلب ووافقتَ أنت`;
    return `${asked}، ويُعاد المبلغ ${buying ? 'إليك' : 'إلى المشتري'}.${fee}`;
  }
  const other = buying ? 'seller' : 'buyer';
  const asked =
    askedBy === side
      ? `You asked to cancel and the ${other} agreed`
      : `The ${other} asked to cancel and you agreed`;
  return `${asked}; the amount is being returned ${buying ? 'to you' : 'to the buyer'}.${fee}`;
}

/** What the pages of one order need to know of its payment. */
export function orderPaymentState(
  order: ServiceOrder,
  side: OrderSide | null,
  ar: boolean,
  /** One that the server may not have heard of in time: the buyer may have been charged. */
  payment: KnownPayment = null,
): OrderPaymentState {
  const { status, cancellation_reason: reason } = order;
  if (status === 'pending') {
    const isClosed = side === 'buying' && !isPayableUnpaid(order);
    return { note: isClosed ? closedPayment(payment !== null, ar) : null, unpaid: true };
  }
  // Where the seller asks nothing first, only the day on which the work is due may tell of a payment;
  // an order that was never paid may have one as well.
  const wasBegun = Boolean(order.requirements_submitted_at || order.delivered_at);
  const wasPaid = wasBegun || (Boolean(order.due_date) && wasPaidFor(reason) !== false);
  const note =
    status === 'cancelled' ? describeCancellation(reason, side, ar, wasPaid ? order : null) : null;
  if (payment && note?.unpaid) {
    const isOnItsWay = payment === 'refunded';
    const text = ar
      ? `أُلغي الطلب قبل أن يصل تأكيد دفعك. ${isOnItsWay ? 'المبلغ في طريقه إليك.' : 'إن كان المبلغ قد خُصم فسيعود إليك.'}`
      : `The order was cancelled before your payment was confirmed. ${isOnItsWay ? 'Your money is on its way back.' : 'If you were charged, the money comes back to you.'}`;
    // Most who left the payment page have not paid, and still want the service.
    return { note: { text, unpaid: payment === 'begun' }, unpaid: false };
  }
  return { note, unpaid: note?.unpaid === true };
}

/** The order still waits, but the server takes no money for it. */
function closedPayment(mayBeCharged: boolean, ar: boolean): CancellationWords {
  const closed = ar ? 'لم يعد بالإمكان دفع هذا الطلب.' : 'This order can no longer be paid.';
  if (mayBeCharged) {
    const wait = ar
      ? 'إن كنت قد دفعت فلا تدفع مرة أخرى، سنحدّث طلبك فور وصول التأكيد.'
      : "If you paid, don't pay again. Your order updates as soon as the confirmation arrives.";
    return { text: `${closed} ${wait}`, unpaid: false };
  }
  const again = ar
    ? 'إن كنت تريد الخدمة فاطلبها من جديد.'
    : 'If you want the service, order it again.';
  return { text: `${closed} ${again}`, unpaid: true };
}

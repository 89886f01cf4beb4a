import type { DisputeGateResult } from '@/core/orders/disputeRules';
import { mayTake, type OrderStep } from '@/core/orders/orderLife';
import type { OrderSide } from '@/core/orders/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import { t } from '@/core/words';
import { keptFeeNote } from '@/order-actions/refundFee';
import { orderMoment } from './orderTexts';
import { requestRevisionBlockReason, requestRevisionLabel } from './revisionRules';

const MAIN_ACTIONS = [
  'pending_payment',
  'requirements',
  'delivery',
  'accept',
  'review',
  'tip',
] as const satisfies OrderStep[];
export type OrderMainAction = (typeof MAIN_ACTIONS)[number];

/** The one thing that the order asks of the viewer now. */
export function orderMainAction(
  order: ServiceOrder | null,
  side: OrderSide | null,
  /** A tip is on its way to being paid. */
  tipInitiated: boolean,
): OrderMainAction | null {
  const main = order && MAIN_ACTIONS.find((step) => mayTake(step, order, side));
  return !main || (main === 'tip' && tipInitiated) ? null : main;
}

/** Whose open request to cancel the page shows; null for none. */
export function orderCancelPanel(
  order: ServiceOrder,
  side: OrderSide | null,
): 'mine' | 'incoming' | null {
  if (mayTake('answer_cancel', order, side)) return 'incoming';
  return mayTake('withdraw_cancel', order, side) ? 'mine' : null;
}

// ---- More options ----

export type OrderOptionId =
  | 'revision'
  | 'tip'
  | 'dispute'
  | 'cancel_pending'
  | 'late_cancel'
  | 'self_cancel'
  | 'request_cancel';

/** What can be filled in over the page; one at a time. */
export type OrderSheet =
  Exclude<OrderOptionId, 'cancel_pending'> | 'requirements' | 'delivery' | 'review';

export type OrderOptionRow = {
  id: OrderOptionId;
  label: string;
  detail: string;
  disabled: boolean;
  /** Why it can't be chosen now; shown in place of `detail`. */
  reason: string | null;
  reasonTestID?: string;
  danger: boolean;
  testID: string;
};

export type OrderOptionInput = {
  order: ServiceOrder;
  side: OrderSide | null;
  main: OrderMainAction | null;
  disputeGate: DisputeGateResult;
  lateCancelEligible: boolean;
  selfCancelEligible: boolean;
  /** What is under way. */
  accepting: boolean;
  cancellingUnpaid: boolean;
  retryingPayment: boolean;
  decidingCancellation: boolean;
  /** Until when an earlier payment page may still be open. */
  paymentWait: string | null;
};

/** All that the viewer may do with the order besides the main action. */
export function orderOptionRows(input: OrderOptionInput): OrderOptionRow[] {
  return [
    revisionRow(input),
    tipRow(input),
    disputeRow(input),
    unpaidRow(input),
    cancelRow(input),
  ].filter((row) => row !== null);
}

function row(
  id: OrderOptionId,
  testID: string,
  label: string,
  detail: string,
  more: Partial<OrderOptionRow> = {},
): OrderOptionRow {
  return { id, testID, label, detail, disabled: false, reason: null, danger: false, ...more };
}

function revisionRow({ order, side, main, accepting }: OrderOptionInput): OrderOptionRow | null {
  if (main !== 'accept') return null;
  const left = order.revisions_remaining ?? 0;
  return row(
    'revision',
    'order-detail-request-revision',
    requestRevisionLabel(left),
    t(
      'يعود الطلب إلى البائع ليعدّله، ويتوقف الإكمال التلقائي حتى يسلّم من جديد.',
      'The order goes back to the seller, and auto-complete stops until they deliver again.',
    ),
    {
      disabled: accepting || !mayTake('revision', order, side),
      reason: requestRevisionBlockReason(left),
      reasonTestID: 'order-detail-revision-blocked',
    },
  );
}

function tipRow({ main }: OrderOptionInput): OrderOptionRow | null {
  if (main !== 'tip') return null;
  return row(
    'tip',
    'order-options-tip',
    t('أرسل إكرامية', 'Send a tip'),
    t(
      'مبلغ اختياري تشكر به البائع، ويُرسَل مرة واحدة لكل طلب.',
      'An optional thank-you to the seller, once per order.',
    ),
  );
}

function disputeRow({ disputeGate: gate }: OrderOptionInput): OrderOptionRow | null {
  if (gate.kind === 'not_disputable') return null;
  const label = t('فتح نزاع', 'Open a dispute');
  const testID = 'order-detail-open-dispute';
  if (gate.kind === 'in_grace') {
    const opens = orderMoment(gate.graceEndsAt);
    return row('dispute', testID, label, '', {
      danger: true,
      disabled: true,
      reason: t(
        `يمكنك فتح نزاع بعد ${opens}. قبل ذلك اطلب الإلغاء أو راسل الدعم`,
        `You can open a dispute after ${opens}. Before then, request a cancellation or contact support.`,
      ),
      reasonTestID: 'order-detail-dispute-grace',
    });
  }
  const detail = t(
    'يبقى المبلغ محفوظاً ويراجع فريق نوفيل الطلب والمحادثة ليحسم النزاع.',
    'The money stays held while the Nuvel team reviews the order and the chat and decides.',
  );
  return row('dispute', testID, label, detail, { danger: true });
}

const cancelOrder = () => t('إلغاء الطلب', 'Cancel order');

function unpaidRow(input: OrderOptionInput): OrderOptionRow | null {
  if (input.main !== 'pending_payment') return null;
  return row(
    'cancel_pending',
    'order-detail-cancel-pending',
    cancelOrder(),
    t(
      'لإكمال الشراء لاحقاً، قدّم طلباً جديداً من صفحة الخدمة.',
      'To buy it later, place a new order from the service page.',
    ),
    {
      danger: true,
      disabled: input.cancellingUnpaid || input.retryingPayment || input.paymentWait !== null,
    },
  );
}

/** Of the ways out of a paid order only the easiest shows. */
function cancelRow(input: OrderOptionInput): OrderOptionRow | null {
  const { order, side } = input;
  if (input.lateCancelEligible) {
    return row(
      'late_cancel',
      'order-detail-late-cancel',
      cancelOrder(),
      t(
        'تجاوز الطلب موعد التسليم، فيمكنك إلغاؤه دون موافقة البائع.',
        "It is past its delivery date, so you can cancel without the seller's agreement.",
      ),
      { danger: true },
    );
  }
  if (!mayTake('request_cancel', order, side)) return null;
  if (input.selfCancelEligible) {
    return row(
      'self_cancel',
      'order-detail-need-to-cancel',
      t('تحتاج إلى إلغاء الطلب؟', 'Need to cancel?'),
      t(
        'نقترح مراسلة البائع أولاً، ويمكنك إلغاء الطلب إن لم يناسبك ذلك.',
        'We suggest messaging the seller first; you can still cancel if that does not help.',
      ),
      { danger: true },
    );
  }
  const fee = keptFeeNote(side === 'buying');
  return row(
    'request_cancel',
    'order-detail-request-cancel',
    t('طلب الإلغاء', 'Request cancellation'),
    t(
      `يُلغى الطلب إذا وافق الطرف الآخر، ويُعاد المبلغ إلى المشتري${fee}.`,
      `If the other side agrees, the order is cancelled and the buyer refunded${fee}.`,
    ),
    { danger: true, disabled: input.decidingCancellation },
  );
}

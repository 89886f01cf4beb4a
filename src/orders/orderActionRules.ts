import { isInWork, type OrderSide, SIDE_PARTY } from '@/core/orders/orderStatus';
import type { OrderParty, OrderStatus, ServiceOrder } from '@/core/records/orders';
import { t } from '@/core/words';
import { sellerStateHint } from '@/order-actions/orderSteps';
import { isTipEligible } from '@/order-actions/tipRules';
import { clearingDateLabel } from '@/ui/money';
import { requestRevisionBlockReason, requestRevisionLabel } from './revisionRules';

export type OrderMainAction =
  'pending_payment' | 'accept' | 'requirements' | 'delivery' | 'review' | 'tip';

type MainActionFlags = {
  tipsOn: boolean;
  /** A tip is on its way to being paid. */
  tipInitiated: boolean;
  /** The viewer has just given fewer than four stars. */
  reviewWasLow: boolean;
};

const BUYER_ACTIONS: Partial<Record<OrderStatus, OrderMainAction>> = {
  pending: 'pending_payment',
  delivered: 'accept',
  pending_requirements: 'requirements',
};

/** The one thing that the order asks of the viewer now. */
export function orderMainAction(
  order: ServiceOrder | null,
  side: OrderSide | null,
  { tipsOn, tipInitiated, reviewWasLow }: MainActionFlags,
): OrderMainAction | null {
  if (!order || !side) return null;
  const { status, has_reviewed: reviewed } = order;
  if (status === 'completed') {
    if (reviewed !== true) return 'review';
    const mayTip = isTipEligible(status, side, reviewed, tipInitiated, {
      hasTipped: order.has_tipped,
      myReviewRating: order.my_review_rating,
    });
    return tipsOn && mayTip && !reviewWasLow ? 'tip' : null;
  }
  if (side === 'buying') return BUYER_ACTIONS[status] ?? null;
  return isInWork(status) ? 'delivery' : null;
}

/** One sentence on what comes next. */
export function orderNextStepLine(
  order: ServiceOrder,
  side: OrderSide | null,
  main: OrderMainAction | null,
  ar: boolean,
): string | null {
  if (side === 'selling')
    return sellerStateHint(order, side, ar) ?? sellerNextStep(order, main, ar);
  return side === 'buying' ? buyerNextStep(order, main, ar) : null;
}

function sellerNextStep(
  { status }: ServiceOrder,
  main: OrderMainAction | null,
  ar: boolean,
): string | null {
  if (status === 'pending') {
    return ar ? 'لم يُكمل المشتري الدفع بعد.' : 'The buyer has not finished paying yet.';
  }
  if (main !== 'review') return null;
  return ar
    ? 'اكتمل الطلب، وحان وقت تقييم المشتري.'
    : 'The order is complete. Time to rate the buyer.';
}

function buyerNextStep(
  { status, due_date }: ServiceOrder,
  main: OrderMainAction | null,
  ar: boolean,
): string | null {
  switch (status) {
    case 'pending_requirements':
      return ar
        ? 'أرسل متطلبات الطلب ليبدأ البائع العمل.'
        : 'Send the order requirements so the seller can start.';
    case 'in_progress': {
      const due = clearingDateLabel(due_date, ar);
      if (ar) return `البائع يعمل على طلبك${due ? `، وموعد التسليم ${due}` : ''}.`;
      return `The seller is working on your order.${due ? ` Delivery is due ${due}.` : ''}`;
    }
    case 'revision_requested':
      return ar
        ? 'البائع يعمل على التعديل الذي طلبته.'
        : 'The seller is working on the revision you asked for.';
    case 'delivered':
      return ar
        ? 'راجع التسليم، ثم اقبله أو اطلب تعديلاً.'
        : 'Review the delivery, then accept it or ask for a revision.';
    case 'completed':
      if (main !== 'review') return null;
      return ar
        ? 'اكتمل الطلب، وحان وقت تقييم البائع.'
        : 'The order is complete. Time to rate the seller.';
    default:
      return null;
  }
}

/** What can be filled in over the page; one at a time. */
export type OrderSheet =
  | 'requirements'
  | 'delivery'
  | 'review'
  | 'tip'
  | 'dispute'
  | 'revision'
  | 'late_cancel'
  | 'self_cancel'
  | 'request_cancel';

/** Whether there is still something to fill in: the order may have gone on since the sheet opened. */
export function isSheetWanted(
  sheet: OrderSheet,
  { status, has_reviewed, has_tipped, cancellation_requested_by }: ServiceOrder,
): boolean {
  switch (sheet) {
    case 'requirements':
    case 'self_cancel':
      return status === 'pending_requirements';
    case 'delivery':
    case 'late_cancel':
      return isInWork(status);
    case 'revision':
      return status === 'delivered';
    case 'dispute':
      return status === 'delivered' || isInWork(status);
    case 'request_cancel':
      return CANCELLABLE.includes(status) && !cancellation_requested_by;
    case 'review':
      return status === 'completed' && !has_reviewed;
    case 'tip':
      return status === 'completed' && !has_tipped;
  }
}

/** Once paid for, and until it is over, both parties may agree to cancel. */
export const CANCELLABLE: readonly OrderStatus[] = [
  'pending_requirements',
  'in_progress',
  'delivered',
  'revision_requested',
];

type OrderCancelPanel = 'mine' | 'incoming';

/** Whose open request to cancel the page shows; null for none. */
export function orderCancelPanel(
  status: OrderStatus,
  requester: OrderParty | null | undefined,
  side: OrderSide | null,
): OrderCancelPanel | null {
  if (!requester || !side) return null;
  if (status === 'cancelled' || status === 'completed' || status === 'disputed') return null;
  return requester === SIDE_PARTY[side] ? 'mine' : 'incoming';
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
  main: OrderMainAction | null;
  dispute: { kind: 'eligible' | 'in_grace' | 'not_disputable' };
  /** When a dispute can be opened; empty when it can be now, or never. */
  disputeOpensLabel: string;
  revisionsRemaining: number;
  canRequestCancel: boolean;
  myRequestPending: boolean;
  lateCancelEligible: boolean;
  selfCancelEligible: boolean;
  completing: boolean;
  cancellingPending: boolean;
  retryingPayment: boolean;
  /** An earlier payment page may still be open. */
  paymentWaiting: boolean;
  cancelActionInFlight: boolean;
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

function revisionRow(input: OrderOptionInput): OrderOptionRow | null {
  if (input.main !== 'accept') return null;
  const reason = requestRevisionBlockReason(input.revisionsRemaining);
  return row(
    'revision',
    'order-detail-request-revision',
    requestRevisionLabel(input.revisionsRemaining),
    t(
      'يعود الطلب إلى البائع ليعدّله، ويتوقف الإكمال التلقائي حتى يسلّم من جديد.',
      'The order goes back to the seller, and auto-complete stops until they deliver again.',
    ),
    {
      disabled: input.completing || reason !== null,
      reason,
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

function disputeRow({ dispute, disputeOpensLabel }: OrderOptionInput): OrderOptionRow | null {
  if (dispute.kind === 'not_disputable') return null;
  const label = t('فتح نزاع', 'Open a dispute');
  const testID = 'order-detail-open-dispute';
  if (dispute.kind === 'in_grace') {
    return row('dispute', testID, label, '', {
      danger: true,
      disabled: true,
      reason: t(
        `يمكنك فتح نزاع بعد ${disputeOpensLabel}. قبل ذلك اطلب الإلغاء أو راسل الدعم`,
        `You can open a dispute after ${disputeOpensLabel}. Before then, request a cancellation or contact support.`,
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
      disabled: input.cancellingPending || input.retryingPayment || input.paymentWaiting,
    },
  );
}

/** Of the ways out of a paid order only the easiest shows. */
function cancelRow(input: OrderOptionInput): OrderOptionRow | null {
  const { canRequestCancel, myRequestPending } = input;
  if (input.lateCancelEligible && (canRequestCancel || myRequestPending)) {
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
  if (!canRequestCancel) return null;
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
  return row(
    'request_cancel',
    'order-detail-request-cancel',
    t('طلب الإلغاء', 'Request cancellation'),
    t(
      'يُلغى الطلب إذا وافق الطرف الآخر، ويُعاد المبلغ إلى المشتري.',
      'If the other side agrees, the order is cancelled and the buyer refunded.',
    ),
    { danger: true, disabled: input.cancelActionInFlight },
  );
}

import { disputeGate } from '@/core/orders/disputeRules';
import { hasRevisionsLeft, isOverdue, mayTake } from '@/core/orders/orderLife';
import { type OrderSide, SIDE_PARTY } from '@/core/orders/orderStatus';
import type { Delivery, Dispute, OrderStatus, ServiceOrder } from '@/core/records/orders';
import { isAr, t } from '@/core/words';
import { disputeAnswerLine } from '@/order-actions/disputeTexts';
import { autoCompleteDate } from '@/order-actions/orderSteps';
import { clearingDateLabel } from '@/ui/money';

type Lines = Partial<Record<OrderStatus, (order: ServiceOrder) => string>>;

/** The parts of the page that a next step can lead to. */
export type OrderPart = 'dispute' | 'deliveries';

type NextStep = {
  line: string;
  /** Somebody loses by waiting. */
  isPressing?: boolean;
  leadsTo?: OrderPart;
};

type Known = {
  dispute: Dispute | null;
  /** There is one, of which nothing is known yet. */
  disputeAwaited: boolean;
  deliveries: readonly Delivery[] | undefined | null;
  /** The buyer needs nobody's word for it. */
  lateCancelEligible: boolean;
};

/** What comes next, in a sentence or two. */
export function orderNextStep(
  order: ServiceOrder,
  side: OrderSide | null,
  { dispute, disputeAwaited, deliveries, lateCancelEligible }: Known,
  now: number,
): NextStep | null {
  if (!side) return null;
  const answer = dispute && disputeAnswerLine(dispute, SIDE_PARTY[side], now);
  if (answer) return { line: answer, isPressing: true, leadsTo: 'dispute' };
  if (disputeAwaited) {
    // Whose turn it is comes with the dispute.
    return { line: t('هذا الطلب قيد النزاع.', 'This order is under dispute.') };
  }
  if (isOverdue(order, now))
    return { line: lateLine(order, side, lateCancelEligible, now), isPressing: true };
  if (order.status === 'completed' && !mayTake('review', order, side)) return null;
  const line = LINES[side][order.status]?.(order);
  const hasWork = mayTake('accept', order, side) && Boolean(deliveries?.length);
  return line ? { line, leadsTo: hasWork ? 'deliveries' : undefined } : null;
}

const dueDay = ({ due_date }: ServiceOrder) => clearingDateLabel(due_date, isAr);

function lateLine(order: ServiceOrder, side: OrderSide, mayCancel: boolean, now: number): string {
  const due = dueDay(order);
  const late =
    order.status === 'revision_requested'
      ? t(`تأخر التعديل: كان موعده ${due}.`, `The revision is late: it was due ${due}.`)
      : t(`تأخر التسليم: كان موعده ${due}.`, `The delivery is late: it was due ${due}.`);
  if (side === 'selling') return `${late} ${t('سلّم العمل الآن.', 'Deliver now.')}`;
  if (mayCancel) {
    return `${late} ${t('يمكنك إلغاء الطلب من «خيارات أخرى».', 'You can cancel under “More options”.')}`;
  }
  if (disputeGate(order, side, now).kind !== 'eligible') return late;
  return `${late} ${t('يمكنك فتح نزاع من «خيارات أخرى».', 'You can open a dispute under “More options”.')}`;
}

const LINES: Record<OrderSide, Lines> = {
  buying: {
    pending_requirements: () =>
      t(
        'أرسل متطلبات الطلب ليبدأ البائع العمل.',
        'Send the order requirements so the seller can start.',
      ),
    in_progress(order) {
      const due = dueDay(order);
      return due
        ? t(
            `البائع يعمل على طلبك، وموعد التسليم ${due}.`,
            `The seller is working on your order. Delivery is due ${due}.`,
          )
        : t('البائع يعمل على طلبك.', 'The seller is working on your order.');
    },
    revision_requested: () =>
      t(
        'البائع يعمل على التعديل الذي طلبته.',
        'The seller is working on the revision you asked for.',
      ),
    delivered: ({ revisions_remaining }) =>
      hasRevisionsLeft(revisions_remaining)
        ? t(
            'راجع التسليم، ثم اقبله أو اطلب تعديلاً.',
            'Review the delivery, then accept it or ask for a revision.',
          )
        : t(
            'راجع التسليم، ثم اقبله. استُخدمت كل التعديلات، فإن نقص شيء فراسل البائع.',
            'Review the delivery, then accept it. All revisions are used: if something is missing, message the seller.',
          ),
    completed: () =>
      t('اكتمل الطلب، وحان وقت تقييم البائع.', 'The order is complete. Time to rate the seller.'),
  },
  selling: {
    pending: () => t('لم يُكمل المشتري الدفع بعد.', 'The buyer has not finished paying yet.'),
    pending_requirements: () =>
      t(
        'في انتظار قيام المشتري بإرسال متطلبات الطلب.',
        'Waiting for the buyer to submit the order requirements.',
      ),
    in_progress(order) {
      const due = dueDay(order);
      return due
        ? t(`سلّم العمل بحلول ${due}.`, `Deliver the work by ${due}.`)
        : t('سلّم العمل قبل موعد التسليم.', 'Deliver the work before the due date.');
    },
    revision_requested(order) {
      const due = dueDay(order);
      return t(
        `طلب المشتري تعديلاً. سلّم التعديل ${due ? `بحلول ${due}` : 'قبل موعد التسليم'}.`,
        `The buyer asked for a revision. Deliver the revision ${due ? `by ${due}` : 'before the due date'}.`,
      );
    },
    delivered(order) {
      const date = autoCompleteDate(order, isAr);
      return date
        ? t(
            `المشتري يراجع التسليم. ستُكتمل آلياً في ${date}، وإذا لم يتخذ المشتري أي إجراء قبل ذلك سيُحرَّر الدفع لك تلقائياً.`,
            `The buyer is reviewing the delivery. It auto-completes on ${date}; if the buyer takes no action before then, payment is auto-released to you.`,
          )
        : t('المشتري يراجع التسليم.', 'The buyer is reviewing the delivery.');
    },
    disputed: () =>
      t(
        'هذا الطلب قيد النزاع. الدعم يراجع الحالة.',
        'This order is under dispute. Support is reviewing the case.',
      ),
    completed: () =>
      t('اكتمل الطلب، وحان وقت تقييم المشتري.', 'The order is complete. Time to rate the buyer.'),
  },
};

import type { OrderSide } from '@/core/orders/orderStatus';
import type { OrderStatus, ServiceOrder } from '@/core/records/orders';
import { clearingDateLabel } from '@/ui/money';
import { orderStatusLabel } from '@/ui/statusLabels';

export const ORDER_STEPS = [
  'payment',
  'requirements',
  'in_progress',
  'delivered',
  'completed',
] as const;
type OrderStep = (typeof ORDER_STEPS)[number];

export const ORDER_STEP_LABELS: Record<OrderStep, { ar: string; en: string }> = {
  payment: { ar: 'الدفع', en: 'Payment' },
  requirements: { ar: 'المتطلبات', en: 'Requirements' },
  in_progress: { ar: 'قيد التنفيذ', en: 'In progress' },
  delivered: { ar: 'تم التسليم', en: 'Delivered' },
  completed: { ar: 'مكتمل', en: 'Completed' },
};

type StepKind = 'done' | 'current' | 'future' | 'stopped' | 'forked';
export type TimelineStep = { key: string; label: string; kind: StepKind };

/** After that many days without a word from the buyer a delivered order completes by itself. */
export const AUTO_COMPLETE_DAYS = 3;
const DAY_MS = 86_400_000;

const CURRENT_STEP: Partial<Record<OrderStatus, OrderStep>> = {
  pending: 'payment',
  pending_requirements: 'requirements',
  in_progress: 'in_progress',
  revision_requested: 'in_progress',
  delivered: 'delivered',
  completed: 'completed',
};

type SteppedOrder = Pick<ServiceOrder, 'status' | 'delivered_at' | 'requirements_submitted_at'>;

function currentStep(order: SteppedOrder): OrderStep {
  const { status } = order;
  if (status !== 'disputed' && status !== 'cancelled') return CURRENT_STEP[status] ?? 'payment';
  // The work was handed over: what was stopped is what comes after.
  if (order.delivered_at) return 'completed';
  if (order.requirements_submitted_at) return 'in_progress';
  return status === 'disputed' ? 'requirements' : 'payment';
}

/** How far the order has come; one that was stopped forks off where the last step would be. */
export function orderTimelineSteps(order: SteppedOrder, ar: boolean): TimelineStep[] {
  const { status } = order;
  const stopped = status === 'disputed' || status === 'cancelled';
  const current = ORDER_STEPS.indexOf(currentStep(order));
  return ORDER_STEPS.map((key, position) => {
    if (stopped && position === ORDER_STEPS.length - 1) {
      return { key: status, label: orderStatusLabel(status, ar), kind: 'forked' };
    }
    const label = ORDER_STEP_LABELS[key][ar ? 'ar' : 'en'];
    if (status === 'completed' || position < current) return { key, label, kind: 'done' };
    if (position > current) return { key, label, kind: 'future' };
    return { key, label, kind: stopped ? 'stopped' : 'current' };
  });
}

/** The day on which a delivered order completes by itself; null when none is certain. */
export function autoCompleteDate(
  { status, delivered_at, frozen_at }: Pick<ServiceOrder, 'status' | 'delivered_at' | 'frozen_at'>,
  ar: boolean,
): string | null {
  if (status !== 'delivered' || !delivered_at || frozen_at) return null;
  const delivered = Date.parse(delivered_at);
  if (Number.isNaN(delivered)) return null;
  return clearingDateLabel(new Date(delivered + AUTO_COMPLETE_DAYS * DAY_MS).toISOString(), ar);
}

const HELD_STATUSES: ReadonlySet<string> = new Set<OrderStatus>([
  'pending_requirements',
  'in_progress',
  'revision_requested',
  'delivered',
]);

/** Tells the buyer where the money is. While staff look at the order nothing is released by itself. */
export function escrowNote(
  status: OrderStatus,
  side: OrderSide,
  ar: boolean,
  autoReleaseDate: string | null = null,
  underReview = false,
): string | null {
  if (side !== 'buying') return null;
  if (status === 'disputed') {
    return ar
      ? 'مبلغك محفوظ لدى نوفيل ولن يُحوَّل لأي طرف حتى يُحسم النزاع.'
      : 'Nuvel is holding your payment. Neither side receives it until the dispute is resolved.';
  }
  if (!HELD_STATUSES.has(status)) return null;
  const holding = ar
    ? 'مبلغك محفوظ لدى نوفيل، ولا يُحرَّر للبائع إلا عند قبولك التسليم'
    : 'Nuvel is holding your payment. It is released to the seller only when you accept the delivery';
  if (underReview) return `${holding}.`;
  const date = status === 'delivered' ? autoReleaseDate : null;
  return ar
    ? `${holding}، أو تلقائياً ${date ? `في ${date}` : 'بعد ٣ أيام من التسليم'} إن لم تطلب تعديلاً.`
    : `${holding}, or automatically ${date ? `on ${date}` : '3 days after delivery'} if you don't ask for a revision.`;
}

/** Tells the seller what the order waits for. */
export function sellerStateHint(
  order: Pick<ServiceOrder, 'status' | 'due_date' | 'delivered_at' | 'frozen_at'>,
  side: OrderSide,
  ar: boolean,
): string | null {
  if (side !== 'selling') return null;
  const due = clearingDateLabel(order.due_date, ar);
  switch (order.status) {
    case 'pending_requirements':
      return ar
        ? 'في انتظار قيام المشتري بإرسال متطلبات الطلب.'
        : 'Waiting for the buyer to submit the order requirements.';
    case 'in_progress':
      return ar
        ? `سلّم العمل قبل ${due ?? 'موعد التسليم'}.`
        : `Deliver the work before ${due ?? 'the due date'}.`;
    case 'revision_requested':
      return ar
        ? `طلب المشتري تعديلاً. سلّم التعديل ${due ? `بحلول ${due}` : 'قبل موعد التسليم'}.`
        : `The buyer asked for a revision. Deliver the revision ${due ? `by ${due}` : 'before the due date'}.`;
    case 'delivered': {
      const date = autoCompleteDate(order, ar);
      if (ar) {
        return date
          ? `المشتري يراجع التسليم. ستُكتمل آلياً في ${date}، وإذا لم يتخذ المشتري أي إجراء قبل ذلك سيُحرَّر الدفع لك تلقائياً.`
          : 'المشتري يراجع التسليم.';
      }
      return date
        ? `The buyer is reviewing the delivery. It auto-completes on ${date}; if the buyer takes no action before then, payment is auto-released to you.`
        : 'The buyer is reviewing the delivery.';
    }
    case 'disputed':
      return ar
        ? 'هذا الطلب قيد النزاع. الدعم يراجع الحالة.'
        : 'This order is under dispute. Support is reviewing the case.';
    default:
      return null;
  }
}

import { wasPaidFor } from '@/core/orders/gatewayReason';
import { hasRevisionsLeft, UNDER_WAY } from '@/core/orders/orderLife';
import type { OrderSide } from '@/core/orders/orderStatus';
import { AUTO_COMPLETE_DAYS, ORDER_REVIEW } from '@/core/orders/reviewTime';
import type { OrderStatus, ServiceOrder } from '@/core/records/orders';
import { isAr, t } from '@/core/words';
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

const DAY_MS = 86_400_000;

const CURRENT_STEP: Partial<Record<OrderStatus, OrderStep>> = {
  pending: 'payment',
  pending_requirements: 'requirements',
  in_progress: 'in_progress',
  revision_requested: 'in_progress',
  delivered: 'delivered',
  completed: 'completed',
};

type SteppedOrder = Pick<
  ServiceOrder,
  'status' | 'delivered_at' | 'requirements_submitted_at' | 'due_date' | 'cancellation_reason'
>;

function currentStep(order: SteppedOrder): OrderStep {
  const { status } = order;
  if (status !== 'disputed' && status !== 'cancelled') return CURRENT_STEP[status] ?? 'payment';
  // The work was handed over: what was stopped is what comes after.
  if (order.delivered_at) return 'completed';
  if (order.requirements_submitted_at) return 'in_progress';
  const wasPaid = status === 'disputed' || wasPaidFor(order.cancellation_reason);
  // Where the seller asks for nothing, the work begins with the payment.
  if (order.due_date && wasPaid !== false) return 'in_progress';
  return wasPaid ? 'requirements' : 'payment';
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

/** Why waiting for an answer to a request to cancel can cost the buyer the money; null while it can't. */
export function cancelDeadlineLine(order: ServiceOrder, side: OrderSide | null): string | null {
  const date = autoCompleteDate(order, isAr);
  if (!date) return null;
  const line = t(
    `إن لم تتفقا، يكتمل الطلب تلقائياً في ${date} ويستلم البائع المبلغ.`,
    `If you don't agree, the order completes by itself on ${date} and the seller is paid.`,
  );
  // Only a buyer can open one.
  return side === 'buying' ? `${line} ${t('فتح نزاع يوقف ذلك.', 'A dispute stops that.')}` : line;
}

/** Tells the buyer where the money is. While staff look at the order nothing is released by itself. */
export function escrowNote(order: ServiceOrder, side: OrderSide | null): string | null {
  const { status, revisions_remaining } = order;
  if (side !== 'buying') return null;
  if (status === 'disputed') {
    return t(
      'مبلغك محفوظ لدى نوفيل ولن يُحوَّل لأي طرف حتى يُحسم النزاع.',
      'Nuvel is holding your payment. Neither side receives it until the dispute is resolved.',
    );
  }
  if (!UNDER_WAY.includes(status)) return null;
  const holding = t(
    'مبلغك محفوظ لدى نوفيل، ولا يُحرَّر للبائع إلا عند قبولك التسليم',
    'Nuvel is holding your payment. It is released to the seller only when you accept the delivery',
  );
  if (order.frozen_at) return `${holding}.`;
  const date = autoCompleteDate(order, isAr);
  const unless = hasRevisionsLeft(revisions_remaining)
    ? t('إن لم تطلب تعديلاً', "if you don't ask for a revision")
    : t('إن لم تفتح نزاعاً', "if you don't open a dispute");
  return t(
    `${holding}، أو تلقائياً ${date ? `في ${date}` : `بعد ${ORDER_REVIEW.ar} من التسليم`} ${unless}.`,
    `${holding}, or automatically ${date ? `on ${date}` : `${ORDER_REVIEW.en} after delivery`} ${unless}.`,
  );
}

import type { DisputeReason, ServiceOrder } from '../records/orders';
import { mayTake } from './orderLife';
import type { OrderSide } from './orderStatus';

const HOUR_MS = 3_600_000;

/** Counted after trimming. */
export const DISPUTE_DESC_MIN = 30;
export const DISPUTE_DESC_MAX = 3000;
/** From this long after its due date on, an order that was not delivered can be disputed. */
export const DISPUTE_GRACE_HOURS = 24;

/** In the order in which they are offered. */
export const DISPUTE_REASON_LABELS: Record<DisputeReason, { ar: string; en: string }> = {
  quality: { ar: 'جودة العمل', en: 'Quality of work' },
  deadline: { ar: 'تجاوز موعد التسليم', en: 'Missed deadline' },
  communication: { ar: 'التواصل', en: 'Communication' },
  not_as_described: { ar: 'غير مطابق للوصف', en: 'Not as described' },
  other: { ar: 'سبب آخر', en: 'Other' },
};

export const DISPUTE_REASONS = Object.keys(DISPUTE_REASON_LABELS) as DisputeReason[];

export function disputeReasonLabel(reason: string, ar: boolean): string {
  if (!Object.hasOwn(DISPUTE_REASON_LABELS, reason)) return reason;
  return DISPUTE_REASON_LABELS[reason as DisputeReason][ar ? 'ar' : 'en'];
}

export function validateDisputeDescription(description: string): 'too_short' | 'too_long' | null {
  const { length } = description.trim();
  if (length < DISPUTE_DESC_MIN) return 'too_short';
  return length > DISPUTE_DESC_MAX ? 'too_long' : null;
}

export type DisputeGateResult =
  | { kind: 'not_disputable' | 'eligible' }
  /** Not before `graceEndsAt`, in milliseconds. */
  | { kind: 'in_grace'; graceEndsAt: number };

/** Whether the viewer may open a dispute on an order now, later or never. */
export function disputeGate(
  order: ServiceOrder | null,
  side: OrderSide | null,
  now: number,
): DisputeGateResult {
  if (!order || !mayTake('dispute', order, side)) return { kind: 'not_disputable' };
  const graceEndsAt = Date.parse(order.due_date ?? '') + DISPUTE_GRACE_HOURS * HOUR_MS;
  const isEarly = order.status !== 'delivered' && now < graceEndsAt;
  return isEarly ? { kind: 'in_grace', graceEndsAt } : { kind: 'eligible' };
}

import { errorAnswer } from '@/core/api/errorBody';
import { isPayableUnpaid } from '@/core/orders/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import { PAID_ORDER_STATUSES } from './paymentConfirmation';

export const UNPAID_ORDER_EXISTS = 'unpaid_order_exists';
export const PAGE_OPEN_CODE = 'payment_page_open';
export const ZC_PAGE_OPEN_CODE = 'zain_cash_page_open';

/** Orders of one service that were made within this time may be one purchase made twice. */
const SIBLING_WINDOW_MS = 24 * 60 * 60 * 1000;

type SiblingFacts = Pick<ServiceOrder, 'id' | 'status' | 'can_pay'> & {
  service_id?: string;
  created_at?: string;
};

/** The paid order of the same service whose buyer is about to pay once more. */
export function paidSiblingOf<T extends SiblingFacts>(
  order: SiblingFacts,
  orders: readonly T[],
): T | null {
  if (!isPayableUnpaid(order) || !order.service_id) return null;
  const madeAt = Date.parse(order.created_at ?? '');
  const isNear = ({ created_at }: SiblingFacts) =>
    Number.isNaN(madeAt) ||
    !created_at ||
    Math.abs(Date.parse(created_at) - madeAt) <= SIBLING_WINDOW_MS;
  const isSibling = (other: T) =>
    other.id !== order.id &&
    other.service_id === order.service_id &&
    PAID_ORDER_STATUSES.has(other.status) &&
    isNear(other);
  return orders.find(isSibling) ?? null;
}

/** The earlier unpaid order that stands in the way of a new one. */
export type UnpaidOrderConflict = {
  orderId: string;
  publicRef: string | null;
  amountIqd: number | null;
  provider: string | null;
};

export function unpaidOrderFromError(failure: unknown): UnpaidOrderConflict | null {
  const body = errorAnswer(failure)?.body;
  if (body?.code !== UNPAID_ORDER_EXISTS || typeof body.order_id !== 'string') return null;
  const textOrNull = (value: unknown) => (typeof value === 'string' ? value : null);
  return {
    orderId: body.order_id,
    publicRef: textOrNull(body.public_ref),
    amountIqd: typeof body.amount_iqd === 'number' ? body.amount_iqd : null,
    provider: textOrNull(body.provider),
  };
}

// ---- An earlier payment page that may still be open ----

/**
 * From when, by the phone's clock, the order can be paid anew or cancelled; null when the server
 * refused for another reason.
 */
export function paymentWaitFromError(failure: unknown, now: number): string | null {
  const { body, headers } = errorAnswer(failure) ?? {};
  const { code, retry_at } = body ?? {};
  const isWait = code === PAGE_OPEN_CODE || code === ZC_PAGE_OPEN_CODE;
  if (!isWait || typeof retry_at !== 'string') return null;
  const end = Date.parse(retry_at);
  if (Number.isNaN(end)) return null;
  // The phone's clock may be wrong: what counts is how much longer the server says it takes.
  const serverNow = Date.parse(headers?.date ?? '') || now;
  return new Date(now + end - serverNow).toISOString();
}

export const paymentWaitMs = (wait: string, now: number) => Math.max(0, Date.parse(wait) - now);

export const paymentWaitOver = (wait: string, now: number) => Date.parse(wait) <= now;

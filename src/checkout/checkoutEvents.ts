import { useEffect } from 'react';
import { api } from '@/core/api/client';
import { CHECKOUT_METHOD_ORDER } from './checkoutMethods';

const SEND_LIMIT_MS = 10_000;
const LONGEST_REFERENCE = 64;
const UUID = /^[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}$/i;

export type CheckoutEvent = {
  step:
    | 'checkout_opened'
    | 'method_chosen'
    | 'gateway_redirected'
    | 'returned_from_gateway'
    | 'result_shown'
    | 'exit_reason';
  orderRef?: string | null;
  orderId?: string;
  provider?: string;
  outcome?: string;
  /** Where it happened. */
  sheet?: string;
  meta?: Record<string, string>;
};

export function checkoutEventBody(event: CheckoutEvent): Record<string, unknown> {
  const { step, orderRef, orderId, provider, outcome, sheet } = event;
  const meta = { ...(sheet && { sheet }), ...event.meta };
  const isMethod = (CHECKOUT_METHOD_ORDER as readonly unknown[]).includes(provider);
  return {
    step,
    client_platform: 'mobile',
    ...(orderRef && { order_ref: String(orderRef).slice(0, LONGEST_REFERENCE) }),
    ...(orderId && UUID.test(orderId) && { order_id: orderId }),
    ...(isMethod && { provider }),
    ...(outcome && { outcome }),
    ...(Object.keys(meta).length > 0 && { meta }),
  };
}

/** Tells the server how buyers get on with paying. A lost event changes nothing. */
export function sendCheckoutEvent(event: CheckoutEvent): void {
  api
    .post('/payments/checkout-events', checkoutEventBody(event), { timeout: SEND_LIMIT_MS })
    .catch(() => {});
}

const OUTCOMES: Partial<Record<string, string>> = {
  success: 'success',
  pending: 'pending',
  pending_confirmation: 'pending',
  fail: 'failed',
  unpaid: 'failed',
  refunded: 'failed',
  failed: 'failed',
  cancelled: 'failed',
};

export function outcomeFromStatus(verdict: string): string {
  return OUTCOMES[verdict] ?? 'error';
}

/** For a pay sheet: each opening counts. */
export function useCheckoutOpenedEvent(visible: boolean, sheet: string): void {
  useEffect(() => {
    if (visible) sendCheckoutEvent({ step: 'checkout_opened', sheet });
  }, [visible, sheet]);
}

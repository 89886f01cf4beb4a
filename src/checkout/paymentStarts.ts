import { runOnce, useUnderWay } from '@/core/reads/underWay';

const keyOf = (orderId: string) => `payment-page:${orderId}`;

/** Whether an order's payment page is on its way. */
export const usePaymentStarting = (orderId: string | undefined): boolean =>
  useUnderWay(orderId && keyOf(orderId)) !== undefined;

/** One page for an order: a second press does nothing, whichever screen it comes from. */
export const startPayment = (orderId: string, start: () => Promise<void>): Promise<void> =>
  runOnce(keyOf(orderId), start);

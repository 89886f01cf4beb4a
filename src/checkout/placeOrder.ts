import { isRefusal } from '@/core/api/errorBody';
import { type PlacedOrder, servicesApi } from '@/core/api/servicesApi';
import { sessionNumber } from '@/core/personalMemory';
import type { ServiceOrder } from '@/core/records/orders';
import { withTimeout } from '@/core/timeout';
import type { CheckoutMethod } from './checkoutMethods';
import { isOrderOf, type OrderQuote } from './orderQuote';

/** Longest wait for word of an order whose answer was lost. */
const LOST_ANSWER_LIMIT_MS = 8000;

type Order = {
  serviceId: string;
  quote: OrderQuote;
  provider: CheckoutMethod;
  /** Saves it unpaid. */
  payLater: boolean;
};

/** Sends the order once. Where the answer is lost, it goes on with the order that was made. */
export async function placeOrder(order: Order): Promise<PlacedOrder> {
  const { serviceId, quote, provider, payLater } = order;
  try {
    return await servicesApi.placeOrder({
      serviceId,
      packageId: quote.chosen!.id,
      addonIds: quote.addons.map(({ id }) => id),
      provider,
      payLater,
    });
  } catch (failure) {
    const made = isRefusal(failure) ? undefined : await findMade(order);
    if (!made) throw failure;
    if (payLater) return { id: made.id, pay_by: made.pay_by };
    const payment = await servicesApi.retryPayment(made.id, provider).catch(() => null);
    return { id: made.id, payment_url: payment?.payment_url };
  }
}

async function findMade({ serviceId, quote }: Order): Promise<ServiceOrder | undefined> {
  const session = sessionNumber();
  const orders = await withTimeout(
    servicesApi.listMyOrdersAsBuyer({ fresh: true }),
    LOST_ANSWER_LIMIT_MS,
  ).catch(() => []);
  if (session !== sessionNumber()) return undefined;
  return orders.find((one) => isOrderOf(one, serviceId, quote));
}

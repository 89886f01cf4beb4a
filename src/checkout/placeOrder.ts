import { type PlacedOrder, servicesApi } from '@/core/api/servicesApi';
import { makeOnce } from '@/core/reads/sendOnce';
import type { CheckoutMethod } from './checkoutMethods';
import { isOrderOf, type OrderQuote } from './orderQuote';

type Order = {
  serviceId: string;
  quote: OrderQuote;
  provider: CheckoutMethod;
  /** Saves it unpaid. */
  payLater: boolean;
};

/** The buyer's order that waits for its payment, and is just what the quote says. */
export async function findPlaced({ serviceId, quote }: Pick<Order, 'serviceId' | 'quote'>) {
  const orders = await servicesApi.listMyOrdersAsBuyer({ fresh: true });
  return orders.find((one) => isOrderOf(one, serviceId, quote));
}

/** Sends the order once. Where the answer is lost, it goes on with the order that was made. */
export async function placeOrder(order: Order): Promise<PlacedOrder> {
  const { serviceId, quote, provider, payLater } = order;
  const placed = await makeOnce(
    `placed-order:${serviceId}`,
    () => findPlaced(order),
    () =>
      servicesApi.placeOrder({
        serviceId,
        packageId: quote.chosen!.id,
        addonIds: quote.addons.map(({ id }) => id),
        provider,
        payLater,
      }),
  );
  const isFound = 'service_id' in placed;
  if (!isFound || payLater) return placed;
  const payment = await servicesApi.retryPayment(placed.id, provider).catch(() => null);
  return { id: placed.id, payment_url: payment?.payment_url };
}

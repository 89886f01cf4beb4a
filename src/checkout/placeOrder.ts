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

/** `isFound`: the answer was lost, and its payment page too. */
export type Placed = PlacedOrder & { isFound: boolean; public_ref?: string };

/** Sends the order once. Where the answer is lost, it goes on with the order that was made. */
export async function placeOrder(order: Order): Promise<Placed> {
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
  // The answer to a new order may hold all of it, besides its page.
  return { ...placed, isFound: 'service_id' in placed && !('payment_url' in placed) };
}

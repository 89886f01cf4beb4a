import { changeRead } from '../reads/serverRead';
import type { ServiceOrder } from '../records/orders';

/** The name under which an order is read. */
export const orderKey = (id: string) => `order/${id}`;

/** For an order that was asked for elsewhere: its page, also one below, shows no older state. */
export function showOrder(order: ServiceOrder): void {
  changeRead<ServiceOrder | null>(orderKey(order.id), () => order);
}

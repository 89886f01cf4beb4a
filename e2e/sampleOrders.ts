import type { OrderStatus, ServiceOrder } from '@/core/records/orders';
import type { Sandbox } from './sandbox';

export const BUYER = 'buyer@nuvel.test';
export const SELLER = 'seller@nuvel.test';
const SELLERS_NAME = 'ali_saadi';

/** The newest of them between the sample buyer and the sample seller. */
export async function findOrder(
  sandbox: Sandbox,
  status: OrderStatus,
  fits: (order: ServiceOrder) => boolean = () => true,
): Promise<ServiceOrder> {
  const bought = await sandbox.act<ServiceOrder[]>(BUYER, 'GET', '/services/orders/buying');
  return bought.find(
    (order) =>
      order.status === status &&
      order.service?.freelancer?.username === SELLERS_NAME &&
      fits(order),
  )!;
}

export const orderNow = (sandbox: Sandbox, { id }: ServiceOrder) =>
  sandbox.act<ServiceOrder>(BUYER, 'GET', `/services/orders/${id}`);

export const linkTo = ({ id }: { id: string }) => `nuvel://orders/${id}`;

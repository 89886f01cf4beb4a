import { appendPage, MAX_PAGE_LIMIT, PAGE_SIZE } from '@/core/api/offsetPaging';
import { type OrderSide, servicesApi } from '@/core/api/servicesApi';
import { pickActiveOrders } from '@/core/orders/orderStatus';
import { onOwnerGone } from '@/core/personalMemory';
import type { ServiceOrder } from '@/core/records/orders';
import { useAuthStore } from '@/core/session/authStore';
import { deviceValue } from '@/device/deviceValue';

/** An order that is over stays so: of those placed before `at` none is active any more. */
type Since = { owner: string | undefined; at: number };

const kept = {
  buying: deviceValue<Since>('nuvel.active_since.buying', JSON.parse, onOwnerGone),
  selling: deviceValue<Since>('nuvel.active_since.selling', JSON.parse, onOwnerGone),
};

const placedAt = ({ created_at }: ServiceOrder) => Date.parse(created_at);

/** The orders that are not over, without reading the thousands that a busy seller has behind them. */
export async function activeOrders(side: OrderSide): Promise<ServiceOrder[]> {
  const owner = useAuthStore.getState().user?.id;
  const since = await kept[side].read();
  const orders = await ordersSince(side, since?.owner === owner ? since?.at : undefined);
  const active = pickActiveOrders(orders, side === 'buying');
  const at = Math.min(...[...active, ...orders.slice(0, 1)].map(placedAt));
  if (orders.length > 0 && at !== since?.at) void kept[side].write({ owner, at });
  return active;
}

/** The newest come first. */
async function ordersSince(side: OrderSide, at = Number.NEGATIVE_INFINITY) {
  let rows: ServiceOrder[] = [];
  for (let more = true; more; ) {
    const limit = rows.length > 0 ? MAX_PAGE_LIMIT : PAGE_SIZE;
    const page = await servicesApi.listMyOrdersPage(side, limit, rows.length);
    rows = appendPage(rows, page.rows);
    const last = page.rows.at(-1);
    more = rows.length < page.total && last !== undefined && placedAt(last) > at;
  }
  return rows;
}

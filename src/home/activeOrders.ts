import { appendPage } from '@/core/api/offsetPaging';
import { type OrderSide, servicesApi } from '@/core/api/servicesApi';
import { pickActiveOrders } from '@/core/orders/orderStatus';
import { onOwnerGone, sessionNumber } from '@/core/personalMemory';
import type { ServiceOrder } from '@/core/records/orders';
import { deviceValue } from '@/device/deviceValue';

/** Few enough for a weak line to bring each page. */
const PAGE_ROWS = 100;
/** So many new orders fit into the first page. */
const NEW_ROWS = 5;

/**
 * What a read leaves for the next one: the newest order and the active ones, and in how many rows they
 * stood. New orders stand at the list's head and what is over stays over, so there is nothing to look
 * for below the last of them.
 */
type Landmarks = { ids: string[]; rows: number };

const landmarks = {
  buying: deviceValue<Landmarks>('nuvel.active_orders.buying', JSON.parse, onOwnerGone),
  selling: deviceValue<Landmarks>('nuvel.active_orders.selling', JSON.parse, onOwnerGone),
};

/** The orders that are not over, without reading all that a person ever had. */
export async function activeOrders(side: OrderSide): Promise<ServiceOrder[]> {
  const session = sessionNumber();
  const last = await landmarks[side].read();
  const orders = await ordersDownTo(last, side);
  const active = pickActiveOrders(orders, side === 'buying');

  const marks = orders.filter((order, row) => row === 0 || active.includes(order));
  const rows = orders.findLastIndex((order) => marks.includes(order)) + 1;
  const next: Landmarks = { ids: marks.map(({ id }) => id), rows };
  const isNew = JSON.stringify(next) !== JSON.stringify(last);
  if (marks.length > 0 && isNew && session === sessionNumber()) void landmarks[side].write(next);
  return active;
}

async function ordersDownTo(last: Landmarks | null, side: OrderSide): Promise<ServiceOrder[]> {
  const missing = new Set(last?.ids);
  let limit = last ? Math.min(last.rows + NEW_ROWS, PAGE_ROWS) : PAGE_ROWS;
  for (let orders: ServiceOrder[] = []; ; limit = PAGE_ROWS) {
    const { rows, total } = await servicesApi.listMyOrdersPage(side, limit, orders.length);
    const known = orders.length;
    orders = appendPage(orders, rows);
    for (const { id } of rows) missing.delete(id);
    const isMet = last !== null && missing.size === 0 && isNewestFirst(orders);
    if (isMet || orders.length === known || orders.length >= total) return orders;
  }
}

/** Where the server sorts them otherwise, a new order may stand anywhere. */
const isNewestFirst = (orders: readonly ServiceOrder[]): boolean =>
  orders.every(
    ({ created_at }, row) =>
      row === 0 || !(Date.parse(created_at) > Date.parse(orders[row - 1]!.created_at)),
  );

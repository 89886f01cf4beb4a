import { UNPAID_COPY } from '@/checkout/unpaidOrderTexts';
import {
  type ActChip,
  buyerActChip,
  buyerOrderRank,
  isPayableUnpaid,
  type OrderSide,
  type OrderTone,
  orderSortPriority,
  orderStatusTone,
  sellerActChip,
  sellerOrderRank,
} from '@/core/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import { isAr, t } from '@/core/words';
import { orderStatusLabel } from '@/ui/statusLabels';

/** What waits for the viewer comes first; equal ones stay as the server sorts them. */
export function sortOrders(orders: readonly ServiceOrder[], side: OrderSide): ServiceOrder[] {
  const rank = side === 'buying' ? buyerOrderRank : sellerOrderRank;
  return [...orders].sort(
    (a, b) => rank(a) - rank(b) || orderSortPriority(a.status) - orderSortPriority(b.status),
  );
}

export type RowChip = { label: string; tone: OrderTone };

const say = ({ ar, en }: ActChip) => t(ar, en);

/** How the order stands, and what it asks of the viewer, if anything. */
export function rowChips(
  order: Pick<ServiceOrder, 'status' | 'can_pay'>,
  side: OrderSide,
): { state: RowChip; act: RowChip | null } {
  const { status } = order;
  const state = { label: orderStatusLabel(status, isAr), tone: orderStatusTone(status) };
  if (side === 'selling') {
    const chip = sellerActChip(status);
    return { state, act: chip && { label: say(chip), tone: 'brand' } };
  }
  if (isPayableUnpaid(order)) {
    return { state, act: { label: say(UNPAID_COPY.chip), tone: 'warning' } };
  }
  const chip = buyerActChip(status);
  return { state, act: chip && { label: say(chip), tone: 'brand' } };
}

import { UNPAID_COPY } from '@/checkout/unpaidOrderTexts';
import { isOverdue } from '@/core/orders/orderLife';
import {
  buyerActChip,
  isInWork,
  isPayableUnpaid,
  type OrderSide,
  type OrderTone,
  orderStatusTone,
  sellerActChip,
} from '@/core/orders/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import { isAr, say, t } from '@/core/words';
import { clearingDateLabel } from '@/ui/money';
import { orderStatusLabel } from '@/ui/statusLabels';

type RowChip = { label: string; tone: OrderTone };

export const standing = (status: string): RowChip => ({
  label: orderStatusLabel(status, isAr),
  tone: orderStatusTone(status),
});

/** How an order stands, where no date beside it tells that it is late. */
export const orderStanding = (
  order: Pick<ServiceOrder, 'status' | 'due_date'>,
  now: number,
): RowChip =>
  isOverdue(order, now) ? { label: t('متأخر', 'Late'), tone: 'danger' } : standing(order.status);

/** How the order stands, and what it asks of the viewer, if anything. Unpaid, it is one and the same. */
export function rowChips(
  order: Pick<ServiceOrder, 'status' | 'can_pay'>,
  side: OrderSide,
  isConfirming = false,
): { state: RowChip; act: RowChip | null } {
  const { status } = order;
  if (side === 'buying' && isPayableUnpaid(order)) {
    const label = say(isConfirming ? UNPAID_COPY.confirming : UNPAID_COPY.chip);
    return { state: { label, tone: 'warning' }, act: null };
  }
  const chip = side === 'buying' ? buyerActChip(status) : sellerActChip(status);
  return {
    state: standing(status),
    act: chip && { label: say(chip), tone: 'brand' },
  };
}

/** By when the work is to be delivered, while it goes on; null where there is no such date. */
export function dueLine(order: ServiceOrder, now: number): string | null {
  const due = isInWork(order.status) && clearingDateLabel(order.due_date, isAr);
  if (!due) return null;
  return isOverdue(order, now)
    ? t(`متأخر منذ ${due}`, `Late since ${due}`)
    : t(`الموعد ${due}`, `Due ${due}`);
}

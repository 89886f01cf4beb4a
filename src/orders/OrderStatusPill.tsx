import { orderStatusTone } from '@/core/orders/orderStatus';
import { isAr } from '@/core/words';
import { Pill } from '@/ui/Pill';
import { orderStatusLabel } from '@/ui/statusLabels';

/** How an order stands, in one or two words. */
export function OrderStatusPill({ status }: { status: string }) {
  return <Pill tone={orderStatusTone(status)} label={orderStatusLabel(status, isAr)} />;
}

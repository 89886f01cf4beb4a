import type { ServiceOrder } from '@/core/records/orders';
import { useNow } from '@/core/useNow';
import { Pill } from '@/ui/Pill';
import { orderStanding } from './orderListRules';

/** How an order stands, in one or two words. */
export function OrderStatusPill({ order }: { order: ServiceOrder }) {
  return <Pill {...orderStanding(order, useNow())} />;
}

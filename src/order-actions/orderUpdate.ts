import type { OrderUpdate, ServiceOrder } from '@/core/records/orders';

const KEPT_WHEN_LEFT_OUT = [
  'has_reviewed',
  'has_tipped',
  'my_review_rating',
  'my_review_visible_at',
  'service',
  'client',
] as const;

/** The order after an action, whose answer may leave out some of what is known already. */
export function mergeOrderUpdate(
  current: ServiceOrder | null | undefined,
  answer: OrderUpdate,
): ServiceOrder {
  const order = { ...answer } as ServiceOrder;
  if (current?.id !== answer.id) return order;
  for (const key of KEPT_WHEN_LEFT_OUT)
    Object.assign(order, { [key]: answer[key] ?? current[key] });
  if (!answer.addons?.length) order.addons = current.addons;
  return order;
}

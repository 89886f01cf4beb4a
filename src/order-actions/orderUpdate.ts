import { LEFT_OUT_BY_ACTIONS, type OrderUpdate, type ServiceOrder } from '@/core/records/orders';

/** The order after an action, whose answer may leave out some of what is known already. */
export function mergeOrderUpdate(
  current: ServiceOrder | null | undefined,
  answer: OrderUpdate,
): ServiceOrder {
  const order = { ...answer } as ServiceOrder;
  if (current?.id !== answer.id) return order;
  for (const key of LEFT_OUT_BY_ACTIONS) {
    if (isLeftOut(answer[key])) Object.assign(order, { [key]: current[key] });
  }
  return order;
}

const isLeftOut = (value: unknown) =>
  value === undefined || value === null || (Array.isArray(value) && value.length === 0);

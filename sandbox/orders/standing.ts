import { type OrderRow, services } from '../marketplace';
import { completedOrders } from '../people';
import { accounts, type World } from '../world';

/** What an order's end does to the numbers on the seller's cards. "missed": the seller was the cause. */
export function countOutcome(world: World, order: OrderRow, outcome: 'completed' | 'missed'): void {
  const seller = accounts(world).get(order.freelancer_id);
  const service = services(world).get(order.service_id);
  if (!seller) return;
  const done = completedOrders(world, seller);
  const all = Math.max(done, Math.round(done / (seller.completion_rate || 1)));
  const isDone = outcome === 'completed';
  seller.completion_rate = (done + (isDone ? 1 : 0)) / (all + 1);
  if (isDone && service) service.completed_orders_count += 1;
}

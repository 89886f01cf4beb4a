import { orders } from '../marketplace';
import { accounts, type World } from '../world';
import { ORDER_STATES } from './orderStates';
import { addSampleOrder } from './orders';

/** Those that people have behind them. */
const OVER = ORDER_STATES.filter(({ status }) => status === 'completed' || status === 'cancelled');

export const orderCount = (world: World) => {
  const buyer = accounts(world).named('buyer@nuvel.test');
  return orders(world).filter((one) => one.client_id === buyer?.id).length;
};

/** Old orders of the sample buyer with the sample seller, until the buyer has that many. */
export function growOrders(world: World, wanted: number): void {
  const known = orderCount(world);
  for (let i = 0; i < wanted - known; i++) {
    const state = OVER[i % OVER.length];
    if (!state) return;
    addSampleOrder(world, {
      ...state,
      name: `${state.name} ${known + i}`,
      days: state.days + i / 2,
    });
  }
}

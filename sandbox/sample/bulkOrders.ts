import { orders } from '../marketplace';
import { accounts, type World } from '../world';
import { ORDER_STATES } from './orderStates';
import { addSampleOrder } from './orders';

/** Unpaid ones would stand in each other's way. */
const REPEATABLE = ORDER_STATES.filter((one) => one.status !== 'pending');

export const orderCount = (world: World) => {
  const buyer = accounts(world).named('buyer@nuvel.test');
  return orders(world).filter((one) => one.client_id === buyer?.id).length;
};

/** Orders of the sample buyer with the sample seller, in every state, until the buyer has that many. */
export function growOrders(world: World, wanted: number): void {
  const known = orderCount(world);
  for (let i = 0; i < wanted - known; i++) {
    const state = REPEATABLE[i % REPEATABLE.length];
    if (!state) return;
    const round = known + i;
    addSampleOrder(world, {
      ...state,
      name: `${state.name} ${round}`,
      days: state.days + (state.status === 'completed' || state.status === 'cancelled' ? i / 2 : 0),
    });
  }
}

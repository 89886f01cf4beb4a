import { servicesApi } from '@/core/api/servicesApi';
import { isOverdue, mayTake } from '@/core/orders/orderLife';
import type { OrderSide } from '@/core/orders/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import { useNow } from '@/core/useNow';
import { useOrderPart } from './orderRead';

/** Which ways out of an order its buyer has without the seller; the server has the last word. */
export function useOwnCancellation(id: string, order: ServiceOrder | null, side: OrderSide | null) {
  const now = useNow();
  const maySelfCancel = order !== null && mayTake('self_cancel', order, side);
  const mayLateCancel =
    order !== null && mayTake('late_cancel', order, side) && isOverdue(order, now);
  const self = useOrderPart(id, 'self-cancel', maySelfCancel, () =>
    servicesApi.selfCancelEligibility(id),
  );
  const late = useOrderPart(id, 'late-cancel', mayLateCancel, () =>
    servicesApi.lateCancelEligibility(id),
  );
  return {
    selfCancelEligible: maySelfCancel && self?.eligible === true,
    lateCancelEligible: mayLateCancel && late?.eligible === true,
  };
}

/** How long after ordering one message may still clear up what looks like a reason to cancel. */
const MESSAGE_FIRST_WINDOW_MS = 3_600_000;
const NOT_BEGUN = ['pending_requirements', 'in_progress'];

export function asksToMessageFirst(
  { status, created_at }: Pick<ServiceOrder, 'status' | 'created_at'>,
  side: OrderSide,
  now: number,
): boolean {
  const isFresh = now - Date.parse(created_at) < MESSAGE_FIRST_WINDOW_MS;
  return side === 'buying' && NOT_BEGUN.includes(status) && isFresh;
}

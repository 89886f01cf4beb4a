import { useState } from 'react';
import { checkCancelled, recheckPayments } from '@/checkout/askIfPaid';
import { tipPaidId, useBegunPayments } from '@/checkout/begunPayments';
import { UNPAID_COPY } from '@/checkout/unpaidOrderTexts';
import { useUnpaidPoll } from '@/checkout/useUnpaidPoll';
import { servicesApi } from '@/core/api/servicesApi';
import { disputeGate } from '@/core/orders/disputeRules';
import type { OrderSide } from '@/core/orders/orderStatus';
import type { OrderStatus, ServiceOrder } from '@/core/records/orders';
import { useAuthStore } from '@/core/session/authStore';
import { useAppReturn, useTabReturn } from '@/core/tabPlace';
import { useNow } from '@/core/useNow';
import { isAr, say } from '@/core/words';
import { useOrderDispute } from '@/order-actions/disputeRead';
import { reloadOrder, useOrder, useOrderPart } from '@/order-actions/orderRead';
import { useOwnCancellation } from '@/order-actions/ownCancellation';
import { orderStatusLabel } from '@/ui/statusLabels';
import { sortDeliveriesNewestFirst } from './deliveryList';
import { orderMainAction } from './orderActionRules';
import { showInLists } from './useOrderList';
import { useAskedCheck, useToldPayment } from './useToldPayment';

const MAYBE_DISPUTED: ReadonlySet<string> = new Set<OrderStatus>([
  'disputed',
  'completed',
  'cancelled',
]);

/** Null for staff, who only read an order. */
function viewerSide(
  { client_id, freelancer_id }: Pick<ServiceOrder, 'client_id' | 'freelancer_id'>,
  userId: string | undefined,
): OrderSide | null {
  if (!userId) return null;
  if (client_id === userId) return 'buying';
  return freelancer_id === userId ? 'selling' : null;
}

/**
 * While a tip is being paid no second one is offered: until the buyer is back from the payment, and
 * the order that was asked for then has come.
 */
function useTipUnderWay(orderId: string) {
  const [state, setState] = useState<'none' | 'paying' | 'back'>('none');
  const comeBack = () => {
    if (state !== 'paying') return;
    setState('back');
    reloadOrder(orderId);
  };
  useAppReturn(comeBack);
  // A wallet tells its result only after the return.
  useTabReturn(comeBack);
  return {
    underWay: state !== 'none',
    begin: () => setState('paying'),
    heedAnswer: () => setState((now) => (now === 'back' ? 'none' : now)),
  };
}

/** An order with all that hangs on it, as its page shows it. */
export function useOrderPage(id: string) {
  const userId = useAuthStore((state) => state.user?.id);
  const tip = useTipUnderWay(id);
  const check = useAskedCheck();
  const read = useOrder(id, (fresh) => {
    if (fresh) showInLists(fresh);
    tip.heedAnswer();
    void recheckPayments().then(() => check.heedAnswer());
    if (fresh?.status === 'cancelled' && fresh.client_id === userId) void checkCancelled(id);
  });
  const order = read.value ?? null;
  const side = order && viewerSide(order, userId);
  const status = order?.status ?? '';

  const deliveries = useOrderPart(id, 'deliveries', true, () => servicesApi.listDeliveries(id));
  const { value: dispute } = useOrderDispute(id, MAYBE_DISPUTED.has(status));
  const ownCancellation = useOwnCancellation(id, order, side);
  const now = useNow();

  const paymentOf = useBegunPayments();
  const payment = paymentOf(id);
  const isConfirming = payment === 'paid' && status === 'pending';
  const isTipUnderWay = tip.underWay || paymentOf(tipPaidId(id)) === 'paid';
  const stateWords = isConfirming ? say(UNPAID_COPY.confirming) : orderStatusLabel(status, isAr);
  useToldPayment(stateWords, side === 'buying' && payment !== null, check);
  const reload = () => reloadOrder(id);
  const poll = useUnpaidPoll(side === 'buying' && status === 'pending', reload);

  return {
    ...read,
    order,
    side,
    deliveries: deliveries && sortDeliveriesNewestFirst(deliveries),
    dispute: dispute ?? null,
    disputeAwaited: status === 'disputed' && dispute === undefined,
    ...ownCancellation,
    ...poll,
    checkAgain() {
      check.begin();
      poll.checkAgain();
    },
    /** One that the buyer may have made, whatever the order says. */
    payment,
    /** The buyer has paid, as far as they know: nothing asks for the money meanwhile. */
    isConfirming,
    main: isConfirming ? null : orderMainAction(order, side, isTipUnderWay),
    disputeGate: disputeGate(order, side, now),
    noteTip: tip.begin,
  };
}

export type OrderPage = ReturnType<typeof useOrderPage>;

import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { isSurelyUnpaid } from '@/checkout/askIfPaid';
import { paymentWaitFromError } from '@/checkout/unpaidOrderRules';
import { useRetryPayment } from '@/checkout/useRetryPayment';
import { getApiError } from '@/core/api/errors';
import { servicesApi } from '@/core/api/servicesApi';
import { GOOD_STARS, mayTake } from '@/core/orders/orderLife';
import type { OrderSide } from '@/core/orders/orderStatus';
import type { OrderUpdate, ServiceOrder } from '@/core/records/orders';
import { useClosedUnseen, useInFront } from '@/core/tabPlace';
import { isAr, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { actOnOrder } from '@/order-actions/orderRead';
import { acceptCancelFeeLine } from '@/order-actions/refundFee';
import { maybeAskForReview } from '@/order-actions/storeReview';
import { isConfirmed } from '@/ui/isConfirmed';
import { formatIqd } from '@/ui/money';
import { tellDone } from '@/ui/tellDone';
import { useSingleRuns } from '@/ui/useSingleRun';
import type { OrderOptionId, OrderSheet } from './orderActionRules';
import {
  acceptCancellationQuestion,
  acceptDeliveryQuestion,
  cancelUnpaidQuestion,
  declineCancellationQuestion,
  withdrawQuestion,
} from './orderQuestions';
import type { OrderPage } from './useOrderPage';

type Running = 'accept' | 'cancel_pending' | 'cancellation';

type Step = {
  running: Running;
  /** Resolves to false when the person thinks better of it. */
  ask: () => Promise<boolean>;
  send: () => Promise<OrderUpdate>;
  isDone: (fresh: ServiceOrder) => boolean;
  failed: string;
  /** True when the failure has been told in another way. */
  onFailure?: (failure: unknown) => boolean;
};

/** All that an order's page does when its person acts; every failure is told here. */
export function useOrderActions(
  order: ServiceOrder,
  side: OrderSide | null,
  page: Pick<OrderPage, 'refresh'>,
  /** What was chosen far down the page is done: the order stands differently. */
  onOutcome: () => void,
) {
  const { id } = order;
  const [running, run] = useSingleRuns();
  const inFront = useInFront();
  const [sheet, setSheet] = useState<OrderSheet | null>(null);
  useClosedUnseen(sheet !== null && !mayTake(sheet, order, side), () => setSheet(null));
  useSheetOutcome(sheet, order, onOutcome);
  /** Until when an earlier payment page may still be open. */
  const [paymentWait, setPaymentWait] = useState<string | null>(null);
  /** A happy moment: once the review is out of the way, the app may ask for one of its own. */
  const isHappy = useRef(false);
  const { retrying, retry } = useRetryPayment(id, {
    onPaid: page.refresh,
    onWait: setPaymentWait,
    preferred: order.payment_provider,
    amount: order.price_paid,
    publicRef: order.public_ref,
  });

  const take = async ({ ask, send, isDone, failed, onFailure, ...step }: Step) => {
    let done = false;
    await run(step.running, async () => {
      if (!(await ask())) return;
      try {
        await actOnOrder(id, send, { isDone });
        done = true;
        tellDone();
      } catch (failure) {
        if (!onFailure?.(failure)) alert({ title: failed, message: getApiError(failure) });
      }
    });
    return done;
  };

  const accept = async () => {
    const done = await take({
      running: 'accept',
      ask: () => isConfirmed(acceptDeliveryQuestion(formatIqd(order.price_paid, isAr))),
      send: () => servicesApi.completeOrder(id),
      isDone: ({ status }) => status === 'completed',
      failed: t('تعذّر إكمال الطلب', 'Could not complete order'),
    });
    if (!done) return;
    isHappy.current = true;
    if (order.has_reviewed) endReview();
    else setSheet('review');
  };

  const endReview = () => {
    setSheet(null);
    if (isHappy.current) void maybeAskForReview();
    isHappy.current = false;
  };

  const cancelUnpaid = () =>
    take({
      running: 'cancel_pending',
      ask: async () =>
        (await isSurelyUnpaid({ paidId: id, label: order.public_ref })) &&
        inFront() &&
        isConfirmed(cancelUnpaidQuestion),
      send: () => servicesApi.cancelPendingOrder(id),
      isDone: ({ status }) => status === 'cancelled',
      failed: t('تعذّر إلغاء الطلب', 'Could not cancel the order'),
      onFailure: (failure) => {
        const wait = paymentWaitFromError(failure, Date.now());
        if (wait) setPaymentWait(wait);
        return wait !== null;
      },
    });

  const answerCancellation = (accepts: boolean) =>
    take({
      running: 'cancellation',
      ask: async () => {
        if (!accepts) return isConfirmed(declineCancellationQuestion);
        const asker = order.cancellation_requested_by;
        const feeLine = await acceptCancelFeeLine(id, asker, side, isAr);
        return inFront() && isConfirmed(acceptCancellationQuestion(side === 'selling', feeLine));
      },
      send: () => servicesApi.respondCancellation(id, accepts),
      isDone: (fresh) => (accepts ? fresh.status === 'cancelled' : isRequestGone(fresh)),
      failed: t('تعذّر تنفيذ الإجراء', 'Could not complete the action'),
    });

  const withdrawCancellation = () =>
    take({
      running: 'cancellation',
      ask: () => isConfirmed(withdrawQuestion),
      send: () => servicesApi.withdrawCancellation(id),
      isDone: isRequestGone,
      failed: t('تعذّر سحب طلب الإلغاء', 'Could not withdraw the cancellation request'),
    });

  const chooseOption = async (option: OrderOptionId) => {
    if (option !== 'cancel_pending') setSheet(option);
    else if (await cancelUnpaid()) onOutcome();
  };

  return {
    sheet,
    openSheet: setSheet,
    closeSheet: () => setSheet(null),
    noteReview: ({ rating }: { rating: number }) => {
      if (rating >= GOOD_STARS) isHappy.current = true;
    },
    endReview,

    accepting: running.has('accept'),
    cancellingUnpaid: running.has('cancel_pending'),
    /** A request to cancel is being answered or withdrawn, or about to be. */
    decidingCancellation: running.has('cancellation'),
    accept,
    answerCancellation,
    withdrawCancellation,
    chooseOption,

    retryingPayment: retrying,
    pay: retry,
    paymentWait,
    endPaymentWait: () => setPaymentWait(null),
  };
}

export type OrderActions = ReturnType<typeof useOrderActions>;

/** Calls back when a sheet closes that has changed how the order stands. */
function useSheetOutcome(sheet: OrderSheet | null, order: ServiceOrder, onOutcome: () => void) {
  const { status, cancellation_requested_by: asker, has_reviewed } = order;
  const standing = [status, asker, has_reviewed].join();
  const before = useRef(standing);
  const heed = useEffectEvent(() => {
    if (!sheet && before.current !== standing) onOutcome();
    before.current = standing;
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: it is the sheet that comes and goes
  useEffect(() => heed(), [sheet]);
}

const isRequestGone = ({ status, cancellation_requested_by }: ServiceOrder) =>
  !cancellation_requested_by && status !== 'cancelled';

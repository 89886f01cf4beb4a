import { useRef, useState } from 'react';
import { shortPaymentRef } from '@/checkout/paymentConfirmation';
import { placeUnlessUnpaid, resumeUnpaidOrder } from '@/checkout/unpaidOrders';
import { usePaySheet } from '@/checkout/usePaySheet';
import { isRefusal } from '@/core/api/errorBody';
import { messagesApi } from '@/core/api/messagesApi';
import { openOrderDetail } from '@/core/openScreen';
import type { CustomOffer } from '@/core/records/messages';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { useAction } from '@/ui/useSingleRun';
import { offerIn } from '../thread/offerChanges';
import { withLivePage } from '../thread/threadRows';
import type { ThreadHistory } from '../thread/useThreadHistory';
import { offerStatusNow } from './offerRules';
import { useOfferNow } from './useOfferNow';

export type AcceptOfferProps = {
  conversationId: string;
  /** The message that carries the offer. */
  messageId: string;
  payload: CustomOffer;
  senderName: string;
  write: ThreadHistory['write'];
  onClose: () => void;
  /** The offer has become this order; closes the sheet. */
  onAccepted: (orderId: string) => void;
};

type Accepted = {
  order_id: string;
  payment_redirect_url?: string;
  amount_iqd?: number;
  /** It turned out to be accepted already: the answer to that was lost, and its payment page too. */
  isFound?: boolean;
};

const isOver = (offer: CustomOffer, now: number) => offerStatusNow(offer, now) === 'expired';

/** Accepting an offer and going on to pay the order that it becomes. */
export function useAcceptOffer(props: AcceptOfferProps) {
  const { payload, onClose, onAccepted } = props;
  const pay = usePaySheet(true, 'offer');
  const [confirmed, setConfirmed] = useState(false);
  const { busy, error, setError, run } = useAction();
  const expired = isOver(payload, useOfferNow(payload.expires_at));
  const send = useAcceptance(props, pay.method);

  const accept = async () => {
    // The phone may have slept since the sheet was drawn.
    if (isOver(payload, Date.now())) {
      setError(
        t(
          'انتهت صلاحيّة هذا العرض. اطلب من البائع إرسال عرض جديد.',
          'This offer has expired. You can ask the seller to send a new one.',
        ),
      );
      return;
    }
    const accepted = await placeUnlessUnpaid(send, { method: pay.method, close: onClose });
    if (!accepted) return;
    onAccepted(accepted.order_id);
    if (accepted.isFound) {
      await resumeUnpaidOrder(accepted.order_id, pay.method, payload.price_iqd);
    } else {
      openOrderDetail(accepted.order_id);
      await goToPayment(accepted);
    }
  };

  const goToPayment = async ({ order_id: id, payment_redirect_url, amount_iqd }: Accepted) => {
    if (payment_redirect_url) {
      const meta = {
        amount: amount_iqd || payload.price_iqd,
        label: shortPaymentRef(id) ?? undefined,
        subject: { kind: 'order', id },
      } as const;
      const advice = t(
        'تم إنشاء الطلب. اضغط «أكمل الدفع» في صفحة الطلب.',
        'Order created. Tap Complete payment on the order.',
      );
      await pay.openGateway(payment_redirect_url, meta, advice, id);
    } else {
      alert({
        title: t('تم إنشاء الطلب', 'Order created'),
        message: t(
          'لم يصلنا رابط الدفع. افتح الطلب من تبويب الطلبات.',
          "We didn't get a payment link. Open the order from the Orders tab.",
        ),
      });
    }
  };

  return {
    pay,
    confirmed,
    toggleConfirmed: () => setConfirmed(!confirmed),
    expired,
    canAccept: pay.ready && confirmed && !expired,
    busy,
    error,
    accept: () => void run(accept),
  };
}

/** Accepts once, also when the line dies under it. */
function useAcceptance(
  { conversationId, messageId, write }: AcceptOfferProps,
  method: ReturnType<typeof usePaySheet>['method'],
): () => Promise<Accepted> {
  /** Nobody knows whether the last try arrived. */
  const isUnclear = useRef(false);
  return async () => {
    if (isUnclear.current) {
      const page = await messagesApi.getMessages(conversationId);
      isUnclear.current = false;
      const order_id = offerIn(withLivePage(undefined, page), messageId)?.order_id;
      if (order_id) return { order_id, isFound: true };
    }
    let order_id = '';
    try {
      const answer = await write(() => messagesApi.acceptCustomOffer(messageId, method), {
        show: (held) => held,
        isDone(fresh) {
          order_id = offerIn(fresh, messageId)?.order_id ?? '';
          return order_id !== '';
        },
      });
      return answer ?? { order_id, isFound: true };
    } catch (failure) {
      isUnclear.current = !isRefusal(failure);
      throw failure;
    }
  };
}

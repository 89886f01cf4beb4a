import { useState } from 'react';
import { placeUnlessUnpaid, resumeUnpaidOrder } from '@/checkout/unpaidOrders';
import { usePaySheet } from '@/checkout/usePaySheet';
import { watchForMovingOn } from '@/core/movingOn';
import { openOrderDetail } from '@/core/openScreen';
import type { CustomOffer } from '@/core/records/messages';
import { useNowAround } from '@/core/useNow';
import { t } from '@/core/words';
import { useSilentAction } from '@/ui/useAction';
import { createAcceptance, type OfferPlace } from './acceptance';
import { offerStatusNow } from './offerRules';

export type AcceptOfferProps = OfferPlace & {
  payload: CustomOffer;
  senderName: string;
  onClose: () => void;
  /** The offer has become this order; closes the sheet. */
  onAccepted: (orderId: string) => void;
};

/** The phone may have slept since the sheet was drawn. */
const isOverByNow = (offer: CustomOffer) => offerStatusNow(offer, Date.now()) === 'expired';

const noPage = () => ({
  title: t('تم إنشاء الطلب', 'Order created'),
  message: t(
    'لم يصلنا رابط الدفع. افتح الطلب من تبويب الطلبات.',
    "We didn't get a payment link. Open the order from the Orders tab.",
  ),
});

/** Accepting an offer and going on to pay the order that it becomes. */
export function useAcceptOffer(props: AcceptOfferProps) {
  const { payload, senderName, onClose, onAccepted } = props;
  const pay = usePaySheet(true, 'offer');
  const [confirmed, setConfirmed] = useState(false);
  const { busy, error, setError, run } = useSilentAction();
  const expired = offerStatusNow(payload, useNowAround(payload.expires_at)) === 'expired';
  const [acceptOnce] = useState(() => createAcceptance(props));

  const accept = async () => {
    if (isOverByNow(payload)) {
      setError(
        t(
          'انتهت صلاحيّة هذا العرض. اطلب من البائع إرسال عرض جديد.',
          'This offer has expired. You can ask the seller to send a new one.',
        ),
      );
      return;
    }
    const { method } = pay;
    const hasMovedOn = watchForMovingOn();
    const accepted = await pay.send(() =>
      placeUnlessUnpaid(() => acceptOnce(method), { method, close: onClose }),
    );
    if (!accepted) return;
    const { order_id: id, payment_redirect_url: url, amount_iqd, isFound } = accepted;
    const isElsewhere = hasMovedOn();
    onAccepted(id);
    if (isElsewhere) return;
    if (isFound) {
      await resumeUnpaidOrder(id, pay.method, { amount: payload.price_iqd });
    } else {
      openOrderDetail(id);
      const amount = amount_iqd || payload.price_iqd;
      await pay.payNewOrder({ id, url, amount, label: senderName }, noPage());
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

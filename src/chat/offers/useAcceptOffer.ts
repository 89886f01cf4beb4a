import { useState } from 'react';
import { shortPaymentRef } from '@/checkout/paymentConfirmation';
import { placeUnlessUnpaid, resumeUnpaidOrder } from '@/checkout/unpaidOrders';
import { usePaySheet } from '@/checkout/usePaySheet';
import { openOrderDetail } from '@/core/openScreen';
import type { CustomOffer } from '@/core/records/messages';
import { useNowAround } from '@/core/useNow';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { useStep } from '@/ui/useSingleRun';
import { type Accepted, createAcceptance, type OfferPlace } from './acceptance';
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

/** Accepting an offer and going on to pay the order that it becomes. */
export function useAcceptOffer(props: AcceptOfferProps) {
  const { payload, onClose, onAccepted } = props;
  const pay = usePaySheet(true, 'offer');
  const [confirmed, setConfirmed] = useState(false);
  const { busy, error, setError, run } = useStep();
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
    const accepted = await pay.send(() =>
      placeUnlessUnpaid(() => acceptOnce(method), { method, close: onClose }),
    );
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

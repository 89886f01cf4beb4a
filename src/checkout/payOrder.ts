import { servicesApi } from '@/core/api/servicesApi';
import { notePaidOrder } from '@/core/homeSummary';
import { watchForMovingOn } from '@/core/movingOn';
import { sessionNumber } from '@/core/personalMemory';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import type { CheckoutMethod } from './checkoutMethods';
import { type CheckoutMeta, openGatewayCheckout, type PaymentPage } from './gatewayCheckout';

export type PayableOrder = {
  id: string;
  /** Both for the payment page's head. */
  amount?: number | null;
  publicRef?: string | null;
  /** The server says that it is paid already. */
  onPaid?: () => void;
};

/** Opens a new payment page for an order that was made before. Rejects when the server gives none. */
export function payOrder(
  { id, amount, publicRef, onPaid }: PayableOrder,
  provider: CheckoutMethod | Promise<CheckoutMethod>,
): Promise<void> {
  const session = sessionNumber();
  const hasMovedOn = watchForMovingOn();
  const askForPage = async (): Promise<PaymentPage | undefined> => {
    const method = await provider;
    // Whoever has opened something else meanwhile can pay from the order's page later.
    if (hasMovedOn()) return;
    const { already_paid, payment_url: url } = await servicesApi.retryPayment(id, method);
    if (session !== sessionNumber()) return;
    if (already_paid) {
      notePaidOrder(id);
      onPaid?.();
      alert({
        title: t('تم تأكيد الدفع', 'Payment confirmed'),
        message: t(
          'وصلنا دفعك وتم تأكيد طلبك.',
          'We received your payment and your order is confirmed.',
        ),
      });
    } else if (url) {
      return { url };
    } else {
      alert({
        title: t('تعذّر بدء الدفع', 'Could not start payment'),
        message: t(
          'تعذّر استعادة رابط الدفع. تحقق من سجل المدفوعات أو تواصل مع الدعم قبل الدفع مجدداً.',
          'Could not restore the payment link. Check payment history or contact support before paying again.',
        ),
      });
    }
    return undefined;
  };
  const advice = t(
    'لم نتمكن من فتح صفحة الدفع على هذا الهاتف. حاول مجدداً بعد قليل أو تواصل مع الدعم.',
    "We couldn't open the payment page on this phone. Try again in a moment or contact support.",
  );
  return openOrderPage({ id, amount, label: publicRef }, askForPage, advice);
}

/** Where nothing on the phone opens the payment page, `advice` tells how to go on. */
export async function openOrderPage(
  { id, ...purchase }: { id: string } & Pick<CheckoutMeta, 'amount' | 'label'>,
  askForPage: () => Promise<PaymentPage | undefined>,
  advice: string,
): Promise<void> {
  const meta = { ...purchase, paidId: id, subject: { kind: 'order', id } } as const;
  if ((await openGatewayCheckout(meta, askForPage)) !== 'unopened') return;
  alert({ title: t('تعذّر فتح بوّابة الدفع', 'Could not open payment gateway'), message: advice });
}

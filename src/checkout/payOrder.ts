import { servicesApi } from '@/core/api/servicesApi';
import { notePaidOrder } from '@/core/homeSummary';
import { watchForMovingOn } from '@/core/movingOn';
import { sessionNumber } from '@/core/personalMemory';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { isSurelyUnpaid } from './begunPayments';
import type { CheckoutMethod } from './checkoutMethods';
import { openPayment } from './openPayment';

export type PayableOrder = {
  id: string;
  /** Both for the payment page's head. */
  amount?: number | null;
  publicRef?: string | null;
  /** The server says that it is paid already. */
  onPaid?: () => void;
};

/** Opens a new payment page for an order that was made before. Rejects when the server gives none. */
export async function payOrder(
  { id, amount, publicRef, onPaid }: PayableOrder,
  provider: CheckoutMethod | Promise<CheckoutMethod>,
): Promise<void> {
  const session = sessionNumber();
  const hasMovedOn = watchForMovingOn();
  if (!(await isSurelyUnpaid(id))) return;
  const method = await provider;
  // Whoever has opened something else meanwhile can pay from the order's page later.
  if (hasMovedOn()) return;
  const { already_paid, payment_url } = await servicesApi.retryPayment(id, method);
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
  } else if (payment_url) {
    if (hasMovedOn()) return;
    const meta = {
      ...(amount && amount > 0 && { amount }),
      ...(publicRef && { label: publicRef }),
      subject: { kind: 'order', id },
    } as const;
    await openPayment(
      payment_url,
      meta,
      t(
        'لم نتمكن من فتح صفحة الدفع على هذا الهاتف. حاول مجدداً بعد قليل أو تواصل مع الدعم.',
        "We couldn't open the payment page on this phone. Try again in a moment or contact support.",
      ),
    );
  } else {
    alert({
      title: t('تعذّر بدء الدفع', 'Could not start payment'),
      message: t(
        'تعذّر استعادة رابط الدفع. تحقق من سجل المدفوعات أو تواصل مع الدعم قبل الدفع مجدداً.',
        'Could not restore the payment link. Check payment history or contact support before paying again.',
      ),
    });
  }
}

import { sessionNumber } from '@/core/personalMemory';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { type CheckoutMeta, openGatewayCheckout } from './gatewayCheckout';

/**
 * Goes to the payment page; false when the buyer turned back, or when nothing on the phone opens it:
 * then `advice` tells how to go on.
 */
export async function openPayment(
  url: string,
  meta: CheckoutMeta,
  advice: string,
): Promise<boolean> {
  const session = sessionNumber();
  try {
    return await openGatewayCheckout(url, meta);
  } catch {
    if (session === sessionNumber()) {
      alert({
        title: t('تعذّر فتح بوّابة الدفع', 'Could not open payment gateway'),
        message: advice,
      });
    }
    return false;
  }
}

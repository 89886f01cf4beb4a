import { getApiError } from '@/core/api/errors';
import { sessionNumber } from '@/core/personalMemory';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { usePaymentStarting } from './gatewayCheckout';
import { payOrder } from './payOrder';
import { paymentWaitFromError } from './unpaidOrderRules';
import { methodFor } from './useCheckoutCapabilities';

type RetryOptions = {
  /** The server says that the order is paid already. */
  onPaid?: () => void;
  /** An earlier payment page may still be open: until when. */
  onWait?: (wait: string) => void;
  /** How the order was to be paid before. */
  preferred?: string | null;
  amount?: number | null;
  publicRef?: string | null;
};

/** Pays an order that was left unpaid, from its own page. `retry` tells every failure itself. */
export function useRetryPayment(
  orderId: string | undefined,
  { onWait, preferred, ...known }: RetryOptions = {},
) {
  const retrying = usePaymentStarting(orderId);

  const retry = async (): Promise<void> => {
    if (!orderId) return;
    const session = sessionNumber();
    try {
      await payOrder({ id: orderId, ...known }, methodFor(preferred));
    } catch (failure) {
      if (session !== sessionNumber()) return;
      const wait = onWait && paymentWaitFromError(failure, Date.now());
      if (wait) onWait(wait);
      else {
        alert({
          title: t('تعذّر إعادة محاولة الدفع', 'Could not retry the payment'),
          message: getApiError(failure),
        });
      }
    }
  };
  return { retrying, retry };
}

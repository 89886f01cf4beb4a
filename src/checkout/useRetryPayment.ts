import { getApiError } from '@/core/api/errors';
import { sessionNumber } from '@/core/personalMemory';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import {
  type AvailableMethods,
  CHECKOUT_METHOD_ORDER,
  type CheckoutMethod,
  DEFAULT_CHECKOUT_PROVIDER,
  defaultCheckoutMethod,
} from './checkoutMethods';
import { startPayment, usePaymentStarting } from './paymentStarts';
import { payOrder } from './payOrder';
import { paymentWaitFromError } from './unpaidOrderRules';
import { useCheckoutCapabilities } from './useCheckoutCapabilities';

/** The order's own method while the server takes it, else the first that it takes. */
export function retryProvider(
  available: AvailableMethods,
  preferred?: string | null,
): CheckoutMethod {
  const own = CHECKOUT_METHOD_ORDER.find((method) => method === preferred && available[method]);
  return own ?? defaultCheckoutMethod(available) ?? DEFAULT_CHECKOUT_PROVIDER;
}

type RetryOptions = {
  /** The server says that the order is paid already. */
  onPaid?: () => void;
  /** An earlier payment page may still be open: until when. */
  onWait?: (wait: string) => void;
  /** How the order was to be paid before. */
  preferred?: string | null;
  amount?: number | null;
  /** Until when a saved order waits. */
  payBy?: string | null;
};

/** Pays an order that was left unpaid, from its own page. `retry` tells every failure itself. */
export function useRetryPayment(
  orderId: string | undefined,
  enabled: boolean,
  { onPaid, onWait, preferred, amount, payBy }: RetryOptions = {},
) {
  const { available } = useCheckoutCapabilities(enabled);
  const retrying = usePaymentStarting(orderId);

  const retry = async (): Promise<void> => {
    if (!orderId) return;
    await startPayment(orderId, async () => {
      const session = sessionNumber();
      try {
        await payOrder({ id: orderId, amount, payBy, onPaid }, retryProvider(available, preferred));
      } catch (failure) {
        if (session !== sessionNumber()) return;
        const wait = onWait && paymentWaitFromError(failure);
        if (wait) onWait(wait);
        else {
          alert({
            title: t('تعذّر إعادة محاولة الدفع', 'Could not retry the payment'),
            message: getApiError(failure),
          });
        }
      }
    });
  };
  return { retrying, retry };
}

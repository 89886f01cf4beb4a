import { useRef, useState } from 'react';
import { isRefusal } from '@/core/api/errorBody';
import { watchForMovingOn } from '@/core/movingOn';
import { isAr, t } from '@/core/words';
import type { AlertRequest } from '@/device/alertQueue';
import { alert } from '@/device/alerts';
import { formatIqd } from '@/ui/money';
import { sendCheckoutEvent, useCheckoutOpenedEvent } from './checkoutEvents';
import { type CheckoutMethod, DEFAULT_CHECKOUT_PROVIDER, settledMethod } from './checkoutMethods';
import { checkoutButtonLabel } from './checkoutTexts';
import { type CheckoutMeta, openGatewayCheckout } from './gatewayCheckout';
import { openPayment } from './openPayment';
import { useCheckoutCapabilities } from './useCheckoutCapabilities';

/** As the server hears of it; a tip's steps are nobody's business. */
export type PaySheet = 'order' | 'offer' | 'milestone' | 'hire' | 'tip';

/**
 * What every sheet that ends in a payment has: a method, a picker for it, a button that says how much
 * and how, and the way to the payment page. Lives as long as the sheet may be opened, so that the
 * buyer's choice of a method is still there the next time.
 *
 *     const pay = usePaySheet(visible, 'milestone');
 *
 *     <ProviderPicker {...pay.picker} />
 *     <Button label={pay.buttonLabel(amount)} disabled={!pay.ready} onPress={fund} />
 *
 *     const { payment_redirect_url } = await pay.send(() => contractsApi.fund(id, pay.method));
 *     await pay.openGateway(payment_redirect_url, { amount });
 */
export function usePaySheet(visible: boolean, sheet: PaySheet) {
  const checkout = useCheckoutCapabilities(visible);
  const { available, loading } = checkout;
  const [held, hold] = useState({ method: DEFAULT_CHECKOUT_PROVIDER, isPicked: false });
  const method = settledMethod(held.method, held.isPicked, available);
  if (method !== held.method) hold({ ...held, method });

  const hasMovedOn = useRef<() => boolean>(() => false);

  const isReported = sheet !== 'tip';
  useCheckoutOpenedEvent(visible && isReported, sheet);

  const pick = (provider: CheckoutMethod) => {
    hold({ method: provider, isPicked: true });
    if (isReported) sendCheckoutEvent({ step: 'method_chosen', sheet, provider });
  };

  const reportGateway = (orderId?: string) => {
    if (!isReported) return;
    sendCheckoutEvent({ step: 'gateway_redirected', sheet, provider: method, orderId });
  };

  return {
    method,
    /** The server takes payments by this method now. */
    ready: !loading && available[method],
    picker: { provider: method, onSelect: pick, checkout },
    buttonLabel: (amountIqd: number) => checkoutButtonLabel(method, formatIqd(amountIqd, isAr)),

    /** For the request that leads to the payment: what was refused may be a method that has closed. */
    async send<A>(request: () => Promise<A>): Promise<A> {
      hasMovedOn.current = watchForMovingOn();
      try {
        return await request();
      } catch (failure) {
        if (isRefusal(failure)) checkout.retry();
        throw failure;
      }
    },

    /** Whether the buyer has opened something else since `send` began: no late page covers that. */
    hasMovedOn: () => hasMovedOn.current(),

    /** As `openGatewayCheckout`, and the server hears of it. */
    async openGateway(url: string, meta: CheckoutMeta): Promise<boolean> {
      if (hasMovedOn.current()) return false;
      reportGateway();
      return openGatewayCheckout(url, meta);
    },

    /** From a new order on to its payment page; `noPage` is told when the server gave none. */
    async payNewOrder(
      { id, url, ...meta }: { id: string; url?: string; amount: number; label?: string },
      noPage: AlertRequest,
    ): Promise<void> {
      if (!url) return alert(noPage);
      reportGateway(id);
      const advice = t(
        'تم إنشاء الطلب. اضغط «أكمل الدفع» في صفحة الطلب.',
        'Order created. Tap Complete payment on the order.',
      );
      await openPayment(url, { ...meta, subject: { kind: 'order', id } }, advice);
    },
  };
}

import { useState } from 'react';
import { isRefusal, WordedFailure } from '@/core/api/errorBody';
import type { PayUrl } from '@/core/records/money';
import { isAr, t } from '@/core/words';
import type { AlertRequest } from '@/device/alertQueue';
import { alert } from '@/device/alerts';
import { formatIqd } from '@/ui/money';
import { sendCheckoutEvent, useCheckoutOpenedEvent } from './checkoutEvents';
import { type CheckoutMethod, DEFAULT_CHECKOUT_PROVIDER, settledMethod } from './checkoutMethods';
import { checkoutButtonLabel } from './checkoutTexts';
import { type CheckoutMeta, openGatewayCheckout } from './gatewayCheckout';
import { openOrderPage } from './payOrder';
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
 *     const purchase = { paidId: `milestone/${id}`, amount };
 *     if (await pay.goToPage(purchase, () => contractsApi.fundMilestone(id, pay.method))) close();
 */
export function usePaySheet(visible: boolean, sheet: PaySheet) {
  const checkout = useCheckoutCapabilities(visible);
  const { available, loading } = checkout;
  const [held, hold] = useState({ method: DEFAULT_CHECKOUT_PROVIDER, isPicked: false });
  const method = settledMethod(held.method, held.isPicked, available);
  if (method !== held.method) hold({ ...held, method });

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

  /** For the request that leads to the payment: what was refused may be a method that has closed. */
  const send = async <A>(request: () => Promise<A>): Promise<A> => {
    try {
      return await request();
    } catch (failure) {
      if (isRefusal(failure)) checkout.retry();
      throw failure;
    }
  };

  return {
    method,
    /** The server takes payments by this method now. */
    ready: !loading && available[method],
    picker: { provider: method, onSelect: pick, checkout },
    buttonLabel: (amountIqd: number) => checkoutButtonLabel(method, formatIqd(amountIqd, isAr)),
    send,

    /**
     * On to the payment page that the server gives at `request`, unless there is nothing to pay. True
     * when the buyer pays there, or has paid already.
     */
    async goToPage(purchase: CheckoutMeta, request: () => Promise<PageAnswer>): Promise<boolean> {
      const end = await openGatewayCheckout(purchase, async () => {
        const answer = await send(request);
        if (!answer) return;
        const { payment_redirect_url: url, ref } = answer;
        if (!url) {
          throw new WordedFailure(
            t(
              'لم نتلقَّ رابط دفع. حاول مرّة أخرى.',
              'No payment link was returned. Please try again.',
            ),
          );
        }
        reportGateway();
        return { url, ref };
      });
      if (end === 'unopened') {
        throw new WordedFailure(t('تعذّر فتح بوّابة الدفع.', 'Could not open the payment gateway.'));
      }
      return end !== 'left';
    },

    /** From a new order on to its payment page; `noPage` is told when the server gave none. */
    async payNewOrder(
      { id, url, ...meta }: { id: string; url?: PayUrl; amount: number; label?: string },
      noPage: AlertRequest,
    ): Promise<void> {
      if (!url) return alert(noPage);
      reportGateway(id);
      const advice = t(
        'تم إنشاء الطلب. اضغط «أكمل الدفع» في صفحة الطلب.',
        'Order created. Tap Complete payment on the order.',
      );
      await openOrderPage({ id, ...meta }, async () => ({ url }), advice);
    },
  };
}

type PageAnswer = { payment_redirect_url?: PayUrl; ref?: string } | undefined;

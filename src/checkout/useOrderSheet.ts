import { useState } from 'react';
import { getApiError } from '@/core/api/errors';
import type { PlacedOrder } from '@/core/api/servicesApi';
import { openOrderDetail } from '@/core/openScreen';
import type { Service } from '@/core/records/services';
import { isAr, say, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { useSingleRun } from '@/ui/useSingleRun';
import { orderQuote } from './orderQuote';
import { placeOrder } from './placeOrder';
import { placeUnlessUnpaid } from './unpaidOrders';
import type { usePaySheet } from './usePaySheet';
import type { useWalletCheck } from './useWalletCheck';
import { payByLine, WALLET_COPY } from './walletCheckTexts';

export type OrderSheetProps = {
  service: Service;
  initialPackageId?: string | null;
  onClose: () => void;
  pay: ReturnType<typeof usePaySheet>;
  wallet: ReturnType<typeof useWalletCheck>;
  addonIds: ReadonlySet<string>;
};

/** One opening of the order sheet: what is chosen, what it costs, and the order itself. */
export function useOrderSheet(props: OrderSheetProps) {
  const { service, initialPackageId, onClose, pay, wallet, addonIds } = props;
  // Known by its id from the start: it stays chosen, whatever the seller puts before it.
  const [packageId, choosePackage] = useState(
    () => orderQuote(service, { packageId: initialPackageId, addonIds }).chosen?.id,
  );
  const [confirmed, setConfirmed] = useState(false);
  const [asksForWallet, setAsksForWallet] = useState(false);
  const [busy, run] = useSingleRun();

  const choice = { packageId, addonIds };
  const quote = orderQuote(service, choice);

  // The page may be hours old, and the order is made at today's price: that has to be seen first.
  const [priced, setPriced] = useState(service);
  if (priced !== service) {
    const before = orderQuote(priced, choice);
    setPriced(service);
    if (before.total !== quote.total || before.chosen?.id !== quote.chosen?.id) setConfirmed(false);
  }

  const canOrder = pay.ready && confirmed && quote.chosen !== undefined;

  const order = (payLater = false) => {
    if (!canOrder) setAsksForWallet(false);
    else if (wallet.ask && !asksForWallet) setAsksForWallet(true);
    else void run(() => place(payLater));
  };

  const place = async (payLater: boolean) => {
    const { method } = pay;
    const send = () => placeOrder({ serviceId: service.id, quote, provider: method, payLater });
    try {
      const placed = await placeUnlessUnpaid(send, { method, close: onClose });
      if (!placed) return;
      onClose();
      openOrderDetail(placed.id);
      if (payLater) tellSaved(placed);
      else await goToPayment(placed);
    } catch (failure) {
      alert({
        title: t('تعذّر تقديم الطلب', 'Could not place order'),
        message: getApiError(failure),
      });
    }
  };

  const goToPayment = async ({ id, payment_url }: PlacedOrder) => {
    if (payment_url) {
      const meta = {
        amount: quote.total,
        label: service.title,
        subject: { kind: 'order', id },
      } as const;
      const advice = t(
        'تم إنشاء الطلب. اضغط «أكمل الدفع» في صفحة الطلب.',
        'Order created. Tap Complete payment on the order.',
      );
      await pay.openGateway(payment_url, meta, advice, id);
    } else {
      alert({
        title: t('تعذّر بدء الدفع', 'Could not start payment'),
        message: t(
          'تم إنشاء الطلب لكن لم نتلقَّ رابط الدفع. اضغط «أكمل الدفع» في صفحة الطلب.',
          'Order created but no payment link was returned. Tap Complete payment on the order.',
        ),
      });
    }
  };

  return {
    quote,
    choosePackage,
    confirmed,
    toggleConfirmed: () => setConfirmed(!confirmed),
    asksForWallet,
    leaveWalletStep: () => setAsksForWallet(false),
    canOrder,
    busy,
    order,
  };
}

function tellSaved({ pay_by }: PlacedOrder): void {
  const { savedTitle, nothingCharged } = WALLET_COPY;
  alert({
    title: say(savedTitle),
    message: pay_by ? payByLine(pay_by, isAr) : say(nothingCharged),
  });
}

import { useState } from 'react';
import { errorAnswer } from '@/core/api/errorBody';
import { getApiError } from '@/core/api/errors';
import type { PlacedOrder } from '@/core/api/servicesApi';
import { watchForMovingOn } from '@/core/movingOn';
import { openOrderDetail } from '@/core/openScreen';
import { sessionNumber } from '@/core/personalMemory';
import type { Service } from '@/core/records/services';
import { useAppReturn, useInFront, useTabReturn } from '@/core/tabPlace';
import { isAr, say, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { useAnsweredRun } from '@/ui/useAction';
import { askIfPaid } from './askIfPaid';
import { type OrderQuote, orderQuote } from './orderQuote';
import { findPlaced, type Placed, placeOrder } from './placeOrder';
import { placeUnlessUnpaid, resumeUnpaidOrder } from './unpaidOrders';
import type { usePaySheet } from './usePaySheet';
import type { useWalletCheck } from './useWalletCheck';
import { payByLine, WALLET_COPY } from './walletCheckTexts';

export type OrderSheetProps = {
  service: Service;
  initialPackageId?: string | null;
  /** The service as it is at this moment; `service` follows. */
  readNow: () => Promise<Service>;
  onClose: () => void;
  pay: ReturnType<typeof usePaySheet>;
  wallet: ReturnType<typeof useWalletCheck>;
  addonIds: ReadonlySet<string>;
};

/** One opening of the order sheet: what is chosen, what it costs, and the order itself. */
export function useOrderSheet(props: OrderSheetProps) {
  const { service, initialPackageId, readNow, onClose, pay, wallet, addonIds } = props;
  // Known by its id from the start: it stays chosen, whatever the seller puts before it.
  const [packageId, choosePackage] = useState(
    () => orderQuote(service, { packageId: initialPackageId, addonIds }).chosen?.id,
  );
  const [confirmed, setConfirmed] = useState(false);
  const [hasChanged, setHasChanged] = useState(false);
  const [asksForWallet, setAsksForWallet] = useState(false);

  const choice = { packageId, addonIds };
  const quote = orderQuote(service, choice);

  // The page may be hours old, and the order is made at today's price: that has to be seen first.
  const [priced, setPriced] = useState(service);
  if (priced !== service) {
    setPriced(service);
    if (confirmed && !isSameDeal(orderQuote(priced, choice), quote)) {
      setConfirmed(false);
      setHasChanged(true);
      setAsksForWallet(false);
    }
  }
  const lookAgain = () => void readNow().catch(() => {});
  useAppReturn(lookAgain);
  useTabReturn(lookAgain);

  const tellFailure = (failure: unknown) => {
    lookAgain();
    alert({
      title: t('تعذّر تقديم الطلب', 'Could not place order'),
      message: errorAnswer(failure)?.status === 404 ? notOffered() : getApiError(failure),
    });
  };
  // Silent, as the payment comes next.
  const [busy, run] = useAnsweredRun(tellFailure, undefined, true);

  const isInFront = useInFront();
  const canOrder = pay.ready && confirmed && quote.chosen !== undefined;

  const order = (payLater = false) => {
    if (!canOrder) setAsksForWallet(false);
    else if (wallet.ask && !asksForWallet) setAsksForWallet(true);
    else void place(payLater);
  };

  /** Undefined when nothing new came of it. */
  const send = async (payLater: boolean): Promise<Placed | undefined> => {
    const { method } = pay;
    const session = sessionNumber();
    // What the button says is what is charged, however long ago the service was read.
    const today = orderQuote(await readNow(), choice);
    if (session !== sessionNumber() || !isSameDeal(today, quote)) return undefined;
    const order = { serviceId: service.id, quote: today, provider: method, payLater };
    return pay.send(() => placeUnlessUnpaid(() => placeOrder(order), { method, close: onClose }));
  };

  const place = async (payLater: boolean) => {
    let isAnswered = false;
    const isDone = await run(async () => {
      const hasMovedOn = watchForMovingOn();
      const placed = await send(payLater);
      isAnswered = true;
      if (!placed) return;
      const isElsewhere = hasMovedOn();
      onClose();
      const { id, payment_url: url, isFound, public_ref: publicRef } = placed;
      if (payLater) {
        // What was found may be an earlier one, which is just like it and paid already.
        const isUnpaid =
          !isFound || (await askIfPaid({ paidId: id, label: publicRef })) === 'unpaid';
        if (isUnpaid) tellSaved(placed);
      }
      if (isElsewhere) return;
      const { total: amount } = quote;
      if (isFound && !payLater) return resumeUnpaidOrder(id, pay.method, { amount, publicRef });
      openOrderDetail(id);
      if (!payLater) await pay.payNewOrder({ id, url, amount, label: service.title }, noPage());
    });
    if (isDone && !isAnswered) await showFound();
  };

  /** The line was dead after the order had gone out, and is back while the sheet still stands. */
  const showFound = async () => {
    const found = await findPlaced({ serviceId: service.id, quote }).catch(() => undefined);
    if (!found || !isInFront()) return;
    onClose();
    openOrderDetail(found.id);
  };

  return {
    quote,
    choosePackage,
    confirmed,
    toggleConfirmed: () => {
      setConfirmed(!confirmed);
      setHasChanged(false);
    },
    /** Why the tick has gone. */
    notice: hasChanged
      ? t(
          'تغيّرت هذه الخدمة. راجع اختيارك والإجمالي، ثم ضع العلامة من جديد.',
          'This service has changed. Check your choice and the total, then tick the box again.',
        )
      : null,
    asksForWallet,
    leaveWalletStep: () => setAsksForWallet(false),
    canOrder,
    busy,
    order,
  };
}

const isSameDeal = (one: OrderQuote, other: OrderQuote) =>
  one.total === other.total && one.days === other.days && one.chosen?.id === other.chosen?.id;

/** The seller or the platform took the service down under the open sheet. */
const notOffered = () =>
  t(
    'لم تعد هذه الخدمة معروضة، ولم يُخصم منك شيء.',
    'This service is no longer offered. Nothing was charged.',
  );

const noPage = () => ({
  title: t('تعذّر بدء الدفع', 'Could not start payment'),
  message: t(
    'تم إنشاء الطلب لكن لم نتلقَّ رابط الدفع. اضغط «أكمل الدفع» في صفحة الطلب.',
    'Order created but no payment link was returned. Tap Complete payment on the order.',
  ),
});

function tellSaved({ pay_by }: PlacedOrder): void {
  const { savedTitle, nothingCharged } = WALLET_COPY;
  alert({
    title: say(savedTitle),
    message: pay_by ? payByLine(pay_by, isAr) : say(nothingCharged),
  });
}

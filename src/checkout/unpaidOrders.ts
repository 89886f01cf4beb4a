import { getApiError } from '@/core/api/errors';
import { servicesApi } from '@/core/api/servicesApi';
import { openOrderDetail } from '@/core/openScreen';
import { sessionNumber } from '@/core/personalMemory';
import { isAr, say, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { formatIqd } from '@/ui/money';
import { askIfPaid } from './askIfPaid';
import { type CheckoutMethod, DEFAULT_CHECKOUT_PROVIDER } from './checkoutMethods';
import { type PayableOrder, payOrder } from './payOrder';
import {
  paymentWaitFromError,
  type UnpaidOrderConflict,
  unpaidOrderFromError,
} from './unpaidOrderRules';
import { describePaymentWait, UNPAID_COPY, unpaidPayLine } from './unpaidOrderTexts';

/** Opens the order and goes on to pay it. Tells every failure itself. */
export async function resumeUnpaidOrder(
  id: string,
  provider: CheckoutMethod | Promise<CheckoutMethod> = DEFAULT_CHECKOUT_PROVIDER,
  known: Omit<PayableOrder, 'id'> = {},
): Promise<void> {
  const session = sessionNumber();
  openOrderDetail(id);
  try {
    await payOrder({ id, ...known }, provider);
  } catch (failure) {
    if (session !== sessionNumber()) return;
    tellRefusal(failure, t('تعذّر متابعة الدفع', 'Could not resume payment'));
  }
}

/** True when the order is cancelled. Tells every failure itself. */
export async function cancelEarlierUnpaidOrder(id: string): Promise<boolean> {
  const session = sessionNumber();
  try {
    await servicesApi.cancelPendingOrder(id);
    return true;
  } catch (failure) {
    if (session === sessionNumber()) {
      tellRefusal(failure, t('تعذّر إلغاء الطلب', 'Could not cancel the order'));
    }
    return false;
  }
}

function tellRefusal(failure: unknown, title: string): void {
  const wait = paymentWaitFromError(failure, Date.now());
  if (wait)
    alert({ title: say(UNPAID_COPY.existsTitle), message: describePaymentWait(wait, isAr) });
  else alert({ title, message: getApiError(failure) });
}

/** What the buyer wants to become of the earlier order. */
export function askAboutUnpaidOrder({
  publicRef,
  amountIqd,
  provider,
}: UnpaidOrderConflict): Promise<'pay' | 'cancel' | 'back'> {
  const payLine =
    amountIqd === null ? null : unpaidPayLine(formatIqd(amountIqd, isAr), provider, isAr);
  const detail = [publicRef, payLine].filter(Boolean).join(' · ');
  const message = say(UNPAID_COPY.existsBody) + (detail && `\n\n${detail}`);
  return new Promise((resolve) => {
    alert({
      title: say(UNPAID_COPY.existsTitle),
      message,
      buttons: [
        { text: say(UNPAID_COPY.pay), onPress: () => resolve('pay') },
        { text: say(UNPAID_COPY.cancelAndNew), onPress: () => resolve('cancel') },
        { text: t('رجوع', 'Back'), style: 'cancel', onPress: () => resolve('back') },
      ],
    });
  });
}

/**
 * Sends what makes a new order. Where an earlier unpaid one of the same service is in its way, the
 * buyer pays that one, or has it cancelled and the new one sent again. Undefined when nothing new came
 * of it, or when the session ended meanwhile.
 *
 * All of it is one piece of work: the sheet stays busy until it is over.
 */
export async function placeUnlessUnpaid<T>(
  send: () => Promise<T>,
  sheet: { method: CheckoutMethod; close: () => void },
): Promise<T | undefined> {
  const session = sessionNumber();
  const isOver = () => session !== sessionNumber();
  try {
    const answer = await send();
    return isOver() ? undefined : answer;
  } catch (failure) {
    if (isOver()) return undefined;
    const earlier = unpaidOrderFromError(failure);
    if (!earlier) throw failure;

    const { orderId, amountIqd: amount, publicRef } = earlier;
    const state = await askIfPaid({ paidId: orderId, label: publicRef });
    if (state === 'paid') {
      sheet.close();
      openOrderDetail(orderId);
    }
    if (state !== 'unpaid') return undefined;
    const wish = await askAboutUnpaidOrder(earlier);
    if (isOver()) return undefined;
    if (wish === 'pay') {
      sheet.close();
      await resumeUnpaidOrder(orderId, sheet.method, { amount, publicRef });
    } else if (wish === 'cancel' && (await cancelEarlierUnpaidOrder(orderId))) {
      return isOver() ? undefined : placeUnlessUnpaid(send, sheet);
    }
    return undefined;
  }
}

import { tipPaidId } from '@/checkout/begunPayments';
import { usePaySheet } from '@/checkout/usePaySheet';
import { api, bodyOf } from '@/core/api/client';
import { servicesApi } from '@/core/api/servicesApi';
import { useServerRead } from '@/core/reads/serverRead';
import type { ServiceOrder } from '@/core/records/orders';
import { asciiDigitsOnly, formatCount, t } from '@/core/words';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { parseIqdAmount } from '@/ui/money';
import { useSilentAction } from '@/ui/useAction';
import { reloadOrder } from './orderRead';
import {
  MIN_TIP_IQD,
  maxTipForOrder,
  type TipFeeInfo,
  type TipProblem,
  validateTipAmount,
} from './tipRules';

/** Null until it is known. */
export function useTipFee(): TipFeeInfo | null {
  const ask = () => bodyOf(api.get<TipFeeInfo>('/payments/tip-fee'));
  return useServerRead('tip-fee', { ask }).value ?? null;
}

export const TIP_DIGITS_MAX = 9;

type TipForm = { preset: number | null; custom: string };

/** `onPaying`: the payment page is open. Without one the sheet stays as it is. */
export function useTipForm(order: ServiceOrder, visible: boolean, onPaying: () => void) {
  const { form, change, discard } = useKeptForm<TipForm>(`tip:${order.id}`, {
    preset: null,
    custom: '',
  });
  const pay = usePaySheet(visible, 'tip');
  const { busy, error, setError, run } = useSilentAction();
  const amount = parseIqdAmount(form.custom) ?? form.preset ?? 0;

  const write = (news: TipForm) => {
    change(news);
    setError(null);
  };

  const send = async () => {
    const problem = validateTipAmount(amount, order.price_paid);
    if (problem) return setError(amountErrorText(problem, order.price_paid));
    const purchase = {
      paidId: tipPaidId(order.id),
      amount,
      label: t('إكرامية', 'Tip'),
      subject: { kind: 'order', id: order.id },
    } as const;
    const askForPage = async () => {
      const tip = await servicesApi.createOrderTip(order.id, amount, pay.method);
      return { ...tip, ref: `tip-${tip.id}` };
    };
    const sent = await run(async () => {
      if (!(await pay.goToPage(purchase, askForPage))) return;
      discard();
      onPaying();
    });
    // It may have been refused for what the page does not know yet.
    if (!sent) reloadOrder(order.id);
  };

  return {
    amount,
    custom: form.custom,
    /** The preset that counts. */
    preset: form.custom ? null : form.preset,
    choose: (preset: number) => write({ preset, custom: '' }),
    type: (typed: string) =>
      write({ preset: null, custom: asciiDigitsOnly(typed).slice(0, TIP_DIGITS_MAX) }),
    picker: pay.picker,
    canSend: pay.ready && amount >= MIN_TIP_IQD,
    busy,
    error,
    send,
  };
}

function amountErrorText(problem: TipProblem, orderPrice: number): string {
  if (problem === 'below_min') {
    const min = formatCount(MIN_TIP_IQD);
    return t(`الحدّ الأدنى للإكرامية ${min} د.ع.`, `Minimum tip is ${min} IQD.`);
  }
  if (problem === 'above_max') {
    const max = formatCount(maxTipForOrder(orderPrice));
    return t(
      `الحدّ الأقصى ${max} د.ع (١٠ أضعاف قيمة الطلب).`,
      `Maximum tip is ${max} IQD (10× the order amount).`,
    );
  }
  return t('يرجى إدخال مبلغ صحيح.', 'Please enter a valid amount.');
}

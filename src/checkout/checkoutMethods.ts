import { numberFormat } from '@/core/words';

/** The smallest amount of any payment, in whole dinars. */
export const MIN_PAYMENT_IQD = 5000;

/** In the order in which they are offered. */
export const CHECKOUT_METHOD_ORDER = ['qi_card', 'zain_cash', 'switch', 'fib'] as const;
export type CheckoutMethod = (typeof CHECKOUT_METHOD_ORDER)[number];

/** What a pay sheet holds until it knows what the server accepts. */
export const DEFAULT_CHECKOUT_PROVIDER: CheckoutMethod = 'qi_card';

/** Which methods the server accepts at this moment. */
export type AvailableMethods = Record<CheckoutMethod, boolean>;

const NAMES: Record<Exclude<CheckoutMethod, 'fib'>, { ar: string; en: string }> = {
  qi_card: { ar: 'كي كارد', en: 'Qi Card' },
  zain_cash: { ar: 'زين كاش', en: 'Zain Cash' },
  switch: { ar: 'بطاقات فيزا / ماستركارد', en: 'Visa / Mastercard' },
};
type NamedMethod = keyof typeof NAMES;

/** The accepted methods that running text names. */
export function acceptedCheckoutMethods(available?: AvailableMethods): NamedMethod[] {
  return CHECKOUT_METHOD_ORDER.filter(
    (method): method is NamedMethod => method !== 'fib' && available?.[method] === true,
  );
}

/** What a pay sheet chooses by itself. */
export function defaultCheckoutMethod(available?: AvailableMethods): CheckoutMethod | undefined {
  return CHECKOUT_METHOD_ORDER.find((method) => available?.[method] === true);
}

/**
 * What a pay sheet holds now that the server accepts these: the buyer's own choice for as long as it
 * works, else the first that does.
 */
export function settledMethod(
  method: CheckoutMethod,
  isPicked: boolean,
  available: AvailableMethods,
): CheckoutMethod {
  if (isPicked && available[method]) return method;
  return defaultCheckoutMethod(available) ?? method;
}

export function checkoutMethodsPhrase(
  available: AvailableMethods | undefined,
  arabic: boolean,
): string {
  const names = acceptedCheckoutMethods(available).map((method) => NAMES[method]);
  if (names.length === 0) {
    return arabic ? 'وسائل الدفع المعروضة عند الدفع' : 'the methods shown at checkout';
  }
  if (arabic) return names.map(({ ar }) => ar).join(' أو ');
  const last = names.at(-1)?.en ?? '';
  const others = names.slice(0, -1).map(({ en }) => en);
  return others.length > 0 ? `${others.join(', ')} or ${last}` : last;
}

/** What happens when a buyer pays, with the methods that they can pay by. */
export function payStepDetail(available?: AvailableMethods): { ar: string; en: string } {
  return {
    ar: `اختر الأساسي أو القياسي أو المميز. ادفع عبر ${checkoutMethodsPhrase(available, true)} — تُحفظ الأموال في ضمان آمن ولا تذهب للبائع مباشرة.`,
    en: `Pick Basic, Standard, or Premium. Pay with ${checkoutMethodsPhrase(available, false)} — funds go into secure escrow, not to the seller directly.`,
  };
}

export function minPaymentLabel(arabic: boolean): string {
  const amount = numberFormat(arabic).format(MIN_PAYMENT_IQD);
  return arabic ? `الحد الأدنى ${amount} د.ع` : `Minimum ${amount} IQD`;
}

import { MIN_PAYMENT_IQD } from '@/checkout/checkoutMethods';
import { numberFormat } from '@/core/words';

export const TIP_PRESETS = [5000, 10_000, 25_000] as const;
export const MIN_TIP_IQD: number = MIN_PAYMENT_IQD;
export const MAX_TIP_IQD = 10_000_000;
/** How many times the order's price a tip may be. */
const PRICE_FACTOR = 10;

export type TipFeeInfo = { fee_applies: boolean; fee_percent: number };
export type TipProblem = 'empty' | 'below_min' | 'above_max';

export function maxTipForOrder(orderPrice: number): number {
  return Math.min(MAX_TIP_IQD, Math.floor(orderPrice * PRICE_FACTOR));
}

export function validateTipAmount(amount: number, orderPrice: number): TipProblem | null {
  if (!Number.isInteger(amount) || amount <= 0) return 'empty';
  if (amount < MIN_TIP_IQD) return 'below_min';
  return amount > maxTipForOrder(orderPrice) ? 'above_max' : null;
}

export function tipSplit(amount: number, feePercent: number): { fee: number; seller: number } {
  const whole = Number.isFinite(amount) && amount > 0 ? amount : 0;
  if (!whole || !(feePercent > 0)) return { fee: 0, seller: Math.floor(whole) };
  const fee = Math.round((whole * feePercent) / 100);
  return { fee, seller: whole - fee };
}

/** Where the tip goes, and how much of it. */
export function tipFeeIntro(
  feeInfo: TipFeeInfo | null,
  amount: number,
  sellerName: string,
  ar: boolean,
  formatNumber: (value: number) => string,
): string {
  if (!feeInfo) {
    return ar ? `تذهب إكراميتك إلى ${sellerName}.` : `Your tip goes to ${sellerName}.`;
  }
  const { fee_applies: applies, fee_percent: percent } = feeInfo;
  if (!applies || !(percent > 0)) {
    return ar
      ? `يذهب ١٠٠٪ من إكراميتك إلى ${sellerName}. نوفيل لا يأخذ أي عمولة على الإكراميات.`
      : `100% of your tip goes to ${sellerName}. Nuvel takes no fee on tips.`;
  }
  const general = ar
    ? `تذهب إكراميتك إلى ${sellerName} بعد خصم عمولة المنصة ${numberFormat(true).format(percent)}٪`
    : `Your tip goes to ${sellerName} minus Nuvel's ${percent}% platform fee`;
  if (!(amount > 0)) return `${general}.`;
  const split = tipSplit(amount, percent);
  const [seller, fee] = [formatNumber(split.seller), formatNumber(split.fee)];
  return ar
    ? `${general}: يستلم ${seller} د.ع (العمولة ${fee} د.ع).`
    : `${general}: they receive ${seller} IQD (fee ${fee} IQD).`;
}

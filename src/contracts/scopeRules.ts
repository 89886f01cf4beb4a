import { MIN_PAYMENT_IQD } from '@/checkout/checkoutMethods';
import type { ScopeChange } from '@/core/records/projects';
import { formatIqd, PLATFORM_FEE_PERCENT } from '@/ui/money';

export const MIN_SCOPE_IQD = MIN_PAYMENT_IQD;
export const MAX_CONTRACT_TOTAL_IQD = 99_999_999;
/** So many of the seller's proposals may wait at a time. */
export const MAX_PENDING_SCOPE = 3;
/** Characters, without the blanks around. */
export const MIN_SCOPE_TITLE_CHARS = 3;

export const pendingScope = <T extends Pick<ScopeChange, 'status'>>(changes: readonly T[]): T[] =>
  changes.filter(({ status }) => status === 'pending');

/** Why extra work can't cost that much; an empty field is no error. */
export function scopeAmountError(amount: number, total: number, ar: boolean): string | null {
  if (amount === 0) return null;
  if (amount < MIN_SCOPE_IQD) {
    const min = formatIqd(MIN_SCOPE_IQD, ar);
    return ar ? `الحد الأدنى للمرحلة ${min}.` : `The minimum for a milestone is ${min}.`;
  }
  if (total + amount <= MAX_CONTRACT_TOTAL_IQD) return null;
  return ar ? 'سيتجاوز إجمالي العقد الحد المسموح.' : 'The contract total would go over the limit.';
}

const STATUS: Record<string, { ar: string; en: string }> = {
  pending: { ar: 'بانتظار رد المشتري', en: 'Waiting for the buyer' },
  accepted: { ar: 'مقبولة', en: 'Accepted' },
  declined: { ar: 'مرفوضة', en: 'Declined' },
  withdrawn: { ar: 'سحبها البائع', en: 'Withdrawn by the seller' },
};
const ADDED_BY_BUYER = { ar: 'أضافها المشتري', en: 'Added by the buyer' };

export function scopeStatusLabel(
  { status, proposed_by_role: by }: Pick<ScopeChange, 'status' | 'proposed_by_role'>,
  ar: boolean,
): string {
  const words = status === 'accepted' && by === 'client' ? ADDED_BY_BUYER : STATUS[status];
  return words ? words[ar ? 'ar' : 'en'] : status;
}

/** What is left of an amount after the fee, which takes the odd half dinar. */
export const sellerReceives = (amount: number, feePercent: number = PLATFORM_FEE_PERCENT): number =>
  amount - Math.round((amount * feePercent) / 100);

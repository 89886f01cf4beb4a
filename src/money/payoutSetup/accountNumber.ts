import type { PaidProvider } from '@/core/api/paymentsApi';
import type { PayoutRules } from '@/core/records/money';
import { toAsciiDigits } from '@/core/words';
import { formatCount, MINIMUM_PAYOUT_IQD } from '@/ui/money';
import { formQiCardTarget, type PayoutForm, type SavedPayoutDetails } from './payoutForm';

/** The number of a Qi Card account, which people take for the long one on the card's face. */

/** Until the server has told its own. */
export const DEFAULT_PAYOUT_RULES: PayoutRules = {
  qicard_account_number_min_digits: 10,
  qicard_account_number_max_digits: 12,
  qicard_account_number_lengths: [10, 12],
  destination_hold_hours: 48,
  change_link_ttl_hours: 24,
  minimum_payout_iqd: MINIMUM_PAYOUT_IQD,
};

/** How many digits a card number has, whichever card it is. */
const CARD_NUMBER_DIGITS = { least: 13, most: 19 };

export const cleanAccountNumber = (typed: string) => toAsciiDigits(typed).replace(/[\s-]+/g, '');

function limitsOf(rules: PayoutRules) {
  return {
    fewest: rules.qicard_account_number_min_digits,
    most: rules.qicard_account_number_max_digits,
    lengths: rules.qicard_account_number_lengths ?? [],
  };
}

/** "10 or 12"; the Arabic one ends with its noun, "10 أو 12 رقماً". */
export function accountNumberSpan(rules: PayoutRules, ar = false): string {
  const { fewest, most, lengths } = limitsOf(rules);
  const range = fewest === most ? String(most) : `${fewest}–${most}`;
  const span = lengths.length > 0 ? lengths.join(ar ? ' أو ' : ' or ') : range;
  if (!ar) return span;
  const last = lengths.at(-1) ?? most;
  return `${span} ${last >= 3 && last <= 10 ? 'أرقام' : 'رقماً'}`;
}

export function qicardAccountNumberError(
  typed: string,
  rules: PayoutRules,
  ar: boolean,
): string | null {
  const number = cleanAccountNumber(typed);
  if (!number) return null;
  if (/[^0-9]/.test(number)) {
    return ar
      ? 'رقم حساب كي كارد يجب أن يحتوي على أرقام فقط.'
      : 'The Qi Card account number must contain digits only.';
  }
  const { fewest, most, lengths } = limitsOf(rules);
  const count = number.length;
  const span = accountNumberSpan(rules, ar);
  const { least, most: longest } = CARD_NUMBER_DIGITS;
  if (count >= least && count <= longest && count > most) {
    return ar
      ? `يبدو أن هذا رقم البطاقة المطبوع على وجهها (ماستركارد). أدخل رقم الحساب المكوّن من ${span}، مطبوع على البطاقة (على وجهها أو ظهرها) وموجود في تطبيق كي كارد.`
      : `This looks like the card number printed on the card (Mastercard). Enter the ${span}-digit account number, printed on the card (front or back) and shown in the Qi Card app.`;
  }
  const fits =
    count >= fewest && count <= most && (lengths.length === 0 || lengths.includes(count));
  if (fits) return null;
  return ar
    ? `رقم حساب كي كارد يتكوّن من ${span} (أدخلت ${formatCount(count, true)}).`
    : `A Qi Card account number has ${span} digits (you entered ${count}).`;
}

/** The saved number is not tested again: the account itself tells when it no longer fits. */
export function newAccountNumberError(
  provider: PaidProvider,
  form: PayoutForm,
  saved: SavedPayoutDetails,
  rules: PayoutRules,
  ar: boolean,
): string | null {
  if (provider !== 'qi_card' || formQiCardTarget(form) !== 'card_account') return null;
  const number = cleanAccountNumber(form.qiCardAccountNumber);
  if (!number || number === saved.accountNumber) return null;
  return qicardAccountNumberError(number, rules, ar);
}

import { baghdadFormat } from '@/core/dates';
import { asciiDigitsOnly, ltrIsolate, numberFormat, toAsciiDigits } from '@/core/words';

/** What the platform takes of a price. */
export const PLATFORM_FEE_PERCENT = 10;
/** How long card earnings wait after release; the server's own figure wins where it sends one. */
export const CARD_CLEARANCE_DAYS = 7;
export const MINIMUM_PAYOUT_IQD = 10_000;

/** Below this price the fee sentence says nothing: no service may cost less. */
const NET_HINT_FLOOR_IQD = 5000;

type Amount = number | null | undefined;

// ---- Amounts ----

const currency = (ar: boolean) => (ar ? 'د.ع' : 'IQD');

/** A count in the digits of the asked language; what is not a number counts as 0. */
export function formatCount(count: Amount, ar: boolean): string {
  return numberFormat(ar).format(Number.isFinite(count) ? (count as number) : 0);
}

export function formatIqd(amount: Amount, ar: boolean): string {
  return `${formatCount(amount, ar)} ${currency(ar)}`;
}

/** A text in which no amount is torn from its currency. */
export const wholeAmounts = (words: string) => words.replace(/ (?=د\.ع|IQD)/g, '\u00A0');

export type AmountSign = '+' | '-' | '';

/** The sign stays at the left of the digits, also inside right-to-left text. */
export function formatSignedIqd(sign: AmountSign, amount: Amount, ar: boolean): string {
  if (!sign) return formatIqd(amount, ar);
  const signed = sign + formatCount(amount, ar);
  return `${ar ? ltrIsolate(signed) : signed} ${currency(ar)}`;
}

// ---- Typed amounts ----

/** The digits of a typed amount as whole dinars; a decimal point is dropped like a separator. */
export function parseIqdAmount(text: string): number | null {
  const digits = asciiDigitsOnly(text);
  const amount = Number(digits);
  return digits && Number.isFinite(amount) ? amount : null;
}

/**
 * Whether a typed text is a whole amount. Money fields ask this before they take what
 * `parseIqdAmount` reads: "12.50" and "12,50" would otherwise be sent as 1250. An empty text is
 * none, so an optional field asks only when something was typed.
 */
export function isValidIqdEntry(text: string): boolean {
  return parseIqdAmount(text) !== null && !/[.,٫،٬]\d{1,2}\D*$/.test(toAsciiDigits(text));
}

// ---- Platform fee ----

const ARABIC_DIGITS = '٠١٢٣٤٥٦٧٨٩';

function arabicDigits(text: string): string {
  return text.replace(/[0-9]/g, (digit) => ARABIC_DIGITS[Number(digit)] ?? digit);
}

export function feePercentText(ar: boolean, percent: number = PLATFORM_FEE_PERCENT): string {
  return ar ? `${arabicDigits(String(percent))}٪` : `${percent}%`;
}

/** What the seller gets of a price being typed; null while it is too low to be one. */
export function netEarningsHint(priceText: string, ar: boolean): string | null {
  const price = parseIqdAmount(priceText);
  if (price === null || price < NET_HINT_FLOOR_IQD) return null;
  const net = Math.floor(price - Math.round((price * PLATFORM_FEE_PERCENT) / 100));
  return ar
    ? `تستلم ${formatIqd(net, true)} بعد عمولة المنصة (${formatCount(PLATFORM_FEE_PERCENT, true)}٪).`
    : `You receive ${formatIqd(net, false)} after the ${PLATFORM_FEE_PERCENT}% platform fee.`;
}

// ---- Payouts and card clearance ----

export function minimumPayoutText(ar: boolean, amount: number = MINIMUM_PAYOUT_IQD): string {
  const grouped = String(Math.round(amount)).replace(/\B(?=(\d{3})+$)/g, ',');
  const digits = ar ? arabicDigits(grouped).replaceAll(',', '٬') : grouped;
  return `${digits} ${currency(ar)}`;
}

export function clearanceDaysText(ar: boolean, days: number = CARD_CLEARANCE_DAYS): string {
  if (!ar) return days === 1 ? '1 day' : `${days} days`;
  if (days === 1) return 'يوم واحد';
  if (days === 2) return 'يومين';
  return `${arabicDigits(String(days))} ${days >= 3 && days <= 10 ? 'أيام' : 'يوماً'}`;
}

/** Day and month of an instant as Baghdad's calendar has them, wherever the phone is. */
export const clearingDateLabel = (iso: string | null | undefined, ar: boolean): string | null =>
  clearingDate(iso, ar) || null;
const clearingDate = baghdadFormat({ day: 'numeric', month: 'long' }, 'en-GB');

export function clearingLine(dateLabel: string | null | undefined, ar: boolean): string {
  if (!dateLabel) {
    return ar ? 'أرباح بطاقة تنتظر انتهاء مدة التسوية' : 'Card earnings waiting to clear';
  }
  return `${ar ? 'تُتاح للسحب ابتداءً من' : 'Withdrawable from'} ${dateLabel}`;
}

/** Why a balance cannot be paid out yet; null once it reaches the minimum. */
export function minimumShortfallNote(
  available: number,
  clearing: number,
  minimum: number,
  ar: boolean,
  money: (amount: number) => string,
): string | null {
  const coming = Math.max(0, Math.floor(clearing));
  // What is coming pays a debt first: it must not be promised twice.
  const ready = coming > 0 ? Math.floor(available) : Math.max(0, Math.floor(available));
  if (ready >= minimum) return null;
  const rule = ar
    ? `الحد الأدنى للسحب ${money(minimum)}.`
    : `The minimum withdrawal is ${money(minimum)}.`;
  const missing = money(minimum - ready - coming);
  if (coming === 0) {
    return ar
      ? `${rule} ينقصك ${missing} من الأرباح.`
      : `${rule} You need ${missing} more in earnings.`;
  }
  if (ready + coming >= minimum) {
    return ar
      ? `${rule} ستبلغه حين تنتهي تسوية أرباح البطاقة.`
      : `${rule} You will reach it once your card earnings clear.`;
  }
  return ar
    ? `${rule} حتى بعد انتهاء التسوية ينقصك ${missing}.`
    : `${rule} Even after clearing you need ${missing} more.`;
}

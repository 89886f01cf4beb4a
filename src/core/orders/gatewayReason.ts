/** A term on its own, not inside a longer word or code. */
const whole = (term: string) => `(?<![a-z0-9_])${term}(?![a-z0-9_])`;

/** Staff write so of paid orders, too: it tells nothing of a payment. */
const CALLED_OFF = /cancel|abort|closed|ألغ/i;

const GATEWAY_RULES: readonly (readonly [test: RegExp, arabic: string, english: string])[] = [
  [
    /^Visa\/Mastercard payment cancelled/i,
    'أُلغي الدفع بفيزا / ماستركارد',
    'The Visa / Mastercard payment was cancelled',
  ],
  [
    /^Visa\/Mastercard payment declined/i,
    'رفض بنك البطاقة الدفع (فيزا / ماستركارد)',
    "The card's bank declined the Visa / Mastercard payment",
  ],
  [
    /^Visa\/Mastercard payment not completed/i,
    'لم يكتمل الدفع بفيزا / ماستركارد',
    'The Visa / Mastercard payment was not completed',
  ],
  [
    new RegExp(`${whole('E7')}|insufficient|not enough|balance|رصيد`, 'i'),
    'رصيد المحفظة غير كافٍ',
    'Not enough balance in the wallet',
  ],
  [
    /otp|verification code|sms|رمز التحقق/i,
    'رمز التحقق (SMS) غير صحيح أو لم يُدخل في الوقت',
    'The SMS verification code was wrong or not entered in time',
  ],
  [
    new RegExp(`${whole('pin')}|password|credential|locked|blocked`, 'i'),
    'الرمز السري (PIN) غير صحيح أو المحفظة مقفلة',
    'Wrong PIN, or the wallet is locked',
  ],
  [/expir|timeout|timed out|انتهت/i, 'انتهت مهلة صفحة الدفع', 'The payment page expired'],
  [
    CALLED_OFF,
    'أُلغي الدفع أو أُغلقت صفحة الدفع',
    'The payment was cancelled or the page was closed',
  ],
  [
    /declin|reject|refus|denied/i,
    'رفضت بوابة الدفع العملية',
    'The payment provider declined the payment',
  ],
  [
    /wallet.*(?:not|invalid|exist)|invalid.*(?:wallet|msisdn|number)|msisdn/i,
    'رقم المحفظة غير صحيح أو غير مفعّل',
    'The wallet number is wrong or not active',
  ],
];
/** A provider's error code is worth telling to support; its free text is not for people. */
const BARE_CODE = /^[\w-]{1,32}$/;

/** What a payment provider says, in plain words. */
export function friendlyGatewayReason(raw: string | null | undefined, ar: boolean): string {
  const message = (raw ?? '').trim();
  if (!message) return '';
  const rule = GATEWAY_RULES.find(([test]) => test.test(message));
  if (rule) return ar ? rule[1] : rule[2];
  const general = ar
    ? 'لم تكتمل العملية لدى بوابة الدفع'
    : 'The payment did not complete at the gateway';
  return BARE_CODE.test(message) ? `${general} (${message})` : general;
}

/** The server's own reasons for calling off an order that was paid for. */
const WAS_PAID =
  /^(Buyer self-cancel|Late delivery cancel|Auto-cancel: no requirements|Mutually cancelled|Cancelled & refunded|Dispute resolved)|bank reversed the card payment/i;
const NEVER_PAID =
  /^(Cancelled by buyer before payment|Payment was not completed before checkout expired)/i;

/** What the reason for calling off an order tells of its payment; null for nothing. */
export function wasPaidFor(reason: string | null | undefined): boolean | null {
  const text = (reason ?? '').trim();
  if (WAS_PAID.test(text)) return true;
  const rule = GATEWAY_RULES.find(([test]) => test.test(text));
  return NEVER_PAID.test(text) || (rule && rule[0] !== CALLED_OFF) ? false : null;
}

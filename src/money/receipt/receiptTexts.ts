import { SITE_HOST, SITE_ORIGIN } from '@/core/config';
import type { Receipt } from '@/core/records/money';
import { bidiIsolate, readsAgainstUi } from '@/core/words';
import { arDays, baghdadDateTime, enDays } from '@/ui/baghdadTime';
import { formatIqd } from '@/ui/money';

/** All that a receipt says, on the screen and as a text to be shared. */

export type ReceiptRow = { key: string; label: string; value: string };
type PaidFor = Partial<Receipt['paid_for']> | null | undefined;
type Label = readonly [arabic: string, english: string];

const isRefund = ({ kind }: Receipt) => kind === 'refund';

export function receiptTitle(receipt: Receipt, ar: boolean): string {
  if (isRefund(receipt)) return ar ? 'إيصال استرداد' : 'Refund receipt';
  return ar ? 'إيصال دفع' : 'Payment receipt';
}

export function receiptDate(date: string, ar: boolean): string {
  const instant = new Date(date);
  if (Number.isNaN(instant.getTime())) return date;
  try {
    return instant.toLocaleString(ar ? 'ar-IQ' : 'en-GB');
  } catch {
    return date;
  }
}

// ---- What was paid for ----

const KINDS: Record<Receipt['paid_for']['kind'], Label> = {
  order: ['طلب خدمة', 'Service order'],
  milestone: ['مرحلة مشروع', 'Project milestone'],
  tip: ['إكرامية', 'Tip'],
  promotion: ['ترويج خدمة', 'Service promotion'],
};

const kindOf = (paidFor: PaidFor) =>
  paidFor?.kind && Object.hasOwn(KINDS, paidFor.kind) ? paidFor.kind : 'order';

function kindName(paidFor: PaidFor, ar: boolean): string {
  const days = paidFor?.duration_days;
  if (kindOf(paidFor) !== 'promotion' || !days) return KINDS[kindOf(paidFor)][ar ? 0 : 1];
  return ar ? `ظهور مميّز: ${arDays(days)}` : `Featured placement: ${enDays(days)}`;
}

/** When a promoted service stands in front, in Baghdad's time. */
function promotionWindow(paidFor: PaidFor, ar: boolean): string | null {
  const { starts_at, ends_at, paused } = paidFor ?? {};
  if (kindOf(paidFor) !== 'promotion' || !starts_at || !ends_at) return null;
  if (paused) {
    return ar ? 'تبدأ عندما تعود الخدمة منشورة' : 'Starts when the service is live again';
  }
  const span = `${baghdadDateTime(starts_at, ar)} – ${baghdadDateTime(ends_at, ar)}`;
  return `${span} ${ar ? 'بتوقيت بغداد' : 'Baghdad time'}`;
}

/** A title in the other script has a line of its own, so that neither stands inside the other. */
export function paidForText(paidFor: PaidFor, ar: boolean): string {
  const { title, ref } = paidFor ?? {};
  const isForeign = readsAgainstUi(title, ar);
  const inline = title && !isForeign ? `${ar ? '،' : ','} ${bidiIsolate(title)}` : '';
  const named = kindName(paidFor, ar) + inline + (ref ? ` (${bidiIsolate(ref)})` : '');
  return [named, isForeign && title, promotionWindow(paidFor, ar)].filter(Boolean).join('\n');
}

// ---- Rows ----

export function receiptRows(receipt: Receipt, ar: boolean): ReceiptRow[] {
  const rows: ReceiptRow[] = [];
  const add = (key: string, label: Label, value: string | null | undefined) =>
    rows.push({ key, label: label[ar ? 0 : 1], value: value ?? '' });

  add('number', ['رقم الإيصال', 'Receipt no.'], receipt.receipt_number);
  add('date', ['التاريخ', 'Date'], receiptDate(receipt.date ?? '', ar));
  add('name', ['الاسم', 'Name'], receipt.payer_name);
  add('email', ['البريد', 'Email'], receipt.payer_email);
  add('for', ['مقابل', 'For'], paidForText(receipt.paid_for, ar));
  if (receipt.method_en) {
    const label = isRefund(receipt) ? RETURNED_TO : PAID_WITH;
    add('method', label, (ar && receipt.method_ar) || receipt.method_en);
  }
  if (receipt.refund_of) add('refund_of', REFUND_OF, receipt.refund_of);
  if (!isRefund(receipt) && receipt.tip_seller_amount != null) {
    const label = tipLabel(receipt.tip_platform_fee ?? 0, ar);
    add('tip_seller', [label, label], formatIqd(receipt.tip_seller_amount, ar));
  }
  if (receipt.gateway_reference) add('gateway', GATEWAY, receipt.gateway_reference);
  return rows;
}

const PAID_WITH: Label = ['طريقة الدفع', 'Paid with'];
const RETURNED_TO: Label = ['أُعيد إلى', 'Returned to'];
const REFUND_OF: Label = ['استرداد للإيصال', 'Refund of receipt'];
const GATEWAY: Label = ['مرجع بوابة الدفع', 'Gateway reference'];

function tipLabel(fee: number, ar: boolean): string {
  if (fee <= 0) return ar ? 'يستلم البائع (بلا رسوم)' : 'Seller receives (no fee)';
  const taken = formatIqd(fee, ar);
  return ar
    ? `يستلم البائع (بعد عمولة المنصة ${taken})`
    : `Seller receives (after the platform fee of ${taken})`;
}

export function receiptTotals(receipt: Receipt, ar: boolean): ReceiptRow[] {
  const row = (key: string, label: Label, amount: number) => ({
    key,
    label: label[ar ? 0 : 1],
    value: formatIqd(amount, ar),
  });
  const amount = row('amount', ['المبلغ', 'Amount'], receipt.amount);
  return isRefund(receipt)
    ? [amount, row('total', ['المبلغ المُعاد', 'Total refunded'], receipt.total)]
    : [
        amount,
        row('fee', ['عمولة المنصة', 'Platform fee'], receipt.service_fee),
        row('total', ['الإجمالي المدفوع', 'Total paid'], receipt.total),
      ];
}

// ---- Below and around it ----

const FOOTNOTES: Record<Receipt['paid_for']['kind'] | 'refund', Label> = {
  refund: [
    'أُعيد المبلغ إلى وسيلة الدفع الأصلية. استرداد البطاقات قد يستغرق حتى ١٤ يوم عمل ليظهر لدى بنكك.',
    'The amount went back to the original payment method. Card refunds can take up to 14 business days to show at your bank.',
  ],
  tip: ['الإكرامية تُحوَّل للبائع.', 'The tip goes to the seller.'],
  promotion: ['رسوم ترويج الخدمة.', 'Service promotion fee.'],
  milestone: [
    'يحتفظ نوفيل بمبلغ المرحلة في الضمان حتى تقبل التسليم أو تنتهي مدة المراجعة.',
    "Nuvel holds a milestone's payment in escrow until you accept the delivery or the review period ends.",
  ],
  order: [
    'يحتفظ نوفيل بمبلغ الطلب في الضمان حتى تقبل التسليم أو تنتهي مدة المراجعة.',
    "Nuvel holds an order's payment in escrow until you accept the delivery or the review period ends.",
  ],
};

export function receiptFootnote(receipt: Receipt, ar: boolean): string {
  const note = FOOTNOTES[isRefund(receipt) ? 'refund' : kindOf(receipt.paid_for)];
  const currency = ar ? 'المبالغ بالدينار العراقي.' : 'Amounts in Iraqi dinars.';
  return `${currency} ${note[ar ? 0 : 1]}`;
}

/** Isolates are for screens that mix scripts; elsewhere they may show as boxes. */
const ISOLATES = /[\u2068\u2069]/g;

export function receiptShareText(receipt: Receipt, ar: boolean): string {
  const rows = [...receiptRows(receipt, ar), ...receiptTotals(receipt, ar)];
  return [
    `${ar ? 'نوفيل' : 'Nuvel'}: ${receiptTitle(receipt, ar)}`,
    ...rows.map(({ label, value }) => `${label}: ${value}`),
    SITE_HOST,
  ]
    .join('\n')
    .replace(ISOLATES, '');
}

export const receiptWebUrl = (transactionId: string) =>
  `${SITE_ORIGIN}/dashboard/payments/receipt/${encodeURIComponent(transactionId)}`;

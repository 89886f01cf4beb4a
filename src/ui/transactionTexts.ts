import type { PaymentSummary, Transaction } from '@/core/records/money';
import { type AmountSign, formatCount } from './money';

type Label = readonly [arabic: string, english: string];
type LabelTable = Readonly<Record<string, Label>>;

const TYPE_LABELS: LabelTable = {
  escrow_fund: ['تمويل الضمان', 'Escrow funded'],
  escrow_release: ['دفعة محرّرة', 'Payment released'],
  escrow_refund: ['استرداد', 'Refund'],
  platform_fee: ['عمولة المنصة (مخصومة مسبقاً)', 'Platform fee (already deducted)'],
  payout: ['سحب', 'Payout'],
  tip: ['إكرامية', 'Tip'],
  promotion: ['ترويج خدمة', 'Service boost'],
  chargeback: ['استرجاع بنكي', 'Chargeback'],
  chargeback_reversal: ['إعادة مبلغ استرجاع بنكي', 'Chargeback credited back'],
  penalty: ['غرامة التعامل خارج المنصة', 'Off-platform penalty'],
  penalty_reversal: ['إعادة الغرامة', 'Penalty credited back'],
};

/** What a refund is called while it is under way and once it has arrived. */
const REFUND_LABELS: LabelTable = {
  completed: ['تم استرداد المبلغ', 'Refunded'],
  pending: ['يُعاد المبلغ', 'Refund started'],
  processing: ['يُعاد المبلغ', 'Refund started'],
};

const METHOD_LABELS: LabelTable = {
  zain_cash: ['زين كاش', 'Zain Cash'],
  switch: ['بطاقة فيزا / ماستركارد', 'Visa / Mastercard'],
  qi_card: ['كي كارد', 'Qi Card'],
  fib: ['FIB', 'FIB'],
};

const TYPES_WITH_METHOD = new Set<string>([
  'escrow_fund',
  'escrow_release',
  'tip',
  'promotion',
  'escrow_refund',
]);
const OUTGOING_TYPES = new Set<string>(['escrow_fund', 'platform_fee', 'chargeback']);

function labelIn(table: LabelTable, key: string | null | undefined, ar: boolean): string | null {
  const label = key && Object.hasOwn(table, key) ? table[key] : undefined;
  return label ? label[ar ? 0 : 1] : null;
}

// ---- Internal test balances that were written off ----

export const INTERNAL_TEST_WRITE_OFF_PREFIX = 'Internal test balance written off';
export const INTERNAL_TEST_WRITE_OFF_LABEL = {
  ar: 'تسوية رصيد تجريبي داخلي',
  en: 'Internal test balance settled',
};

export function isInternalTestWriteOff(description: string | null | undefined): boolean {
  return description?.startsWith(INTERNAL_TEST_WRITE_OFF_PREFIX) ?? false;
}

// ---- Rows of the transactions list ----

export function transactionTypeLabel(
  type: string,
  status: string | null | undefined,
  ar: boolean,
  description?: string | null,
): string {
  if (isInternalTestWriteOff(description)) {
    return ar ? INTERNAL_TEST_WRITE_OFF_LABEL.ar : INTERNAL_TEST_WRITE_OFF_LABEL.en;
  }
  const refund = type === 'escrow_refund' ? labelIn(REFUND_LABELS, status, ar) : null;
  return refund ?? labelIn(TYPE_LABELS, type, ar) ?? type;
}

/** A payment method by its name; null for one that this version doesn't know. */
export function paymentMethodName(provider: string | null | undefined, ar: boolean): string | null {
  return labelIn(METHOD_LABELS, provider, ar);
}

/** How a transaction was paid; null where the method says nothing to the reader. */
export function txMethodLabel(
  transaction: { transaction_type: string; provider?: string | null },
  ar: boolean,
): string | null {
  if (!TYPES_WITH_METHOD.has(transaction.transaction_type)) return null;
  return paymentMethodName(transaction.provider, ar);
}

const FEE_DESCRIPTION = /^Platform fee \(([\d.]+)%\)$/;

const PHRASES_IN_ARABIC = [
  ['Service order: ', 'طلب خدمة: '],
  ['Nuvel escrow for milestone: ', 'ضمان مرحلة: '],
  ['Nuvel escrow funding ', 'تمويل ضمان '],
  ['Nuvel payment ', 'دفعة نوفيل '],
] as const;

/** The server describes transactions in English; what it is known to say is said in Arabic too. */
export function transactionDescription(
  description: string | null | undefined,
  ar: boolean,
): string | null {
  if (!description) return null;
  const percent = Number(description.match(FEE_DESCRIPTION)?.[1] ?? Number.NaN);
  if (Number.isFinite(percent)) {
    return ar ? `عمولة المنصة (${formatCount(percent, true)}٪)` : `Platform fee (${percent}%)`;
  }
  if (!ar) return description;
  if (description === 'Payment released to seller balance') return 'حُرِّرت الدفعة إلى أرباح البائع';
  if (isInternalTestWriteOff(description)) {
    return 'شُطبت أرباح طلبات تجريبية داخلية سبقت تشغيل الدفع ببطاقة كي كارد (قرار إدارة نوفيل).';
  }
  for (const [english, arabic] of PHRASES_IN_ARABIC) {
    if (description.startsWith(english)) return arabic + description.slice(english.length);
  }
  return description;
}

/** The words that lead to a title, and the title; null when there is none. */
export function titledDescription(description: string): [lead: string, title: string] | null {
  const lead = PHRASES_IN_ARABIC.flat().find((phrase) => description.startsWith(phrase));
  return lead ? [lead, description.slice(lead.length)] : null;
}

// ---- Signs and sides ----

type Movement = {
  transaction_type: string;
  direction?: Transaction['direction'] | null;
};

export function txSign(type: string): AmountSign {
  return OUTGOING_TYPES.has(type) ? '-' : '+';
}

/** Held money has no sign: it has neither come nor gone. */
export function txDisplaySign(transaction: Movement): AmountSign {
  switch (transaction.direction) {
    case 'in':
      return '+';
    case 'out':
      return '-';
    case 'held':
      return '';
    default:
      return txSign(transaction.transaction_type);
  }
}

export type TransactionSide = 'buyer' | 'seller';

/** In which role the person took part; null when the server did not say. */
export function txSide({ transaction_type, direction }: Movement): TransactionSide | null {
  if (!direction) return null;
  switch (transaction_type) {
    case 'escrow_fund':
    case 'tip':
    case 'escrow_release':
      return direction === 'out' ? 'buyer' : 'seller';
    case 'escrow_refund':
      return direction === 'in' ? 'buyer' : 'seller';
    default:
      return 'seller';
  }
}

export function sideForMode(mode: string | null | undefined): TransactionSide {
  return mode === 'freelancer' ? 'seller' : 'buyer';
}

export function rowsForSide<T extends Movement>(rows: readonly T[], side: TransactionSide): T[] {
  return rows.filter((row) => {
    const own = txSide(row);
    return own === null || own === side;
  });
}

// ---- Earnings summary ----

export type KpiCard = {
  key:
    | 'available'
    | 'clearing'
    | 'pending_payout'
    | 'in_escrow'
    | 'total_earned'
    | 'platform_fees'
    | 'total_spent'
    | 'tx_count'
    | 'refunded';
  value: number;
  color: 'success' | 'neutral' | 'warning' | 'brand' | 'danger';
  /** A count and not an amount of money. */
  isCount?: boolean;
};

export function selectKpiCards(
  mode: string | null | undefined,
  summary: PaymentSummary,
): KpiCard[] {
  if (sideForMode(mode) === 'seller') {
    const clearing = summary.clearing_balance ?? 0;
    return [
      { key: 'available', value: summary.available_balance ?? 0, color: 'success' },
      ...(clearing > 0 ? [{ key: 'clearing', value: clearing, color: 'neutral' } as const] : []),
      { key: 'pending_payout', value: summary.pending_payout, color: 'warning' },
      {
        key: 'in_escrow',
        value: summary.pending_escrow_seller ?? summary.pending_escrow,
        color: 'brand',
      },
      { key: 'total_earned', value: summary.total_earned, color: 'neutral' },
      { key: 'platform_fees', value: summary.total_platform_fees, color: 'warning' },
    ];
  }
  return [
    { key: 'total_spent', value: summary.total_spent, color: 'danger' },
    {
      key: 'in_escrow',
      value: summary.pending_escrow_buyer ?? summary.pending_escrow,
      color: 'brand',
    },
    {
      key: 'tx_count',
      value: summary.transaction_count_buyer ?? summary.transaction_count,
      color: 'neutral',
      isCount: true,
    },
    ...(summary.total_refunded > 0
      ? [{ key: 'refunded', value: summary.total_refunded, color: 'success' } as const]
      : []),
  ];
}

import { ORDER_REVIEW } from '@/core/orders/reviewTime';
import type { OrderStatus } from '@/core/records/orders';
import { AR_UNITS, arabicCount } from '@/core/words';
import {
  CARD_CLEARANCE_DAYS,
  clearingDateLabel,
  formatIqd,
  MINIMUM_PAYOUT_IQD,
  PLATFORM_FEE_PERCENT,
} from '@/ui/money';

const DAY_MS = 86_400_000;

type SellerEscrowState = 'unpaid' | 'held' | 'frozen' | 'released' | 'cancelled';

const ESCROW_STATES: Partial<Record<OrderStatus, SellerEscrowState>> = {
  pending: 'unpaid',
  disputed: 'frozen',
  completed: 'released',
  cancelled: 'cancelled',
};

export function sellerOrderMoney(
  price: number,
  feePercent: number = PLATFORM_FEE_PERCENT,
): { fee: number; net: number } {
  const paid = Number.isFinite(price) ? price : 0;
  const fee = Math.round((paid * feePercent) / 100);
  return { fee, net: paid - fee };
}

export function sellerEscrowState(status: OrderStatus): SellerEscrowState {
  return ESCROW_STATES[status] ?? 'held';
}

export function cardWithdrawableAt(
  completedAt: string | null | undefined,
  days: number = CARD_CLEARANCE_DAYS,
): string | null {
  const released = Date.parse(completedAt ?? '');
  return Number.isNaN(released) ? null : new Date(released + days * DAY_MS).toISOString();
}

type EscrowFacts = {
  completedAt?: string | null;
  clearanceDays?: number;
  minimum?: number;
  /** Staff look at the order: nothing is released by itself meanwhile. */
  underReview?: boolean;
  /** A dispute ended with a share for each side. */
  split?: boolean;
};

export function sellerEscrowText(
  state: SellerEscrowState,
  ar: boolean,
  facts: EscrowFacts = {},
): string {
  switch (state) {
    case 'unpaid':
      return ar ? 'لم يدفع المشتري بعد.' : "The buyer hasn't paid yet.";
    case 'held':
      return heldText(ar, facts.underReview === true);
    case 'frozen':
      return ar
        ? 'المبلغ محفوظ في الضمان حتى يُحسم النزاع.'
        : 'Held in escrow until the dispute is resolved.';
    case 'released':
      return releasedText(ar, facts);
    case 'cancelled':
      return ar ? 'أُلغي الطلب. لا يوجد مبلغ لاستلامه.' : 'Order cancelled. Nothing to receive.';
  }
}

function heldText(ar: boolean, underReview: boolean): string {
  const automatic = ar
    ? ` (أو تلقائياً بعد ${ORDER_REVIEW.ar} من التسليم دون طلب تعديل)`
    : ` (or automatically ${ORDER_REVIEW.en} after delivery with no revision request)`;
  const until = ar
    ? 'المبلغ محفوظ في الضمان لدى نوفيل حتى يقبل المشتري التسليم'
    : 'Held in escrow by Nuvel until the buyer accepts the delivery';
  return `${until}${underReview ? '' : automatic}.`;
}

function releasedText(ar: boolean, { completedAt, split = false, ...facts }: EscrowFacts): string {
  const { clearanceDays = CARD_CLEARANCE_DAYS, minimum = MINIMUM_PAYOUT_IQD } = facts;
  const date = clearingDateLabel(cardWithdrawableAt(completedAt, clearanceDays), ar);
  const amount = formatIqd(minimum, ar);
  if (ar) {
    const from = date
      ? `ابتداءً من ${date}`
      : `بعد ${arabicCount(clearanceDays, AR_UNITS.day)} من التحرير`;
    return [
      split ? 'حُرّرت حصتك من المبلغ إلى أرباحك.' : 'حُرّر المبلغ إلى أرباحك.',
      `إن دفع المشتري بالبطاقة تُتاح هذه الأرباح للسحب ${from}، وإلا فهي متاحة فوراً.`,
      `الحد الأدنى للسحب ${amount}.`,
      'اطلب السحب من شاشة «الأرباح والمدفوعات».',
    ].join(' ');
  }
  const from = date
    ? `from ${date}`
    : `${clearanceDays} ${clearanceDays === 1 ? 'day' : 'days'} after release`;
  return [
    split
      ? 'Your share of the amount was released to your earnings.'
      : 'The amount was released to your earnings.',
    `If the buyer paid by card, you can withdraw it ${from}; otherwise it is available now.`,
    `The minimum withdrawal is ${amount}.`,
    'Request a payout from "Earnings & payments".',
  ].join(' ');
}

import type { EscrowStatus, Milestone } from '@/core/records/projects';
import { AR_UNITS, arabicCount, formatCount, isAr, say, t } from '@/core/words';
import { formatIqd, wholeAmounts } from '@/ui/money';
import { fmtDate } from './contractDates';
import type { Awaited, CardAction } from './contractRules';

type Words = { ar: string; en: string };

const ESCROW: Record<EscrowStatus, Words> = {
  funded: { ar: 'الضمان ممول', en: 'Escrow funded' },
  released: { ar: 'تم تحرير الدفعة', en: 'Payment released' },
  refunded: { ar: 'تم استرداد المبلغ', en: 'Refunded' },
  disputed: { ar: 'قيد النزاع', en: 'In dispute' },
  pending: { ar: 'دفع معلّق', en: 'Payment pending' },
};

export const escrowText = (status: string): string =>
  say(
    Object.hasOwn(ESCROW, status)
      ? ESCROW[status as EscrowStatus]
      : { ar: 'حالة الضمان غير معروفة', en: 'Escrow status unknown' },
  );

/** After a dispute that gave each side a share. */
export function splitText(amount: number, refund: number): string {
  const seller = formatIqd(amount - refund, isAr);
  const buyer = formatIqd(refund, isAr);
  return wholeAmounts(
    t(
      `حُرّر للبائع ${seller} وأُعيد إلى المشتري ${buyer}`,
      `${seller} released to the seller, ${buyer} refunded to the buyer`,
    ),
  );
}

const ACTIONS: Record<CardAction, Words> = {
  fund: { ar: 'ادفع قيمة المرحلة', en: 'Pay for this milestone' },
  cancel_pending_escrow: { ar: 'إلغاء محاولة الدفع', en: 'Cancel payment attempt' },
  delete: { ar: 'حذف', en: 'Delete' },
  start: { ar: 'بدء العمل', en: 'Start work' },
  submit: { ar: 'تسليم للمراجعة', en: 'Submit for review' },
  review: { ar: 'مراجعة التسليم', en: 'Review work' },
  dispute: { ar: 'فتح نزاع', en: 'Open dispute' },
};

export function actionLabel(action: CardAction, amount?: number): string {
  const { ar, en } = ACTIONS[action];
  if (action !== 'fund' || amount === undefined) return t(ar, en);
  // An Arabic nought is a dot: after one more dot the amount would look ten times as high.
  return t(`${ar}: ${formatIqd(amount, true)}`, `${en} · ${formatIqd(amount, false)}`);
}

const WAITING: Record<Awaited, Words> = {
  buyer_funding: {
    ar: 'بانتظار تمويل المشتري للضمان',
    en: 'Waiting for the buyer to fund escrow',
  },
  seller_start: {
    ar: 'الضمان ممول. بانتظار بدء البائع',
    en: 'Escrow funded. Waiting for the seller to start',
  },
  seller_work: { ar: 'البائع يعمل على المرحلة', en: 'The seller is working on it' },
  buyer_review: { ar: 'بانتظار مراجعة المشتري', en: 'Waiting for the buyer to review' },
  decision: {
    ar: 'يراجع فريق نوفيل العقد والمحادثة، ويبقى المبلغ محفوظاً حتى يُحسم النزاع.',
    en: 'The Nuvel team is reviewing the contract and the chat. The money stays held until the dispute is decided.',
  },
};

export const waitingText = (awaited: Awaited | null): string | null =>
  awaited && say(WAITING[awaited]);

export function overdueText(days: number): string {
  const count = days === 1 ? 'يوماً واحداً' : arabicCount(days, AR_UNITS.day);
  return t(
    `متأخرة ${count} عن موعد التسليم`,
    days === 1 ? '1 day overdue' : `${days} days overdue`,
  );
}

const LATE_CANCEL: Record<string, Words> = {
  frozen: {
    ar: 'العقد قيد مراجعة نوفيل.',
    en: 'This contract is under review by Nuvel.',
  },
  disputed: {
    ar: 'يوجد نزاع مفتوح على المرحلة.',
    en: 'A dispute is open on this milestone.',
  },
  other_work_active: {
    ar: 'هناك مرحلة مدفوعة أخرى قيد العمل أو سُلّمت، وإلغاء العقد سيعيد مبلغها أيضاً. اقبل تسليمها أو افتح نزاعاً عليها أولاً.',
    en: 'Another paid milestone is being worked on or was delivered, and cancelling would refund it too. Accept its delivery or open a dispute on it first.',
  },
};

/** Why the buyer can't end the contract over this milestone yet. */
export function lateCancelWhy({
  late_cancel_reason: reason,
  late_cancel_available_at: from,
}: Pick<Milestone, 'late_cancel_reason' | 'late_cancel_available_at'>): string {
  const known = reason && Object.hasOwn(LATE_CANCEL, reason) ? LATE_CANCEL[reason] : undefined;
  if (known) return say(known);
  const date = fmtDate(from);
  return t(
    `يُتاح بعد ٧ أيام من موعد التسليم،${date && ` أي ${date}،`} إن لم يُسلَّم شيء.`,
    `Opens 7 days after the due date${date && ` (${date})`} if nothing is delivered.`,
  );
}

const AR_REQUESTS = ['طلب تعديل', 'طلبا تعديل', 'طلبات تعديل'] as const;

export function revisionsLeftText(count: number): string {
  if (count <= 0) return t('لا طلبات تعديل متبقية', 'No revisions left');
  if (count === 1) return t('بقي طلب تعديل واحد', '1 revision left');
  const verb = count >= 3 && count <= 10 ? 'بقيت' : 'بقي';
  return t(`${verb} ${arabicCount(count, AR_REQUESTS)}`, `${count} revisions left`);
}

/** Why work that was handed in can't be sent back; null when it can. */
export function whyNoRevision({
  status,
  available_actions: told,
  revisions_left: left,
}: Pick<Milestone, 'status' | 'available_actions' | 'revisions_left'>): string | null {
  if (status !== 'submitted') {
    return t('سبق الرد على هذا التسليم.', 'This delivery has already been answered.');
  }
  if (!told || told.includes('request_revision')) return null;
  return typeof left === 'number' && left > 0
    ? t('لا يمكن طلب تعديل الآن.', "A revision can't be requested now.")
    : revisionsLeftText(0);
}

export function paidMilestonesLabel(paid: number, total: number): string {
  return t(
    `المراحل المدفوعة للبائع: ${formatCount(paid)} من ${formatCount(total)}`,
    `${paid}/${total} milestones paid`,
  );
}

import { MIN_PAYMENT_IQD, minPaymentLabel } from '@/checkout/checkoutMethods';
import type { ProposalDraft } from '@/core/api/proposalsApi';
import type { Job } from '@/core/records/projects';
import { formatCount, isAr, t } from '@/core/words';
import { formatIqd, isValidIqdEntry, netEarningsHint, parseIqdAmount } from '@/ui/money';

export const ANSWER_MAX = 1000;
const ANSWER_MIN = 2;
export const DURATION_MAX = 50;
export const LETTER_MAX = 5000;
export const LETTER_MIN = 50;
/** A bid may go so many times over the buyer's budget. */
const BUDGET_STRETCH = 2;

/** A proposal as it is being written. */
export type ProposalForm = {
  bid: string;
  /** By the buyer's question: once it asks something else, nothing answers it. */
  answers: Readonly<Record<string, string>>;
  duration: string;
  letter: string;
  /** Addresses of uploaded work samples. */
  attachments: readonly string[];
};

export const EMPTY_PROPOSAL: ProposalForm = {
  bid: '',
  answers: {},
  duration: '',
  letter: '',
  attachments: [],
};

/** The most that the buyer wants to spend; null where they named nothing. */
export function budgetCap({
  budget_max,
  fixed_price,
}: Pick<Job, 'budget_max' | 'fixed_price'>): number | null {
  return budget_max || fixed_price || null;
}

/** Null while it is no amount that can be paid. */
export function typedBid(text: string): number | null {
  const bid = isValidIqdEntry(text) ? parseIqdAmount(text) : null;
  return bid !== null && bid >= MIN_PAYMENT_IQD ? bid : null;
}

/** What the seller gets of it, or the least that can be asked. */
export function bidHint(text: string): string {
  return (typedBid(text) !== null && netEarningsHint(text, isAr)) || minPaymentLabel(isAr);
}

/** What stands in the way of sending it, apart from the answers to the buyer. */
export function proposalProblem({ bid, letter }: ProposalForm, cap: number | null): string | null {
  const amount = typedBid(bid);
  if (amount === null) {
    const least = formatIqd(MIN_PAYMENT_IQD, isAr);
    return t(`أدخل مبلغاً صالحاً (${least} على الأقل).`, `Enter a valid amount (at least ${least}).`);
  }
  if (cap !== null && amount > cap * BUDGET_STRETCH) {
    return t(
      'المبلغ المعروض يتجاوز الحد المسموح: الحد الأقصى ضعف ميزانية المشتري.',
      "Bid exceeds the limit: the maximum is twice the buyer's budget.",
    );
  }
  const { length } = letter.trim();
  if (length < LETTER_MIN) {
    const least = formatCount(LETTER_MIN);
    return t(
      `الرسالة التعريفية: ${least} حرفاً على الأقل.`,
      `Cover letter: at least ${least} characters.`,
    );
  }
  if (length > LETTER_MAX) {
    const most = formatCount(LETTER_MAX);
    return t(`الرسالة التعريفية: ${most} حرف كحد أقصى.`, `Cover letter: up to ${most} characters.`);
  }
  return null;
}

export function unansweredProblem(
  { answers }: ProposalForm,
  questions: readonly string[],
): string | null {
  const isMissing = questions.some(
    (question) => (answers[question] ?? '').trim().length < ANSWER_MIN,
  );
  return isMissing
    ? t(
        'أجب عن أسئلة المشتري قبل إرسال عرض السعر.',
        "Answer the buyer's questions before you send the proposal.",
      )
    : null;
}

/** As the server takes it, of a form that passed its checks. */
export function proposalDraft(form: ProposalForm, questions: readonly string[]): ProposalDraft {
  const duration = form.duration.trim();
  return {
    cover_letter: form.letter.trim(),
    bid_amount: typedBid(form.bid) ?? 0,
    ...(questions.length > 0 && {
      screening_answers: questions.map((question) => (form.answers[question] ?? '').trim()),
    }),
    ...(duration && { estimated_duration: duration }),
    ...(form.attachments.length > 0 && { attachments: [...form.attachments] }),
  };
}

import { UNPAID_COPY } from '@/checkout/unpaidOrderTexts';
import type { Contract, Milestone, MilestoneStatus } from '@/core/records/projects';
import { formatCount, isAr, say, t } from '@/core/words';
import type { StatusTone } from '@/ui/StatusPill';
import { contractStatusLabel, milestoneStatusLabel } from '@/ui/statusLabels';
import { fmtDate } from './contractDates';
import { awaitedReview, pressingMilestone } from './contractRules';
import { overdueText } from './milestoneTexts';

type StatusMeta = { ar: string; en: string; tone: StatusTone };

const meta = (label: typeof contractStatusLabel, tones: Record<string, StatusTone>) =>
  Object.fromEntries(
    Object.entries(tones).map(([status, tone]): [string, StatusMeta] => [
      status,
      { ar: label(status, true), en: label(status, false), tone },
    ]),
  );

export const CONTRACT_STATUS_META = meta(contractStatusLabel, {
  active: 'open',
  completed: 'done',
  cancelled: 'muted',
  disputed: 'danger',
  paused: 'active',
  awaiting_funding: 'active',
});

export const MILESTONE_STATUS_META = meta(milestoneStatusLabel, {
  pending: 'muted',
  in_progress: 'open',
  submitted: 'active',
  revision_requested: 'danger',
  approved: 'done',
  paid: 'done',
  disputed: 'danger',
});

type Standing = Pick<Contract, 'status' | 'awaiting_funding'>;

export const contractStatusKey = ({ status, awaiting_funding }: Standing): string =>
  awaiting_funding ? 'awaiting_funding' : status;

type PillWords = { label: string; tone: StatusTone };

const pillOf = (known: StatusMeta | undefined, otherwise: string): PillWords =>
  known ? { label: t(known.ar, known.en), tone: known.tone } : { label: otherwise, tone: 'muted' };

export const contractPill = (contract: Standing): PillWords =>
  pillOf(
    CONTRACT_STATUS_META[contractStatusKey(contract)],
    contractStatusLabel(contract.status, isAr),
  );

/** These a milestone keeps when its contract is cancelled; whatever else it was ends with that. */
const LASTING: ReadonlySet<string> = new Set<MilestoneStatus>(['approved', 'paid', 'disputed']);

export const milestonePill = (
  { status }: Pick<Milestone, 'status'>,
  contract: Pick<Contract, 'status'>,
): PillWords =>
  contract.status === 'cancelled' && !LASTING.has(status)
    ? contractPill({ status: 'cancelled', awaiting_funding: false })
    : pillOf(MILESTONE_STATUS_META[status], milestoneStatusLabel(status, isAr));

export const awaitingFundingHint = (buying: boolean): string =>
  buying
    ? t('موّل المرحلة الأولى ليبدأ البائع العمل', 'Fund the first milestone so the seller can start')
    : t(
        'لن يبدأ العمل حتى يموّل المشتري المرحلة الأولى',
        'Work does not start until the buyer funds the first milestone',
      );

/** What a contract waits for before all else, with the day on which it goes on by itself. */
export function contractHint(
  contract: Standing & Parameters<typeof awaitedReview>[0],
  buying: boolean,
  isConfirming: (milestone: Milestone) => boolean,
): string | null {
  const pressing = pressingMilestone(contract, buying ? 'client' : 'freelancer');
  if (pressing?.standing === 'funding' && isConfirming(pressing.milestone)) {
    return say(UNPAID_COPY.confirming);
  }
  if (contract.awaiting_funding) return awaitingFundingHint(buying);
  if (!pressing) return null;
  const { standing, milestone, number } = pressing;
  const shown = formatCount(number);
  switch (standing) {
    case 'review':
      return awaitingReviewHint(buying, fmtDate(awaitedReview(contract)?.until));
    case 'late': {
      const overdue = overdueText(milestone.days_overdue ?? 1);
      const late = t(`المرحلة ${shown} ${overdue}`, `Milestone ${shown} is ${overdue}`);
      return buying ? late : `${late}. ${t('سلّمها الآن', 'Deliver it now')}`;
    }
    case 'dispute':
      return t(`المرحلة ${shown} قيد النزاع`, `Milestone ${shown} is in dispute`);
    case 'revision':
      return buying
        ? null
        : t(
            `طلب المشتري تعديلاً على المرحلة ${shown}`,
            `The buyer asked for a revision of milestone ${shown}`,
          );
    case 'start':
      return buying
        ? t(
            `دُفعت قيمة المرحلة ${shown}، بانتظار أن يبدأ البائع العمل`,
            `Milestone ${shown} is paid for and waits for the seller to start`,
          )
        : t(
            `دُفعت قيمة المرحلة ${shown}، ابدأ العمل عليها`,
            `Milestone ${shown} is paid for: start the work`,
          );
    case 'funding':
      return buying
        ? t(
            `ادفع قيمة المرحلة ${shown} ليتابع البائع العمل`,
            `Pay for milestone ${shown} so the seller can go on`,
          )
        : t(
            `المرحلة ${shown} بانتظار أن يدفع المشتري قيمتها`,
            `Milestone ${shown} waits for the buyer to pay for it`,
          );
    case 'work':
      return null;
  }
}

function awaitingReviewHint(buying: boolean, until: string): string {
  if (buying) {
    return until
      ? t(
          `راجع التسليم قبل ${until}، وإلا حُرّر المبلغ للبائع تلقائياً`,
          `Review the delivery before ${until}, or the money goes to the seller automatically`,
        )
      : t('التسليم بانتظار مراجعتك', 'The delivery waits for your review');
  }
  return until
    ? t(
        `المشتري يراجع التسليم. إن لم يرد، يُحرَّر المبلغ لك تلقائياً في ${until}`,
        `The buyer is reviewing the delivery. Without an answer the money goes to you on ${until}`,
      )
    : t('المشتري يراجع التسليم', 'The buyer is reviewing the delivery');
}

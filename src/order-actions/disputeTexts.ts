import { baghdadFormat } from '@/core/dates';
import type { Dispute, OrderParty } from '@/core/records/orders';
import { t } from '@/core/words';
import { wholeAmounts } from '@/ui/money';
import { disputeResponseState } from './disputeAnswer';

const moment = baghdadFormat(
  { day: 'numeric', month: 'short', hour: '2-digit', minute: '2-digit' },
  'en-GB',
);

export const disputeMoment = (time: number): string => wholeAmounts(moment(time));

/** What a dispute asks of the side that has not spoken yet; null for everybody else. */
export function disputeAnswerLine(
  dispute: Dispute,
  viewer: OrderParty | null,
  now: number,
): string | null {
  const { canRespond, windowOver, dueAt } = disputeResponseState(dispute, viewer, now);
  if (!canRespond) return null;
  if (windowOver) {
    return t(
      'انتهت مهلة الرد على النزاع، لكن يمكنك الرد ما دام لم يُحسم.',
      'The time to answer the dispute is over, but you can still answer until it is decided.',
    );
  }
  const by =
    dueAt === null ? '' : t(` قبل ${disputeMoment(dueAt)}`, ` before ${disputeMoment(dueAt)}`);
  return t(
    `ردّ على النزاع${by}، وإلا فقد يُحسم من دون ردّك.`,
    `Answer the dispute${by}, or it may be decided without you.`,
  );
}

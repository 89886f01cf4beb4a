import { DISPUTE_RESPONSE_WINDOW_HOURS } from '@/core/orders/orderStatus';
import type { Dispute, OrderParty } from '@/core/records/orders';

/** Characters of an answer, without the blanks around. */
export const DISPUTE_STATEMENT_MIN = 30;
export const DISPUTE_STATEMENT_MAX = 3000;
export const DISPUTE_EVIDENCE_MAX = 10;
const HOUR_MS = 3_600_000;

export function isDisputeLive({ status }: Pick<Dispute, 'status'>): boolean {
  return status === 'open' || status === 'under_review';
}

type Answering = Pick<Dispute, 'status' | 'initiated_by'> &
  Partial<
    Pick<Dispute, 'respondent_role' | 'respondent_submitted_at' | 'response_due_at' | 'created_at'>
  >;

/** Who answers a dispute, whether the viewer may, and until when staff wait for it. */
export function disputeResponseState(dispute: Answering, viewer: OrderParty | null, now: number) {
  const { respondent_role: named, initiated_by: opener } = dispute;
  const isNamed = named === 'client' || named === 'freelancer';
  const respondentRole: OrderParty = isNamed
    ? named
    : opener === 'client'
      ? 'freelancer'
      : 'client';
  const amRespondent = viewer === respondentRole;
  const answered = Boolean(dispute.respondent_submitted_at);
  const told = Date.parse(dispute.response_due_at ?? '');
  const due = Number.isNaN(told)
    ? Date.parse(dispute.created_at ?? '') + DISPUTE_RESPONSE_WINDOW_HOURS * HOUR_MS
    : told;
  return {
    respondentRole,
    amRespondent,
    answered,
    /** Also after the window, which only tells from when on staff may decide without the answer. */
    canRespond: amRespondent && !answered && isDisputeLive(dispute),
    /** In milliseconds; null when the server told no time. */
    dueAt: Number.isNaN(due) ? null : due,
    windowOver: due <= now,
  };
}

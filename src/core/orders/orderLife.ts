import type { OrderStatus, ServiceOrder } from '../records/orders';
import { IN_WORK, isInWork, type OrderSide, SIDE_PARTY } from './orderStatus';

type Step = {
  /** Either side, if left out. */
  by?: OrderSide;
  from: readonly OrderStatus[];
  /** What must hold besides. */
  given?: (order: ServiceOrder, side: OrderSide) => boolean;
};

/** Whoever gave fewer stars is not asked for more. */
export const GOOD_STARS = 4;
/** Paid for, and not over. */
export const UNDER_WAY: readonly OrderStatus[] = ['pending_requirements', ...IN_WORK, 'delivered'];

/**
 * Who may do what with an order, and when. What its page offers and which forms it keeps open are
 * both read from here.
 */
const STEPS = {
  pending_payment: { by: 'buying', from: ['pending'] },
  requirements: { by: 'buying', from: ['pending_requirements'] },
  delivery: { by: 'selling', from: IN_WORK },
  accept: { by: 'buying', from: ['delivered'] },
  revision: {
    by: 'buying',
    from: ['delivered'],
    given: ({ revisions_remaining }) => hasRevisionsLeft(revisions_remaining),
  },
  dispute: { by: 'buying', from: [...IN_WORK, 'delivered'] },
  request_cancel: { from: UNDER_WAY, given: (order) => !order.cancellation_requested_by },
  withdraw_cancel: {
    from: UNDER_WAY,
    given: ({ cancellation_requested_by: asker }, side) => asker === SIDE_PARTY[side],
  },
  answer_cancel: { from: UNDER_WAY, given: isAskedToCancel },
  self_cancel: {
    by: 'buying',
    from: ['pending_requirements'],
    given: (order) => !order.requirements_submitted_at && !order.cancellation_requested_by,
  },
  late_cancel: {
    by: 'buying',
    from: IN_WORK,
    given: (order, side) => !order.delivered_at && !isAskedToCancel(order, side),
  },
  review: { from: ['completed'], given: ({ has_reviewed }) => !has_reviewed },
  tip: {
    by: 'buying',
    from: ['completed'],
    given: ({ has_reviewed, has_tipped, my_review_rating: stars }) =>
      has_reviewed && !has_tipped && (stars ?? GOOD_STARS) >= GOOD_STARS,
  },
} satisfies Record<string, Step>;

export type OrderStep = keyof typeof STEPS;

/** Whether the viewer may take a step; staff, who have no side, may take none. */
export function mayTake(step: OrderStep, order: ServiceOrder, side: OrderSide | null): boolean {
  const { by, from, given }: Step = STEPS[step];
  if (!side || (by && by !== side) || !from.includes(order.status)) return false;
  return !given || given(order, side);
}

function isAskedToCancel({ cancellation_requested_by: asker }: ServiceOrder, side: OrderSide) {
  return Boolean(asker) && asker !== SIDE_PARTY[side];
}

/** A package with unlimited revisions counts below zero. */
export function hasRevisionsLeft(left: number | null | undefined): boolean {
  return typeof left === 'number' && left !== 0;
}

/** Still being worked on after the day on which it was promised. */
export function isOverdue(
  { status, due_date }: Pick<ServiceOrder, 'status' | 'due_date'>,
  now: number,
): boolean {
  return isInWork(status) && Date.parse(due_date ?? '') < now;
}

/** An order's life: who may do what from which status. */
import type { FastifyRequest } from 'fastify';
import type { OrderParty, OrderStatus } from '@/core/records/orders';
import { extensions, type OrderRow } from '../marketplace';
import { notAllowed, refuse } from '../refusals';
import type { Account, World } from '../world';
import { orderFor } from './reading';

interface Step {
  by: OrderParty | 'either';
  from: readonly OrderStatus[];
}

export const IN_WORK: readonly OrderStatus[] = ['in_progress', 'revision_requested'];
const PAID: readonly OrderStatus[] = ['pending_requirements', ...IN_WORK, 'delivered'];

const STEPS = {
  pay: { by: 'client', from: ['pending'] },
  send_requirements: { by: 'client', from: ['pending_requirements'] },
  deliver: { by: 'freelancer', from: IN_WORK },
  ask_for_revision: { by: 'client', from: ['delivered'] },
  accept: { by: 'client', from: ['delivered'] },
  ask_for_time: { by: 'freelancer', from: IN_WORK },
  answer_time: { by: 'client', from: IN_WORK },
  ask_to_cancel: { by: 'either', from: PAID },
  answer_cancellation: { by: 'either', from: PAID },
  withdraw_cancellation: { by: 'either', from: PAID },
  cancel_before_requirements: { by: 'client', from: ['pending_requirements'] },
  cancel_late: { by: 'client', from: IN_WORK },
  dispute: { by: 'client', from: [...IN_WORK, 'delivered'] },
  review: { by: 'either', from: ['completed'] },
  tip: { by: 'client', from: ['completed'] },
} satisfies Record<string, Step>;

type StepName = keyof typeof STEPS;

interface Doing {
  me: Account;
  order: OrderRow;
  side: OrderParty;
  /** The id of the one on the other side. */
  other: string;
}

export const notNow = () =>
  refuse(
    409,
    'تغيّرت حالة الطلب، فلم يعد هذا ممكناً.',
    "The order's status has changed, so this is no longer possible.",
  );

/** Who takes the step, on which order; refused for the wrong side and at the wrong time. */
export function takeStep(world: World, request: FastifyRequest, name: StepName): Doing {
  const { me, order } = orderFor(world, request);
  const step: Step = STEPS[name];
  const side = sideOf(order, me);
  if (!side || (step.by !== 'either' && step.by !== side)) throw notAllowed();
  if (!step.from.includes(order.status)) throw notNow();
  return { me, order, side, other: side === 'client' ? order.freelancer_id : order.client_id };
}

function sideOf(order: OrderRow, person: Account): OrderParty | null {
  if (order.client_id === person.id) return 'client';
  return order.freelancer_id === person.id ? 'freelancer' : null;
}

/** What was asked and not answered ends with the status in which it was asked. */
const KEEPS_CANCELLATION = PAID;

/** Changes an order. Questions that the new status leaves without meaning end with it. */
export function moveOrder(world: World, order: OrderRow, change: Partial<OrderRow>): void {
  Object.assign(order, change, { updated_at: world.iso() });
  if (!KEEPS_CANCELLATION.includes(order.status))
    Object.assign(order, { cancellation_requested_by: null, cancellation_request_reason: null });
  if (!IN_WORK.includes(order.status)) {
    const open = openExtension(world, order);
    if (open) open.state = 'lapsed';
  }
}

export const openExtension = (world: World, order: OrderRow) =>
  extensions(world).find((one) => one.order_id === order.id && one.state === 'open');

const WAITS_FOR: Readonly<Record<OrderParty, readonly OrderStatus[]>> = {
  client: ['pending', 'pending_requirements', 'delivered'],
  freelancer: IN_WORK,
};

/** Whether the order waits for something that this person has to do. */
export function waitsFor(world: World, order: OrderRow, person: Account): boolean {
  const side = sideOf(order, person);
  if (!side) return false;
  if (order.status === 'pending' && order.can_pay === false) return false;
  const asked = order.cancellation_requested_by;
  return (
    WAITS_FOR[side].includes(order.status) ||
    (asked !== null && asked !== side) ||
    (side === 'client' && openExtension(world, order) !== undefined)
  );
}

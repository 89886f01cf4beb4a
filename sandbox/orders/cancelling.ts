/** The ways to call a paid order off, and what comes back to the buyer each time. */
import type { FastifyInstance } from 'fastify';
import { flag, oneOf, optional, read, text } from '../fields';
import { type OrderRow, orders } from '../marketplace';
import { notAllowed, refuse } from '../refusals';
import { DAY_MS, type World } from '../world';
import { IN_WORK, moveOrder, notNow, takeStep } from './life';
import { refundFeeOf, refundMoney } from './money';
import { orderFor, orderView } from './reading';
import { countOutcome } from './standing';
import { announce } from './talk';

const REQUIREMENTS_DAYS = 7;
/** So long after the due date the buyer may cancel alone. */
const LATE_MS = DAY_MS;

interface Ending {
  /** The server's own words: the app knows the causes by how they begin. */
  reason: string;
  /** Who causes the end bears the payment fee: the buyer at once, the seller in the numbers on their cards. */
  cause: 'client' | 'freelancer' | null;
}

export function cancelOrder(world: World, order: OrderRow, { reason, cause }: Ending): void {
  const { paid_iqd, buyer } = refundFeeOf(order);
  moveOrder(world, order, { status: 'cancelled', cancellation_reason: reason });
  refundMoney(world, order, cause === 'client' ? buyer.refund_iqd : paid_iqd);
  if (cause === 'freelancer') countOutcome(world, order, 'missed');
}

const isLate = (world: World, order: OrderRow) =>
  order.delivered_at === null &&
  order.due_date !== null &&
  Date.parse(order.due_date) + LATE_MS <= world.now();

/** The work never began, as the buyer never said what it is. */
function cancelForgotten(world: World): void {
  world.whenDue((now) => {
    const forgotten = orders(world).filter(
      (one) =>
        one.status === 'pending_requirements' &&
        one.frozen_at === null &&
        Date.parse(one.paid_at ?? '') + REQUIREMENTS_DAYS * DAY_MS <= now,
    );
    for (const order of forgotten) {
      cancelOrder(world, order, {
        reason: `Auto-cancel: no requirements within ${REQUIREMENTS_DAYS} days`,
        cause: null,
      });
      announce(world, order, 'order_auto_cancelled', [order.client_id, order.freelancer_id]);
    }
    return forgotten.length > 0;
  });
}

const note = { note: optional(text({ max: 300 })) };

export function register(app: FastifyInstance, world: World): void {
  cancelForgotten(world);
  registerRequests(app, world);

  app.get('/services/orders/:id/refund-fee', (request) =>
    refundFeeOf(orderFor(world, request).order),
  );

  app.get('/services/orders/:id/self-cancel/eligibility', (request) => {
    const { me, order } = orderFor(world, request);
    return { eligible: order.client_id === me.id && order.status === 'pending_requirements' };
  });

  app.post('/services/orders/:id/self-cancel', (request) => {
    const { me, order, other } = takeStep(world, request, 'cancel_before_requirements');
    const input = read(request.body, {
      reason_code: oneOf('ordered_by_mistake', 'found_another_seller', 'no_longer_needed', 'other'),
      ...note,
    });
    const why = [input.reason_code, input.note?.trim()].filter(Boolean).join(': ');
    cancelOrder(world, order, {
      reason: `Buyer self-cancel before requirements: ${why}`,
      cause: 'client',
    });
    announce(world, order, 'order_cancelled_by_buyer', [other]);
    return orderView(world, order, me);
  });

  app.get('/services/orders/:id/late-cancel/eligibility', (request) => {
    const { me, order } = orderFor(world, request);
    const isTheirs = order.client_id === me.id && IN_WORK.includes(order.status);
    return { eligible: isTheirs && isLate(world, order) };
  });

  app.post('/services/orders/:id/late-cancel', (request) => {
    const { me, order, other } = takeStep(world, request, 'cancel_late');
    const input = read(request.body, note);
    if (!isLate(world, order)) throw notNow();
    cancelOrder(world, order, {
      reason: `Late delivery cancel: ${input.note?.trim() || 'not delivered in time'}`,
      cause: 'freelancer',
    });
    announce(world, order, 'order_cancelled_late', [other]);
    return orderView(world, order, me);
  });
}

/** One side asks, the other answers. */
function registerRequests(app: FastifyInstance, world: World): void {
  app.post('/services/orders/:id/cancellation-request', (request) => {
    const { me, order, side, other } = takeStep(world, request, 'ask_to_cancel');
    const { reason } = read(request.body, { reason: text({ min: 10, max: 500 }) });
    if (order.cancellation_requested_by)
      throw refuse(
        409,
        'هناك طلب إلغاء ينتظر الرد.',
        'A cancellation request is already waiting for an answer.',
      );
    moveOrder(world, order, {
      cancellation_requested_by: side,
      cancellation_request_reason: reason.trim(),
    });
    announce(world, order, 'cancellation_requested', [other], {
      by_role: side,
      reason: reason.trim(),
    });
    return orderView(world, order, me);
  });

  app.post('/services/orders/:id/cancellation-response', (request) => {
    const { me, order, side, other } = takeStep(world, request, 'answer_cancellation');
    const { accept } = read(request.body, { accept: flag() });
    const asked = order.cancellation_requested_by;
    if (!asked) throw notNow();
    if (asked === side) throw notAllowed();
    if (accept)
      cancelOrder(world, order, {
        reason: `Mutually cancelled (requested by ${asked}): ${order.cancellation_request_reason}`,
        cause: asked,
      });
    else endRequest(world, order);
    const news = accept ? 'cancellation_accepted' : 'cancellation_declined';
    announce(world, order, news, [other], { by_role: side });
    return orderView(world, order, me);
  });

  app.delete('/services/orders/:id/cancellation-request', (request) => {
    const { me, order, side, other } = takeStep(world, request, 'withdraw_cancellation');
    if (!order.cancellation_requested_by) throw notNow();
    if (order.cancellation_requested_by !== side) throw notAllowed();
    endRequest(world, order);
    announce(world, order, 'cancellation_withdrawn', [other], { by_role: side });
    return orderView(world, order, me);
  });
}

const endRequest = (world: World, order: OrderRow) =>
  moveOrder(world, order, { cancellation_requested_by: null, cancellation_request_reason: null });

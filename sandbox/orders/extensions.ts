/** A seller asks for more time, and the buyer answers. */
import type { FastifyInstance } from 'fastify';
import type { ExtensionState } from '@/core/api/servicesApi';
import { flag, read, text, whole } from '../fields';
import { extensions, type OrderRow, orders } from '../marketplace';
import { notFound, refuse } from '../refusals';
import { DAY_MS, HOUR_MS, type World } from '../world';
import { IN_WORK, moveOrder, openExtension, takeStep } from './life';
import { orderFor } from './reading';
import { announce } from './talk';

const MIN_DAYS = 1;
const MAX_DAYS = 14;
const MOST_REQUESTS = 3;
const TOO_LATE_MS = DAY_MS;
const ANSWER_MS = 72 * HOUR_MS;

function stateOf(world: World, order: OrderRow): ExtensionState {
  const open = openExtension(world, order);
  const asked = extensions(world).filter((one) => one.order_id === order.id).length;
  const due = order.due_date ? Date.parse(order.due_date) : Number.NaN;
  const block =
    due + TOO_LATE_MS < world.now() ? 'too_late' : asked >= MOST_REQUESTS ? 'limit' : null;
  const isPossible = IN_WORK.includes(order.status) && order.due_date !== null;
  return {
    open: open
      ? {
          id: open.id,
          extra_days: open.extra_days,
          reason: open.reason,
          new_due_date: open.new_due_date,
          expires_at: open.expires_at,
        }
      : null,
    due_date: order.due_date,
    can_request: isPossible && !open && !block,
    block_reason: block,
    min_days: MIN_DAYS,
    max_days: MAX_DAYS,
  };
}

function lapseUnanswered(world: World): void {
  world.whenDue((now) => {
    const lapsed = extensions(world).filter(
      (one) => one.state === 'open' && Date.parse(one.expires_at) <= now,
    );
    for (const extension of lapsed) {
      extension.state = 'lapsed';
      const order = orders(world).get(extension.order_id);
      if (order) announce(world, order, 'extension_expired', [order.freelancer_id]);
    }
    return lapsed.length > 0;
  });
}

export function register(app: FastifyInstance, world: World): void {
  lapseUnanswered(world);

  app.get('/services/orders/:id/extension', (request) =>
    stateOf(world, orderFor(world, request).order),
  );

  app.post('/services/orders/:id/extension', (request) => {
    const { order, other } = takeStep(world, request, 'ask_for_time');
    const input = read(request.body, {
      extra_days: whole({ min: MIN_DAYS, max: MAX_DAYS }),
      reason: text({ min: 1, max: 300 }),
    });
    const { can_request, block_reason } = stateOf(world, order);
    if (!can_request || !order.due_date)
      throw refuse(409, 'لا يمكن طلب وقت إضافي الآن.', "You can't ask for more time now.", {
        body: { code: block_reason ?? 'already_asked' },
      });
    const extension = extensions(world).add({
      id: world.id(),
      order_id: order.id,
      state: 'open',
      extra_days: input.extra_days,
      reason: input.reason.trim(),
      new_due_date: new Date(Date.parse(order.due_date) + input.extra_days * DAY_MS).toISOString(),
      expires_at: world.iso(ANSWER_MS),
    });
    const { extra_days, reason, new_due_date } = extension;
    announce(world, order, 'extension_requested', [other], { extra_days, reason, new_due_date });
    return stateOf(world, order);
  });

  app.post<{ Params: { id: string; extensionId: string } }>(
    '/services/orders/:id/extension/:extensionId/respond',
    (request) => {
      const { order, other } = takeStep(world, request, 'answer_time');
      const { accept } = read(request.body, { accept: flag() });
      const extension = extensions(world).get(request.params.extensionId);
      if (extension?.order_id !== order.id) throw notFound();
      if (extension.state !== 'open')
        throw refuse(
          409,
          'انتهت مهلة طلب الوقت الإضافي أو تم الرد عليه.',
          'This request for more time has expired or was answered.',
        );
      extension.state = accept ? 'accepted' : 'declined';
      if (accept) {
        moveOrder(world, order, { due_date: extension.new_due_date });
        announce(world, order, 'extension_accepted', [other], { due_date: order.due_date });
      } else announce(world, order, 'extension_declined', [other]);
      return stateOf(world, order);
    },
  );
}

import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { ServiceOrder } from '@/core/records/orders';
import { cardSeller, coverOf } from '../catalogue';
import { messagesOf } from '../conversations';
import { optional, read, whole } from '../fields';
import { type OrderRow, orders, reviews, services } from '../marketplace';
import { notFound } from '../refusals';
import { type Account, accounts, isStaff, mustBeSignedIn, personRef, type World } from '../world';
import { chatOf } from './talk';

const MAX_PAGE_LIMIT = 500;

/** An order as one of its two people sees it. */
export function orderView(world: World, order: OrderRow, viewer: Account): ServiceOrder {
  const {
    deliveries: _deliveries,
    package_id: _package,
    held_until: _held,
    paid_at: _paid,
    ...shown
  } = order;
  const service = services(world).get(order.service_id);
  const client = accounts(world).get(order.client_id);
  const seller = accounts(world).get(order.freelancer_id);
  const mine = reviews(world).find(
    (one) => one.order_id === order.id && one.reviewer_id === viewer.id,
  );
  return {
    ...shown,
    brief_open:
      order.brief_open && order.status === 'in_progress' && !hasBuyerWritten(world, order),
    client: client ? personRef(client) : null,
    service: service
      ? {
          slug: service.slug,
          title: service.title,
          thumbnail_url: coverOf(service),
          freelancer: seller ? cardSeller(world, seller) : null,
          requirement_questions: service.requirement_questions,
        }
      : null,
    has_reviewed: mine !== undefined,
    my_review_rating: mine?.rating ?? null,
    my_review_visible_at: mine?.visible_at ?? null,
  };
}

/** In the order's own chat: then the seller has the details. */
function hasBuyerWritten(world: World, order: OrderRow): boolean {
  const thread = chatOf(world, order);
  return (
    thread !== undefined &&
    messagesOf(world, thread).some((one) => one.sender_id === order.client_id)
  );
}

/** The order behind `:id`, for the two people and the staff; nobody else learns that it exists. */
export function orderFor(world: World, request: FastifyRequest): { me: Account; order: OrderRow } {
  const me = mustBeSignedIn(request);
  const order = orders(world).get((request.params as { id: string }).id);
  const isTheirs = order && [order.client_id, order.freelancer_id].includes(me.id);
  if (!order || !(isTheirs || isStaff(me))) throw notFound();
  return { me, order };
}

export function register(app: FastifyInstance, world: World): void {
  const list = (path: string, side: 'client_id' | 'freelancer_id') =>
    app.get(path, (request, reply) => {
      const me = mustBeSignedIn(request);
      const { limit, offset = 0 } = read(
        request.query,
        { limit: optional(whole({ min: 1, max: MAX_PAGE_LIMIT })), offset: optional(whole()) },
        'query',
      );
      const mine = orders(world)
        .filter((one) => one[side] === me.id)
        .sort((a, b) => b.created_at.localeCompare(a.created_at));
      reply.header('x-total-count', mine.length);
      return mine.slice(offset, limit && offset + limit).map((one) => orderView(world, one, me));
    });
  list('/services/orders/buying', 'client_id');
  list('/services/orders/selling', 'freelancer_id');

  app.get('/services/orders/:id', (request) => {
    const { me, order } = orderFor(world, request);
    return orderView(world, order, me);
  });
}

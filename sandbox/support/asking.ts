/** How people reach the support team, with an account and without. */
import type { FastifyInstance } from 'fastify';
import { demandSupportChallenge } from '../auth';
import { addMessage, openThread, postMessage, threadSummary } from '../conversations';
import {
  email,
  type Field,
  flag,
  nullable,
  oneOf,
  optional,
  read,
  text,
  withDefault,
} from '../fields';
import { orders } from '../marketplace';
import { notFound, refuseField } from '../refusals';
import { defineTable, MINUTE_MS, mustBeSignedIn, type World } from '../world';
import { inTheirLanguage } from './ticketAccess';

/**
 * A function, so both forms build their own field from one list: a signed-in sender who names no
 * category gets 'other', a guest has to choose one.
 */
const category = () => oneOf('account', 'payment', 'order', 'payout', 'dispute', 'other');

/**
 * The guest's answers plus id and created_at. The search for repeats removes just those two, so
 * another field set by the server has to be removed there as well, or no repeat would match.
 */
interface GuestTicket {
  id: string;
  email: string;
  category: string;
  message: string;
  appeal?: boolean;
  order_ref?: string;
  created_at: string;
}

export const guestTickets = defineTable<GuestTicket>('guest_tickets');

/** Who sends the same words again within this time did not hear that they had arrived. */
const SAME_REQUEST_MS = 10 * MINUTE_MS;
const ORDER_REF = /^NVL-[A-Z0-9]{4,16}$/;

/**
 * The text reader goes first and its faults pass through unchanged; the pattern sees only what it
 * accepted. 'NVL-AB12' passes, while 'nvl-ab12' (small letters) and 'NVL-ABC' (three signs after
 * the dash) get the fault below.
 */
const orderRef = (): Field<string> => ({
  read: (value, where) => {
    const given = text().read(value, where);
    if ('faults' in given || ORDER_REF.test(given.value)) return given;
    return { faults: [{ msg: 'This is no order number.', msg_ar: 'رقم الطلب غير صحيح.' }] };
  },
});

export function register(app: FastifyInstance, world: World): void {
  app.post('/messages/support', (request) => {
    const me = mustBeSignedIn(request);
    const input = read(request.body, {
      message: text({ min: 10, max: 5000 }),
      order_id: nullable(text()),
      category: withDefault(category(), 'other'),
    });
    const order = orders(world).get(input.order_id);
    // An unknown order yields two undefined ids, which never equal the sender's, so it gets the
    // same answer as an order between other people.
    if (input.order_id && ![order?.client_id, order?.freelancer_id].includes(me.id))
      throw notFound();
    const ticket = openThread(world, 'support', [me.id], {
      order_id: order?.id ?? null,
      support_category: input.category,
    });
    postMessage(world, ticket, { sender_id: me.id, content: input.message.trim() });
    addMessage(world, ticket, {
      sender_id: null,
      content: inTheirLanguage(
        world,
        ticket,
        'وصلتنا رسالتك. يردّ فريق الدعم خلال ٨ ساعات عمل.',
        'We received your message. The support team replies within 8 business hours.',
      ),
    });
    return threadSummary(world, ticket, me);
  });

  app.post('/support/guest', (request) => {
    const asked = read(request.body, {
      email: email(),
      category: category(),
      message: text({ min: 20, max: 4000 }),
      appeal: optional(flag()),
      order_ref: optional(orderRef()),
    });
    // Depends on two fields at once, which the single field readers above cannot express.
    if (asked.appeal && !asked.order_ref)
      throw refuseField('order_ref', 'رقم الطلب مطلوب.', 'The order number is required.');
    demandSupportChallenge(request, asked.email);
    // The texts match only if the keys stand in the same order. Rows are stored as the answers
    // first, then id and created_at, so removing those two leaves the order of the form. A repeat
    // is not stored and does not prolong the time: sent at minutes 0, 9 and 11, the second is
    // dropped and the third is added.
    const isKnown = guestTickets(world).find(
      ({ id: _id, created_at, ...known }) =>
        world.now() - Date.parse(created_at) < SAME_REQUEST_MS &&
        JSON.stringify(known) === JSON.stringify(asked),
    );
    if (!isKnown) guestTickets(world).add({ ...asked, id: world.id(), created_at: world.iso() });
    // A repeat gets the same answer as the first request.
    return { received: true };
  });
}

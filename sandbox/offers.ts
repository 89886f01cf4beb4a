/** Priced offers in chats: made by the one who sells, accepted or declined by the other. */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { CustomOfferDraft } from '@/core/api/messagesApi';
import type { CustomOffer } from '@/core/records/messages';
import { isLive } from './catalogue';
import {
  messageView,
  postMessage,
  type StoredMessage,
  type Thread,
  threadMessages,
  threads,
} from './conversations';
import { flag, optional, read, text, whole } from './fields';
import { services } from './marketplace';
import { refuseClosed, threadFor } from './messages';
import { provider, refuseClosedMethod } from './money/checkout';
import { openOrderPage } from './orders/paying';
import { placeOrder } from './orders/placing';
import { notAllowed, notFound, refuse, refuseField } from './refusals';
import { type Account, DAY_MS, mustBeSignedIn, type World } from './world';

/**
 * How long an offer stays open, counted from the moment its message is built.
 */
const OFFER_LIFE_MS = 7 * DAY_MS;
const OFFER_REVISIONS = 1;

/**
 * Narrows the attachments to exactly one offer, so the code below can take the first without
 * checking.
 */
type OfferMessage = StoredMessage & { attachments: [CustomOffer] };

/**
 * Accepts undefined, so the result of a table lookup can be passed in directly. It judges by
 * message_type alone, so a message of that type must be made with its offer attached, as
 * `offerWords` does.
 */
const isOffer = (message: StoredMessage | undefined): message is OfferMessage =>
  message?.message_type === 'custom_offer';

/** What the message that carries an offer is made of. */
export const offerWords = (
  world: World,
  sender_id: string,
  draft: CustomOfferDraft,
  more: Partial<CustomOffer> = {},
) => ({
  sender_id,
  content: draft.description,
  message_type: 'custom_offer' as const,
  attachments: [
    {
      type: 'offer' as const,
      status: 'pending' as const,
      ...draft,
      expires_at: world.iso(OFFER_LIFE_MS),
      ...more,
    },
  ],
});

/**
 * `offer` is the very object inside `message`, so the routes below change the stored message by
 * assigning to it.
 */
interface OpenOffer {
  me: Account;
  thread: Thread;
  message: OfferMessage;
  offer: CustomOffer;
}

/** The offer behind `:id`, which one side may still decide on. */
function openOffer(world: World, request: FastifyRequest, by: 'sender' | 'other'): OpenOffer {
  const me = mustBeSignedIn(request);
  const message = threadMessages(world).get((request.params as { id: string }).id);
  const thread = threads(world).get(message?.conversation_id);
  // A missing message, one that is no offer and a thread the person isn't in all give the same
  // 404. This has to come before the next check, whose 403 would tell an outsider that the offer
  // exists.
  if (!isOffer(message) || !thread?.member_ids.includes(me.id)) throw notFound();
  // Compares two yes-or-no answers: the sender passes for 'sender', the other member for 'other'.
  // A seller accepting their own offer gives true against false and is refused.
  if ((message.sender_id === me.id) !== (by === 'sender')) throw notAllowed();
  const [offer] = message.attachments;
  // Ended offers get their own wording where it helps, and the last check catches the rest,
  // accepted and declined. What gets past it is pending, which the routes rely on.
  if (offer.status === 'expired')
    throw refuse(409, 'انتهت صلاحية هذا العرض.', 'This offer has expired.');
  if (offer.status === 'withdrawn')
    throw refuse(409, 'سحب البائع هذا العرض.', 'The seller has withdrawn this offer.');
  if (offer.status !== 'pending')
    throw refuse(409, 'تم الرد على هذا العرض من قبل.', 'This offer has already been answered.');
  return { me, thread, message, offer };
}

/**
 * Stores the expiry in the offer instead of working it out on reading, so `openOffer` and the
 * message views can go by the status alone.
 */
function runOut(world: World): void {
  world.whenDue((now) => {
    for (const message of threadMessages(world).all()) {
      const offer = isOffer(message) && message.attachments[0];
      // Answered offers keep their status however old they are. An offer made on day 0 turns to
      // expired once the clock reaches day 7, that moment included.
      if (offer && offer.status === 'pending' && Date.parse(offer.expires_at ?? '') <= now)
        offer.status = 'expired';
    }
    return false;
  });
}

export function register(app: FastifyInstance, world: World): void {
  runOut(world);

  app.post('/messages/conversations/:id/offers', (request) => {
    const { me, thread } = threadFor(world, request);
    const draft = read(request.body, {
      service_id: text({ min: 1 }),
      price_iqd: whole({ min: 5000, max: 10_000_000 }),
      delivery_days: whole({ min: 1, max: 90 }),
      description: text({ min: 10, max: 2000 }),
    });
    // Offers belong in threads between people or about an order; other kinds of conversation are
    // refused.
    if (!['user', 'order'].includes(thread.conversation_type)) throw notAllowed();
    refuseClosed(world, me, thread);
    const service = services(world).get(draft.service_id);
    // An unknown service, one of another seller and one that isn't live get the same answer on the
    // field, so the sender can pick another.
    if (service?.freelancer_id !== me.id || !isLive(world, service))
      throw refuseField(
        'service_id',
        'هذه الخدمة ليست منشورة الآن.',
        'This service is not published now.',
      );
    return messageView(world, postMessage(world, thread, offerWords(world, me.id, draft)));
  });

  app.post('/messages/offers/:id/accept', (request) => {
    // 'other' means the member who didn't send the offer, who thereby becomes the buyer of the
    // order.
    const { me, thread, offer } = openOffer(world, request, 'other');
    const input = read(request.body, { provider: provider(), mobile: optional(flag()) });
    refuseClosed(world, me, thread);
    refuseClosedMethod(world, input.provider);
    const service = services(world).get(offer.service_id);
    if (!service) throw notFound();
    // Price and days come from the offer and not from the service, so an offer of 90,000 in 4 days
    // becomes an order on those terms. The null id stands where no listed package was bought.
    const order = placeOrder(world, me, {
      service,
      bought: {
        id: null,
        price: offer.price_iqd,
        delivery_days: offer.delivery_days,
        revisions: OFFER_REVISIONS,
      },
      method: input.provider,
    });
    // Comes after the order is placed: if `placeOrder` refuses by throwing, the offer is still
    // pending and can be accepted again. From here on `openOffer` answers 409.
    Object.assign(offer, { status: 'accepted', order_id: order.id, decided_at: world.iso() });
    return {
      order_id: order.id,
      payment_redirect_url: openOrderPage(world, order, input.provider),
      amount_iqd: order.price_paid,
    };
  });

  app.post('/messages/offers/:id/decline', (request) => {
    const { offer } = openOffer(world, request, 'other');
    // No order is involved, so the new status is the whole effect. It also blocks a later accept
    // or withdraw.
    Object.assign(offer, { status: 'declined', decided_at: world.iso() });
    return { decided_at: offer.decided_at };
  });

  app.post('/messages/offers/:id/withdraw', (request) => {
    // Here the sender decides, and only while the offer is pending: an accepted one can't be taken
    // back this way.
    const { offer } = openOffer(world, request, 'sender');
    Object.assign(offer, { status: 'withdrawn', decided_at: world.iso() });
    return {};
  });
}

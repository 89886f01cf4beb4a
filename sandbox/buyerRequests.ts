/** The older form of asking for offers: nobody can post one any more, but the open ones go on. */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { BuyerRequest, BuyerRequestOffer } from '@/core/records/projects';
import { addMessage, openThread, threads } from './conversations';
import { services } from './marketplace';
import { type Notice, notify } from './notifications';
import { notAllowed, notFound, refuse } from './refusals';
import { ratingOf } from './reviews';
import { accounts, defineTable, mustBeSignedIn, personRef, type World } from './world';

/**
 * The number of offers is not stored on the row. `requestView` counts it at each reading, so it
 * cannot drift from the offers table.
 */
type RequestRow = Omit<BuyerRequest, 'offer_count'>;

interface OfferRow extends Omit<BuyerRequestOffer, 'freelancer' | 'service'> {
  request_id: string;
  freelancer_id: string;
  service_id: string | null;
  /** Where its terms are settled, once it was accepted. */
  conversation_id: string | null;
}

export const buyerRequests = defineTable<RequestRow>('buyer_requests');
export const requestOffers = defineTable<OfferRow>('buyer_request_offers');

const offersOn = (world: World, request: RequestRow) =>
  requestOffers(world).filter((one) => one.request_id === request.id);

const requestView = (world: World, request: RequestRow): BuyerRequest => ({
  ...request,
  offer_count: offersOn(world, request).length,
});

/**
 * The seller and the service are looked up at reading time and become null when their row is not
 * found. `request_id` and `conversation_id` stay out of the answer.
 */
function offerView(world: World, offer: OfferRow): BuyerRequestOffer {
  const { id, status, price, delivery_days, message, created_at } = offer;
  const seller = accounts(world).get(offer.freelancer_id);
  const service = services(world).get(offer.service_id);
  return {
    id,
    status,
    price,
    delivery_days,
    message,
    created_at,
    freelancer: seller
      ? { ...personRef(seller), avg_rating: ratingOf(world, seller, 'seller').average }
      : null,
    service: service ? { slug: service.slug, title: service.title } : null,
  };
}

type Told = Pick<Notice, 'type' | 'title'>;

/**
 * `rejected` and `cancelled` share one type, so a client can tell them apart by the title alone.
 */
const NOTICES = {
  accepted: {
    type: 'buyer_request_offer_accepted',
    title: ['قُبل عرضك', 'Your offer was accepted'],
  },
  rejected: {
    type: 'buyer_request_offer_rejected',
    title: ['رُفض عرضك', 'Your offer was declined'],
  },
  cancelled: {
    type: 'buyer_request_offer_rejected',
    title: ['ألغى المشتري طلبه', 'The buyer cancelled the request'],
  },
} satisfies Record<string, Told>;

function tellSeller(
  world: World,
  request: RequestRow,
  offer: OfferRow,
  news: keyof typeof NOTICES,
): void {
  const told: Told = NOTICES[news];
  // The request's title exists in one wording, so it fills both language places.
  notify(world, offer.freelancer_id, {
    ...told,
    message: [request.title, request.title],
    link_type: 'buyer_request',
    link_id: request.id,
  });
}

const notOpen = () => refuse(409, 'لم يعد هذا الطلب مفتوحاً.', 'This request is no longer open.');

/**
 * Checks nothing itself: the caller must have made sure that the offer is still pending, or its
 * seller is told again.
 */
function reject(world: World, request: RequestRow, offer: OfferRow): void {
  offer.status = 'rejected';
  tellSeller(world, request, offer, 'rejected');
}

/** The seller's own words begin the chat in which both settle the rest. */
function accept(world: World, request: RequestRow, offer: OfferRow): void {
  request.status = 'filled';
  // Has to happen before the loop below. That loop declines whatever is still pending on this
  // request, and would otherwise decline the very offer being accepted.
  offer.status = 'accepted';
  const thread = openThread(world, 'user', [request.client_id, offer.freelancer_id], {
    service_id: offer.service_id,
  });
  addMessage(world, thread, {
    sender_id: offer.freelancer_id,
    content: offer.message,
    read_at: world.iso(),
  });
  // Kept on the offer so that a repeated accept can answer with this chat instead of opening
  // another.
  offer.conversation_id = thread.id;
  tellSeller(world, request, offer, 'accepted');
  // Offers declined earlier are passed over, so their sellers hear nothing new. With one accepted,
  // one rejected and one pending offer, a single notice goes out here.
  for (const other of offersOn(world, request))
    if (other.status === 'pending') reject(world, request, other);
}

interface OneOffer {
  Params: { id: string; offerId: string };
}

export function register(app: FastifyInstance, world: World): void {
  // A request whose `expires_at` equals the present moment already counts as expired. Filled and
  // cancelled ones keep their status, and the offers on an expired request are left as they were.
  world.whenDue((now) => {
    for (const one of buyerRequests(world).filter(({ status }) => status === 'open'))
      if (Date.parse(one.expires_at) <= now) one.status = 'expired';
    return false;
  });

  const requestFor = (request: FastifyRequest): RequestRow => {
    const found = buyerRequests(world).get((request.params as { id: string }).id);
    if (!found) throw notFound();
    return found;
  };
  // The order of the checks decides the answer: sign-in comes first, then an unknown id gives not
  // found, and only then does somebody else's request give not allowed.
  const ownRequest = (request: FastifyRequest): RequestRow => {
    const me = mustBeSignedIn(request);
    const own = requestFor(request);
    if (own.client_id !== me.id) throw notAllowed();
    return own;
  };
  const receivedOffer = (request: FastifyRequest) => {
    const own = ownRequest(request);
    const offer = requestOffers(world).get((request.params as OneOffer['Params']).offerId);
    // Covers two cases at once: no such offer, where the left side is undefined, and an offer that
    // belongs to another request. Without it, a buyer could act on any offer by pairing its id
    // with a request of their own.
    if (offer?.request_id !== own.id) throw notFound();
    return { own, offer };
  };

  app.get('/buyer-requests/my', (request) => {
    const me = mustBeSignedIn(request);
    return buyerRequests(world)
      .filter((one) => one.client_id === me.id)
      .map((one) => requestView(world, one));
  });

  app.get('/buyer-requests/:id', (request) => requestView(world, requestFor(request)));

  app.get('/buyer-requests/:id/offers', (request) =>
    offersOn(world, ownRequest(request)).map((one) => offerView(world, one)),
  );

  app.delete('/buyer-requests/:id', (request, reply) => {
    const own = ownRequest(request);
    if (own.status !== 'open' && own.status !== 'cancelled') throw notOpen();
    // A request that was cancelled before skips this block and still gets 204, so sending the call
    // twice does no harm. Offers keep their pending status; their sellers are merely told.
    if (own.status === 'open') {
      own.status = 'cancelled';
      for (const one of offersOn(world, own))
        if (one.status === 'pending') tellSeller(world, own, one, 'cancelled');
    }
    reply.code(204).send();
  });

  app.patch('/buyer-requests/:id/offers/:offerId/accept', (request) => {
    const { own, offer } = receivedOffer(request);
    // An offer accepted before goes straight to the answer, although its request is now filled and
    // would fail the check for an open one. That makes a retry harmless.
    if (offer.status !== 'accepted') {
      if (own.status !== 'open' || offer.status !== 'pending') throw notOpen();
      accept(world, own, offer);
    }
    // The thread is looked up again, and when none is found the answer is an empty object:
    // spreading undefined adds no keys.
    const conversation = threads(world).get(offer.conversation_id);
    return { ...(conversation && { conversation_id: conversation.id }) };
  });

  app.patch('/buyer-requests/:id/offers/:offerId/reject', (request) => {
    const { own, offer } = receivedOffer(request);
    // Declining twice gives the same answer and one notice. An accepted offer ends in the conflict
    // below, since it is no longer pending.
    if (offer.status !== 'rejected') {
      if (own.status !== 'open' || offer.status !== 'pending') throw notOpen();
      reject(world, own, offer);
    }
    return { id: offer.id, status: offer.status };
  });
}

/** What customers think of their solved tickets. */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { Thread } from '../conversations';
import { flag, nullable, read, text } from '../fields';
import { notFound, refuse } from '../refusals';
import { DAY_MS, defineTable, languageOf, mustBeSignedIn, type World } from '../world';
import { customerOf, inTheirLanguage, type OneTicket, ticketOf } from './ticketAccess';

const RATING_WINDOW_MS = 14 * DAY_MS;

/** The ticket's id is the rating's. */
interface Rating {
  id: string;
  /**
   * Null until the customer has answered.
   */
  satisfied: boolean | null;
  comment: string | null;
  /**
   * Fixed when the ticket is solved, in the milliseconds of the world's clock. The first moment
   * that no longer counts as open is exactly 14 days later.
   */
  open_until: number;
}

const ratings = defineTable<Rating>('support_ratings');

/** The ticket is solved; what its customer reads then. */
export function askForRating(world: World, ticket: Thread) {
  ratings(world).add({
    id: ticket.id,
    satisfied: null,
    comment: null,
    open_until: world.now() + RATING_WINDOW_MS,
  });
  // English pages lie under /en, Arabic ones have no prefix. The link carries the ticket's id,
  // which is enough to find the rating.
  const language = languageOf(customerOf(world, ticket)) === 'en' ? '/en' : '';
  const link = `${world.site}${language}/support/rate?c=${ticket.id}`;
  return {
    sender_id: null,
    content: inTheirLanguage(
      world,
      ticket,
      `حُلّت مشكلتك. كيف كانت خدمتنا؟ ${link}`,
      `Your request is solved. How did we do? ${link}`,
    ),
  };
}

export function register(app: FastifyInstance, world: World): void {
  const ratingFor = (request: FastifyRequest) => {
    const me = mustBeSignedIn(request);
    const ticket = ticketOf(world, (request.params as { id: string }).id);
    const rating = ratings(world).get(ticket.id);
    // A ticket without a rating and a ticket of other people get the same answer. Being staff does
    // not help here: only members of the thread come through.
    if (!rating || !ticket.member_ids.includes(me.id)) throw notFound();
    return rating;
  };
  // Leaves the comment out. The status is worked out at each call, so nothing has to run when the
  // time is over.
  const view = ({ open_until, satisfied }: Rating) => ({
    status: open_until > world.now() ? 'open' : 'expired',
    satisfied,
  });

  app.get<OneTicket>('/support/csat/ticket/:id', (request) => view(ratingFor(request)));

  app.post<OneTicket>('/support/csat/ticket/:id', (request) => {
    const rating = ratingFor(request);
    const input = read(request.body, {
      satisfied: flag(),
      comment: nullable(text({ max: 1000 })),
    });
    // The exact opposite of the test in view: what is shown as 'open' can still be rated.
    if (rating.open_until <= world.now())
      throw refuse(400, 'انتهى وقت التقييم.', 'This rating can no longer be given.');
    // The input holds only the two answers, so id and open_until stay as they were. A second
    // answer within the time is not refused.
    return view(Object.assign(rating, input));
  });
}

/** A seller's own listings, as their seller reads them. */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { ListingStrengthReport, Service } from '@/core/records/services';
import { serviceView } from '../catalogue';
import { optional, read, whole } from '../fields';
import { orders, type ServiceRow, services } from '../marketplace';
import { notFound } from '../refusals';
import { type Account, accounts, mustBeSignedIn, type World } from '../world';
import { isPublished, sellersVersion } from './versions';

const MAX_PAGE_LIMIT = 500;

/**
 * Counts the fulfilled items and gives their share as a percentage, each with equal weight.
 * `ownView` passes the seller's version, so a second package that still waits for approval already
 * counts.
 */
function strengthOf(row: ServiceRow): ListingStrengthReport {
  const items = [
    { key: 'images', done: row.images.length >= 3, ar: 'أضف ثلاث صور', en: 'Add three images' },
    {
      key: 'packages',
      done: row.packages.length >= 2,
      ar: 'أضف باقة ثانية',
      en: 'Add a second package',
    },
    {
      key: 'faq',
      done: row.faq.length > 0,
      ar: 'أجب عن سؤال شائع',
      en: 'Answer a common question',
    },
    {
      key: 'tags',
      done: row.tags.length >= 4,
      ar: 'أضف أربع كلمات مفتاحية',
      en: 'Add four tags',
    },
    {
      key: 'deliverables',
      done: (row.deliverables?.formats.length ?? 0) > 0,
      ar: 'اذكر صيغ الملفات التي تسلّمها',
      en: 'Say which file formats you deliver',
    },
  ];
  const done = items.filter((item) => item.done).length;
  // With three of the five items done, 3 / 5 gives a score of 60.
  return { score: Math.round((done / items.length) * 100), items };
}

/** Some sample listings were ordered before the orders that this world remembers. */
export const ordersOf = (world: World, row: ServiceRow): number =>
  Math.max(row.orders_count, orders(world).filter((one) => one.service_id === row.id).length);

/**
 * The content comes from the seller's version, proposed changes included. `orders_count` stands
 * after the spread so that it replaces whatever count `serviceView` gives.
 */
export function ownView(world: World, row: ServiceRow): Service {
  const shown = sellersVersion(row);
  return {
    ...serviceView(world, shown, accounts(world).get(row.freelancer_id) ?? null),
    orders_count: ordersOf(world, row),
    listing_strength: strengthOf(shown),
  };
}

/** The listing behind `:id`; nobody else learns that it exists. */
export function ownListing(
  world: World,
  request: FastifyRequest,
): { me: Account; row: ServiceRow } {
  const me = mustBeSignedIn(request);
  const row = services(world).get((request.params as { id: string }).id);
  // A missing row gives `undefined` here, which differs from the id too, so an unknown id and
  // somebody else's listing get the same answer.
  if (row?.freelancer_id !== me.id) throw notFound();
  return { me, row };
}

/** The reviewers, or a missed deadline, have left it to its seller. */
export const waitsForSeller = (row: ServiceRow): boolean =>
  row.status === 'needs_revision' ||
  (row.status === 'archived' && Boolean(row.revision_archived_at)) ||
  (isPublished(row) && row.pending_edit?.state === 'needs_edits');

export function register(app: FastifyInstance, world: World): void {
  app.get('/services/my', (request, reply) => {
    const me = mustBeSignedIn(request);
    const { limit, offset = 0 } = read(
      request.query,
      { limit: optional(whole({ min: 1, max: MAX_PAGE_LIMIT })), offset: optional(whole()) },
      'query',
    );
    // Listings that wait for their seller come first, then the newest. The id settles equal times,
    // so that the order holds from one page to the next.
    const mine = services(world)
      .filter((one) => one.freelancer_id === me.id)
      .sort(
        (a, b) =>
          Number(waitsForSeller(b)) - Number(waitsForSeller(a)) ||
          b.created_at.localeCompare(a.created_at) ||
          a.id.localeCompare(b.id),
      );
    // Counted before the page is cut out, so that a client can tell how many pages there are.
    reply.header('x-total-count', mine.length);
    // Offset 40 with limit 20 gives `slice(40, 60)`. Without a limit the end is `undefined` and
    // the slice runs to the last listing.
    return mine.slice(offset, limit && offset + limit).map((one) => ownView(world, one));
  });
}

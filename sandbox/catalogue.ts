/*
 * Serves the catalogue of services: filtered lists, suggestions, category counts, single services
 * and short links. A list starts from live services whose sellers the viewer has not blocked,
 * narrows them by the query's filters, ranks them by search match or sort key, and cuts one page
 * before making cards. Lists and suggestions share one search, which keeps folded texts in memory
 * for each row. Single services follow looser rules: a paused one can be read by link, and its
 * seller and the staff can read it in any status, with the review details included.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { Category, Service, ServiceCard } from '@/core/records/services';
import { flag, oneOf, optional, pageNumber, pageOf, pageSize, read, text, whole } from './fields';
import { presenceOf } from './live';
import {
  categories,
  hasBlocked,
  portfolioItems,
  type ServiceRow,
  services,
  serviceViews,
  slugRedirects,
} from './marketplace';
import { notFound, refuse } from './refusals';
import { foldText, matchScore, searchWords } from './searchText';
import { type Account, accounts, isStaff, personOf, personRef, type World } from './world';

/** One promoted service after so many others. */
const PROMOTED_EVERY = 4;
const MAX_SUGGESTED_CATEGORIES = 3;
const SHORT_CODE_DIGITS = 8;

/**
 * Custom packages are left out, so prices of 50 (custom), 80 and 120 give 80. With no other
 * package the result is null, because `Math.min` of nothing would be Infinity.
 */
export function minPrice(service: ServiceRow): number | null {
  const prices = service.packages.filter((one) => one.tier !== 'custom').map((one) => one.price);
  return prices.length > 0 ? Math.min(...prices) : null;
}

export const coverOf = (service: ServiceRow) => service.images[0] ?? null;

/** In lists, suggestions and counts: published, by somebody whose account is open. */
export function isLive(world: World, service: ServiceRow): boolean {
  const seller = accounts(world).get(service.freelancer_id);
  // A seller who asked for deletion drops out of the lists while the account is still active. If
  // no seller is found, the comparison with undefined fails and the service is not live.
  const isOpen = seller?.status === 'active' && !seller.deletion_requested_at;
  return isOpen && service.status === 'active';
}

export const liveServicesOf = (world: World, seller: Account) =>
  services(world).filter((one) => one.freelancer_id === seller.id && isLive(world, one));

/**
 * Presence and the portfolio count are worked out anew for each card, so a page of twenty cards
 * goes through the portfolio table twenty times.
 */
export function cardSeller(world: World, seller: Account) {
  const { online, last_seen_at } = presenceOf(world, seller);
  return {
    ...personRef(seller),
    is_online: online,
    avg_response_time_hours: seller.avg_response_time_hours,
    portfolio_count: portfolioItems(world).filter((one) => one.user_id === seller.id).length,
    last_active_at: last_seen_at,
  };
}

export function serviceCard(world: World, service: ServiceRow): ServiceCard {
  const seller = accounts(world).get(service.freelancer_id);
  const { id, slug, title, avg_rating, reviews_count, is_promoted } = service;
  return {
    id,
    slug,
    title,
    thumbnail_url: coverOf(service),
    min_price: minPrice(service),
    avg_rating,
    reviews_count,
    is_promoted,
    freelancer: seller ? cardSeller(world, seller) : null,
  };
}

/** Keys that only the seller and the staff may read. */
const OWNERS_KEYS = [
  'rejection_reason',
  'revision_note',
  'revision_round',
  'revision_due_at',
  'revision_archived_at',
  'review_history',
  'submitted_for_review_at',
  'pending_edit',
] as const;

/**
 * A visitor who is not signed in is null and never counts as an owner.
 */
const isOwners = (service: ServiceRow, viewer: Account | null) =>
  viewer !== null && (viewer.id === service.freelancer_id || isStaff(viewer));

/** A service in full, as that person may see it. */
export function serviceView(world: World, service: ServiceRow, viewer: Account | null): Service {
  const seller = accounts(world).get(service.freelancer_id);
  // The rest pattern makes a new object, which lets the next step delete keys without touching the
  // stored row. The copy is shallow: lists inside it are still those of the row.
  const {
    freelancer_id: _seller,
    proposed: _proposed,
    edited_since_request: _edited,
    ...shown
  }: ServiceRow = service;
  if (!isOwners(service, viewer)) for (const key of OWNERS_KEYS) delete shown[key];
  return {
    ...shown,
    thumbnail_url: coverOf(service),
    ...(seller && {
      freelancer: {
        ...personRef(seller),
        is_online: presenceOf(world, seller).online,
        seller_level: seller.seller_level,
      },
    }),
  };
}

/**
 * Keyed by the row object itself, so an entry can be collected together with its row.
 */
const foldedTexts = new WeakMap<ServiceRow, { of: unknown[]; texts: string[] }>();

/** What a search looks through, the most telling first. Folded once, and again after a change. */
function searchTexts(world: World, service: ServiceRow): string[] {
  const { title, tags, description } = service;
  const of = [title, tags, description];
  const known = foldedTexts.get(service);
  // Parts are compared by identity. A changed title or description is noticed by its value, but
  // tags only when the array is replaced: pushing into the same array would leave the old folded
  // text in use.
  if (known?.of.every((part, i) => part === of[i])) return known.texts;
  const category = categories(world).get(service.category_id);
  const part = category?.subcategories.find((one) => one.id === service.subcategory_id);
  const seller = accounts(world).get(service.freelancer_id);
  const texts = [
    title,
    tags.join(' '),
    [part?.name_ar, part?.name_en, category?.name_ar, category?.name_en].join(' '),
    [seller?.first_name, seller?.last_name, seller?.display_name, seller?.username].join(' '),
    description,
  ].map(foldText);
  foldedTexts.set(service, { of, texts });
  return texts;
}

/** Well liked and often ordered comes first; a new service gets a chance too. */
function standing(world: World, service: ServiceRow): number {
  // 864e5 is the milliseconds in a day. The newcomer's share falls evenly from 12 points at
  // publication to 6 after 15 days and 0 from day 30. An older service rated 4.5 with 6 reviews
  // gets 4.5 × log2(8) = 13.5, slightly more than a brand-new one without reviews.
  const ageDays = (world.now() - Date.parse(service.published_at ?? service.created_at)) / 864e5;
  const newcomer = Math.max(0, 1 - ageDays / 30);
  return service.avg_rating * Math.log2(2 + service.reviews_count) + newcomer * 12;
}

/**
 * Keeps the order within both groups. The length counts promoted rows too, so they land at places
 * 0, 4, 8 and so on: a to e with P and Q become P a b c Q d e. Promoted rows left over when the
 * others run out go to the end.
 */
function spreadPromoted(sorted: ServiceRow[]): ServiceRow[] {
  const paid = sorted.filter((one) => one.is_promoted);
  const mixed: ServiceRow[] = [];
  for (const service of sorted.filter((one) => !one.is_promoted)) {
    if (mixed.length % PROMOTED_EVERY === 0) mixed.push(...paid.splice(0, 1));
    mixed.push(service);
  }
  return [...mixed, ...paid];
}

type Sort = 'relevance' | 'newest' | 'rating' | 'orders';

function sortServices(world: World, rows: ServiceRow[], sort: Sort): ServiceRow[] {
  // In every key a higher number comes first. For `rating` the cap keeps reviews worth less than
  // one full star: 4.0 with 1500 reviews makes 4999, below 5.0 with none at 5000. Between closer
  // ratings reviews can decide: 4.8 with 150 makes 4950, above 4.9 with 20 at 4920.
  const keys: Record<Sort, (service: ServiceRow) => number> = {
    relevance: (one) => standing(world, one),
    newest: (one) => Date.parse(one.published_at ?? one.created_at),
    rating: (one) => one.avg_rating * 1000 + Math.min(999, one.reviews_count),
    orders: (one) => one.completed_orders_count,
  };
  // Each key is computed once, before sorting. Equal keys fall back to the id, so that ties stand
  // in the same order on every request and rows do not wander between pages.
  const ranked = rows
    .map((service) => ({ service, key: keys[sort](service) }))
    .sort((a, b) => b.key - a.key || a.service.id.localeCompare(b.service.id))
    .map((one) => one.service);
  return sort === 'relevance' ? spreadPromoted(ranked) : ranked;
}

/** The services that hold every word, the best match first. */
function findServices(world: World, rows: ServiceRow[], query: string): ServiceRow[] {
  const words = searchWords(query);
  // A query without usable words filters nothing. The rows come back unsorted, and `listServices`
  // then has to order them itself.
  if (words.length === 0) return rows;
  return rows
    .map((service) => ({ service, score: matchScore(words, searchTexts(world, service)) }))
    .filter((one) => one.score > 0)
    .sort((a, b) => b.score - a.score || standing(world, b.service) - standing(world, a.service))
    .map((one) => one.service);
}

const listQuery = {
  page: pageNumber(),
  page_size: pageSize(20),
  sort_by: optional(oneOf('relevance', 'newest', 'rating', 'orders')),
  q: optional(text({ max: 200 })),
  category_id: optional(text()),
  subcategory_id: optional(text()),
  min_price: optional(whole()),
  max_price: optional(whole()),
  online_only: optional(flag()),
  promoted: optional(flag()),
  freelancer_id: optional(text()),
};

/** Whom a list may show to that person: nobody whom they blocked. */
const liveFor = (world: World, viewer: Account | null) =>
  services(world).filter(
    (one) => isLive(world, one) && !hasBlocked(world, viewer, one.freelancer_id),
  );

function listServices(world: World, request: FastifyRequest) {
  const input = read(request.query, listQuery, 'query');
  const { min_price = 0, max_price = Number.POSITIVE_INFINITY } = input;
  // Needed apart from the defaults above: a service with only custom packages has no price, and
  // must drop out when a bound is asked for but stay when none is.
  const priced = input.min_price !== undefined || input.max_price !== undefined;
  const fitting = liveFor(world, personOf(request)).filter((one) => {
    if (input.category_id && one.category_id !== input.category_id) return false;
    if (input.subcategory_id && one.subcategory_id !== input.subcategory_id) return false;
    if (input.freelancer_id && one.freelancer_id !== input.freelancer_id) return false;
    if (input.promoted && !one.is_promoted) return false;
    const price = minPrice(one);
    if (priced && (price === null || price < min_price || price > max_price)) return false;
    // Without `online_only` this is undefined and the row passes. With it, the seller is certain
    // to be found, since `liveFor` has already dropped services whose seller is missing.
    const seller = input.online_only && accounts(world).get(one.freelancer_id);
    return !seller || presenceOf(world, seller).online;
  });
  const sort = input.sort_by ?? 'relevance';
  const found = input.q ? findServices(world, fitting, input.q) : fitting;
  // A search by relevance keeps the order of its matches.
  const sorted = searchWords(input.q ?? '').length > 0 && sort === 'relevance';
  // Any other sort reorders the matches by its own key, and the search then acts purely as a
  // filter. Promoted services are therefore not spread among the results of a search by relevance.
  const all = sorted ? found : sortServices(world, found, sort);
  const { rows, page, total, total_pages } = pageOf(all, input.page, input.page_size);
  return { data: rows.map((one) => serviceCard(world, one)), page, pages: total_pages, total };
}

function suggest(world: World, request: FastifyRequest) {
  const input = read(
    request.query,
    { q: text({ max: 200 }), limit: pageSize(8, 20), lang: optional(oneOf('ar', 'en')) },
    'query',
  );
  const words = searchWords(input.q);
  if (words.length === 0) return { categories: [], services: [] };
  const live = liveFor(world, personOf(request));
  // A category is suggested only if this viewer could find a live service in it, so a suggestion
  // does not lead to an empty list.
  const sold = new Set(live.map((one) => one.category_id));
  return {
    categories: categories(world)
      .filter((one) => sold.has(one.id))
      .map((category) => {
        // The category and each of its parts give one text holding both languages, so a search in
        // either finds it whatever `lang` says. A category can thus be suggested because of a
        // part's name, though the answer carries the category's own.
        const names = [category, ...category.subcategories].flatMap((one) => [
          `${one.name_ar} ${one.name_en}`,
        ]);
        return { category, score: matchScore(words, names.map(foldText)) };
      })
      .filter((one) => one.score > 0)
      .sort((a, b) => b.score - a.score)
      .slice(0, MAX_SUGGESTED_CATEGORIES)
      .map(({ category: { id, name_ar, name_en, icon } }) => ({
        id,
        name: input.lang === 'en' ? name_en : name_ar,
        icon,
      })),
    services: findServices(world, live, input.q)
      .slice(0, input.limit)
      .map((one) => ({
        id: one.id,
        slug: one.slug,
        title: one.title,
        thumbnail_url: coverOf(one),
        min_price: minPrice(one),
      })),
  };
}

/**
 * Takes no viewer, so the numbers are the same for everybody. They include services of sellers
 * whom the reader has blocked, and can be higher than what that person's list shows.
 */
function countedCategories(world: World): Category[] {
  const live = services(world).filter((one) => isLive(world, one));
  const count = (key: 'category_id' | 'subcategory_id', id: string) =>
    live.filter((one) => one[key] === id).length;
  return categories(world)
    .all()
    .map((category) => ({
      ...category,
      service_count: count('category_id', category.id),
      subcategories: category.subcategories.map((part) => ({
        ...part,
        service_count: count('subcategory_id', part.id),
      })),
    }));
}

/**
 * One refusal for a service that does not exist and one that the viewer may not read, so the
 * answer does not tell which it was.
 */
const gone = () => refuse(404, 'هذه الخدمة غير متاحة.', 'This service is not available.');

/** A paused service is out of the lists, but who has its link may read it. */
const mayRead = (world: World, service: ServiceRow, viewer: Account | null) =>
  isOwners(service, viewer) ||
  (['active', 'paused'].includes(service.status) &&
    accounts(world).get(service.freelancer_id)?.status === 'active');

export function register(app: FastifyInstance, world: World): void {
  app.get('/services', (request) => listServices(world, request));
  app.get('/services/suggest', (request) => suggest(world, request));
  app.get('/services/categories', () => countedCategories(world));

  // Gives the present slug for an old one without checking whether the service may be read; that
  // is decided when the client asks for the new slug.
  app.get<{ Params: { slug: string } }>('/services/slug-redirect/:slug', (request) => {
    const redirect = slugRedirects(world).named(request.params.slug);
    if (!redirect) throw gone();
    return { slug: redirect.slug };
  });

  // Fastify prefers fixed paths to parameters in whatever order they are registered, so `suggest`
  // and `categories` never arrive here as slugs.
  app.get<{ Params: { slug: string } }>('/services/:slug', (request) => {
    const viewer = personOf(request);
    const service = services(world).named(request.params.slug);
    if (!service || !mayRead(world, service, viewer)) throw gone();
    return serviceView(world, service, viewer);
  });

  app.post<{ Params: { id: string } }>('/services/:id/track-view', (request) => {
    const service = services(world).get(request.params.id);
    if (!service) throw notFound();
    const { source } = read(request.query, { source: optional(text({ max: 40 })) }, 'query');
    // Every call adds a row, also for repeated views by the same person. Visitors who are not
    // signed in are kept with a null viewer.
    serviceViews(world).add({
      id: world.id(),
      service_id: service.id,
      viewer_id: personOf(request)?.id ?? null,
      source: source ?? 'direct',
      at: world.iso(),
    });
    return { counted: true };
  });

  app.get<{ Params: { code: string } }>('/short-links/services/:code', (request) => {
    const code = request.params.code.toLowerCase();
    // The code is the beginning of a service's id. The length has to be checked first, because
    // `startsWith` would accept a shorter code for many ids, and the first match would win. If two
    // ids share all eight characters, the first found is taken.
    const service =
      code.length === SHORT_CODE_DIGITS
        ? services(world).find((one) => one.id.startsWith(code))
        : undefined;
    if (!service || !mayRead(world, service, personOf(request))) throw gone();
    return { slug: service.slug };
  });
}

import type { FastifyInstance } from 'fastify';
import type { Review } from '@/core/records/people';
import { oneOf, optional, pageNumber, pageOf, pageSize, read } from './fields';
import { contracts, type ReviewRow, reviews, services } from './marketplace';
import { notFound } from './refusals';
import { type Account, accounts, personRef, type World } from './world';

const isPublic = (world: World, review: ReviewRow) => Date.parse(review.visible_at) <= world.now();

const newestFirst = (a: ReviewRow, b: ReviewRow) => b.created_at.localeCompare(a.created_at);

function averageOf(rows: ReviewRow[]): number {
  const sum = rows.reduce((total, one) => total + one.rating, 0);
  return rows.length > 0 ? Math.round((sum / rows.length) * 100) / 100 : 0;
}

const received = (world: World, person: Account, role?: ReviewRow['role']) =>
  reviews(world).filter(
    (one) => one.reviewee_id === person.id && (!role || one.role === role) && isPublic(world, one),
  );

/** How others rated a person on that side. */
export function ratingOf(world: World, person: Account, role: ReviewRow['role']) {
  const rows = received(world, person, role);
  return { average: averageOf(rows), total: rows.length };
}

/** Cards carry the rating of their service, so it is worked out when reviews come in or become public. */
export function countServiceReviews(world: World, serviceIds: Iterable<string>): void {
  const wanted = new Map([...serviceIds].map((id) => [id, [] as ReviewRow[]]));
  for (const review of reviews(world).all())
    if (isPublic(world, review)) wanted.get(review.service_id ?? '')?.push(review);
  for (const [id, rows] of wanted) {
    const service = services(world).get(id);
    if (service)
      Object.assign(service, { avg_rating: averageOf(rows), reviews_count: rows.length });
  }
}

export function reviewView(world: World, review: ReviewRow): Review {
  const reviewer = accounts(world).get(review.reviewer_id);
  const contract = contracts(world).get(review.contract_id);
  const { id, rating, comment, created_at, edited_at, reviewee_response, responded_at } = review;
  return {
    id,
    rating,
    comment,
    created_at,
    edited_at,
    reviewee_response,
    responded_at,
    visible_at: review.visible_at,
    reviewer: reviewer
      ? personRef(reviewer)
      : { id: review.reviewer_id, username: '', first_name: '', last_name: '' },
    ...(contract && { contract: { title: contract.title } }),
  };
}

function pageOfReviews(world: World, rows: ReviewRow[], query: unknown) {
  const input = read(query, { page: pageNumber(), page_size: pageSize(5) }, 'query');
  const { rows: shown, ...paging } = pageOf(rows.sort(newestFirst), input.page, input.page_size);
  return { reviews: shown.map((one) => reviewView(world, one)), ...paging };
}

/** A review becomes public at its hour; the cards follow. */
function countWhenPublic(world: World): void {
  let countedUntil = world.iso();
  world.whenReset(() => {
    countedUntil = world.iso();
  });
  world.whenDue((now) => {
    const until = new Date(now).toISOString();
    const fresh = reviews(world).filter(
      (one) => one.visible_at > countedUntil && one.visible_at <= until,
    );
    countedUntil = until;
    if (fresh.length > 0)
      countServiceReviews(
        world,
        fresh.flatMap((one) => one.service_id ?? []),
      );
    return false;
  });
}

const anyRole = { role: optional(oneOf('seller', 'buyer')) };

export function register(app: FastifyInstance, world: World): void {
  countWhenPublic(world);

  app.get<{ Params: { id: string } }>('/reviews/service/:id', (request) => {
    const service = services(world).get(request.params.id);
    if (!service) throw notFound();
    const rows = reviews(world).filter(
      (one) => one.service_id === service.id && one.role === 'seller' && isPublic(world, one),
    );
    return pageOfReviews(world, rows, request.query);
  });

  app.get<{ Params: { id: string } }>('/reviews/user/:id', (request) => {
    const person = accounts(world).get(request.params.id);
    if (!person) throw notFound();
    const { role } = read(request.query, anyRole, 'query');
    return pageOfReviews(world, received(world, person, role), request.query);
  });

  app.get<{ Params: { id: string } }>('/reviews/user/:id/stats', (request) => {
    const person = accounts(world).get(request.params.id);
    if (!person) throw notFound();
    const rows = received(world, person, read(request.query, anyRole, 'query').role);
    const stars = [1, 2, 3, 4, 5];
    return {
      average_rating: averageOf(rows),
      total_reviews: rows.length,
      rating_distribution: Object.fromEntries(
        stars.map((star) => [star, rows.filter((one) => one.rating === star).length]),
      ),
    };
  });
}

import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { FreelancerProfile } from '@/core/records/account';
import { liveServicesOf, minPrice } from './catalogue';
import {
  flag,
  nullable,
  oneOf,
  optional,
  pageNumber,
  pageOf,
  pageSize,
  read,
  text,
} from './fields';
import { presenceOf } from './live';
import { blocks, contracts, hasBlocked, portfolioItems } from './marketplace';
import { notFound, refuse } from './refusals';
import { ratingOf } from './reviews';
import { foldText, matchScore, searchWords } from './searchText';
import {
  type Account,
  accounts,
  isStaff,
  mustBeSignedIn,
  ownerOfUsername,
  personOf,
  personRef,
  type World,
} from './world';

const MAX_PRESENCE_IDS = 50;

export function profileView(world: World, person: Account): FreelancerProfile {
  const asSeller = ratingOf(world, person, 'seller');
  const asBuyer = ratingOf(world, person, 'buyer');
  const { online, last_seen_at } = presenceOf(world, person);
  const { title, bio, skills, experience_level, country, city, is_seller, primary_role } = person;
  return {
    ...personRef(person),
    title,
    bio,
    skills,
    experience_level: is_seller ? experience_level : '',
    country,
    city,
    is_seller,
    primary_role,
    seller_level: is_seller ? person.seller_level : '',
    avg_rating: asSeller.average,
    total_reviews: asSeller.total,
    buyer_avg_rating: asBuyer.average,
    buyer_total_reviews: asBuyer.total,
    total_completed_orders: completedOrders(world, person),
    completion_rate: person.completion_rate,
    avg_response_time_hours: person.avg_response_time_hours,
    is_online: online,
    last_seen_at,
  };
}

export function completedOrders(world: World, seller: Account): number {
  const ordered = world
    .table('services')
    .filter((one) => one.freelancer_id === seller.id)
    .reduce((sum, one) => sum + one.completed_orders_count, 0);
  const hired = contracts(world).filter(
    (one) => one.freelancer_id === seller.id && one.status === 'completed',
  ).length;
  return ordered + hired;
}

function sellerRow(world: World, seller: Account): FreelancerProfile {
  const offers = liveServicesOf(world, seller);
  const prices = offers.map(minPrice).filter((price) => price !== null);
  return {
    ...profileView(world, seller),
    services_count: offers.length,
    min_service_price: prices.length > 0 ? Math.min(...prices) : null,
    portfolio_count: portfolioItems(world).filter((one) => one.user_id === seller.id).length,
  };
}

/** Open sellers' accounts that hold every word of the search, without those whom the viewer blocked. */
function findSellers(world: World, request: FastifyRequest, query: string): Account[] {
  const words = searchWords(query);
  const viewer = personOf(request);
  return accounts(world)
    .filter(
      (one) =>
        one.is_seller &&
        one.status === 'active' &&
        !isStaff(one) &&
        !hasBlocked(world, viewer, one.id),
    )
    .filter((one) => {
      const names = [one.first_name, one.last_name, one.display_name, one.username].join(' ');
      const texts = [names, one.title, one.skills.join(' ')].map(foldText);
      return words.length === 0 || matchScore(words, texts) > 0;
    });
}

export function register(app: FastifyInstance, world: World): void {
  app.get<{ Params: { username: string } }>('/users/profile/:username', (request) => {
    const person = ownerOfUsername(world, request.params.username);
    if (person?.status !== 'active')
      throw refuse(404, 'هذا الملف الشخصي غير موجود.', 'This profile does not exist.');
    return profileView(world, person);
  });

  app.get('/users/freelancers', (request) => {
    const input = read(
      request.query,
      {
        q: optional(text({ max: 200 })),
        sort_by: optional(oneOf('rating', 'newest')),
        online_only: optional(flag()),
        page: pageNumber(),
        page_size: pageSize(20),
      },
      'query',
    );
    const joined = new Map(
      accounts(world)
        .all()
        .map((one) => [one.id, one.created_at]),
    );
    const found = findSellers(world, request, input.q ?? '')
      .filter((one) => !input.online_only || presenceOf(world, one).online)
      .map((one) => sellerRow(world, one))
      .sort((a, b) =>
        input.sort_by === 'newest'
          ? (joined.get(b.id) ?? '').localeCompare(joined.get(a.id) ?? '')
          : b.avg_rating - a.avg_rating || b.total_reviews - a.total_reviews,
      );
    const { rows, ...paging } = pageOf(found, input.page, input.page_size);
    return { users: rows, ...paging };
  });

  app.get('/users/suggest', (request) => {
    const input = read(request.query, { q: text({ max: 200 }), limit: pageSize(3, 20) }, 'query');
    if (searchWords(input.q).length === 0) return { freelancers: [] };
    const found = findSellers(world, request, input.q).slice(0, input.limit);
    return { freelancers: found.map((one) => ({ ...personRef(one), title: one.title })) };
  });

  app.get('/users/presence', (request) => {
    const { ids } = read(request.query, { ids: optional(text()) }, 'query');
    const asked = (ids ?? '').split(',').filter(Boolean).slice(0, MAX_PRESENCE_IDS);
    const known = asked.flatMap((id) => accounts(world).get(id) ?? []);
    return { presence: Object.fromEntries(known.map((one) => [one.id, presenceOf(world, one)])) };
  });

  registerBlocks(app, world);
}

function registerBlocks(app: FastifyInstance, world: World): void {
  app.post<{ Params: { id: string } }>('/users/:id/block', (request) => {
    const me = mustBeSignedIn(request);
    const { reason } = read(request.body, { reason: nullable(text({ max: 200 })) });
    const other = accounts(world).get(request.params.id);
    if (!other) throw notFound();
    if (other.id === me.id) throw refuse(400, 'لا يمكنك حظر نفسك.', 'You cannot block yourself.');
    if (isStaff(other))
      throw refuse(400, 'لا يمكن حظر فريق الدعم.', 'The support team cannot be blocked.');
    if (!hasBlocked(world, me, other.id))
      blocks(world).add({
        id: world.id(),
        blocker_id: me.id,
        blocked_id: other.id,
        reason: reason?.trim() || null,
        created_at: world.iso(),
      });
    return { blocked: true };
  });

  app.get('/users/me/blocks', (request) => {
    const me = mustBeSignedIn(request);
    const input = read(request.query, { page: pageNumber(), page_size: pageSize(20) }, 'query');
    const mine = blocks(world)
      .filter((one) => one.blocker_id === me.id)
      .reverse()
      .flatMap(({ id, blocked_id, reason, created_at }) => {
        const blocked = accounts(world).get(blocked_id);
        return blocked ? [{ id, reason, created_at, blocked: personRef(blocked) }] : [];
      });
    const { rows, ...paging } = pageOf(mine, input.page, input.page_size);
    return { blocks: rows, ...paging };
  });

  app.delete<{ Params: { id: string } }>('/users/me/blocks/:id', (request, reply) => {
    const me = mustBeSignedIn(request);
    const block = blocks(world).get(request.params.id);
    if (block?.blocker_id !== me.id) throw notFound();
    blocks(world).remove(block.id);
    reply.code(204).send();
  });
}

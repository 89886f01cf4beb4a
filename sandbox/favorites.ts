/*
 * Keeps each person's favorites and joins them with the current state of what they point to. A
 * stored row holds just the owner, the type and the id of the target; `targetOf` builds the card
 * anew on each listing or adding, so a changed price or rating shows at once. The same function
 * decides whether a target still counts as there: adding refuses one that is gone, and listing
 * skips it. Both routes take their types from `targetType`, and `targetOf` and `ownerOf` each have
 * to know every one of them.
 */
import type { FastifyInstance } from 'fastify';
import type { Favorite, FavoriteTarget } from '@/core/records/services';
import { serviceCard } from './catalogue';
import { oneOf, optional, pageNumber, pageOf, pageSize, read, text } from './fields';
import { favorites, jobs, services } from './marketplace';
import { completedOrders } from './people';
import { notFound, refuse } from './refusals';
import { ratingOf } from './reviews';
import { accounts, mustBeSignedIn, personRef, type World } from './world';

const targetType = () => oneOf('service', 'freelancer', 'job');

/** The thing that a heart stands on, under the key of its type; nothing when it is gone. */
function targetOf(world: World, type: FavoriteTarget, id: string): Partial<Favorite> | null {
  if (type === 'service') {
    const service = services(world).get(id);
    return service ? { service: serviceCard(world, service) } : null;
  }
  if (type === 'freelancer') {
    const person = accounts(world).get(id);
    // An account that is not active counts as gone, as does an unknown id, for which `person` is
    // undefined.
    if (person?.status !== 'active') return null;
    return {
      freelancer: {
        ...personRef(person),
        avg_rating: ratingOf(world, person, 'seller').average,
        total_completed_orders: completedOrders(world, person),
      },
    };
  }
  // What is left after the two branches above is 'job', so a new type needs its own branch before
  // this line.
  const job = jobs(world).get(id);
  const client = accounts(world).get(job?.client_id);
  // The card names the client, so a job whose client's account cannot be found is treated as gone
  // as well.
  if (!job || !client) return null;
  const { title, category, fixed_price, budget_min, budget_max } = job;
  return {
    job: { id, title, category, fixed_price, budget_min, budget_max, client: personRef(client) },
  };
}

/**
 * The lookups are wrapped in functions so that just the chosen one runs. A freelancer is their own
 * owner, which stops people from adding themselves.
 */
const ownerOf = (world: World, type: FavoriteTarget, id: string) =>
  ({
    service: () => services(world).get(id)?.freelancer_id,
    freelancer: () => id,
    job: () => jobs(world).get(id)?.client_id,
  })[type]();

export function register(app: FastifyInstance, world: World): void {
  app.get('/favorites', (request) => {
    const me = mustBeSignedIn(request);
    const input = read(
      request.query,
      { type: optional(targetType()), page: pageNumber(), page_size: pageSize(20) },
      'query',
    );
    // Later additions come first. Vanished targets are removed before the paging, so `total` and
    // the page count agree with what can be shown; their rows stay stored and show again if the
    // target returns.
    const mine = favorites(world)
      .filter((one) => one.user_id === me.id && (!input.type || one.target_type === input.type))
      .reverse()
      .flatMap(({ id, target_type, target_id }) => {
        const target = targetOf(world, target_type, target_id);
        return target ? [{ id, target_type, target_id, ...target }] : [];
      });
    const { rows, ...paging } = pageOf(mine, input.page, input.page_size);
    return { data: rows, ...paging };
  });

  app.post('/favorites', (request) => {
    const me = mustBeSignedIn(request);
    const { target_type, target_id } = read(request.body, {
      target_type: targetType(),
      target_id: text({ min: 1 }),
    });
    const target = targetOf(world, target_type, target_id);
    if (!target) throw notFound();
    // Comes after the check for existence, since `ownerOf` gives undefined for a missing service
    // or job and that would pass as somebody else's.
    if (ownerOf(world, target_type, target_id) === me.id)
      throw refuse(
        400,
        'هذا لك، فلا يمكن إضافته إلى المفضّلة.',
        'This is yours, so it cannot be added to favorites.',
      );
    // Hearts past the first hundred look empty in the app, so a second press is no mistake.
    const { id } =
      favorites(world).find(
        (one) =>
          one.user_id === me.id && one.target_type === target_type && one.target_id === target_id,
      ) ?? favorites(world).add({ id: world.id(), user_id: me.id, target_type, target_id });
    // The id is that of the earlier row when there was one, so pressing twice gives the same
    // answer and adds no duplicate.
    return { id, target_type, target_id, ...target };
  });

  app.delete<{ Params: { id: string } }>('/favorites/:id', (request, reply) => {
    const me = mustBeSignedIn(request);
    const favorite = favorites(world).get(request.params.id);
    // One comparison covers both an unknown id, where the left side is undefined, and another
    // person's favorite; the answer does not tell them apart.
    if (favorite?.user_id !== me.id) throw notFound();
    favorites(world).remove(favorite.id);
    reply.code(204).send();
  });
}

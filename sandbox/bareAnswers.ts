/**
 * Where the server's contract leaves something open, the sandbox writes what is handy. Told to be bare,
 * it shows the other side, in all answers at once: so nothing comes to rely on our own habits.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { World } from './world';

const TIME = /^(\d{4}-\d\d-\d\dT[\d:.]+)(Z?)$/;
/** These amounts may be texts. */
const AMOUNTS = ['amount', 'price'];
/** Rows that tell their own place may come in any order. */
const PLACES = ['order', 'revision_number'];
/** Empty it says something else than left out, unlike all other lists. */
const SENT_EMPTY = 'available_actions';
/** What the rows of some lists may lack. */
const LEFT_OUT: Record<string, string> = {
  '/jobs': 'description',
  '/jobs/my/posted': 'description',
  '/proposals/jobs/:id/list': 'job',
};
/** A record of these may stand under a key of its own. */
const WRAPPED = /^\/(jobs|proposals|contracts)(\/|$)/;

type Rewrite = (name: string, value: unknown) => unknown;

const barely: Rewrite = (name, value) => {
  if (typeof value === 'string') return value.replace(TIME, '$1');
  if (typeof value === 'number' && AMOUNTS.includes(name)) return value.toFixed(2);
  // Who is blocked is told by name, not by account.
  if (name === 'blocked' && value instanceof Object) return { ...value, id: undefined };
  if (!Array.isArray(value)) return value;
  if (value.length === 0) return name && name !== SENT_EMPTY ? undefined : value;
  const tellPlace = value.every((row) => PLACES.some((place) => typeof row?.[place] === 'number'));
  return tellPlace ? value.toReversed() : value;
};

/** A time is known again only if it comes back exactly as it was written. */
const takenBack: Rewrite = (_name, value) =>
  typeof value === 'string'
    ? value.replace(TIME, (_, time, zone) => time + (zone ? '+00:00' : 'Z'))
    : value;

const rewritten = (value: unknown, rewrite: Rewrite) =>
  value && JSON.parse(JSON.stringify(value, rewrite));

const bareWorlds = new WeakSet<World>();

export function answerBarely(world: World, bare: boolean): void {
  if (bare) bareWorlds.add(world);
  else bareWorlds.delete(world);
}

export const isBare = (world: World): boolean => bareWorlds.has(world);

/** How live news is written, for `JSON.stringify`. */
export const writingIn = (world: World) => (isBare(world) ? barely : undefined);

export function rewriteAnswers(api: FastifyInstance, world: World): void {
  world.whenReset(() => answerBarely(world, false));
  // Not for what a test does in somebody's name.
  const isMeant = ({ headers }: FastifyRequest) => isBare(world) && !headers['x-sandbox-act'];

  api.addHook('preHandler', async (request) => {
    if (!isMeant(request)) return;
    request.query = rewritten(request.query, takenBack);
    request.body = rewritten(request.body, takenBack);
  });
  api.addHook('preSerialization', async (request, reply, answer) => {
    if (!isMeant(request)) return answer;
    reply.removeHeader('x-total-count');
    const route = request.routeOptions.url?.slice(api.prefix.length) ?? '';
    const bare = rewritten(answer, (name, value) =>
      name && name === LEFT_OUT[route] ? undefined : barely(name, value),
    );
    return WRAPPED.test(route) && bare?.id ? { data: bare } : bare;
  });
}

/** What tests set up around the server: planned answers, an outage, and the log of what the app asked for. */
import { randomUUID } from 'node:crypto';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { closeLive } from './live';
import { accounts, rememberCaller, type World } from './world';

export const API = '/api/v1';

export interface PlannedAnswer {
  method: string;
  path: string;
  status?: number;
  headers: Record<string, string>;
  body?: unknown;
  delay_ms: number;
  /** Kept back until the test releases it. */
  hold: boolean;
  drop: boolean;
  /** The real work is done first. */
  after: boolean;
  /** Calls left; without a number it stays until the next reset. */
  times?: number;
}

interface SeenRequest {
  number: number;
  time: string;
  method: string;
  /** As it was asked for, from the site's root. */
  path: string;
  query: unknown;
  headers: FastifyRequest['headers'];
  body: unknown;
  /** Null while there is no answer, and for ever when the connection was dropped. */
  status: number | null;
}

interface Stage {
  planned: PlannedAnswer[];
  seen: SeenRequest[];
  count: number;
  down: boolean;
  /** Lets go of the answers that are kept back. */
  held: (() => void)[];
  /** The test let go before the call came: its answer is not kept back. */
  released: boolean;
  crashes: unknown[];
  /** Calls made by `act` carry it: they pass by everything that tests plan for the app. */
  actKey: string;
}

const stages = new WeakMap<World, Stage>();

export function stageOf(world: World): Stage {
  let stage = stages.get(world);
  if (!stage) {
    stage = {
      planned: [],
      seen: [],
      count: 0,
      down: false,
      held: [],
      released: false,
      crashes: [],
      actKey: randomUUID(),
    };
    stages.set(world, stage);
  }
  return stage;
}

const logged = new WeakMap<FastifyRequest, SeenRequest>();

/** For bodies that only their route can read, such as uploads. */
export function noteBody(request: FastifyRequest, body: unknown): void {
  const entry = logged.get(request);
  if (entry) entry.body = body;
}

function waitAsPlanned(stage: Stage, { hold, delay_ms }: PlannedAnswer): Promise<void> {
  return new Promise((done) => {
    if (hold && !stage.released) stage.held.push(done);
    else setTimeout(done, delay_ms);
    if (hold) stage.released = false;
  });
}

export function release(stage: Stage): number {
  const held = stage.held.splice(0);
  for (const letGo of held) letGo();
  // On a busy machine the call may still be on its way.
  stage.released = held.length === 0;
  return held.length;
}

export const pathOf = (url: string) => url.split('?')[0] ?? url;
export const belowApi = (path: string) =>
  path.startsWith(`${API}/`) ? path.slice(API.length) : path;

/** Hidden from the log, as the real server hides it: it is a password that somebody is still typing. */
const SECRET_BODIES = ['/auth/password-check'];

/** The request log, the planned answers and the outage, around every call that the app makes. */
export function playPlannedAnswers(app: FastifyInstance, world: World): void {
  const later = new WeakMap<FastifyRequest, PlannedAnswer>();

  app.addHook('onRequest', async (request, reply) => {
    const stage = stageOf(world);
    const path = belowApi(pathOf(request.url));
    const { page, standIn } = request.routeOptions.config;
    if (page || path.startsWith('/sandbox/')) return undefined;
    const actor = request.headers['x-sandbox-act'];
    if (actor === stage.actKey) {
      const person = accounts(world).get(String(request.headers['x-sandbox-person']));
      if (person) rememberCaller(request, { person, sessionId: null });
      return undefined;
    }

    const entry: SeenRequest = {
      number: ++stage.count,
      time: world.iso(),
      method: request.method,
      path: pathOf(request.url),
      query: request.query,
      headers: request.headers,
      body: null,
      status: null,
    };
    stage.seen.push(entry);
    logged.set(request, entry);

    if (stage.down && request.url.startsWith(API) && !standIn) return drop(reply);
    const plan = takePlan(stage, request.method, path);
    if (!plan) return undefined;
    if (plan.after) {
      later.set(request, plan);
      return undefined;
    }
    await waitAsPlanned(stage, plan);
    if (plan.drop) return drop(reply);
    if (plan.status === undefined && plan.body === undefined) {
      reply.headers(plan.headers);
      return undefined;
    }
    return reply
      .code(plan.status ?? 200)
      .headers({ 'content-type': 'application/json; charset=utf-8', ...plan.headers })
      .send(JSON.stringify(plan.body ?? {}));
  });

  app.addHook('preHandler', async (request) => {
    const entry = logged.get(request);
    if (entry && request.body !== undefined)
      entry.body = SECRET_BODIES.includes(belowApi(entry.path)) ? '[hidden]' : request.body;
  });

  app.addHook('onSend', async (request, reply, payload) => {
    const plan = later.get(request);
    if (!plan) return payload;
    later.delete(request);
    await waitAsPlanned(stageOf(world), plan);
    if (plan.drop) {
      drop(reply);
      // Never settles, so that nothing more is written.
      return new Promise<never>(() => {});
    }
    reply.headers(plan.headers);
    if (plan.status !== undefined) reply.code(plan.status);
    if (plan.status === undefined && plan.body === undefined) return payload;
    reply.removeHeader('content-length').type('application/json; charset=utf-8');
    return JSON.stringify(plan.body ?? {});
  });

  app.addHook('onResponse', async (request, reply) => {
    const entry = logged.get(request);
    if (entry) entry.status = reply.statusCode;
  });

  world.whenReset(() => {
    const stage = stageOf(world);
    release(stage);
    Object.assign(stage, { planned: [], seen: [], down: false, crashes: [] });
    closeLive(world);
  });
}

/**
 * Ends the connection without an answer. Browsers send a call again, writes too, when a connection that was
 * open before closes silently; an answer that cannot be read fails for good.
 */
export function drop(reply: FastifyReply): FastifyReply {
  reply.hijack();
  const { socket } = reply.raw;
  socket?.end('HTTP/1.1 200 OK\r\ncontent-length: 1\r\ncontent-length: 2\r\n\r\n');
  return reply;
}

function takePlan(stage: Stage, method: string, path: string): PlannedAnswer | undefined {
  const fits = (plan: PlannedAnswer) =>
    (plan.method === '*' || plan.method === method) &&
    (plan.path.endsWith('*')
      ? path.startsWith(plan.path.slice(0, -1))
      : plan.path === path.replace(/\/$/, ''));
  const fitting = stage.planned.filter(fits);
  const plan = fitting.find((one) => !one.path.endsWith('*')) ?? fitting[0];
  if (plan?.times !== undefined && --plan.times <= 0)
    stage.planned.splice(stage.planned.indexOf(plan), 1);
  return plan;
}

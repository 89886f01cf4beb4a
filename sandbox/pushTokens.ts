import type { ServerResponse } from 'node:http';
import type { FastifyInstance } from 'fastify';
import { read, text } from './fields';
import { refuse } from './refusals';
import { defineTable, mustBeSignedIn, sessionIdOf, type World } from './world';

const HEARTBEAT_MS = 15_000;

export interface PushMessage {
  data: Record<string, unknown>;
  title?: string;
  body?: string;
}

/** A device that wants pushes; its id is the device id that the app made. */
interface PushToken {
  id: string;
  user_id: string;
  session_id: string | null;
  platform: string;
  token: string;
  app_version: string;
}

const pushTokens = defineTable<PushToken>('push_tokens');

/** Browsers that listen in place of the phone's push client, by their token. */
const streams = new WeakMap<World, Map<ServerResponse, string>>();

function streamsOf(world: World): Map<ServerResponse, string> {
  let open = streams.get(world);
  if (!open) {
    open = new Map();
    streams.set(world, open);
  }
  return open;
}

/** To every device of that person; the number of devices that heard it. */
export function sendPush(world: World, personId: string, message: PushMessage): number {
  const tokens = pushTokens(world).filter((one) => one.user_id === personId);
  let heard = 0;
  for (const [stream, token] of streamsOf(world)) {
    if (!tokens.some((one) => one.token === token || one.id === token)) continue;
    stream.write(`data: ${JSON.stringify(message)}\n\n`);
    heard += 1;
  }
  return heard;
}

/** Takes a device off its owner's list; nobody else can. */
export function forgetDevice(world: World, deviceId: string, ownerId: string): boolean {
  if (pushTokens(world).get(deviceId)?.user_id !== ownerId) return false;
  return pushTokens(world).remove(deviceId);
}

/** A device whose session is over hears nothing more, whether it said goodbye or not. */
export function forgetSession(world: World, sessionId: string): void {
  for (const one of pushTokens(world).filter((row) => row.session_id === sessionId))
    pushTokens(world).remove(one.id);
}

export function register(app: FastifyInstance, world: World): void {
  app.post('/push-tokens', (request) => {
    const me = mustBeSignedIn(request);
    const { device_id, ...rest } = read(request.body, {
      device_id: text({ min: 1, max: 200 }),
      platform: text({ min: 1, max: 20 }),
      token: text({ min: 1, max: 4096 }),
      app_version: text({ max: 60 }),
    });
    pushTokens(world).add({
      id: device_id,
      user_id: me.id,
      session_id: sessionIdOf(request),
      ...rest,
    });
    return { registered: true };
  });

  app.delete<{ Params: { deviceId: string } }>('/push-tokens/:deviceId', (request) => {
    const me = mustBeSignedIn(request);
    return { removed: forgetDevice(world, request.params.deviceId, me.id) };
  });
}

/** The browser's stand-in for the push service: server-sent events. */
export function registerPushStream(app: FastifyInstance, world: World): void {
  app.get<{ Querystring: { device?: string } }>('/sandbox/push/stream', (request, reply) => {
    const { device } = request.query;
    if (!device) throw refuse(422, 'الجهاز مطلوب.', 'A device is needed.');
    reply.hijack();
    const stream = reply.raw;
    stream.writeHead(200, { 'content-type': 'text/event-stream', 'cache-control': 'no-store' });
    stream.write(': listening\n\n');
    streamsOf(world).set(stream, device);
    const heartbeat = setInterval(() => stream.write(': still here\n\n'), HEARTBEAT_MS);
    heartbeat.unref();
    stream.on('close', () => {
      clearInterval(heartbeat);
      streamsOf(world).delete(stream);
    });
  });
}

/*
 * Keeps the open WebSocket connections of a world, pushes frames to people through them and
 * derives from them who is online. A signed-in client first fetches a ticket over HTTP, then opens
 * `/ws` with it; the ticket works once and for one minute. An accepted socket joins the world's
 * set, which sending, closing and presence go through, and leaves it when it closes. What clients
 * send back merely answers for the connection or changes whether it counts as active.
 */
import type { FastifyInstance } from 'fastify';
import type { WebSocket } from 'ws';
import { writingIn } from './bareAnswers';
import {
  type Account,
  accounts,
  defineTable,
  MINUTE_MS,
  mustBeSignedIn,
  type World,
} from './world';

const TICKET_LIFE_MS = MINUTE_MS;
const PING_MS = 25_000;
/** The app takes this as "signed out" and does not try again by itself. */
const NO_ENTRY = 4001;
const GOING_AWAY = 1001;

export interface LiveFrame {
  type: string;
  data?: Record<string, unknown>;
}

/**
 * `person` is an account's id. `active` turns false while the client calls itself idle, though
 * frames still reach it.
 */
interface Connection {
  socket: WebSocket;
  person: string;
  active: boolean;
}

const tickets = defineTable<{ id: string; user_id: string; expires_at: number }>('ws_tickets');
/**
 * Keyed weakly, so the connections of a world don't keep it in memory.
 */
const connections = new WeakMap<World, Set<Connection>>();

function connectionsOf(world: World): Set<Connection> {
  let open = connections.get(world);
  if (!open) {
    open = new Set();
    connections.set(world, open);
  }
  return open;
}

/** To every open connection of that person; the number of them. */
export function sendFrame(world: World, personId: string, frame: LiveFrame): number {
  let sent = 0;
  for (const { socket, person } of connectionsOf(world)) {
    if (person !== personId) continue;
    socket.send(JSON.stringify(frame, writingIn(world)));
    sent += 1;
  }
  // Counts the sockets written to, not the frames that arrived; 0 means that the person has no
  // connection.
  return sent;
}

/** Ends the person's connections, or everybody's. */
export function closeLive(world: World, personId?: string): void {
  // This starts the closing; the entries leave the set in the `close` handler of `/ws`.
  for (const { socket, person } of connectionsOf(world))
    if (!personId || person === personId) socket.close(personId ? NO_ENTRY : GOING_AWAY);
}

/** As a lost network does it: no closing words. */
export function cutLive(world: World): void {
  for (const { socket } of connectionsOf(world)) socket.terminate();
}

export function presenceOf(world: World, person: Account) {
  // Comes first, so that hiding wins even over `always_online`.
  if (person.hide_presence) return { online: false, last_seen_at: null };
  // One active connection is enough, whatever the person's other ones say.
  const here = [...connectionsOf(world)].some((one) => one.person === person.id && one.active);
  return { online: here || person.always_online, last_seen_at: person.last_seen_at };
}

export function register(app: FastifyInstance, world: World): void {
  app.post('/auth/ws-ticket', (request) => {
    const me = mustBeSignedIn(request);
    const id = world.id();
    tickets(world).add({ id, user_id: me.id, expires_at: world.now() + TICKET_LIFE_MS });
    return { ticket: id };
  });

  app.get<{ Querystring: { ticket?: string; presence?: string } }>(
    '/ws',
    { websocket: true },
    (socket, request) => {
      const ticket = tickets(world).get(request.query.ticket);
      // Removed before its time is checked, so that an expired ticket is used up as well.
      if (ticket) tickets(world).remove(ticket.id);
      if (!ticket || ticket.expires_at <= world.now()) {
        socket.close(NO_ENTRY);
        return;
      }
      const here: Connection = {
        socket,
        person: ticket.user_id,
        active: request.query.presence !== 'idle',
      };
      connectionsOf(world).add(here);
      // Looks the account up each time, as it may be gone by the time the socket closes.
      const seen = () => {
        const person = accounts(world).get(here.person);
        if (person) person.last_seen_at = world.iso();
      };
      seen();
      const ping = setInterval(() => socket.send('{"type":"ping"}'), PING_MS);
      // Without this the timer alone would keep the process running.
      ping.unref();
      socket.on('message', (raw) => {
        const frame = readFrame(String(raw));
        if (frame?.type === 'ping') socket.send('{"type":"pong"}');
        if (frame?.type === 'presence') {
          here.active = frame.state !== 'idle';
          seen();
        }
      });
      // The timer must stop here, or it would go on sending to a closed socket. The time of
      // leaving becomes `last_seen_at`.
      socket.on('close', () => {
        clearInterval(ping);
        connectionsOf(world).delete(here);
        seen();
      });
    },
  );
}

/**
 * Broken JSON and bare values such as `5` give null, so that a bad message is passed over and
 * doesn't throw inside the handler.
 */
function readFrame(text: string): { type?: unknown; state?: unknown } | null {
  try {
    const frame = JSON.parse(text);
    return typeof frame === 'object' ? frame : null;
  } catch {
    return null;
  }
}

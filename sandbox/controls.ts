/*
 * Registers the /sandbox routes by which a test or a person at the controls steers the running
 * sandbox. Some change how the server answers, through the stage object shared with the rest of
 * the server: planned answers, being down, held answers let go. Others work on the world itself,
 * moving its clock, ending sessions, writing rows, or sending frames, chat events and pushes. The
 * remaining ones let the caller look at requests seen, mails, crash reports and the people to sign
 * in as. Input passes through the field readers first, and people are looked up by email, with a
 * 404 for an unknown one.
 */
import {
  request as httpRequest,
  type IncomingMessage,
  type RequestOptions,
  validateHeaderName,
  validateHeaderValue,
} from 'node:http';
import type { AddressInfo } from 'node:net';
import type { FastifyInstance } from 'fastify';
import { totpSetups } from './auth';
import { answerBarely } from './bareAnswers';
import { postMessage, threads } from './conversations';
import {
  decimal,
  email,
  type Field,
  flag,
  nullable,
  oneOf,
  optional,
  read,
  record,
  text,
  whole,
} from './fields';
import { closeLive, cutLive, sendFrame } from './live';
import { mails } from './mail';
import { orders } from './marketplace';
import { orderEvent } from './orders/talk';
import { sendPush } from './pushTokens';
import { notFound, refuse } from './refusals';
import { API, belowApi, pathOf, release, stageOf } from './stage';
import { sessions, shortenTokens } from './tokens';
import { totpCode } from './totp';
import { type Account, accounts, DAY_MS, HOUR_MS, type World } from './world';

/** Those to sign in as; the rest of the sample world is there to be met. */
const SAMPLE_PEOPLE: [name: string, about: string][] = [
  ['buyer', 'buys services and posts projects'],
  ['seller', 'sells services'],
  ['both', 'buys and sells'],
  ['twostep', 'signs in with two steps'],
  ['google', 'joined with Google, has no password'],
  ['new', 'address not confirmed yet, first question still open'],
  ['agent', 'answers support requests'],
  ['admin', 'runs the marketplace'],
  ['deactivated', 'closed the account, may come back'],
  ['suspended', 'was suspended'],
  ['deleted', 'deleted the account'],
];

/** Header names and values that can be sent at all. */
const headers = (): Field<Record<string, string>> => ({
  // First checks that it is a record of texts, then lets Node judge each pair. Node's validators
  // throw, for instance on a name with a space in it, and the catch turns that into a fault of
  // this field, so the plan is refused at once instead of failing when its answer is due.
  read(value, where) {
    const given = record(text()).read(value, where);
    if ('faults' in given) return given;
    try {
      for (const [name, content] of Object.entries(given.value)) {
        validateHeaderName(name);
        validateHeaderValue(name, content);
      }
      return given;
    } catch (error) {
      return { faults: [{ msg: String(error), msg_ar: 'لا يمكن إرسال هذه الترويسة.' }] };
    }
  },
});

/** Another person's call, over the wire like the app's own. */
function callItself(app: FastifyInstance, path: string, call: RequestOptions, body: unknown) {
  // Needs a server that is already listening on a port; before that address() gives null and this
  // line throws.
  const { port } = app.server.address() as AddressInfo;
  // Resolves as soon as the status and headers are in, while the body is still to be read. A
  // failed connection rejects.
  return new Promise<IncomingMessage>((done, fail) => {
    const sent = httpRequest(new URL(path, `http://127.0.0.1:${port}`), call, done);
    sent.on('error', fail);
    // Without a body nothing is written, while a body of null is sent as the JSON word null.
    sent.end(body === undefined ? undefined : JSON.stringify(body));
  });
}

function personNamed(world: World, name: string): Account {
  const person = accounts(world).named(name);
  if (!person) throw refuse(404, `لا يوجد شخص باسم ${name}`, `Nobody is called ${name}`);
  return person;
}

export function register(app: FastifyInstance, world: World): void {
  const stage = stageOf(world);

  app.post('/sandbox/reset', () => {
    world.reset();
    return { now: world.iso() };
  });

  app.get('/sandbox/log', (request) => {
    const { since } = read(request.query, { since: optional(whole()) }, 'query');
    // The number given is left out itself: since=12 gives 13 and later, so a caller can pass the
    // last number it has seen.
    return stage.seen.filter((entry) => entry.number > (since ?? 0));
  });

  app.post('/sandbox/answer', (request) => {
    // A planned body may be any JSON, so its reader passes the value on unchecked.
    const plan = read(request.body, {
      method: optional(text()),
      path: text({ min: 1 }),
      status: optional(whole({ min: 200, max: 599 })),
      headers: optional(headers()),
      body: optional({ read: (value) => ({ value }) }),
      delay_ms: optional(decimal({ max: HOUR_MS })),
      hold: optional(flag()),
      drop: optional(flag()),
      after: optional(flag()),
      times: optional(whole()),
    });
    const method = (plan.method ?? '*').toUpperCase();
    // Drops one trailing slash, so that /orders/ and /orders are the same plan; the group before
    // it needs a character, which keeps a lone slash whole.
    const path = belowApi(pathOf(plan.path)).replace(/(.)\/$/, '$1');
    // A lasting answer makes room for the next plan on the same path; counted ones wait in line.
    stage.planned = stage.planned.filter(
      (one) =>
        one.method !== method || one.path !== path || (one.times !== undefined && plan.times !== 0),
    );
    // Holding starts anew with each plan that asks for it, even after an earlier release.
    if (plan.hold) stage.released = false;
    // With times 0 nothing is added, and the filter above has then dropped every plan for this
    // method and path, counted ones too. That makes it the way to take plans back.
    if (plan.times !== 0)
      stage.planned.push({
        ...plan,
        method,
        path,
        headers: plan.headers ?? {},
        delay_ms: plan.delay_ms ?? 0,
        hold: plan.hold ?? false,
        drop: plan.drop ?? false,
        after: plan.after ?? false,
      });
    return { planned: stage.planned.length };
  });

  app.post('/sandbox/release', () => ({ released: release(stage) }));

  app.post('/sandbox/down', (request) => {
    stage.down = read(request.body, { down: flag() }).down;
    // The flag is already set when the live connections are cut. Coming back up opens none of them
    // again.
    if (stage.down) cutLive(world);
    return { down: stage.down };
  });

  app.post('/sandbox/bare', (request) => {
    const { bare } = read(request.body, { bare: flag() });
    answerBarely(world, bare);
    return { bare };
  });

  app.post('/sandbox/clock', (request) => {
    // One call moves the clock by 3650 days at most.
    world.advance(read(request.body, { advance_ms: whole({ max: 3650 * DAY_MS }) }).advance_ms);
    return { now: world.iso() };
  });

  app.post('/sandbox/session', (request) => {
    const input = read(request.body, {
      email: email(),
      access_ttl_s: optional(decimal()),
      kill: optional(flag()),
    });
    const person = personNamed(world, input.email);
    // Compared with undefined because 0 is a lifetime of its own and must not be taken for a
    // missing one.
    if (input.access_ttl_s !== undefined) shortenTokens(world, person, input.access_ttl_s);
    // Collected before anything is removed, so the answer counts the sessions that were found,
    // including those just ended.
    const theirs = sessions(world).filter((one) => one.user_id === person.id);
    if (input.kill) {
      for (const session of theirs) sessions(world).remove(session.id);
      // Removing the sessions alone is not relied on to end open live connections; they are closed
      // here as well.
      closeLive(world, person.id);
    }
    return { sessions: theirs.length };
  });

  // The answer is that of the call itself.
  app.post('/sandbox/act', async (request, reply) => {
    const {
      email: name,
      method,
      path,
      body,
    } = read(request.body, {
      email: email(),
      method: oneOf('GET', 'POST', 'PUT', 'PATCH', 'DELETE'),
      path: text({ min: 1 }),
      body: optional({ read: (value) => ({ value }) }),
    });
    // The call names its person by these headers and carries no access token. The content type is
    // sent only with a body, because Fastify refuses an empty body that is declared as JSON.
    const headers = {
      'x-sandbox-act': stage.actKey,
      'x-sandbox-person': personNamed(world, name).id,
      ...(body !== undefined && { 'content-type': 'application/json' }),
    };
    // Both orders and /orders end up below the API with exactly one slash between.
    const address = API + belowApi(path).replace(/^\/?/, '/');
    const answer = await callItself(app, address, { method, headers }, body);
    // Passes on the status, the content type and the body as a stream; other headers of the inner
    // answer are not copied.
    return reply
      .code(answer.statusCode ?? 500)
      .type(answer.headers['content-type'] ?? 'application/json')
      .send(answer);
  });

  app.post('/sandbox/set', (request) => {
    const { path, patch } = read(request.body, {
      path: text({ min: 3 }),
      patch: { ...nullable(record()), missing: undefined },
    });
    // Reads table/key/field/field. Empty pieces are dropped, so leading or doubled slashes do no
    // harm.
    const [table = '', key = '', ...inside] = path.split('/').filter(Boolean);
    if (!world.isTable(table) || !key) throw notFound();
    const rows = world.table(table);
    let row = rows.named(key);
    // A patch of null removes the row, but only when the path ends at the row itself. A row that
    // does not exist answers false and is not created.
    if (patch === null && inside.length === 0)
      return { removed: row ? rows.remove(row.id) : false };
    // Writing to an unknown key creates its row, filled by the table's own make where it has one,
    // else with nothing but the id.
    if (!row) {
      const make = rows.options.make;
      row = rows.add(make ? make(world, key) : { id: key });
    }
    const { id } = row;
    let target = row;
    // Walks down to the object to patch and creates each missing step as an empty object. A text,
    // number or null in the way cannot be entered and gives a 404.
    for (const name of inside) {
      if (!Object.hasOwn(target, name)) target[name] = {};
      target = target[name];
      if (typeof target !== 'object' || target === null) throw notFound();
    }
    // Merges at the top level only: a nested object in the patch replaces the old one whole. The
    // row's own id is put back after the patch, as it is the key of the row, while an id inside a
    // nested object may be changed.
    Object.assign(target, patch, target === row && { id });
    return row;
  });

  app.post('/sandbox/frame', (request) => {
    const { email: name, frame } = read(request.body, { email: email(), frame: record() });
    // Read a second time just to demand a type; the other fields of the frame are sent as they
    // came.
    const { type } = read(frame, { type: text({ min: 1 }) });
    return { sent: sendFrame(world, personNamed(world, name).id, { ...frame, type }) };
  });

  // The order or contract behind the chat stays as it is.
  app.post('/sandbox/event', (request) => {
    const input = read(request.body, {
      conversation_id: text({ min: 1 }),
      type: oneOf('order_event', 'contract_event'),
      event: text({ min: 1 }),
      params: optional(record()),
    });
    const thread = threads(world).get(input.conversation_id);
    if (!thread) throw notFound();
    const { type, event, params = {} } = input;
    // An order event is built from the order when the thread has one. Otherwise the attachment
    // holds just what was given.
    const order = type === 'order_event' && orders(world).get(thread.order_id);
    // Without a sender this is a system message: postMessage sends it live but creates no notice.
    return postMessage(world, thread, {
      sender_id: null,
      content: '',
      attachments: [order ? orderEvent(order, event, params) : { type, event, params }],
    });
  });

  app.post('/sandbox/push', (request) => {
    const { email: name, ...message } = read(request.body, {
      email: email(),
      data: record(),
      title: optional(text()),
      body: optional(text()),
    });
    return { sent: sendPush(world, personNamed(world, name).id, message) };
  });

  app.get('/sandbox/mail', (request) => {
    const { to } = read(request.query, { to: optional(text()) }, 'query');
    // Without an address all mails are given; upper and lower case do not matter.
    return mails(world).filter((mail) => !to || mail.to.toLowerCase() === to.toLowerCase());
  });

  app.post('/sandbox/crashes', (request) => {
    // A body that arrives as raw bytes is kept as text, since a Buffer would come back from the
    // GET below as a list of numbers.
    stage.crashes.push(
      Buffer.isBuffer(request.body) ? request.body.toString('utf8') : request.body,
    );
    return { received: stage.crashes.length };
  });
  app.get('/sandbox/crashes', () => stage.crashes);

  app.get('/sandbox/people', () =>
    SAMPLE_PEOPLE.flatMap(([name, about]) => {
      // A sample person whose account cannot be found is left out of the list.
      const person = accounts(world).named(`${name}@nuvel.test`);
      if (!person) return [];
      const { email: address, password, username, status, totp_secret } = person;
      // Falls back to a setup not yet finished, so that its first code can be had here too.
      const key = totp_secret ?? totpSetups(world).get(person.id)?.secret;
      // Worked out for the world's time, not the machine's. After the clock is moved the list has
      // to be fetched again for a fitting code.
      const two_step_code = key ? totpCode(key, world.now()) : null;
      const recovery_code = person.recovery_codes[0] ?? null;
      return { email: address, password, username, status, about, two_step_code, recovery_code };
    }),
  );
}

/** @jest-environment node */
import { get, type IncomingHttpHeaders, type IncomingMessage, request } from 'node:http';
import { WebSocket } from 'ws';
import type { Job } from '@/core/records/projects';
import { type Sandbox, startSandbox } from './server';

const PASSWORD = 'Baghdad-2027';

interface Answer {
  status: number;
  // biome-ignore lint/suspicious/noExplicitAny: answers are read as JSON, by key
  body: any;
  headers: IncomingHttpHeaders;
}

let sandbox: Sandbox;

beforeAll(async () => {
  sandbox = await startSandbox();
});
afterAll(() => sandbox.close());
beforeEach(() => control('reset', {}));

/** Plain Node: the app's test set-up replaces the global fetch by the phone's. */
function ask(
  method: string,
  path: string,
  headers: Record<string, string> = {},
  body?: string | Buffer,
): Promise<Answer> {
  return new Promise((done, fail) => {
    const sent = request(new URL(path, sandbox.url), { method, headers }, async (answer) => {
      const parts: Buffer[] = [];
      for await (const part of answer) parts.push(part);
      const text = Buffer.concat(parts).toString();
      done({
        status: answer.statusCode ?? 0,
        headers: answer.headers,
        body: text ? JSON.parse(text) : null,
      });
    });
    sent.on('error', fail);
    sent.end(body);
  });
}

const json = { 'content-type': 'application/json' };

const call = (method: string, path: string, body?: unknown, headers = {}) =>
  ask(
    method,
    `/api/v1${path}`,
    { ...(body !== undefined && json), ...headers },
    typeof body === 'string' ? body : JSON.stringify(body),
  );

const control = (name: string, body?: unknown) =>
  ask(body ? 'POST' : 'GET', `/sandbox/${name}`, json, JSON.stringify(body)).then(
    (answer) => answer.body,
  );

async function signIn(email: string) {
  const { body } = await call('POST', '/auth/login', { email, password: PASSWORD });
  const headers = { authorization: `Bearer ${body.access_token}` };
  return {
    refresh_token: body.refresh_token as string,
    headers,
    call: (method: string, path: string, input?: unknown) => call(method, path, input, headers),
  };
}

async function listen(headers: Record<string, string>) {
  const { body } = await call('POST', '/auth/ws-ticket', undefined, headers);
  const socket = new WebSocket(
    `${sandbox.url.replace('http', 'ws')}/api/v1/ws?ticket=${body.ticket}`,
  );
  const frames: { type: string; data: Record<string, unknown> }[] = [];
  const waiting: (() => void)[] = [];
  socket.on('message', (data) => {
    frames.push(JSON.parse(String(data)));
    for (const wake of waiting.splice(0)) wake();
  });
  await new Promise((opened) => socket.once('open', opened));
  return {
    socket,
    ticket: body.ticket as string,
    async next(type: string) {
      for (;;) {
        const frame = frames.find((one) => one.type === type);
        if (frame) return frame;
        await new Promise<void>((wake) => waiting.push(wake));
      }
    },
  };
}

describe('refusals', () => {
  const cases: [string, () => Promise<Answer>, number][] = [
    ['malformed JSON', () => call('POST', '/auth/login', '{"email":'), 400],
    ['a wrong type', () => call('POST', '/auth/login', { email: 7, password: [] }), 422],
    ['a list for a body', () => call('POST', '/auth/login', []), 422],
    ['an unknown path', () => call('GET', '/no/such/thing'), 404],
    ['a path outside the API', () => ask('POST', '/no/such/thing', json, '{}'), 404],
    ['a broken address', () => call('GET', '/users/%E0%A4%A'), 400],
    ['a guest where people belong', () => call('GET', '/auth/me'), 401],
  ];
  it.each(cases)('%s gets the error body in both languages', async (_name, send, status) => {
    const answer = await send();
    expect(answer.status).toBe(status);
    const words = JSON.stringify(answer.body.detail);
    expect(words).toMatch(/[ء-ي]/);
    expect(words).toMatch(/[a-z]/);
  });

  it('a too large or broken upload changes nothing', async () => {
    const buyer = await signIn('buyer@nuvel.test');
    const before = (await buyer.call('GET', '/auth/me')).body.avatar_url;
    const upload = (body: string | Buffer) =>
      ask(
        'POST',
        '/api/v1/users/avatar',
        { ...buyer.headers, 'content-type': 'multipart/form-data; boundary=x' },
        body,
      );
    const head =
      '--x\r\ncontent-disposition: form-data; name="file"; filename="a.png"\r\ncontent-type: image/png\r\n\r\n';
    const tooMuch = 'a'.repeat(11 * 1024 * 1024);
    const large = await upload(`${head}${tooMuch}\r\n--x--\r\n`);
    expect(large.status).toBe(413);
    expect(large.body.detail).toMatch(/[ء-ي].+ \/ .+[a-z]/);
    expect((await upload(`${head}cut off`)).status).toBe(400);
    expect((await buyer.call('GET', '/auth/me')).body.avatar_url).toBe(before);
  });
});

describe('pages of other sites', () => {
  const foreign = 'https://news.example';
  it.each([
    ['a name that was made to lead here', 'GET', '/sandbox/people', { host: 'news.example' }, 403],
    ['a form of another site', 'POST', '/sandbox/reset', { origin: foreign }, 403],
    ['a page that hides its name', 'POST', '/sandbox/reset', { origin: 'null' }, 403],
    ['a look-alike', 'POST', '/sandbox/reset', { origin: 'http://localhost.news.example' }, 403],
    [
      'a page of a stand-in host',
      'POST',
      '/sandbox/reset',
      { host: 'pay.localhost:8080', origin: 'http://pay.localhost:8080' },
      200,
    ],
  ])('%s: %s %s', async (_name, method, path, headers, status) => {
    expect((await ask(method, path, headers)).status).toBe(status);
  });

  it('get no live connection', async () => {
    const socket = new WebSocket(`${sandbox.url.replace('http', 'ws')}/api/v1/ws`, {
      origin: foreign,
    });
    const failure = await new Promise((done) => socket.once('error', done));
    expect(String(failure)).toContain('403');
  });
});

describe('sessions', () => {
  it('refresh gives a new pair; an answer that got lost can be asked for again', async () => {
    const buyer = await signIn('buyer@nuvel.test');
    const refresh = (refresh_token: string) => call('POST', '/auth/refresh', { refresh_token });
    await refresh(buyer.refresh_token);
    const second = await refresh(buyer.refresh_token);
    expect(second.status).toBe(200);
    const headers = { authorization: `Bearer ${second.body.access_token}` };
    expect((await call('GET', '/auth/me', undefined, headers)).status).toBe(200);
    expect((await refresh(buyer.refresh_token)).status).toBe(401);
    expect((await refresh(second.body.refresh_token)).status).toBe(200);
  });

  it('tokens die when told to, by the clock, and with their session', async () => {
    const buyer = await signIn('buyer@nuvel.test');
    const refresh = () => call('POST', '/auth/refresh', { refresh_token: buyer.refresh_token });
    await control('session', { email: 'buyer@nuvel.test', access_ttl_s: 0 });
    expect((await buyer.call('GET', '/auth/me')).status).toBe(401);
    await control('session', { email: 'buyer@nuvel.test', access_ttl_s: 60 });
    const { body } = await refresh();
    const fresh = { authorization: `Bearer ${body.access_token}` };
    expect((await call('GET', '/auth/me', undefined, fresh)).status).toBe(200);
    await control('clock', { advance_ms: 61_000 });
    expect((await call('GET', '/auth/me', undefined, fresh)).status).toBe(401);
    await control('session', { email: 'buyer@nuvel.test', kill: true });
    expect((await refresh()).status).toBe(401);
  });

  it('a two-step account gets tokens only for its code; a recovery code turns two steps off', async () => {
    const login = () =>
      call('POST', '/auth/login', { email: 'twostep@nuvel.test', password: PASSWORD });
    const first = (await login()).body;
    expect(first).toEqual({ requires_2fa: true, partial_auth_token: expect.any(String) });
    const verify = (code: string) =>
      call('POST', '/auth/2fa/verify', { partial_auth_token: first.partial_auth_token, code });
    expect((await verify('000000')).status).toBe(400);
    const people = await control('people');
    const { two_step_code } = people.find(
      (one: { email: string }) => one.email === 'twostep@nuvel.test',
    );
    expect((await verify(two_step_code)).body.access_token).toBeTruthy();

    await control('set', {
      path: 'users/twostep@nuvel.test',
      patch: { recovery_codes: ['ABCDE-FGHIJ'] },
    });
    const { partial_auth_token } = (await login()).body;
    const recovery = { partial_auth_token, recovery_code: 'abcde-fghij' };
    expect((await call('POST', '/auth/2fa/recovery', recovery)).status).toBe(200);
    expect((await login()).body.access_token).toBeTruthy();
  });

  it('two steps are turned off by the password, and by a code only where there is none', async () => {
    const email = 'buyer@nuvel.test';
    const me = await signIn(email);
    const patch = { is_totp_enabled: true, totp_secret: 'JBSWY3DPEHPK3PXP' };
    await control('set', { path: `users/${email}`, patch });
    const turnOff = async (password: string) =>
      (await me.call('POST', '/auth/2fa/disable', { password })).status;
    const codeNow = async () => {
      const people: { email: string; two_step_code: string }[] = await control('people');
      return people.find((one) => one.email === email)?.two_step_code ?? '';
    };
    expect(await turnOff(await codeNow())).toBe(400);
    await control('set', { path: `users/${email}`, patch: { password: null } });
    expect(await turnOff(await codeNow())).toBe(200);
  });

  it('nobody leaves for a while as long as a withdrawal is on its way', async () => {
    await control('set', { path: 'users/leaving@nuvel.test', patch: {} });
    const me = await signIn('leaving@nuvel.test');
    const { id } = (await me.call('GET', '/auth/me')).body;
    const withdrawal = (status: string) =>
      control('set', {
        path: 'transactions/withdrawal',
        patch: { user_id: id, transaction_type: 'payout', direction: 'out', amount: 9000, status },
      });
    await withdrawal('processing');
    expect((await me.call('DELETE', '/users/account')).status).toBe(409);
    await withdrawal('completed');
    expect((await me.call('DELETE', '/users/account')).status).toBe(200);
  });

  it.each(['deactivated', 'suspended', 'deleted'])('a %s account is told so', async (state) => {
    const email = `${state}@nuvel.test`;
    const answer = await call('POST', '/auth/login', { email, password: PASSWORD });
    expect(answer.status).toBe(403);
    expect(answer.headers['x-account-status']).toBe(state);
    const token = answer.headers['x-reactivation-token'];
    expect(Boolean(token)).toBe(state === 'deactivated');
    if (!token) return;
    const back = await call('POST', '/auth/reactivate', { reactivation_token: token });
    expect(back.body.access_token).toBeTruthy();
  });

  it('a new person registers, proves to be no robot, and confirms the address', async () => {
    const person = {
      email: 'challenge.sara@nuvel.test',
      password: 'Basra-river-19',
      first_name: 'Sara',
      last_name: 'Ali',
      primary_role: 'client',
      terms_accepted: true,
    };
    const register = (headers = {}) => call('POST', '/auth/register', person, headers);
    expect((await register()).body).toMatchObject({
      code: 'turnstile_required',
      action: 'register',
    });
    const { body } = await register({ 'x-turnstile-token': 'passed' });
    const headers = { authorization: `Bearer ${body.access_token}` };
    const confirm = (code: string) => call('POST', '/auth/verify-email-code', { code }, headers);
    const wrong = await confirm('12');
    expect([wrong.status, wrong.headers['x-auth-error']]).toEqual([400, 'verify_code_wrong']);
    const mails = await control(`mail?to=${person.email}`);
    expect((await confirm(mails[0].code)).status).toBe(200);
    expect((await call('GET', '/auth/me', undefined, headers)).body.is_email_verified).toBe(true);
    expect((await register({ 'x-turnstile-token': 'x' })).headers['x-auth-error']).toBe(
      'email_taken',
    );
  });
});

describe('two people', () => {
  it('what one writes the other sees live, once, and the writer learns that it was read', async () => {
    const [buyer, seller] = [await signIn('buyer@nuvel.test'), await signIn('seller@nuvel.test')];
    const [near, far] = [await listen(buyer.headers), await listen(seller.headers)];
    const sellerId = (await seller.call('GET', '/auth/me')).body.id;
    const unread = async () => (await seller.call('GET', '/messages/unread-count')).body.count;
    const before = await unread();
    const opened = await buyer.call('POST', '/messages/conversations', {
      recipient_id: sellerId,
      initial_message: 'مرحبا',
    });
    const path = `/messages/conversations/${opened.body.id}`;
    expect((await far.next('message')).data).toMatchObject({ content: 'مرحبا' });
    const message = { content: 'ok?', client_msg_id: 'one' };
    const sent = await Promise.all([1, 2, 3].map(() => buyer.call('POST', path, message)));
    expect(new Set(sent.map((one) => one.body.id)).size).toBe(1);
    expect(await unread()).toBe(before + 2);

    const page = await seller.call('GET', `${path}?page_size=1`);
    expect(page.body.messages[0].content).toBe('ok?');
    const { next_before_created_at, next_before_id } = page.body;
    const query = new URLSearchParams({
      before_created_at: next_before_created_at,
      before_id: next_before_id,
    });
    const older = await seller.call('GET', `${path}?${query}`);
    expect(older.body.messages[0].content).toBe('مرحبا');
    expect((await near.next('messages_read')).data).toMatchObject({
      conversation_id: opened.body.id,
    });
    expect(await unread()).toBe(before);
    const stranger = await signIn('both@nuvel.test');
    expect((await stranger.call('GET', path)).status).toBe(404);
  });

  it("a ticket opens one live connection; its session's end closes it for good", async () => {
    const buyer = await signIn('buyer@nuvel.test');
    const live = await listen(buyer.headers);
    const again = new WebSocket(
      `${sandbox.url.replace('http', 'ws')}/api/v1/ws?ticket=${live.ticket}`,
    );
    const closed = (socket: WebSocket) => new Promise((done) => socket.once('close', done));
    expect(await closed(again)).toBe(4001);
    const end = closed(live.socket);
    await control('session', { email: 'buyer@nuvel.test', kill: true });
    expect(await end).toBe(4001);
  });
});

describe('controls', () => {
  const health = () => call('GET', '/health').then((one) => one.status);

  it('planned answers come in their order, then the real one returns', async () => {
    const path = '/health';
    await control('answer', { method: 'GET', path, status: 503, times: 2 });
    await control('answer', { method: 'GET', path: '/hea*', drop: true, times: 1 });
    expect([await health(), await health()]).toEqual([503, 503]);
    await expect(health()).rejects.toThrow();
    expect(await health()).toBe(200);
    const log = await control('log');
    expect(log.map((one: { status: number | null }) => one.status)).toEqual([503, 503, null, 200]);
  });

  it.each([
    ['clock', { advance_ms: Number.MAX_SAFE_INTEGER }],
    ['set', { path: 'users/buyer@nuvel.test', patch: 'a text' }],
    ['set', { path: 'users/buyer@nuvel.test/email/x', patch: { y: 1 } }],
    ['answer', { path: '/health', headers: { 'two words': 'x' } }],
  ])('%s %j would break the world, and is refused', async (name, body) => {
    const before = await control('people');
    expect(await control(name, body)).toHaveProperty('detail');
    expect(await control('people')).toEqual(before);
    expect(await health()).toBe(200);
  });

  it('"after" does the real work before the answer is lost', async () => {
    const buyer = await signIn('buyer@nuvel.test');
    await control('answer', { method: 'PUT', path: '/users/*', after: true, drop: true, times: 1 });
    await expect(buyer.call('PUT', '/users/me/locale', { locale: 'en' })).rejects.toThrow();
    expect((await buyer.call('GET', '/auth/me')).body.locale).toBe('en');
    const [, lost] = await control('log');
    expect(lost).toMatchObject({
      method: 'PUT',
      path: '/api/v1/users/me/locale',
      body: { locale: 'en' },
    });
  });

  it('told to be bare, it sends no more than it must, and knows its own times again', async () => {
    const { call: ask } = await signIn('buyer@nuvel.test');
    const isOpen = ({ status, proposal_count }: Job) => status === 'open' && proposal_count > 0;
    const jobs = async (): Promise<Job[]> => (await ask('GET', '/jobs/my/posted')).body.jobs;
    const { description: _, ...known } = (await jobs()).find(isOpen)!;
    await control('bare', { bare: true });
    const listed = (await jobs()).find(isOpen)!;
    expect(listed).toMatchObject({ id: known.id, created_at: known.created_at.replace('Z', '') });
    expect(listed).not.toHaveProperty('description');

    const { body } = await ask('GET', `/proposals/jobs/${known.id}/list`);
    const { id, bid_amount, updated_at } = body.proposals[0];
    const hireAsOf = async (expected_updated_at: string) => {
      const hiring = { provider: 'qi_card', expected_amount: bid_amount, expected_updated_at };
      return (await ask('POST', `/proposals/${id}/hire`, hiring)).status;
    };
    expect([await hireAsOf(`${updated_at}Z`), await hireAsOf(updated_at)]).toEqual([409, 200]);
  });

  it('while it is down nothing answers but the controls', async () => {
    const live = await listen((await signIn('buyer@nuvel.test')).headers);
    const cut = new Promise((done) => live.socket.once('close', done));
    await control('down', { down: true });
    await cut;
    await expect(health()).rejects.toThrow();
    await control('down', { down: false });
    expect(await health()).toBe(200);
  });

  it('others act, records change, pushes reach the device of their person', async () => {
    const buyer = await signIn('buyer@nuvel.test');
    const stream = await new Promise<IncomingMessage>((done) =>
      get(`${sandbox.url}/sandbox/push/stream?device=tok`, done),
    );
    const nextEvent = () =>
      new Promise((done) => stream.once('data', (text) => done(String(text))));
    await nextEvent();
    const token = { device_id: 'd1', platform: 'android', token: 'tok', app_version: 'x' };
    await call('POST', '/push-tokens', token, { ...buyer.headers, 'x-locale': 'en' });
    const heard = nextEvent();
    const acted = await control('act', {
      email: 'seller@nuvel.test',
      method: 'POST',
      path: '/messages/conversations',
      body: {
        recipient_id: (await buyer.call('GET', '/auth/me')).body.id,
        initial_message: 'هل ما زلت مهتماً؟',
      },
    });
    expect(JSON.parse(String(await heard).replace('data: ', ''))).toMatchObject({
      title: expect.stringMatching(/^New message from /),
      data: { link_type: 'conversation', link_id: acted.id, type: 'new_message' },
    });
    stream.destroy();
    const log: { path: string }[] = await control('log');
    expect(log.filter((one) => one.path.endsWith('/messages/conversations'))).toEqual([]);
  });
});

import axios, { type AxiosStatic, type InternalAxiosRequestConfig } from 'axios';
import { WebSocket as NodeWebSocket } from 'ws';
import { startSandbox } from '../../../sandbox/server';
import { SITE_ORIGIN } from '../config';
import { forgetSession } from '../personalMemory';
import type { TokenGrant } from '../records/account';
import { persistTokens } from '../session/tokenStore';
import { api } from './client';

/**
 * For unit tests: the local marketplace in this process, with the app's client and its live
 * connection talking to it over real sockets. Their time flies: a wait of a second passes in a few
 * hundredths of one.
 *
 *   const sandbox = testSandbox();
 *   beforeEach(() => sandbox.reset());
 *
 *   await sandbox.signIn('buyer@nuvel.test');
 *   await sandbox.control('answer', { method: 'GET', path: '/auth/me', status: 503, times: 1 });
 *   expect(await sandbox.calls('GET /auth/me')).toHaveLength(2);
 */
export type TestSandbox = {
  url: string;
  /** As every person of the sample world can sign in. */
  password: string;
  reset(): Promise<void>;
  /** Gets a session from the server and stores its tokens; nothing else of a sign-in. */
  signIn(email: string): Promise<TokenGrant>;
  /** A call of the sandbox's controls, such as "answer", "session" or "frame". */
  control<T = unknown>(name: string, body?: object): Promise<T>;
  /** The requests that reached the server since the last reset: all, or those to "GET /auth/me". */
  calls(only?: string): Promise<SeenCall[]>;
  close(): Promise<void>;
};

export type SeenCall = {
  method: string;
  /** Below the API base, without the query. */
  path: string;
  query: Record<string, unknown>;
  headers: Record<string, string | undefined>;
  body: unknown;
  status: number | null;
};

const PASSWORD = 'Baghdad-2027';

/** All that Jest could put a fake in the place of, except timers. */
const STAYS_REAL = [
  'Date',
  'hrtime',
  'nextTick',
  'performance',
  'queueMicrotask',
  'requestAnimationFrame',
  'cancelAnimationFrame',
  'requestIdleCallback',
  'cancelIdleCallback',
  'setImmediate',
  'clearImmediate',
] as const;
const PULSE_MS = 1;
const MS_PER_PULSE = 25;

const POLL_MS = 10;
const PATIENCE_MS = 10_000;

/** Timers move on with the turns of the event loop, so that a busy machine slows them and the calls alike. */
function letTimeFly(): () => void {
  const pulse = setInterval(() => jest.advanceTimersByTime(MS_PER_PULSE), PULSE_MS);
  jest.useFakeTimers({ doNotFake: [...STAYS_REAL] });
  return () => {
    jest.useRealTimers();
    clearInterval(pulse);
  };
}

// The unit tests run the phone's build of axios, which has no transport for Node.
const nodeAxios: AxiosStatic = require('axios/dist/node/axios.cjs');
const nodeAdapter = nodeAxios.getAdapter('http');

export async function until(holds: () => boolean | Promise<boolean>): Promise<void> {
  const end = Date.now() + PATIENCE_MS;
  while (!(await holds())) {
    if (Date.now() > end) throw new Error(`Never came true: ${holds}`);
    await new Promise((done) => setTimeout(done, POLL_MS));
  }
}

/** One for all tests of a file. */
export function testSandbox(): TestSandbox {
  const sandbox = {} as TestSandbox;
  beforeAll(async () => {
    Object.assign(sandbox, await startTestSandbox());
  });
  afterAll(() => sandbox.close());
  return sandbox;
}

/** For a file that has more to do before it is closed. */
export async function startTestSandbox(): Promise<TestSandbox> {
  const letTimeWalk = letTimeFly();
  const server = await startSandbox({ port: 0 });
  const url = server.url.replace('localhost', '127.0.0.1');
  const atSandbox = (address: string | undefined) => address?.replace(SITE_ORIGIN, url);

  const adapter = (request: InternalAxiosRequestConfig) =>
    nodeAdapter({
      ...request,
      baseURL: atSandbox(request.baseURL),
      url: atSandbox(request.url),
      proxy: false,
    });
  api.defaults.adapter = adapter;
  axios.defaults.adapter = adapter;
  globalThis.WebSocket = class extends NodeWebSocket {
    constructor(address: string) {
      super(address.replace(/^ws.*?(?=\/api\/)/, url.replace('http', 'ws')));
      // The close event follows; without a listener, Node ends the run.
      this.on('error', () => {});
    }
  } as unknown as typeof WebSocket;

  async function call<T>(path: string, body?: object): Promise<T> {
    const method = body ? 'POST' : 'GET';
    const { data } = await nodeAxios.request<T>({
      url: url + path,
      method,
      data: body,
      proxy: false,
    });
    return data;
  }

  return {
    url,
    password: PASSWORD,
    async reset() {
      await call('/sandbox/reset', {});
    },
    async signIn(email) {
      const grant = await call<TokenGrant>('/api/v1/auth/login', { email, password: PASSWORD });
      void forgetSession();
      await persistTokens(grant);
      return grant;
    },
    control: (name, body) => call(`/sandbox/${name}`, body),
    async calls(only) {
      const log = await call<SeenCall[]>('/sandbox/log');
      const seen = log.map((entry) => ({ ...entry, path: entry.path.replace(/^\/api\/v1/, '') }));
      return seen.filter(({ method, path }) => !only || only === `${method} ${path}`);
    },
    async close() {
      await server.close();
      letTimeWalk();
    },
  };
}

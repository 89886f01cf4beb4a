import { spawn } from 'node:child_process';
import { request } from 'node:http';
import { join } from 'node:path';
import type { Dispute } from '@/core/records/orders';
import { until } from '../phone/journeys/patience';

const ROOT = join(__dirname, '..');
const START_LIMIT_MS = 20_000;

export type LoggedRequest = {
  number: number;
  time: string;
  method: string;
  path: string;
  query: Record<string, unknown>;
  headers: Record<string, string>;
  body: unknown;
  status: number | null;
};

export type SetAnswer = {
  method: string;
  path: string;
  status?: number;
  headers?: Record<string, string>;
  body?: unknown;
  delay_ms?: number;
  /** Kept back until `release`. */
  hold?: boolean;
  drop?: boolean;
  after?: boolean;
  times?: number;
};

/** The controls of one running sandbox. */
export class Sandbox {
  constructor(
    readonly url: string,
    readonly stop: () => void,
  ) {}

  private async call<T>(path: string, body?: unknown): Promise<T> {
    const response = await fetch(`${this.url}/sandbox/${path}`, {
      method: body === undefined ? 'GET' : 'POST',
      headers: body === undefined ? {} : { 'content-type': 'application/json' },
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    const text = await response.text();
    if (!response.ok) throw new Error(`sandbox ${path}: ${response.status} ${text}`);
    return (text ? JSON.parse(text) : undefined) as T;
  }

  reset = () => this.call('reset', {});
  log = (since = 0) => this.call<LoggedRequest[]>(`log?since=${since}`);
  answer = (answer: SetAnswer) => this.call('answer', answer);
  release = () => this.call('release', {});
  down = (down: boolean) => this.call('down', { down });
  bare = (bare: boolean) => this.call('bare', { bare });
  advance = (advance_ms: number) => this.call('clock', { advance_ms });
  session = (change: { email: string; access_ttl_s?: number; kill?: boolean }) =>
    this.call('session', change);
  /** The session is over, and of all calls the next such one finds it out. */
  async endSessionAt(method: string, path: string): Promise<void> {
    await this.answer({ method, path, status: 401, times: 1 });
    await this.answer({ method: 'POST', path: '/auth/refresh', status: 401, times: 1 });
  }
  /** The staff take up or decide a dispute. */
  settle = (decision: {
    order?: string;
    milestone?: string;
    status: Dispute['status'];
    split_refund_amount?: number;
    resolution?: string;
  }) => this.call('dispute', decision);
  act = <T = unknown>(email: string, method: string, path: string, body?: unknown) =>
    this.call<T>('act', { email, method, path, body });
  set = (path: string, patch: object) => this.call('set', { path, patch });
  review = (decision: object) => this.call('review', decision);
  /** Until somebody's phone hears it: an app that has just started doesn't listen yet. */
  private tell = (path: 'frame' | 'push', email: string, news: object) =>
    until(async () => {
      const { sent } = await this.call<{ sent: number }>(path, { email, ...news });
      if (sent === 0) throw new Error(`No phone of ${email} hears a ${path}`);
    });
  frame = (email: string, frame: object) => this.tell('frame', email, { frame });
  event = (conversation_id: string, type: string, event: string, params: object = {}) =>
    this.call('event', { conversation_id, type, event, params });
  push = (email: string, data: object, title?: string, body?: string) =>
    this.tell('push', email, { data, title, body });
  mail = <T = { subject: string; code?: string; link?: string }>(to: string) =>
    this.call<T[]>(`mail?to=${encodeURIComponent(to)}`);
  crashes = () => this.call<unknown[]>('crashes');
  people = () =>
    this.call<{ email: string; two_step_code?: string; recovery_code?: string }[]>('people');

  /** A page of one of the other sites, whose names only browsers know. */
  visit(address: string, method = 'GET'): Promise<void> {
    const { host, port, pathname, search } = new URL(address);
    const options = { port, path: pathname + search, method, headers: { host } };
    return new Promise((done, fail) => {
      const asked = request(options, (answer) => answer.resume().on('end', done));
      asked.on('error', fail).end();
    });
  }

  /** The calls to one path of the API, such as "GET /services". */
  async callsTo(call: string, since = 0): Promise<LoggedRequest[]> {
    const [method, path] = call.split(' ');
    const log = await this.log(since);
    return log.filter((entry) => entry.method === method && entry.path === `/api/v1${path}`);
  }
}

export function startSandbox(): Promise<Sandbox> {
  const server = spawn(process.execPath, ['--import', 'tsx', 'sandbox/main.ts'], {
    cwd: ROOT,
    env: { ...process.env, PORT: '0', PAGE_DIR: process.env.PAGE_DIR ?? join(ROOT, 'dist/web') },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  return new Promise((resolve, reject) => {
    const limit = setTimeout(() => {
      server.kill();
      reject(new Error('The sandbox did not start'));
    }, START_LIMIT_MS);
    server.once('exit', (code) => reject(new Error(`The sandbox ended with ${code}`)));
    server.stdout.on('data', (text: Buffer) => {
      const url = /Sandbox ready: (\S+)/.exec(String(text))?.[1];
      if (!url) return;
      clearTimeout(limit);
      resolve(new Sandbox(url, () => server.kill()));
    });
  });
}

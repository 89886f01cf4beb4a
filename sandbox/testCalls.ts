/** For tests: calls to a running sandbox, as the sample people make them. */
import { request } from 'node:http';
import { type Sandbox, startSandbox } from './server';

/** A sandbox for all tests of a file, as new before each. */
export function ownSandbox(): Sandbox {
  const sandbox = {} as Sandbox;
  beforeAll(async () => {
    Object.assign(sandbox, await startSandbox());
  });
  afterAll(() => sandbox.close());
  beforeEach(() => sandbox.world.reset());
  return sandbox;
}

// biome-ignore lint/suspicious/noExplicitAny: answers are read as JSON, by key
export type Answer = { status: number; body: any };

/** Plain Node: the app's test set-up replaces the global fetch by the phone's. */
export function send(sandbox: Sandbox, method: string, path: string, body?: unknown) {
  const address = new URL(path, sandbox.url);
  const headers = { 'content-type': 'application/json', host: address.host };
  // Names below localhost are this machine's for browsers; not every system knows that.
  address.hostname = 'localhost';
  return new Promise<Answer>((done, fail) => {
    const sent = request(address, { method, headers }, async (answer) => {
      let text = '';
      for await (const part of answer) text += part;
      const isJson = answer.headers['content-type']?.includes('json');
      done({ status: answer.statusCode ?? 0, body: isJson && text ? JSON.parse(text) : text });
    });
    sent.on('error', fail);
    sent.end(body && JSON.stringify(body));
  });
}

export const act = (
  sandbox: Sandbox,
  email: string,
  method: string,
  path: string,
  body?: unknown,
) => send(sandbox, 'POST', '/sandbox/act', { email, method, path: encodeURI(path), body });

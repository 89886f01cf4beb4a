// The phone's line to the world: every host name that the app knows leads to the local server, which
// knows it by a name of its own. Texts on the way are told the names of the side that reads them.
import http, { type ClientRequest, type IncomingMessage } from 'node:http';
import { gunzipSync } from 'node:zlib';

export interface Sending {
  method?: string;
  headers?: Record<string, string | number>;
  body?: Buffer | string | null;
  /** In milliseconds; 0: none. */
  timeout?: number;
}

interface World {
  server: string;
  /** The phone's names and the server's, such as `{ 'nuvel.example': 'localhost' }`. */
  hosts: Record<string, string>;
}

export function createLine({ server, hosts }: World) {
  const { port } = new URL(server);
  const origins = Object.entries(hosts)
    .sort(([, a], [, b]) => b.length - a.length)
    .map(([name, host]) => ({ phone: `https://${name}`, server: `http://${host}:${port}` }));
  const state = { down: false };
  const open = new Set<ClientRequest>();

  const toPhone = (text: string) =>
    origins.reduce((now, origin) => now.replaceAll(origin.server, origin.phone), text);
  const toServer = (text: string) =>
    origins.reduce((now, origin) => now.replaceAll(origin.phone, origin.server), text);

  /** Where an address really leads. */
  function route(address: string): { port: string; path: string; host: string } {
    if (state.down) throw new Error('Failed to connect');
    const url = URL.canParse(address) ? new URL(address) : undefined;
    const host = url && hosts[url.host];
    if (!host) {
      const name = url?.host ?? address;
      throw new Error(`Unable to resolve host "${name}": No address associated with hostname`);
    }
    for (const [name, value] of url.searchParams) {
      if (value.startsWith('https:')) url.searchParams.set(name, toServer(value));
    }
    return { port, path: url.pathname + url.search, host: `${host}:${port}` };
  }

  function request(address: string, sending: Sending = {}): ClientRequest {
    const { method = 'GET', headers, body, timeout = 0 } = sending;
    const to = route(address);
    const call = http.request({
      agent: false,
      host: '127.0.0.1',
      port: to.port,
      path: to.path,
      method: method.toUpperCase(),
      headers: { ...headers, host: to.host },
    });
    open.add(call);
    const timer = timeout > 0 && setTimeout(() => call.destroy(new Error('timeout')), timeout);
    call.on('close', () => {
      open.delete(call);
      if (timer) clearTimeout(timer);
    });
    call.end(body ?? undefined);
    return call;
  }

  const answerTo = (call: ClientRequest) =>
    new Promise<IncomingMessage>((resolve, reject) => {
      call.on('response', resolve).on('error', reject);
    });

  /** The whole answer, in the phone's names. */
  async function receive(answer: IncomingMessage): Promise<Buffer> {
    const chunks: Buffer[] = [];
    for await (const chunk of answer) chunks.push(chunk);
    const sent = Buffer.concat(chunks);
    const bytes = answer.headers['content-encoding'] === 'gzip' ? gunzipSync(sent) : sent;
    const isText = /json|text|html|javascript/.test(answer.headers['content-type'] ?? '');
    return isText ? Buffer.from(toPhone(bytes.toString('utf8'))) : bytes;
  }

  async function get(address: string, sending?: Sending) {
    const answer = await answerTo(request(address, sending));
    const { location } = answer.headers;
    return {
      status: answer.statusCode ?? 0,
      location: location && toPhone(location),
      bytes: await receive(answer),
    };
  }

  return {
    state,
    route,
    request,
    answerTo,
    receive,
    get,
    toPhone,
    toServer,
    /** Every call has its answer. */
    isQuiet: () => open.size === 0,
    stop() {
      state.down = true;
      for (const call of open) call.destroy(new Error('The phone is off'));
    },
  };
}

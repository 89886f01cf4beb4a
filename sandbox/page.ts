import { request as httpRequest } from 'node:http';
import fastifyStatic from '@fastify/static';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { WebSocket } from 'ws';

/** Marks the routes of the app's own page: they are neither logged nor touched by planned answers. */
const PAGE_ROUTE = { page: true };

declare module 'fastify' {
  interface FastifyContextConfig {
    page?: boolean;
  }
}

interface PageSource {
  pageDir?: string;
  metro?: string;
}

/** Everything that no other route takes belongs to the app's page, from its folder or from the bundler. */
export async function servePage(app: FastifyInstance, { pageDir, metro }: PageSource) {
  if (metro) serveFromBundler(app, metro);
  else if (pageDir) await serveFromFolder(app, pageDir);
  else
    app.get('/', { config: PAGE_ROUTE }, (_request, reply) =>
      reply.type('text/plain').send('Nuvel sandbox: the API runs; no page was given to it.'),
    );
}

async function serveFromFolder(app: FastifyInstance, pageDir: string) {
  await app.register(fastifyStatic, { root: pageDir, serve: false, maxAge: '1y' });
  const page = (reply: FastifyReply) =>
    reply.header('cache-control', 'no-cache').sendFile('index.html', { cacheControl: false });
  app.get('/', { config: PAGE_ROUTE }, (_request, reply) => page(reply));
  app.get<{ Params: { '*': string } }>('/*', { config: PAGE_ROUTE }, (request, reply) => {
    const path = request.params['*'];
    // Names with an ending are files of the build; the rest are addresses inside the app.
    return /\.[a-z0-9]+$/i.test(path) ? reply.sendFile(path) : page(reply);
  });
}

function serveFromBundler(app: FastifyInstance, metro: string) {
  const forward = (request: FastifyRequest, reply: FastifyReply) => {
    const { host: _host, 'content-length': _length, ...headers } = request.headers;
    const onward = httpRequest(new URL(request.url, metro), { method: request.method, headers });
    onward.on('response', (answer) => {
      reply.code(answer.statusCode ?? 502).headers(answer.headers);
      reply.send(answer);
    });
    onward.on('error', () => {
      reply.code(502).type('text/plain').send(`The bundler at ${metro} does not answer.`);
    });
    onward.end(bodyText(request.body));
    return reply;
  };
  app.route({
    method: 'GET',
    url: '/*',
    config: PAGE_ROUTE,
    handler: forward,
    wsHandler: (near, request) => joinSockets(near, request.url, metro),
  });
  app.route({ method: ['POST', 'PUT', 'DELETE'], url: '/*', config: PAGE_ROUTE, handler: forward });
}

function bodyText(body: unknown): string | Buffer | undefined {
  if (body === undefined || Buffer.isBuffer(body)) return body;
  return JSON.stringify(body);
}

/** Live reload runs over a socket of the bundler. */
function joinSockets(near: WebSocket, path: string, metro: string) {
  const far = new WebSocket(new URL(path, metro.replace(/^http/, 'ws')));
  const waiting: string[] = [];
  near.on('message', (data) => {
    if (far.readyState === WebSocket.OPEN) far.send(String(data));
    else waiting.push(String(data));
  });
  far.on('open', () => {
    for (const data of waiting) far.send(data);
  });
  far.on('message', (data) => near.send(String(data)));
  far.on('close', () => near.close());
  far.on('error', () => near.close());
  near.on('close', () => far.close());
}

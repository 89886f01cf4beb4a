/** Keeps other sites out: a browser on this machine would carry their pages' calls to the server. */
import type { FastifyInstance } from 'fastify';
import { refuse } from './refusals';

const LOCAL = /^(?:(?:[\w-]+\.)*localhost|127\.0\.0\.1|\[::1\])(?::\d+)?$/i;
const READS = ['GET', 'HEAD', 'OPTIONS'];

export function refuseForeignPages(app: FastifyInstance): void {
  app.addHook('onRequest', async ({ method, headers: { host = '', origin, upgrade } }) => {
    // A foreign name that was made to lead to this machine would count as the page's own site.
    const isAsked = LOCAL.test(host);
    // Browsers let no page read another site's answers, but they do send its writes and open its sockets.
    const mayAct =
      (READS.includes(method) && !upgrade) ||
      origin === undefined ||
      LOCAL.test(origin.replace(/^https?:\/\//i, ''));
    if (!isAsked || !mayAct)
      throw refuse(
        403,
        'هذا الخادم لصفحات هذا الجهاز فقط.',
        'This server is for pages of this machine only.',
      );
  });
}

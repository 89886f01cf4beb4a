/** Other companies' sites, each on a name of its own below `localhost`. Only the site's exact name is our own. */
import type { FastifyInstance } from 'fastify';
import { notFound } from './refusals';

const OWN_NAMES = /^(?:localhost|127\.0\.0\.1|\[::1\])$/i;

const nameOf = (host = '') => host.replace(/:\d+$/, '');

declare module 'fastify' {
  interface FastifyContextConfig {
    /** The route belongs to another company's site. */
    standIn?: boolean;
  }
}

/** Options of a route that answers on these names only, whatever the port. */
export function onlyOn(...names: string[]) {
  const any = names.map((name) => name.replaceAll('.', '\\.')).join('|');
  return {
    constraints: { host: new RegExp(`^(?:${any})(?::\\d+)?$`, 'i') },
    config: { standIn: true },
  };
}

/** The API, the app's page and the site stay away from other companies' names; the test controls answer everywhere. */
export function keepNamesApart(app: FastifyInstance): void {
  app.addHook('onRequest', async ({ headers, url, routeOptions }) => {
    if (routeOptions.config.standIn || url.startsWith('/sandbox/')) return;
    if (!OWN_NAMES.test(nameOf(headers.host))) throw notFound();
  });
}

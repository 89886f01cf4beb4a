/** The web site around the app: what people see who follow a link out of it, or a shared link into it. */
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { isClaimedWebPath } from '@/core/claimedPages';
import { onlyOn } from '../standIns';
import { challengePage } from './challenge';
import { escapeHtml, type Language, sheet } from './sheet';
import { SITE_PAGES, SITE_WORDS } from './siteTexts';

/** The English site lies under /en; elsewhere the browser's language decides. */
export function languageOf(request: FastifyRequest): Language {
  if (/^\/en(?:\/|\?|$)/.test(request.url)) return 'en';
  return /^en\b/i.test(request.headers['accept-language'] ?? '') ? 'en' : 'ar';
}

const html = (reply: FastifyReply, text: string) =>
  reply.type('text/html; charset=utf-8').send(text);

function sitePage(request: FastifyRequest, title: string, body: string): string {
  const language = languageOf(request);
  const words = SITE_WORDS[language];
  const path = request.url.replace(/^\/en(?=\/|\?|$)/, '');
  const other = language === 'en' ? path || '/welcome' : `/en${path}`;
  return sheet({
    language,
    title: `${title} · Nuvel`,
    body: `<header><strong>Nuvel</strong><nav><a href="${escapeHtml(other)}">${words.other}</a></nav></header>
<main><h1>${escapeHtml(title)}</h1>${body}<p><a class="button" href="/">${words.app}</a></p></main>`,
  });
}

/** Where the site sends those who want to follow Nuvel. */
const NETWORKS = ['facebook', 'instagram', 'tiktok', 'linkedin', 'youtube'];

/** Pages of the site that have no content of their own here. */
const EMPTY_PAGES = [
  '/admin',
  '/app',
  '/freelancers',
  '/s/:code',
  '/services/*',
  '/profile/:username',
  '/jobs/:id',
  '/dashboard',
  '/dashboard/*',
];

export function registerPages(app: FastifyInstance): void {
  app.get<{ Querystring: { lang?: string; theme?: string } }>(
    '/cloudflare-verification.html',
    (request, reply) => {
      const { lang, theme } = request.query;
      const scheme = theme === 'light' || theme === 'dark' ? theme : undefined;
      return html(reply, challengePage(lang === 'en' ? 'en' : 'ar', scheme));
    },
  );

  for (const [name, { title, parts }] of Object.entries(SITE_PAGES)) {
    const show = (request: FastifyRequest, reply: FastifyReply) => {
      const language = languageOf(request);
      const body = parts
        .map((part, i) => {
          const [heading, text] = part[language].map(escapeHtml);
          return `<section id="${part.id ?? i + 1}"><h2>${heading}</h2><p>${text}</p></section>`;
        })
        .join('');
      return html(reply, sitePage(request, title[language], body));
    };
    for (const path of [`/${name}`, `/en/${name}`]) app.get(path, show);
  }
  const guide = (request: FastifyRequest, reply: FastifyReply) =>
    reply.redirect(request.url.startsWith('/en/') ? '/en/help' : '/help');
  for (const path of ['/help/:side', '/en/help/:side']) app.get(path, guide);

  const home = (request: FastifyRequest, reply: FastifyReply) => {
    const words = SITE_WORDS[languageOf(request)];
    return html(reply, sitePage(request, words.tagline, `<p>${words.about}</p>`));
  };
  for (const path of ['/welcome', '/en']) app.get(path, home);

  for (const network of NETWORKS) {
    const name = `${network}.localhost`;
    app.get(`/go/${network}`, ({ protocol, port }, reply) =>
      reply.redirect(`${protocol}://${name}:${port}/nuvel`),
    );
    app.get('/nuvel', onlyOn(name), (_request, reply) =>
      html(
        reply,
        sheet({
          language: 'en',
          title: `Nuvel · ${network}`,
          body: `<main><h1>Nuvel</h1><p>${network}</p></main>`,
        }),
      ),
    );
  }

  const empty = (request: FastifyRequest, reply: FastifyReply) => {
    const { web } = request.query as { web?: string };
    // As on a phone: what the app claims goes there, unless the link is marked for the browser.
    if (web !== '1' && isClaimedWebPath(request.url.split('?', 1)[0]!)) {
      const link = `${request.protocol}://${request.headers.host}${request.url}`;
      return reply.redirect(`/#link=${encodeURIComponent(link)}`);
    }
    const words = SITE_WORDS[languageOf(request)];
    return html(reply, sitePage(request, words.tagline, `<p>${words.onlyHere}</p>`));
  };
  for (const path of EMPTY_PAGES) for (const start of ['', '/en']) app.get(start + path, empty);
}

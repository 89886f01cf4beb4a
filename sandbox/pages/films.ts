/** The website's short films: each has a poster of its own colour, and all play the same sample. */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { FastifyInstance } from 'fastify';

const POSTER_WIDTH_PX = 960;
const COLOURS: readonly (readonly [page: string, card: string])[] = [
  ['#0f2a66', '#16398a'],
  ['#0c4a4e', '#11656a'],
  ['#3d2a6b', '#523a8f'],
  ['#5a3413', '#7a481c'],
  ['#17494d', '#1f6247'],
];

const person = (x: number, colour: string) =>
  `<g fill="${colour}"><circle cx="${x}" cy="150" r="26"/><path d="M${x - 48} 236a48 48 0 0 1 96 0z"/></g>`;

/** A buyer and a seller, with room between them for the play button. */
function posterOf(name: string): string {
  const letters = [...name].reduce((sum, letter) => sum + letter.charCodeAt(0), 0);
  const [page, card] = COLOURS[letters % COLOURS.length] ?? ['', ''];
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 640 360">
<rect width="640" height="360" fill="${page}"/><rect x="40" y="70" width="560" height="220" rx="28" fill="${card}"/>
${person(130, '#f7b733')}${person(510, '#7fb2ff')}</svg>`;
}

export function registerFilms(app: FastifyInstance): void {
  app.get<{ Params: { name: string } }>('/videos/:name.jpg', async (request, reply) => {
    const { renderAsync } = await import('@resvg/resvg-js');
    const picture = await renderAsync(posterOf(request.params.name), {
      fitTo: { mode: 'width', value: POSTER_WIDTH_PX },
      font: { loadSystemFonts: false },
    });
    return reply
      .type('image/png')
      .header('cache-control', 'max-age=3600')
      .send(Buffer.from(picture.asPng()));
  });

  // WebM whatever the name's ending says: not every Chromium plays the other format.
  app.get('/videos/:name.mp4', async (_request, reply) =>
    reply.type('video/webm').send(await readFile(join(import.meta.dirname, 'sampleFilm.webm'))),
  );
}

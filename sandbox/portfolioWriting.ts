/** A seller's works, as their seller keeps them. */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { listOf, nullable, optional, read, text } from './fields';
import { receiveUpload } from './files';
import { categories, type PortfolioRow, portfolioItems, services } from './marketplace';
import { portfolioView } from './portfolio';
import { notFound, refuse, refuseField } from './refusals';
import { type Account, mustBeSignedIn, type World } from './world';

const MAX_ITEMS = 10;
const MAX_IMAGES = 5;
const MEDIA_SITES = ['youtube.com', 'youtu.be', 'vimeo.com', 'soundcloud.com'];

const title = () => text({ min: 1, max: 80 });
const description = () => nullable(text({ max: 500 }));
const FIELDS = {
  title_ar: title(),
  title_en: title(),
  description_ar: description(),
  description_en: description(),
  category_id: nullable(text()),
  service_id: nullable(text()),
  tools: listOf(text({ min: 1, max: 30 }), { max: 12 }),
  media_url: nullable(text({ max: 500 })),
};
/** Only what has changed is sent. */
const CHANGES = {
  title_ar: optional(FIELDS.title_ar),
  title_en: optional(FIELDS.title_en),
  description_ar: optional(FIELDS.description_ar),
  description_en: optional(FIELDS.description_en),
  category_id: optional(FIELDS.category_id),
  service_id: optional(FIELDS.service_id),
  tools: optional(FIELDS.tools),
  media_url: optional(FIELDS.media_url),
};

type Content = Partial<Omit<PortfolioRow, 'id' | 'user_id' | 'place' | 'images'>>;

function isOnKnownSite(address: string): boolean {
  if (!URL.canParse(address)) return false;
  const { protocol, hostname } = new URL(address);
  return (
    ['http:', 'https:'].includes(protocol) &&
    MEDIA_SITES.some((site) => hostname === site || hostname.endsWith(`.${site}`))
  );
}

/** Refuses what the shape of the fields alone does not tell. */
function check(world: World, me: Account, { category_id, service_id, media_url }: Content): void {
  if (category_id && !categories(world).get(category_id))
    throw refuseField('category_id', 'هذه الفئة غير موجودة.', 'There is no such category.');
  const service = services(world).get(service_id);
  if (service_id && (service?.freelancer_id !== me.id || service.status !== 'active'))
    throw refuseField(
      'service_id',
      'اختر خدمة منشورة من خدماتك.',
      'Choose one of your live services.',
    );
  if (media_url && !isOnKnownSite(media_url))
    throw refuseField(
      'media_url',
      'استخدم رابطاً من يوتيوب أو Vimeo أو SoundCloud.',
      'Use a link to YouTube, Vimeo or SoundCloud.',
    );
}

export function register(app: FastifyInstance, world: World): void {
  const ownItems = (me: Account) =>
    portfolioItems(world)
      .filter((one) => one.user_id === me.id)
      .sort((a, b) => a.place - b.place);

  const ownItem = (request: FastifyRequest) => {
    const me = mustBeSignedIn(request);
    const item = portfolioItems(world).get((request.params as { id: string }).id);
    if (item?.user_id !== me.id) throw notFound();
    return { me, item };
  };

  app.post('/portfolio', (request) => {
    const me = mustBeSignedIn(request);
    const content = read(request.body, FIELDS);
    check(world, me, content);
    const items = ownItems(me);
    if (items.length >= MAX_ITEMS)
      throw refuse(
        409,
        `يمكن إضافة ${MAX_ITEMS} عناصر كحد أقصى.`,
        `Up to ${MAX_ITEMS} portfolio items.`,
      );
    const place = (items.at(-1)?.place ?? 0) + 1;
    return portfolioView(
      world,
      portfolioItems(world).add({ ...content, id: world.id(), user_id: me.id, place, images: [] }),
    );
  });

  app.patch('/portfolio/:id', (request) => {
    const { me, item } = ownItem(request);
    const given = Object.entries(read(request.body, CHANGES));
    const changes: Content = Object.fromEntries(given.filter(([, value]) => value !== undefined));
    check(world, me, changes);
    return portfolioView(world, Object.assign(item, changes));
  });

  app.delete('/portfolio/:id', (request, reply) => {
    portfolioItems(world).remove(ownItem(request).item.id);
    reply.status(204).send();
  });

  app.put('/portfolio/reorder', (request) => {
    const me = mustBeSignedIn(request);
    const { item_ids: wanted } = read(request.body, { item_ids: listOf(text()) });
    const items = ownItems(me);
    const isWhole =
      new Set(wanted).size === items.length &&
      wanted.length === items.length &&
      items.every(({ id }) => wanted.includes(id));
    if (!isWhole)
      throw refuse(
        409,
        'تغيّر معرض أعمالك في هذه الأثناء. راجعه وحاول مرة أخرى.',
        'Your portfolio has changed in the meantime. Check it and try again.',
      );
    for (const item of items) item.place = wanted.indexOf(item.id);
    return ownItems(me).map((one) => portfolioView(world, one));
  });

  app.post('/portfolio/:id/images', async (request) => {
    const { item } = ownItem(request);
    const { file } = await receiveUpload(request, world, { folder: 'portfolio', only: 'images' });
    if (item.images.length >= MAX_IMAGES)
      throw refuse(
        409,
        `يمكن إضافة ${MAX_IMAGES} صور كحد أقصى لكل عنصر.`,
        `Up to ${MAX_IMAGES} images per item.`,
      );
    item.images = [...item.images, file.url];
    return portfolioView(world, item);
  });

  app.delete<{ Params: { id: string; place: string } }>(
    '/portfolio/:id/images/:place',
    (request) => {
      const { item } = ownItem(request);
      const removed = item.images[Number(request.params.place)];
      if (!removed) throw notFound();
      item.images = item.images.filter((one) => one !== removed);
      return portfolioView(world, item);
    },
  );
}

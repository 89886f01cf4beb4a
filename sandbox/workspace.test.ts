/** @jest-environment node */
import type { PortfolioItem, Review } from '@/core/records/people';
import { act, ownSandbox, send } from './testCalls';
import { DAY_MS } from './world';

const SELLER = 'seller@nuvel.test';
const BUYER = 'buyer@nuvel.test';
const LIVE = 'company-website-arabic-english';

const sandbox = ownSandbox();

const mine = (method: string, path: string, body?: unknown) =>
  act(sandbox, SELLER, method, path, body);

describe('analytics', () => {
  const read = async (days: number) => {
    const own = (await mine('GET', '/services/my')).body;
    const { id } = own.find((one: { slug: string }) => one.slug === LIVE);
    return { id, ...(await mine('GET', `/services/${id}/analytics?days=${days}`)).body };
  };

  test('a view counts at once, each day has its entry, and orders are those of the list', async () => {
    const before = await read(30);
    await act(sandbox, BUYER, 'POST', `/services/${before.id}/track-view`);
    const after = await read(30);
    expect(after.daily).toHaveLength(30);
    expect(after.impressions_total).toBe(before.impressions_total + 1);
    expect(after.daily.at(-1).impressions).toBe(before.daily.at(-1).impressions + 1);

    const since = Date.now() - 30 * DAY_MS;
    const sold = (await mine('GET', '/services/orders/selling')).body.filter(
      (one: { service: { slug: string }; status: string; created_at: string }) =>
        one.service?.slug === LIVE &&
        !['pending', 'cancelled'].includes(one.status) &&
        Date.parse(one.created_at) > since,
    );
    expect(after.orders_total).toBe(sold.length);
    expect(after.revenue_iqd_total).toBe(
      sold.reduce((sum: number, one: { price_paid: number }) => sum + one.price_paid, 0),
    );
  });

  test('they are for the seller alone, and for three periods', async () => {
    const { id } = await read(7);
    const path = `/services/${id}/analytics`;
    expect((await act(sandbox, BUYER, 'GET', path)).status).toBe(404);
    expect((await mine('GET', `${path}?days=8`)).status).toBe(422);
  });
});

describe('portfolio', () => {
  const item = { title_ar: 'عمل', title_en: 'Work', tools: [] };
  const items = async (): Promise<PortfolioItem[]> =>
    (await mine('GET', '/portfolio/ali_saadi')).body;

  test.each([
    ['without a title', { title_en: ' ' }, 422],
    ['with a film on a known site', { media_url: 'https://m.youtube.com/watch?v=1' }, 200],
    ['with a site that only ends like one', { media_url: 'https://notvimeo.com/1' }, 422],
    ['with a script', { media_url: 'javascript:alert(1)//youtube.com' }, 422],
    ['with a service of nobody', { service_id: 'none' }, 422],
  ])('an item %s', async (_what, change, status) => {
    expect((await mine('POST', '/portfolio', { ...item, ...change })).status).toBe(status);
  });

  test('ten items are the most, and a new one stands last', async () => {
    const before = await items();
    for (let count = before.length; count < 10; count++) await mine('POST', '/portfolio', item);
    expect((await mine('POST', '/portfolio', item)).status).toBe(409);
    expect((await items()).map(({ id }) => id).slice(0, before.length)).toEqual(
      before.map(({ id }) => id),
    );
  });

  test('an order that does not name every item is refused', async () => {
    const ids = (await items()).map(({ id }) => id).reverse();
    const reorder = (item_ids: string[]) => mine('PUT', '/portfolio/reorder', { item_ids });
    expect((await reorder(ids.slice(1))).status).toBe(409);
    expect((await reorder([...ids.slice(1), ids[1]!])).status).toBe(409);
    await reorder(ids);
    expect((await items()).map(({ id }) => id)).toEqual(ids);
  });

  test('nobody changes the works of others', async () => {
    const [own] = await items();
    expect((await act(sandbox, BUYER, 'DELETE', `/portfolio/${own?.id}`)).status).toBe(404);
    const cleared = await mine('PATCH', `/portfolio/${own?.id}`, { description_en: null });
    expect(cleared.body).toMatchObject({ title_en: own?.title_en, description_en: null });
  });
});

test('a first reply comes at any time, a change within 48 hours', async () => {
  const { id: me } = (await mine('GET', '/auth/me')).body;
  const received: Review[] = (await mine('GET', `/reviews/user/${me}?page_size=50`)).body.reviews;
  const { id } = received.findLast((one) => !one.reviewee_response)!;
  const reply = (response: string) => mine('POST', `/reviews/${id}/response`, { response });
  const first = await reply(' شكراً ');
  expect(first.body).toMatchObject({ reviewee_response: 'شكراً' });
  const changed = await reply('شكراً لك');
  expect(changed.body.responded_at).toBe(first.body.responded_at);

  expect(
    (await act(sandbox, BUYER, 'POST', `/reviews/${id}/response`, { response: 'x' })).status,
  ).toBe(403);
  await send(sandbox, 'POST', '/sandbox/clock', { advance_ms: 2 * DAY_MS + 1000 });
  expect((await reply('متأخر')).status).toBe(409);
  expect((await reply('شكراً لك')).status).toBe(200);
});

/** @jest-environment node */
import { reviews, services } from './marketplace';
import { drawingOf } from './pictures';
import { type Answer, act, ownSandbox, send } from './testCalls';
import { accounts, HOUR_MS } from './world';

const BUYER = 'buyer@nuvel.test';
const SELLER = 'seller@nuvel.test';

const sandbox = ownSandbox();

/**
 * `encodeURI` turns Arabic words into a valid address but leaves `?`, `&` and `=` alone, so path
 * and query can be passed as one string.
 */
const asGuest = (path: string) => send(sandbox, 'GET', `/api/v1${encodeURI(path)}`);

const as = (email: string, method: string, path: string, body?: unknown) =>
  act(sandbox, email, method, path, body);

const slugs = (answer: Answer): string[] =>
  answer.body.data.map((one: { slug: string }) => one.slug);

describe('the catalogue', () => {
  // The rows cover ways of writing: the singular and the definite plural of one Arabic word lead
  // to the same service, محاسبه ends in ه where the usual spelling has ة, and the last row
  // searches for two words at once. Other services may be found as well.
  test.each([
    ['شعار', 'arabic-logo-identity'],
    ['الشعارات', 'arabic-logo-identity'],
    ['logo', 'modern-logo-startups'],
    ['اكسل', 'excel-cleanup-automation'],
    ['محاسبه', 'monthly-bookkeeping'],
    ['noor menu', 'restaurant-menu-design'],
  ])('a search for %s finds %s', async (q, slug) => {
    expect(slugs(await asGuest(`/services?q=${q}`))).toContain(slug);
  });

  test('every page is different, and together they hold everything once', async () => {
    const first = await asGuest('/services');
    const pages = Array.from({ length: first.body.pages }, (_, i) =>
      asGuest(`/services?page=${i + 1}`),
    );
    const all = (await Promise.all(pages)).flatMap(slugs);
    expect(first.body.pages).toBeGreaterThanOrEqual(3);
    // Both checks are needed. For a total of 3, the rows a, b, b, c would have the right number of
    // different slugs but the wrong length.
    expect(new Set(all).size).toBe(first.body.total);
    expect(all).toHaveLength(first.body.total);
  });

  test('filters hold together, and 0 is a bound', async () => {
    const { body: categories } = await asGuest('/services/categories');
    const design = categories.find((one: { slug: string }) => one.slug === 'design-creative');
    const path = `/services?category_id=${design.id}&online_only=true&min_price=0&max_price=30000`;
    const { body } = await asGuest(path);
    // More than 0, or the loop below would pass over an empty list without checking anything; less
    // than the whole category, or the filters would have narrowed nothing.
    expect(body.total).toBeGreaterThan(0);
    expect(body.total).toBeLessThan(design.service_count);
    for (const card of body.data) {
      expect(card.min_price).toBeLessThanOrEqual(30000);
      expect(card.freelancer.is_online).toBe(true);
    }
  });

  // The number is the guest's status and the flag says whether the seller's public list holds the
  // service. These are separate: `custom-website-theme` opens at its address yet is missing from
  // the list.
  test.each([
    ['company-website-arabic-english', 200, true],
    ['custom-website-theme', 200, false],
    ['speed-up-your-website', 200, true],
    ['restaurant-booking-page', 404, false],
    ['delivery-tracking-map', 404, false],
    ['clinic-appointments-system', 404, false],
    ['followers-for-your-page', 404, false],
    ['school-bus-messages', 404, false],
  ])('%s: a guest gets %d, its owner always reads it', async (slug, status, isListed) => {
    const seller = accounts(sandbox.world).named(SELLER);
    // A large page, because a slug that had slipped to a second one would look unlisted.
    const listed = slugs(await asGuest(`/services?freelancer_id=${seller?.id}&page_size=100`));
    expect((await asGuest(`/services/${slug}`)).status).toBe(status);
    expect((await as(SELLER, 'GET', `/services/${slug}`)).status).toBe(200);
    expect(listed.includes(slug)).toBe(isListed);
  });

  test('what a reviewer wrote is for the owner alone', async () => {
    const path = '/services/payment-gateway-connection';
    // Undefined means that the key is missing from the guest's answer; null would fail here.
    expect((await asGuest(path)).body.pending_edit).toBeUndefined();
    expect((await as(SELLER, 'GET', path)).body.pending_edit.state).toBe('needs_edits');
  });

  test('old and short addresses lead to the service', async () => {
    const { id, slug } = services(sandbox.world).named('arabic-logo-identity')!;
    expect((await asGuest('/services/slug-redirect/logo-design-baghdad')).body).toEqual({ slug });
    // A short link carries the first eight characters of the service's id.
    expect((await asGuest(`/short-links/services/${id.slice(0, 8)}`)).body).toEqual({ slug });
    expect((await asGuest('/short-links/services/00000000')).status).toBe(404);
  });
});

test('a blocked seller leaves the lists of the blocker only, until the block is lifted', async () => {
  const seller = accounts(sandbox.world).named('noor_hashimi')!;
  // Three counts, in this order: services found, services suggested, people suggested. They are
  // taken before the block and again after it is lifted, and must then be the same.
  const find = async () => [
    slugs(await as(BUYER, 'GET', '/services?q=نور')).length,
    (await as(BUYER, 'GET', '/services/suggest?q=نور')).body.services.length,
    (await as(BUYER, 'GET', '/users/suggest?q=نور الهاشمي')).body.freelancers.length,
  ];
  const before = await find();
  // Each count has to start above 0, or its disappearance would prove nothing.
  expect(Math.min(...before)).toBeGreaterThan(0);

  await as(BUYER, 'POST', `/users/${seller.id}/block`, { reason: null });
  const hidden = `/services?freelancer_id=${seller.id}`;
  expect((await as(BUYER, 'GET', hidden)).body.total).toBe(0);
  expect((await asGuest(hidden)).body.total).toBeGreaterThan(0);
  // Of the three counts this one alone is held to 0; for services, the seller's own list is
  // checked above.
  expect((await find())[2]).toBe(0);

  const [block] = (await as(BUYER, 'GET', '/users/me/blocks')).body.blocks;
  expect(block.blocked.username).toBe('noor_hashimi');
  await as(BUYER, 'DELETE', `/users/me/blocks/${block.id}`);
  expect(await find()).toEqual(before);
});

describe('reviews', () => {
  test('counts on cards and profiles are those of the lists behind them', async () => {
    const { body: card } = await asGuest('/services/arabic-logo-identity');
    const { body: list } = await asGuest(`/reviews/service/${card.id}`);
    expect(list.total).toBe(card.reviews_count);

    const { body: profile } = await asGuest('/users/profile/maryam_hussein');
    const total = async (role: string) =>
      (await asGuest(`/reviews/user/${profile.id}?role=${role}`)).body.total;
    expect(await total('seller')).toBe(profile.total_reviews);
    expect(await total('buyer')).toBe(profile.buyer_total_reviews);
    // Keeps the comparison for buyers from passing as 0 equal to 0.
    expect(profile.buyer_total_reviews).toBeGreaterThan(0);
  });

  test('one that is not public yet counts nowhere, and everywhere from its hour on', async () => {
    const { world } = sandbox;
    const service = services(world).named('excel-cleanup-automation')!;
    const [known] = reviews(world).filter((one) => one.service_id === service.id);
    const counts = async () => {
      const { body } = await asGuest(`/reviews/service/${service.id}`);
      return [body.total, (await asGuest(`/services/${service.slug}`)).body.reviews_count];
    };
    const before = service.reviews_count;
    // A copy of a known review with an id of its own, public one hour from now. The first counts
    // are taken before that hour and the second ones two hours on, when both the list and the
    // service must show one more.
    reviews(world).add({ ...known!, id: 'new', visible_at: world.iso(HOUR_MS) });
    expect(await counts()).toEqual([before, before]);
    world.advance(2 * HOUR_MS);
    expect(await counts()).toEqual([before + 1, before + 1]);
  });
});

test('a heart belongs to one person, once for each target, and never to the owner', async () => {
  const { id: target_id } = services(sandbox.world).named('song-mixing-mastering')!;
  const heart = { target_type: 'service', target_id };
  const first = await as(BUYER, 'POST', '/favorites', heart);
  // A repeated heart answers with the first one's id instead of adding a row.
  expect((await as(BUYER, 'POST', '/favorites', heart)).body.id).toBe(first.body.id);
  expect((await as(SELLER, 'DELETE', `/favorites/${first.body.id}`)).status).toBe(404);

  const { body } = await as(BUYER, 'GET', '/favorites?type=service&page_size=100');
  expect(body.data[0].service.slug).toBe('song-mixing-mastering');
  expect((await as('yousif_hanna@nuvel.test', 'POST', '/favorites', heart)).status).toBe(400);
  expect((await as(BUYER, 'DELETE', `/favorites/${first.body.id}`)).status).toBe(204);
  // The second removal finds nothing, which shows that the first one took the heart away.
  expect((await as(BUYER, 'DELETE', `/favorites/${first.body.id}`)).status).toBe(404);
});

test('an account keeps five saved searches', async () => {
  const search = { search_type: 'service', query: 'logo', filters: null, name: null };
  const statuses = [];
  // One after the other, since the order of the answers matters. The same search is sent six times
  // and is not merged: each of the first five takes a place and the sixth gets 409.
  for (let i = 0; i < 6; i++)
    statuses.push((await as(SELLER, 'POST', '/saved-searches', search)).status);
  expect(statuses).toEqual([200, 200, 200, 200, 200, 409]);
});

// Undefined stands for no picture. A suffix counts only in its own folder, so `_96` works for
// avatars and `_t` does not, and `_c` exists as webp but not as jpg. `constructor` is a name that
// plain objects inherit, so a careless lookup by name would find something there.
test.each([
  ['services/data-x_t.webp', 400],
  ['services/data-x_t.jpg', 400],
  ['services/data-x_c.webp', 720],
  ['services/data-x.jpg', 1600],
  ['avatars/scarf-x_96.webp', 96],
  ['avatars/scarf-x_t.webp', undefined],
  ['services/data-x_c.jpg', undefined],
  ['services/data-old1.jpg', 1600],
  ['services/data-old1_t.webp', undefined],
  ['services/constructor-x.jpg', undefined],
])('the picture %s is %s pixels wide', (path, width) => {
  expect(drawingOf(`/uploads/${path}`)?.width).toBe(width);
});

test('the daily allowance counts new people, not threads', async () => {
  const people = accounts(sandbox.world).filter((one) => one.is_seller && one.status === 'active');
  const offers = services(sandbox.world).filter((one) => one.status === 'active');
  const write = (recipient_id: string, service_id?: string) =>
    as('new@nuvel.test', 'POST', '/messages/conversations', {
      recipient_id,
      service_id,
      initial_message: 'Hello',
    });
  const left = async () =>
    (await as('new@nuvel.test', 'GET', '/messages/quota/pre-order-dm')).body.remaining;

  // With 10 left at the start, three threads with the first person leave 9, and nine others use
  // those up. The next stranger is refused, while the first person can still be written to about
  // another service. `others[limit]` needs at least `limit + 2` active sellers, twelve in this
  // example.
  const limit = await left();
  const [first, ...others] = people;
  await write(first!.id);
  for (const { id } of offers.slice(0, 2)) await write(first!.id, id);
  expect(await left()).toBe(limit - 1);
  for (const { id } of others.slice(0, limit - 1)) await write(id);
  expect((await write(others[limit]!.id)).status).toBe(400);
  expect((await write(first!.id, offers[3]!.id)).status).toBe(200);
});

test('only its signed-in owner takes a device off the list for pushes', async () => {
  const path = '/push-tokens/phone-1';
  const device = { device_id: 'phone-1', platform: 'android', token: 't', app_version: 'x' };
  await as(BUYER, 'POST', '/push-tokens', device);
  expect((await send(sandbox, 'DELETE', `/api/v1${path}`)).status).toBe(401);
  // Comes before the owner's own call, whose `removed: true` then proves that this one left the
  // device in place.
  expect((await as(SELLER, 'DELETE', path)).body).toEqual({ removed: false });
  expect((await as(BUYER, 'DELETE', path)).body).toEqual({ removed: true });
});

// 302 hands the visitor to the app and 200 stays on the site. The claim goes by the exact part of
// the dashboard, with or without a language in front, and `web=1` keeps a claimed address in the
// browser.
test.each([
  ['/services/logo', 302],
  ['/en/dashboard/messages', 302],
  ['/services/logo?web=1', 200],
  ['/dashboard', 200],
  ['/en/dashboard/settings', 200],
])('the site answers %s with %d: only what the app claims goes there', async (path, status) => {
  expect((await send(sandbox, 'GET', path)).status).toBe(status);
});

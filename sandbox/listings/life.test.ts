/** @jest-environment node */
import type { Service } from '@/core/records/services';
import { categories, orders, services } from '../marketplace';
import { type Answer, act, ownSandbox, send } from '../testCalls';
import { accounts, DAY_MS } from '../world';

const SELLER = 'seller@nuvel.test';
const BUYER = 'buyer@nuvel.test';
/**
 * The slug of a published service that SELLER owns; most tests on edits, pauses and orders work on
 * it.
 */
const LIVE = 'company-website-arabic-english';
/**
 * One sentence is below the 150 characters that a description needs, so it is repeated five times.
 * Tests that append a text to it stay above that floor.
 */
const LONG = 'أصمم لك شعاراً واضحاً يعمل على اللافتة والهاتف معاً. '.repeat(5);

const sandbox = ownSandbox();

/**
 * Calls as the seller; the decisions of the reviewers and the clock go through `decide` and
 * `later`, which act as nobody in particular.
 */
const mine = (method: string, path: string, body?: unknown) =>
  act(sandbox, SELLER, method, path, body);
/**
 * The service can be named by its id or by its slug; the tests below use both.
 */
const decide = (service: string, decision: string, more?: object) =>
  send(sandbox, 'POST', '/sandbox/review', { service, decision, ...more });
/**
 * The body is either a service or a refusal, so `detail` is added to the type for tests that
 * expect the latter.
 */
const asBuyer = async (slug: string): Promise<Service & { detail?: string }> =>
  (await act(sandbox, BUYER, 'GET', `/services/${slug}`)).body;
/**
 * Moves the clock of the sandbox forward by whole days, so deadlines and daily limits can run out
 * without waiting.
 */
const later = (days: number) =>
  send(sandbox, 'POST', '/sandbox/clock', { advance_ms: days * DAY_MS });
/**
 * Looks the row up anew at each call and returns the stored object itself, which lets a test write
 * a state straight into it with Object.assign.
 */
const row = (slug: string) => services(sandbox.world).named(slug)!;

/**
 * `more` is spread last, so it can replace any default. The defaults meet the package rules on
 * their own: the price is above 5000 and the description is longer than 20 characters.
 */
const offer = (tier: string, price: number, more?: object) => ({
  tier,
  name: 'شعار كامل',
  description: 'ثلاث أفكار وشعار نهائي بكل الصيغ.',
  price,
  delivery_days: 3,
  revisions: 2,
  features: [],
  ...more,
});

/**
 * Has everything a review asks for except a picture: a long description, three tags and a Basic
 * package. A test that changes one field can therefore blame the result on that field. It is a
 * function because the category ids are looked up in the current world.
 */
const draft = () => {
  const design = categories(sandbox.world).named('design-creative')!;
  return {
    draft: true,
    title: 'تصميم شعار عربي بخط مرسوم',
    description: LONG,
    category_id: design.id,
    subcategory_id: design.subcategories[0]!.id,
    tags: ['شعار', 'هوية', 'لوغو'],
    packages: [offer('basic', 50_000)],
    requirement_questions: [],
    faq: [],
    deliverables: null,
  };
};

/** What the editor sends with every save of that listing. */
const edit = (service: Service, changes?: object) => ({
  title: service.title,
  description: service.description,
  category_id: service.category_id,
  subcategory_id: service.subcategory_id,
  category_move_seen:
    service.review_history?.findLast((one) => one.event === 'category_moved')?.at ?? null,
  tags: service.tags?.slice(0, 5),
  ...changes,
});

/**
 * Writes the picture into the row without an upload, because sending for review needs at least one
 * and these tests are not about files.
 */
const addPicture = (id: string) =>
  Object.assign(services(sandbox.world).get(id)!, { images: ['/uploads/services/one.jpg'] });

// Follows one listing through its states in order; each step depends on the one before it, from
// draft to pending review, back for edits, to review again and to approval.
test('a first listing: sent, sent back, mended, approved and found', async () => {
  const { id, slug } = (await mine('POST', '/services', draft())).body;
  const listed = (await mine('GET', '/services/my')).body.find((one: Service) => one.id === id);
  expect(listed).toMatchObject({ status: 'draft', submitted_for_review_at: null });
  // A draft answers buyers with a refusal, even though its slug exists.
  expect((await asBuyer(slug)).detail).toMatch(/not available/);

  const submit = () => mine('POST', `/services/${id}/submit-for-review`);
  // Still without a picture, the draft is refused as incomplete; the same call succeeds right
  // after addPicture.
  expect((await submit()).status).toBe(422);
  addPicture(id);
  expect((await submit()).body.status).toBe('pending_review');
  // A listing that waits for review already cannot be sent a second time.
  expect((await submit()).status).toBe(409);

  const asked = (await decide(id, 'request_edits', { note: 'أضف مثالاً' })).body;
  expect(asked).toMatchObject({ revision_round: 1, revision_note: 'أضف مثالاً' });
  // Sending it back unchanged is refused with a code of its own, so the edit below has to come
  // first.
  expect((await submit()).body.code).toBe('revision_unchanged');
  // The new tag is a word that the other texts of this listing do not contain, so the search
  // further down finds it through the tag.
  await mine('PUT', `/services/${id}`, edit(asked, { tags: ['شعار', 'زيتونة', 'لوغو'] }));
  expect((await submit()).body.status).toBe('pending_review');
  // The flag is switched off by hand, so that the true value read below can come from the approval
  // alone.
  accounts(sandbox.world).named(SELLER)!.is_seller = false;
  await decide(id, 'approve');
  expect((await mine('GET', '/auth/me')).body.is_seller).toBe(true);

  const found = await act(sandbox, BUYER, 'GET', '/services?q=زيتونة');
  expect(found.body.data.map((one: Service) => one.id)).toEqual([id]);
  // The first entry is expected to be the approval. Its link carries the slug, since an approval
  // leads to the public page and not to the editor.
  const [news] = (await mine('GET', '/notifications')).body.notifications;
  expect(news).toMatchObject({
    type: 'service_approved',
    link_type: 'service_page',
    link_id: slug,
  });
});

describe('a published service', () => {
  // Reads the seller's version first and sends it back with the changes on top, as an editor does.
  // Fields outside `changes` thus keep what the seller last saved, including text that still waits
  // for approval.
  const saved = async (changes: object): Promise<Service> => {
    const own = await ownLive();
    return (await mine('PUT', `/services/${own.id}`, edit(own, changes))).body;
  };
  // The seller's own list shows the proposed text, while the page under the slug shows the
  // published one. Tests compare the two to see whether an edit has gone live.
  const ownLive = async (): Promise<Service> =>
    (await mine('GET', '/services/my')).body.find((one: Service) => one.slug === LIVE);

  test('buyers read the old version until the new one is approved, and search words hold at once', async () => {
    const before = await asBuyer(LIVE);
    const title = 'موقع شركة بلغتين خلال أسبوع واحد';
    const packages = [offer('basic', 999_000)];
    const after = await saved({ title, packages, tags: ['زيتونة', 'موقع', 'شركة'] });
    // The service stays active during the review; just the edit is in review.
    expect(after).toMatchObject({ status: 'active', title, pending_edit: { state: 'in_review' } });

    const meanwhile = await asBuyer(LIVE);
    expect(meanwhile).toMatchObject({ title: before.title, packages: before.packages });
    // Tags skip the wait: buyers have the new one while title and packages are still the old ones.
    expect(meanwhile.tags).toContain('زيتونة');
    // Opened by its slug, the page shows even its owner the published title; the proposal appears
    // in the list of own services.
    expect((await mine('GET', `/services/${LIVE}`)).body.title).toBe(before.title);
    expect((await ownLive()).title).toBe(title);

    await decide(LIVE, 'approve');
    const live = await asBuyer(LIVE);
    // The edit sent a Basic package alone. It replaces the old Basic one, and the other tiers stay
    // as they were because they were not named as removed.
    expect(live).toMatchObject({
      title,
      packages: [{ price: 999_000 }, ...before.packages.slice(1)],
    });
    // Who still has the old price on the screen must not pay the new one.
    expect(live.packages[0]?.id).not.toBe(before.packages[0]?.id);
    expect((await ownLive()).pending_edit).toBeNull();
  });

  // The second save returns the title to what is published, so no difference is left to judge and
  // the pending edit disappears. The title is read before the first save for that reason.
  test('an edit that gives back the published words needs no review', async () => {
    const { title } = await ownLive();
    expect((await saved({ title: 'عنوان جديد للخدمة نفسها' })).pending_edit).not.toBeNull();
    expect((await saved({ title })).pending_edit).toBeNull();
  });

  // Three ways for an edit to end without approval, all with the same result. The table holds
  // functions, because the row and its id can be read only once the test runs.
  test.each([
    ['dropped by its seller', () => mine('DELETE', `/services/${row(LIVE).id}/pending-edit`)],
    ['rejected', () => decide(LIVE, 'reject', { note: 'no' })],
    [
      'left alone after a request',
      async () => {
        await decide(LIVE, 'request_edits', { note: 'shorter' });
        // Eight days pass the deadline for the requested changes, and nothing was sent in the
        // meantime.
        await later(8);
      },
    ],
  ])('an edit that is %s leaves the old version for good', async (_how, end) => {
    const { title } = await ownLive();
    await saved({ title: 'عنوان جديد للخدمة نفسها' });
    await end();
    expect(await ownLive()).toMatchObject({ title, status: 'active', pending_edit: null });
  });

  // Saving and sending are separate steps here. The save changes the text but leaves the state at
  // needs_edits; the later submit moves it to in_review. The round stays 1 throughout, as it
  // counts requests of the reviewers and not the seller's attempts.
  test('an edit that was sent back goes to the reviewers again when it was changed and sent', async () => {
    await saved({ title: 'عنوان جديد للخدمة نفسها' });
    await decide(LIVE, 'request_edits', { note: 'أقصر من ذلك' });
    const submit = () => mine('POST', `/services/${row(LIVE).id}/submit-for-review`);
    expect((await submit()).body.code).toBe('revision_unchanged');
    const changed = await saved({ title: 'عنوان أقصر للخدمة' });
    expect(changed.pending_edit).toMatchObject({ state: 'needs_edits', round: 1 });
    const { status, pending_edit } = (await submit()).body;
    expect([status, pending_edit.state, pending_edit.round]).toEqual(['active', 'in_review', 1]);
  });

  // Covers the case in setImages where none of the wanted pictures is visible to buyers yet.
  test('a new picture waits, and the only one that buyers see stays as long', async () => {
    const [old] = row(LIVE).images;
    // Sets up the state directly: buyers see [old], and the seller's proposal is [old, new].
    Object.assign(row(LIVE), {
      images: [old],
      proposed: { images: [old, '/uploads/services/new.jpg'] },
      pending_edit: { state: 'in_review' },
    });
    const { id } = row(LIVE);
    // Place 0 counts in the seller's list, so this removes the old picture there and leaves the
    // new one. Nothing of that remainder is published, so buyers keep the old picture until the
    // approval.
    const after = (await mine('DELETE', `/services/${id}/images/0`)).body;
    expect(after.images).toEqual(['/uploads/services/new.jpg']);
    expect((await asBuyer(LIVE)).images).toEqual([old]);
    // The seller's list now holds one picture and the service is no draft, so a further removal is
    // refused.
    expect((await mine('DELETE', `/services/${id}/images/0`)).status).toBe(409);
    await decide(LIVE, 'approve');
    expect((await asBuyer(LIVE)).images).toEqual(['/uploads/services/new.jpg']);
  });

  // Decides between two choices of category by what the editor had seen when it saved.
  test('a category that the reviewers moved stays, unless the editor knew of it', async () => {
    const own = await ownLive();
    const moved = (await decide(LIVE, 'move_category', { category: 'logo-design' })).body;
    const put = (body: object) => mine('PUT', `/services/${own.id}`, body);
    // This save was built from the listing as it was before the move, so it does not report the
    // move as seen, and its old category is ignored.
    expect((await put(edit(own))).body.category_id).toBe(moved.category_id);
    const { category_id, subcategory_id } = own;
    // Built from the moved listing, this save carries the time of the move in category_move_seen.
    // The same old category now counts as a deliberate choice and holds.
    const known = edit(moved, { category_id, subcategory_id });
    expect((await put(known)).body).toMatchObject({ category_id, subcategory_id });
  });

  // While paused there is no version in front of buyers to protect. On resume the changed title
  // becomes the content of the listing itself, which waits for review with no separate pending
  // edit.
  test('paused and changed, it comes back through a review', async () => {
    const { id } = await ownLive();
    await mine('POST', `/services/${id}/pause`);
    await saved({ title: 'عنوان جديد للخدمة نفسها' });
    const resume = () => mine('POST', `/services/${id}/resume`);
    // The two calls run one after the other, and the second gives the same answer as the first:
    // resuming again neither fails nor skips the review.
    for (const answer of [await resume(), await resume()])
      expect(answer.body).toMatchObject({
        status: 'pending_review',
        title: 'عنوان جديد للخدمة نفسها',
        pending_edit: null,
      });
  });
});

// After the missed deadline the listing is archived with the time noted. It can be edited and sent
// from there directly, without a restore in between.
test('edits that come too late archive the listing, and it can still be sent', async () => {
  const { id } = row('clinic-appointments-system');
  await later(8);
  const archived = (await mine('GET', '/services/my')).body.find((one: Service) => one.id === id);
  expect(archived).toMatchObject({ status: 'archived', revision_archived_at: expect.any(String) });
  await mine('PUT', `/services/${id}`, edit(archived, { tags: ['عيادة', 'مواعيد', 'طب'] }));
  expect((await mine('POST', `/services/${id}/submit-for-review`)).body.status).toBe(
    'pending_review',
  );
});

// The first question is acceptable and the second asks for a phone number, so the fault must point
// at index 1 and at the field inside that question.
test('a question for a phone number is refused in its place', async () => {
  const requirement_questions = ['ما اسم المشروع؟', 'ما رقم هاتفك؟'].map(question);
  const refused = await mine('POST', '/services', { ...draft(), requirement_questions });
  expect(refused.body.detail).toEqual([
    expect.objectContaining({ loc: ['body', 'requirement_questions', 1, 'question'] }),
  ]);
});

// Each row changes one part of a valid draft. The faults answer 422 although `draft` is true, so a
// draft is held to these rules as well. The price of 4999 lies one below the lowest allowed.
test.each([
  ['a question about the work', { requirement_questions: [question('ما اسم المشروع؟')] }, 200],
  ['a short description', { description: 'شعار جميل' }, 422],
  ['a package below the lowest price', { packages: [offer('basic', 4999)] }, 422],
  ['a part of another category', { subcategory_id: 'none' }, 422],
])('%s', async (_what, change, status) => {
  expect((await mine('POST', '/services', { ...draft(), ...change })).status).toBe(status);
});

/**
 * A function declaration, because it is hoisted: the table of the test above calls it while the
 * module is still loading.
 */
function question(text: string) {
  return { question: text, type: 'text', required: true, options: [] };
}

// Contact details in a description do not stop the draft from being created; the precheck reports
// them. The first text writes its phone number in Arabic-Indic digits, and the last one shows that
// large numbers and years are not taken for a phone number.
test.each([
  ['راسلني على ٠٧٧٠ ١٢٣ ٤٥٦٧', 'contact_phone'],
  ['اكتب إلى ali@example.com', 'contact_mail'],
  ['wa.me/9647701234567', 'contact_chat_link'],
  ['أكثر من 150000 كلمة بين 2019 و 2026', undefined],
])('the precheck of "%s" blocks for %s', async (text, code) => {
  const { id } = (await mine('POST', '/services', { ...draft(), description: LONG + text })).body;
  const { items } = (await mine('GET', `/services/${id}/precheck`)).body;
  // With no blocking item the optional chain gives undefined, which is what the last row expects.
  expect(items.filter((one: { blocking: boolean }) => one.blocking).at(-1)?.code).toBe(code);
});

// Two unrelated jobs in one title bring the advice, while a logo with a business card counts as
// one service. The whole list of codes is compared, so this draft must bring no other advice
// either.
test.each([
  ['تصميم شعار وترجمة كتيب', ['several_services']],
  ['تصميم شعار وبطاقة عمل', []],
])('the precheck of the title "%s" advises %j', async (title, codes) => {
  const { id } = (await mine('POST', '/services', { ...draft(), title })).body;
  const { items } = (await mine('GET', `/services/${id}/precheck`)).body;
  expect(items.map((one: { code: string }) => one.code)).toEqual(codes);
});

describe('limits', () => {
  // Changes the limits of the running sandbox; the new values count from the next request on.
  const set = (patch: object) =>
    send(sandbox, 'POST', '/sandbox/set', { path: 'settings/limits', patch });
  // Creates a complete listing and sends it, so that a refusal here comes from a limit and not
  // from something missing.
  const sendNew = async (): Promise<Answer> => {
    const { id } = (await mine('POST', '/services', draft())).body;
    addPicture(id);
    return mine('POST', `/services/${id}/submit-for-review`);
  };

  // One accepted listing brings the count to 2, so one submission from the last 24 hours was there
  // before. The refused one stays a draft and is not counted.
  test('a draft is free, the listing after the last one of the day waits for its hour', async () => {
    await set({ listings_a_day: 2 });
    expect((await sendNew()).status).toBe(200);
    const refused = await sendNew();
    expect(refused.status).toBe(409);
    const { services: meters } = (await mine('GET', '/users/me/limits')).body;
    // The refusal and the meter name the same moment, as both take it from one calculation.
    expect(meters.daily).toEqual({ used: 2, limit: 2, frees_at: refused.body.retry_at });
    await later(1);
    expect((await sendNew()).status).toBe(200);
  });

  // The limit is lowered after the first listing has gone through, so that one fills the place and
  // the next finds none.
  test.each([{ listings: 1 }, { in_review: 1 }])('%j refuses the next one', async (limits) => {
    expect((await sendNew()).status).toBe(200);
    await set(limits);
    expect((await sendNew()).status).toBe(409);
  });
});

describe('off the shelf', () => {
  // Chains the calls so that each waits for the one before it, and returns the answer of the last.
  // Started together, they could reach the server in another order.
  const steps = (id: string, ...names: string[]) =>
    names.reduce<Promise<Answer | null>>(
      (before, name) => before.then(() => mine('POST', `/services/${id}/${name}`)),
      Promise.resolve(null),
    );

  // Repeated names check that a second pause or restore changes nothing. A restored listing comes
  // back as a draft and not as active, so it is missing from the buyers' search.
  test.each([
    [['pause'], 'paused'],
    [['pause', 'pause'], 'paused'],
    [['pause', 'resume'], 'active'],
    [['archive'], 'archived'],
    [['archive', 'restore', 'restore'], 'draft'],
  ])('%j leaves it %s', async (names, status) => {
    const answer = await steps(row(LIVE).id, ...names);
    expect(answer?.body).toMatchObject({ status, listing_strength: { score: expect.any(Number) } });
    const isListed = (await act(sandbox, BUYER, 'GET', `/services?q=موقع شركة`)).body.data.some(
      (one: Service) => one.slug === LIVE,
    );
    expect(isListed).toBe(status === 'active');
  });

  // Listings that cannot be deleted answer 409. One that can is gone after the first call, so the
  // second answers 404; its id is kept beforehand because the row can no longer be looked up.
  test('only a listing without orders can be deleted, and only once', async () => {
    const remove = (slug: string) => mine('DELETE', `/services/${row(slug)?.id}`);
    expect((await remove(LIVE)).status).toBe(409);
    expect((await remove('delivery-tracking-map')).status).toBe(409);
    const { id } = row('restaurant-booking-page');
    expect((await mine('DELETE', `/services/${id}`)).status).toBe(204);
    expect((await mine('DELETE', `/services/${id}`)).status).toBe(404);
  });

  // Reads a page from the middle of the list, where a row that jumped to the top after its change
  // would shift the others.
  test('pausing moves no row of the list', async () => {
    const order = async () =>
      (await mine('GET', '/services/my?limit=10&offset=3')).body.map((one: Service) => one.id);
    const before = await order();
    await steps(row(LIVE).id, 'pause');
    expect(await order()).toEqual(before);
  });

  // Counts in days: 18 are left at the start and still 18 after five paused days; two days after
  // the resume 16 remain. The scheduled promotion keeps its 30, as its time has not begun.
  test('the paid time of a promotion stands still with its service', async () => {
    const left = async () =>
      (await mine('GET', '/promotions/mine')).body.promotions
        .filter((one: { service_id: string }) => one.service_id === row(LIVE).id)
        .map((one: { state: string; remaining_seconds: number }) => [
          one.state,
          Math.round(one.remaining_seconds / 86400),
        ]);
    expect(await left()).toEqual([
      ['running', 18],
      ['scheduled', 30],
    ]);
    await steps(row(LIVE).id, 'pause');
    await later(5);
    expect((await left())[0]).toEqual(['paused', 18]);
    await steps(row(LIVE).id, 'resume');
    await later(2);
    expect(await left()).toEqual([
      ['running', 16],
      ['scheduled', 30],
    ]);
  });
});

// An unknown category does not fail; the hint falls back to the prices of the whole platform and
// says so in `scope`.
test('usual prices come from the category, or from the whole market when it is small', async () => {
  const design = categories(sandbox.world).named('design-creative')!;
  const hint = async (query: string) => (await mine('GET', `/services/price-hint?${query}`)).body;
  const usual = await hint(`category_id=${design.id}`);
  expect(usual).toMatchObject({ available: true, scope: 'category' });
  expect(usual.typical_low).toBeLessThanOrEqual(usual.typical_price);
  expect((await hint('category_id=none')).scope).toBe('platform');
  const guide = await mine('GET', `/services/price-guide?category_id=${design.id}`);
  expect(guide.body.standard.low).toBeGreaterThanOrEqual(guide.body.basic.low);
});

// The order must hold its own copy of price and delivery time, not a reference to the package.
test('an order keeps what was bought', async () => {
  const order = orders(sandbox.world).find((one) => one.service_id === row(LIVE).id)!;
  const bought = { price: order.price_paid, days: order.delivery_days };
  const seller = accounts(sandbox.world).named(SELLER)!;
  expect(order.freelancer_id).toBe(seller.id);
  const own = (await mine('GET', '/services/my')).body.find((one: Service) => one.slug === LIVE);
  await mine(
    'PUT',
    `/services/${own.id}`,
    edit(own, { packages: [offer('basic', 999_000, { delivery_days: 40 })] }),
  );
  // Without the approval the published package would still be the old one, and the comparison
  // below would prove nothing.
  await decide(LIVE, 'approve');
  const after = (await mine('GET', `/services/orders/${order.id}`)).body;
  expect({ price: after.price_paid, days: after.delivery_days }).toEqual(bought);
});

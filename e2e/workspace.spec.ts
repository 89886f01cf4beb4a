import type { PortfolioItem, Review } from '@/core/records/people';
import type { Service, ServiceCard } from '@/core/records/services';
import { expect, follow, type Page, scrollReported, test } from './app';
import { picture } from './pictures';
import type { Sandbox } from './sandbox';

const SELLER = 'seller@nuvel.test';
const BUYER = 'buyer@nuvel.test';

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
const field = (page: Page, name: string) => page.getByLabel(name, { exact: true });
const dialog = (page: Page, title: string) => page.getByRole('alertdialog', { name: title });
const answer = (page: Page, title: string, choice: string) =>
  dialog(page, title).getByRole('button', { name: choice, exact: true }).click();

/** From the menu of the profile tab. */
async function openFromMenu(page: Page, entry: string): Promise<void> {
  await page.getByRole('tab', { name: /^(حسابي|Profile)/ }).click();
  await button(page, new RegExp(`^${entry}`)).click();
}

const findService = async (sandbox: Sandbox, slug: string) =>
  (await sandbox.act<Service[]>(SELLER, 'GET', '/services/my')).find((one) => one.slug === slug)!;

/** The card of a service in the seller's list. */
const cardOf = (page: Page, { title }: Service) =>
  page.getByTestId('card-actions').locator('..').filter({ hasText: title });

test('paused over a dead line, resumed into a review, approved: the row follows, and buyers too', async ({
  openApp,
  workerSandbox,
}) => {
  const slug = 'speed-up-your-website';
  const service = await findService(workerSandbox, slug);
  const isListed = async () =>
    (await workerSandbox.act<{ data: ServiceCard[] }>(BUYER, 'GET', '/services?page_size=100')).data
      .map((one) => one.slug)
      .includes(slug);
  const page = await openApp({ as: SELLER, language: 'ar' });
  await openFromMenu(page, 'خدماتي');
  const card = cardOf(page, service);
  await expect(card).toContainText('تعديل قيد المراجعة');

  const path = `/services/${service.id}/pause`;
  await workerSandbox.answer({ method: 'POST', path, after: true, drop: true, times: 1 });
  await card.getByRole('button', { name: 'المزيد' }).click();
  await button(page, /^إيقاف مؤقّت/).click();
  await answer(page, 'إيقاف مؤقّت لهذه الخدمة؟', 'إيقاف مؤقّت');
  await expect(card).toContainText('موقوفة مؤقتاً');
  expect(await workerSandbox.callsTo(`POST ${path}`)).toHaveLength(1);
  expect(await isListed()).toBe(false);
  await button(page, new RegExp(`^${service.title}`)).click();
  await expect(page.getByText('لديك تعديلات قيد المراجعة.', { exact: true })).toBeVisible();
  await button(page, 'عودة').click();

  await card.getByRole('button', { name: 'استئناف' }).click();
  await answer(page, 'استئناف هذه الخدمة؟', 'استئناف');
  await answer(page, 'أُرسلت للمراجعة', 'حسناً');
  await workerSandbox.review({ service: service.id, decision: 'approve' });
  const { title } = await findService(workerSandbox, slug);
  await expect(page.getByRole('button', { name: `${title}. منشورة` })).toBeVisible();
  expect(await isListed()).toBe(true);
});

test('a deletion pressed twice, with the reviewers faster on another row', async ({
  openApp,
  workerSandbox,
}) => {
  const draft = await findService(workerSandbox, 'restaurant-booking-page');
  const page = await openApp({ as: SELLER });
  await openFromMenu(page, 'My services');
  const card = cardOf(page, draft);
  await card.getByRole('button', { name: 'More' }).click();
  await button(page, /^Delete service/).click();
  await workerSandbox.answer({ method: 'DELETE', path: '/services/*', hold: true, times: 1 });
  await answer(page, 'Delete this service?', 'Delete');
  await expect(card.getByRole('button', { name: 'More' })).toBeDisabled();
  await workerSandbox.release();
  await expect(card).toHaveCount(0);

  // Gone for the server, still on the screen.
  const edits = await findService(workerSandbox, 'clinic-appointments-system');
  await cardOf(page, edits).getByRole('button', { name: 'More' }).click();
  await workerSandbox.act(SELLER, 'DELETE', `/services/${edits.id}`);
  await button(page, /^Delete service/).click();
  await answer(page, 'Delete this service?', 'Delete');
  await expect(cardOf(page, edits)).toHaveCount(0);
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

test('a portfolio item survives a notification, is added once, and buyers see it as it is', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: SELLER, language: 'ar' });
  await openFromMenu(page, 'معرض الأعمال');
  await button(page, '+ إضافة عنصر').click();
  await button(page, 'إضافة').click();
  await expect(page.getByText('العنوان بالعربية والإنجليزية مطلوب.')).toBeVisible();
  await field(page, 'العنوان (عربي)').fill('تطبيق مطعم');
  await field(page, 'العنوان (إنجليزي)').fill('Restaurant app');
  await field(page, 'الوصف (عربي)').fill('طلبات وحجوزات في مكان واحد');

  const { id } = await findService(workerSandbox, 'clinic-appointments-system');
  await follow(page, `${workerSandbox.url}/dashboard/services/${id}/edit`);
  await expect(field(page, 'عنوان الخدمة')).toBeVisible();
  await page.goBack();
  await expect(field(page, 'الوصف (عربي)')).toHaveValue('طلبات وحجوزات في مكان واحد');
  await expect(field(page, 'الوصف (عربي)')).toBeInViewport();

  await field(page, 'الأدوات/المهارات').fill('Figma، figma، خط يدوي');
  await workerSandbox.answer({
    method: 'POST',
    path: '/portfolio',
    after: true,
    drop: true,
    times: 1,
  });
  await button(page, 'إضافة').dblclick();
  await expect(button(page, '+ إضافة عنصر')).toBeVisible();
  expect(await workerSandbox.callsTo('POST /portfolio')).toHaveLength(1);

  await button(page, 'تعديل').last().click();
  for (const name of ['menu.png', 'tables.png']) {
    const chooser = page.waitForEvent('filechooser');
    await button(page, 'إضافة صورة').click();
    await (await chooser).setFiles([picture(name)]);
    await expect(button(page, 'إضافة صورة')).toBeEnabled();
  }
  await expect(page.getByText('الصور (٢/٥)')).toBeVisible();
  await button(page, 'حفظ').click();

  const items = await workerSandbox.act<PortfolioItem[]>(BUYER, 'GET', '/portfolio/ali_saadi');
  expect(items.at(-1)).toMatchObject({
    title_en: 'Restaurant app',
    tools: ['Figma', 'خط يدوي'],
    images: [expect.any(String), expect.any(String)],
  });
});

test('figures stay with their period, however the answers come', async ({
  openApp,
  workerSandbox,
}) => {
  const service = await findService(workerSandbox, 'payment-gateway-connection');
  const path = `/services/${service.id}/analytics`;
  const page = await openApp({ as: SELLER });
  await openFromMenu(page, 'My services');
  await cardOf(page, service).getByRole('button', { name: 'Analytics' }).click();
  await expect(page.getByLabel('Trend chart')).toBeVisible();

  await workerSandbox.answer({ method: 'GET', path, status: 500, times: 1 });
  await page.getByRole('tab', { name: '7d' }).click();
  await expect(page.getByText('Could not load analytics')).toBeVisible();
  await expect(page.getByText('Unique viewers')).toHaveCount(0);
  const asked = async () => (await workerSandbox.callsTo(`GET ${path}`)).length;
  const before = await asked();
  await workerSandbox.answer({ method: 'GET', path, hold: true, times: 1 });
  await button(page, 'Retry').click();
  await expect.poll(asked).toBeGreaterThan(before);
  await page.getByRole('tab', { name: '90d' }).click();
  await expect(page.getByText('90 days', { exact: true })).toBeVisible();
  await workerSandbox.release();
  await expect(page.getByText('90 days', { exact: true })).toBeVisible();
  await page.getByRole('tab', { name: '7d' }).click();
  await expect(page.getByText('7 days', { exact: true })).toBeVisible();
});

test('an answer to a review, and a change that comes too late', async ({
  openApp,
  workerSandbox,
}) => {
  const HOUR_MS = 3_600_000;
  const page = await openApp({ as: SELLER });
  await openFromMenu(page, 'Reviews');

  // Far down, below so many other screens that it is taken down meanwhile.
  const { id } = await workerSandbox.act<{ id: string }>(SELLER, 'GET', '/auth/me');
  const reviewsNow = async () =>
    (await workerSandbox.act<{ reviews: Review[] }>(BUYER, 'GET', `/reviews/user/${id}`)).reviews;
  const read = page.getByText((await reviewsNow()).at(-1)!.comment!).first();
  const place = async () => (await read.boundingBox())?.y;
  const atTop = await place();
  await read.scrollIntoViewIfNeeded();
  await scrollReported(page);
  const before = await place();
  expect(before).not.toBe(atTop);
  const services = await workerSandbox.act<Service[]>(SELLER, 'GET', '/services/my');
  for (const service of services.slice(0, 3)) {
    await follow(page, `${workerSandbox.url}/dashboard/services/${service.id}/edit`);
    await expect(field(page, 'Service title').last()).toHaveValue(service.title);
  }
  for (const _ of services.slice(0, 3)) await page.goBack();
  await expect.poll(place).toBe(before);

  // What was begun stays with its review, and keeps no other button closed at the next visit.
  const reply = button(page, 'Reply to this review').first();
  await reply.click();
  await field(page, 'Your reply').fill('Thank');
  await page.goBack();
  await openFromMenu(page, 'Reviews');
  await expect(button(page, 'Reply to this review').last()).toBeEnabled();
  await reply.click();
  await expect(field(page, 'Your reply')).toHaveValue('Thank');
  await field(page, 'Your reply').fill('  Thank you!  ');
  await workerSandbox.answer({
    method: 'POST',
    path: '/reviews/*',
    after: true,
    drop: true,
    times: 1,
  });
  await button(page, 'Post reply').dblclick();
  await expect(page.getByText('Thank you!', { exact: true })).toBeVisible();

  await button(page, 'Edit your reply').first().click();
  await field(page, 'Your reply').fill('Thank you, and see you again!');
  await workerSandbox.advance(49 * HOUR_MS);
  await button(page, 'Post reply').click();
  await expect(dialog(page, "Couldn't post your reply")).toContainText('48 hours');
  await answer(page, "Couldn't post your reply", 'OK');
  await expect(field(page, 'Your reply')).toHaveValue('Thank you, and see you again!');

  expect((await reviewsNow())[0]?.reviewee_response).toBe('Thank you!');
});

import type { ServiceCard } from '@/core/records/services';
import { expect, type Locator, type Page, scrollReported, test } from './app';
import { BUYER } from './sampleOrders';

const card = (page: Page, title: string | RegExp) => page.getByRole('button', { name: title });

async function openBrowse(page: Page): Promise<void> {
  // The home page's last rail asks for services as well.
  await expect(page.getByTestId('home-browse-all')).toBeAttached();
  await page.getByRole('tab', { name: /^(Browse|تصفّح)$/ }).click();
  await expect(page.getByText(/\d+ results|[٠-٩]+ نتيجة/)).toBeVisible();
}

/** Moves the list on until the thing is there, as a finger would. */
async function scrollTo(page: Page, target: Locator): Promise<void> {
  await page.mouse.move(200, 500);
  await expect(async () => {
    await page.mouse.wheel(0, 700);
    await expect(target).toBeInViewport({ timeout: 50 });
  }).toPass({ intervals: [50] });
}

test('a guest narrows the catalogue, opens a service, and finds the list as it was', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ language: 'ar' });
  await openBrowse(page);
  const field = page.getByRole('textbox', { name: 'ابحث عن خدمة…' });
  const suggested = page.getByRole('button', { name: 'الفئة: التصميم والإبداع' });
  await field.fill('شعار');
  await expect(suggested).toBeVisible();
  await page.goBack();
  await expect(suggested).toBeHidden();
  await field.fill('شعار ');
  await suggested.click();
  await expect(page.getByRole('tab', { name: 'التصميم والإبداع' })).toHaveAttribute(
    'aria-selected',
    'true',
  );

  await page.getByRole('button', { name: 'تصفية' }).click();
  await page.getByRole('textbox', { name: 'السعر الأعلى' }).fill('٩٠٬٠٠٠');
  await page.getByRole('checkbox', { name: 'المتصلون الآن فقط' }).click();
  await page.getByRole('button', { name: 'تطبيق' }).click();
  await expect(page.getByText('حتى ٩٠٬٠٠٠ د.ع')).toBeVisible();
  await expect(page.getByRole('button', { name: 'تصفية، ٢ مفعّلة' })).toBeVisible();

  const asked = (await workerSandbox.callsTo('GET /services')).at(-1);
  expect(asked?.query).toMatchObject({ max_price: '90000', online_only: 'true' });
  expect(asked?.query).not.toHaveProperty('q');

  const cards = page.getByRole('button', { name: /د\.ع/ });
  const opened = cards.nth(4);
  await scrollTo(page, opened);
  await opened.scrollIntoViewIfNeeded();
  await scrollReported(page);
  const name = (await opened.getAttribute('aria-label')) ?? '';
  const before = await opened.boundingBox();
  await opened.click();
  await page.getByRole('button', { name: /^عرض ملف/ }).click();
  await expect(page.getByRole('button', { name: 'مراسلة البائع' })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('button', { name: /^عرض ملف/ })).toBeVisible();
  await page.goBack();
  await expect(card(page, name)).toBeInViewport();
  expect((await card(page, name).boundingBox())?.y).toBeCloseTo(before?.y ?? 0, -1);
  await expect(page.getByText('حتى ٩٠٬٠٠٠ د.ع')).toBeVisible();
});

test('a category from elsewhere stands in sight, and gives way to the whole catalogue', async ({
  openApp,
  workerSandbox,
}) => {
  const link = `${workerSandbox.url}/services/category/consulting`;
  const page = await openApp({ language: 'ar', link });
  const chosen = page.getByRole('tab', { name: 'الاستشارات', selected: true });
  await expect(chosen).toBeInViewport({ ratio: 1 });

  await page.getByRole('tab', { name: 'الرئيسية' }).click();
  await page.getByRole('link', { name: 'عرض كل الخدمات' }).first().click();
  const all = page.getByRole('tab', { name: 'الكل', selected: true });
  await expect(all).toBeInViewport({ ratio: 1 });
  const asked = (await workerSandbox.callsTo('GET /services')).at(-1);
  expect(asked?.query).not.toHaveProperty('category_id');
});

test('a small phone with larger letters shows the first price, also within a category', async ({
  openApp,
  workerSandbox,
}) => {
  const link = `${workerSandbox.url}/services/category/consulting`;
  const page = await openApp({ language: 'ar', link, device: { fontScale: 1.15 } });
  await page.setViewportSize({ width: 360, height: 640 });
  await expect(page.getByRole('tab', { name: 'كلّ الفئة', selected: true })).toBeVisible();
  const price = page
    .getByTestId('pane-browse')
    .getByText(/^من .*د\.ع$/)
    .first();
  await expect(price).toBeInViewport({ ratio: 1 });
});

test('the number of results follows whom the buyer blocks, and whom no longer', async ({
  openApp,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test' });
  const button = (name: string | RegExp) => page.getByRole('button', { name }).first();
  await openBrowse(page);
  const all = page.getByText((await page.getByText(/^\d+ results$/).textContent()) ?? '');
  await card(page, /IQD, rated/)
    .first()
    .click();
  await button('More options').click();
  await button(/^Block /).click();
  await button('Confirm block').click();
  await page.getByRole('alertdialog').getByRole('button').click();
  await expect(page.getByText(/^\d+ results$/)).toBeVisible();
  await expect(all).toBeHidden();

  await page.getByRole('tab', { name: 'Profile' }).click();
  await button(/^Privacy/).click();
  await button('Blocked users').click();
  await button(/^Unblock /).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Unblock' }).click();
  await page.getByRole('tab', { name: 'Browse' }).click();
  await expect(all).toBeVisible();
});

test('who comes back from a card finds gone what is no longer offered', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp();
  await openBrowse(page);
  const { data } = await workerSandbox.act<{ data: ServiceCard[] }>(BUYER, 'GET', '/services');
  const [paused, opened] = data.map(({ title }) => card(page, title).last());
  await opened!.click();
  await expect(page.getByRole('button', { name: 'Filter' })).toBeHidden();
  await workerSandbox.set(`services/${data[0]!.slug}`, { status: 'paused' });
  await page.goBack();
  await expect(paused!).toBeHidden();
  await expect(opened!).toBeVisible();
});

test('typing asks once, when it pauses, and a late answer is dropped', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp();
  await openBrowse(page);
  const start = (await workerSandbox.log()).at(-1)?.number;
  // The first search answers long after the second.
  await workerSandbox.answer({
    method: 'GET',
    path: '/services',
    status: 200,
    body: { data: [], page: 1, pages: 1, total: 0 },
    hold: true,
    times: 1,
  });
  const field = page.getByRole('textbox', { name: 'Search services…' });
  await field.pressSequentially('transl', { delay: 30 });
  await expect
    .poll(async () => (await workerSandbox.log(start)).some(({ query }) => query.q === 'transl'))
    .toBe(true);
  await field.fill('logo');
  await expect(card(page, /^Logo animation/).last()).toBeVisible();
  const lateAnswer = page.waitForResponse(/\/services\?.*q=transl/);
  await workerSandbox.release();
  await lateAnswer;

  const asked = (await workerSandbox.log(start)).filter(({ path }) => path === '/api/v1/services');
  expect(asked.map(({ query }) => query.q)).toEqual(['transl', 'logo']);
  await expect(card(page, /^Logo animation/).last()).toBeVisible();
});

test('pages come to the last one, and a page that fails is asked for again', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp();
  await openBrowse(page);
  const total = Number((await page.getByText(/\d+ results/).innerText()).split(' ')[0]);
  await workerSandbox.answer({ method: 'GET', path: '/services', status: 500, times: 2 });
  await page.mouse.move(200, 500);
  // Also for who gets to the end in one go.
  for (let turn = 0; turn < 3; turn += 1) await page.mouse.wheel(0, 3000);
  const lastPage = async () => {
    const asked = await workerSandbox.callsTo('GET /services');
    return Math.max(...asked.map(({ query }) => Number(query.page ?? 1)));
  };
  await expect.poll(lastPage).toBe(2);
  const retry = page.getByRole('button', { name: "Couldn't load more. Tap to retry." });
  await scrollTo(page, retry);
  await retry.click();
  const pages = Math.ceil(total / 20);
  await page.mouse.move(200, 500);
  await expect(async () => {
    await page.mouse.wheel(0, 3000);
    expect(await lastPage()).toBe(pages);
  }).toPass({ intervals: [100] });
});

test('a search is saved with its filters, and a refusal says why', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test' });
  await openBrowse(page);
  await expect(page.getByRole('button', { name: 'Save this search' })).toBeHidden();
  await page.getByRole('textbox', { name: 'Search services…' }).fill('  logo ');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Save this search' }).click();
  await workerSandbox.answer({
    method: 'POST',
    path: '/saved-searches',
    status: 409,
    body: { detail: 'You can keep five saved searches. يمكنك حفظ خمس عمليات بحث.' },
    times: 1,
  });
  await page.getByRole('textbox', { name: 'Optional name' }).fill('Cheap logos');
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  await expect(page.getByRole('alert')).toHaveText('You can keep five saved searches.');
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  await expect(page.getByRole('alertdialog')).toContainText('Search saved');
  const saved = (await workerSandbox.callsTo('POST /saved-searches')).at(-1);
  expect(saved?.body).toEqual({
    search_type: 'service',
    query: 'logo',
    filters: { sort_by: 'relevance' },
    name: 'Cheap logos',
  });
});

test('without a network the list stays, and comes up to date by itself afterwards', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp();
  await openBrowse(page);
  const first = page.getByRole('button', { name: /IQD/ }).first();
  const name = (await first.getAttribute('aria-label')) ?? '';
  await first.click();
  await expect(page.getByRole('button', { name: 'Filter' })).toBeHidden();
  await workerSandbox.down(true);
  await page.goBack();
  await expect(card(page, name)).toBeVisible();

  const field = page.getByRole('textbox', { name: 'Search services…' });
  await field.fill('logo');
  await expect(page.getByText('Could not load services')).toBeVisible();
  await expect(page.getByText(/^No matches/)).toBeHidden();
  await workerSandbox.down(false);
  await expect(card(page, /^Logo animation/).last()).toBeVisible({ timeout: 30_000 });
});

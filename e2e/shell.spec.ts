import { expect, follow, forget, lastOpened, type Page, stored, test } from './app';

/** A badge is never older than this while the app is connected. */
const LIVE_LIMIT_MS = 2000;
const ID = '0b9f6a52-3c1d-4e5f-8a7b-1c2d3e4f5a6b';
const SERVICE = 'arabic-logo-identity';
const SERVICE_TITLE = 'تصميم شعار عربي بخط مرسوم خصيصاً لاسمك';

type Tab = 'Home' | 'Browse' | 'Orders' | 'Messages' | 'Profile';

const tab = (page: Page, name: Tab) => page.getByRole('tab', { name: new RegExp(`^${name}`) });
const expectTab = (page: Page, name: Tab) =>
  expect(tab(page, name)).toHaveAttribute('aria-selected', 'true');
const signInForm = (page: Page) => page.getByRole('heading', { name: 'Welcome back' });

/** Goes back through the screens that a link has put on a tab, and on to the home tab. */
async function expectPlace(page: Page, name: Tab, screens: number): Promise<void> {
  await expectTab(page, name);
  for (let i = 0; i < screens; i++) {
    await page.goBack();
    await expectTab(page, name);
  }
  if (name === 'Home') return;
  await page.goBack();
  await expectTab(page, 'Home');
}

const OPEN_LINKS: [link: string, tab: Tab, screens: number][] = [
  ['nuvel://browse', 'Browse', 0],
  [`nuvel://services/${SERVICE}`, 'Browse', 1],
  ['SITE/s/00000000', 'Browse', 0],
  ['SITE/services/category/design', 'Browse', 0],
  [`SITE/jobs/${ID}`, 'Home', 1],
  ['SITE/en/profile/ali_saadi', 'Home', 1],
  ['SITE/freelancers', 'Home', 1],
];

const PERSONAL_LINKS: [link: string, tab: Tab, screens: number][] = [
  ['nuvel://inbox', 'Messages', 0],
  [`nuvel://orders/${ID}`, 'Orders', 1],
  [`SITE/dashboard/contracts/${ID}`, 'Profile', 1],
  ['SITE/dashboard/notifications', 'Home', 1],
  ['SITE/dashboard/payments', 'Profile', 1],
  ['SITE/dashboard/payments/receipt/7', 'Profile', 2],
  ['SITE/dashboard/services/7/edit', 'Profile', 1],
  [`nuvel://messages/${ID}`, 'Messages', 1],
];

test('links that come while the app runs land on their tabs, personal ones after the sign-in', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp();
  const open = (link: string) => follow(page, link.replace('SITE', workerSandbox.url));
  await expectTab(page, 'Home');
  for (const [link, name, screens] of OPEN_LINKS) {
    await open(link);
    await expectPlace(page, name, screens);
  }
  for (const [link] of PERSONAL_LINKS) {
    await open(link);
    await expect(signInForm(page)).toBeVisible();
    await page.goBack();
    await expectTab(page, 'Home');
  }

  await open(`nuvel://orders/${ID}`);
  await page.getByLabel('Email').fill('buyer@nuvel.test');
  await page.getByLabel('Password', { exact: true }).fill('Baghdad-2027');
  await page.getByLabel('Password', { exact: true }).press('Enter');
  await expectPlace(page, 'Orders', 1);
  for (const [link, name, screens] of PERSONAL_LINKS) {
    await open(link);
    await expectPlace(page, name, screens);
  }
});

const STARTS: { link: string; as?: string; shows: string | RegExp }[] = [
  { link: `nuvel://services/${SERVICE}`, shows: SERVICE_TITLE },
  { link: `nuvel://messages/${ID}`, shows: 'Welcome back' },
  { link: 'SITE/dashboard/notifications', as: 'buyer@nuvel.test', shows: 'Notifications' },
  { link: 'nuvel://verified?status=ok', as: 'buyer@nuvel.test', shows: 'Email verified' },
  { link: 'nuvel://payment/result?status=success', shows: /payment/i },
  { link: 'nuvel://nowhere/7', shows: 'Link not recognized' },
];

for (const { link, as, shows } of STARTS) {
  test(`the app started by ${link} for ${as ?? 'a guest'}`, async ({ openApp, workerSandbox }) => {
    const page = await openApp({ as, link: link.replace('SITE', workerSandbox.url) });
    await expect(page.getByRole('heading', { name: shows }).first()).toBeVisible();
  });
}

test('a short link that got no answer can be tried again', async ({ openApp, workerSandbox }) => {
  const service = await fetch(`${workerSandbox.url}/api/v1/services/${SERVICE}`);
  const { id } = (await service.json()) as { id: string };
  const path = `/short-links/services/${id.slice(0, 8)}`;
  await workerSandbox.answer({ method: 'GET', path, status: 503 });
  const page = await openApp({ link: `${workerSandbox.url}/s/${id.slice(0, 8)}` });
  const notice = page.getByRole('alertdialog', { name: "Couldn't open the link" });
  await expect(notice).toBeVisible();
  await expectTab(page, 'Home');
  await workerSandbox.answer({ method: 'GET', path, status: 200, body: { slug: SERVICE } });
  await notice.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByRole('heading', { name: SERVICE_TITLE })).toBeVisible();
});

test('back closes the sheet, leaves the top screen, the stack, the tab and then the app', async ({
  openApp,
}) => {
  const page = await openApp();
  await tab(page, 'Browse').click();
  await page.getByRole('button', { name: 'Filter', exact: true }).click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('dialog')).toBeHidden();

  await page.getByRole('button', { name: /IQD/ }).first().click();
  await page.getByRole('button', { name: 'Contact seller' }).click();
  await expect(signInForm(page)).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('button', { name: 'Contact seller' })).toBeVisible();
  await expectPlace(page, 'Browse', 1);
  await page.goBack();
  await expect(tab(page, 'Home')).toHaveCount(0);
});

test('a visited tab is as it was left, and a second press leads to its start', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp();
  await tab(page, 'Browse').click();
  const fourth = page.getByRole('button', { name: /IQD/ }).nth(3);
  await fourth.scrollIntoViewIfNeeded();
  const card = page.getByRole('button', { name: (await fourth.getAttribute('aria-label'))! });
  const asked = (await workerSandbox.log()).at(-1)!.number;

  await tab(page, 'Profile').click();
  await expect(page.getByTestId('guest-gate-profile')).toBeVisible();
  await tab(page, 'Browse').click();
  await expect(card).toBeInViewport();
  expect(await workerSandbox.callsTo('GET /services', asked)).toEqual([]);

  await card.click();
  const share = page.getByRole('button', { name: 'Share service' });
  await expect(share).toBeVisible();
  await tab(page, 'Home').click();
  await expect(share).toBeHidden();
  await tab(page, 'Browse').click();
  await expect(share).toBeVisible();
  await tab(page, 'Browse').click();
  await expect(card).toBeInViewport();
});

test('a screen that breaks takes down its own tab only, and can be tried again', async ({
  openInBrowser,
  workerSandbox,
}) => {
  const service = await fetch(`${workerSandbox.url}/api/v1/services/${SERVICE}`);
  await workerSandbox.answer({
    method: 'GET',
    path: `/services/${SERVICE}`,
    // The bar below the page can't name a price then.
    body: { ...((await service.json()) as object), packages: 'none' },
    times: 1,
  });
  const page = await openInBrowser({ link: `nuvel://services/${SERVICE}` });
  const fallback = page.getByRole('heading', { name: 'This screen could not be shown' });
  await expect(fallback).toBeVisible();
  await expect
    .poll(async () => JSON.stringify(await workerSandbox.crashes()))
    .toContain('tab-browse');
  await tab(page, 'Home').click();
  await expect(page.getByTestId('home-search')).toBeVisible();
  await tab(page, 'Browse').click();
  await expect(page.getByRole('heading', { name: SERVICE_TITLE })).toBeVisible();
});

test('badges follow what happens, and tell nobody of another person’s', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test' });
  const badge = page.getByTestId('tab-inbox-badge');
  await expect(badge).toHaveText('3');
  await expect.poll(() => workerSandbox.callsTo('GET /ws')).toHaveLength(1);

  const { id } = await workerSandbox.act<{ id: string }>('buyer@nuvel.test', 'GET', '/auth/me');
  const write = (initial_message: string) =>
    workerSandbox.act('seller@nuvel.test', 'POST', '/messages/conversations', {
      recipient_id: id,
      initial_message,
    });
  const written = Date.now();
  await write('The first draft is ready.');
  await expect(badge).toHaveText('4');
  expect(Date.now() - written).toBeLessThan(LIVE_LIMIT_MS);

  // The count is asked for before the sign-out, and answered after it.
  await workerSandbox.answer({
    method: 'GET',
    path: '/messages/unread-count',
    after: true,
    delay_ms: 4000,
  });
  const before = (await workerSandbox.log()).at(-1)!.number;
  const counts = () => workerSandbox.callsTo('GET /messages/unread-count', before);
  await tab(page, 'Profile').click();
  await write('And the second one.');
  await expect.poll(counts).toHaveLength(1);
  await page.getByRole('button', { name: 'Sign out' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Sign out' }).click();
  await expect(page.getByTestId(/^(guest-gate-profile|home-sign-in)$/)).toBeVisible();
  expect((await counts())[0]?.status).toBeNull();
  await expect.poll(async () => (await counts())[0]?.status).toBe(200);
  await expect(badge).toBeHidden();
  expect(await stored(page)).not.toHaveProperty(['nuvel.unread_messages']);
});

test('what happened while the line was lost shows as soon as it is back', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test' });
  const badge = page.getByTestId('tab-inbox-badge');
  await expect(badge).toHaveText('3');
  await workerSandbox.down(true);
  await tab(page, 'Browse').click();
  await expect(page.getByTestId('offline-banner')).toBeVisible();
  const { id } = await workerSandbox.act<{ id: string }>('buyer@nuvel.test', 'GET', '/auth/me');
  await workerSandbox.act('seller@nuvel.test', 'POST', '/messages/conversations', {
    recipient_id: id,
    initial_message: 'The first draft is ready.',
  });
  await workerSandbox.down(false);
  await expect(page.getByTestId('offline-banner')).toBeHidden({ timeout: 20_000 });
  await expect(badge).toHaveText('4');
});

test('the strips tell of a lost connection and of a session that is not back yet', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test' });
  const bell = page.getByRole('button', { name: /^Notifications/ });
  await expect(bell).toBeVisible();
  // Signed in, and no account kept on the device to go on with.
  await forget(page, 'nuvel.boot-user.v1');
  await workerSandbox.down(true);
  await page.reload();
  await expect(page.getByText("Couldn't reach Nuvel. You're still signed in")).toBeVisible();
  // One strip is enough, and nobody who is signed in is taken for a guest.
  await expect(page.getByTestId('offline-banner')).toBeHidden();
  await expect(page.getByRole('heading', { name: 'Welcome to Nuvel' })).toBeHidden();
  await expect(page.getByTestId('home-sign-in')).toBeHidden();
  await workerSandbox.down(false);
  // The app tries again by itself, too, and may be faster.
  const retry = page.getByRole('button', { name: 'Retry', exact: true });
  await retry.click({ timeout: 3000 }).catch(() => {});
  await expect(bell).toBeVisible();
  await expect(page.getByTestId('session-restore-banner')).toBeHidden();
  await expect(page.getByTestId('offline-banner')).toBeHidden();
});

const STORE = 'https://store.example/nuvel';

test('an optional update can be put off until the next version, a required one can’t', async ({
  openApp,
  workerSandbox,
}) => {
  const release = (patch: object) => workerSandbox.set('settings/app-release', patch);
  await release({ latest: '1.8.0', store_url: STORE });
  const page = await openApp();
  const strip = page.getByTestId('update-banner');
  await expect(strip).toContainText('An app update is available');
  await expect(strip).toContainText('1.8.0');
  await strip.getByRole('button', { name: 'Later' }).click();
  await expect(strip).toBeHidden();

  const checked = async () => (await workerSandbox.callsTo('GET /system/app-release')).length;
  await page.reload();
  await expect.poll(checked).toBe(2);
  await expect(strip).toBeHidden();

  await release({ latest: '1.9.0', min_supported: '1.8.0' });
  await page.reload();
  await expect(strip).toContainText('App update required');
  await expect(strip.getByRole('button', { name: 'Later' })).toBeHidden();
  await strip.getByRole('button', { name: 'Update' }).click();
  await expect.poll(() => lastOpened(page)).toBe(STORE);
});

test('an update from the Play store is fetched beside the work and waits for a restart', async ({
  openInBrowser,
  workerSandbox,
}) => {
  await workerSandbox.set('settings/app-release', { latest: '1.8.0', store_url: STORE });
  const page = await openInBrowser({ device: { storeUpdate: {} } });
  // Offered once by itself; refused, it stays within reach.
  await page.getByRole('button', { name: 'No, thanks' }).click();
  await page.getByTestId('update-banner').getByRole('button', { name: 'Update' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Update', exact: true }).click();
  await expect(page.getByText(/^Downloading the update… \d+%$/)).toBeVisible();
  await expect(page.getByText('Update ready')).toBeVisible();
  await Promise.all([
    page.waitForEvent('load'),
    page.getByRole('button', { name: 'Restart' }).click(),
  ]);
});

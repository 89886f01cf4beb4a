import type { Service } from '@/core/records/services';
import { expect, follow, type Page, test } from './app';

const LOGO = 'nuvel://services/arabic-logo-identity';

/** Drags the mouse sideways over the middle of a picture. */
async function swipe(page: Page, name: RegExp, from: number, to: number): Promise<void> {
  const box = await page.getByLabel(name).boundingBox();
  const y = box!.y + box!.height / 2;
  await page.mouse.move(from, y);
  await page.mouse.down();
  await page.mouse.move(to, y, { steps: 8 });
  await page.mouse.up();
}

for (const { language, picture, next, back, close } of [
  { language: 'en', picture: /^Image/, next: [320, 60], back: /Image 2 of 4/, close: 'Close' },
  { language: 'ar', picture: /^صورة/, next: [60, 320], back: /صورة ٢ من ٤/, close: 'إغلاق' },
] as const) {
  test(`pictures are swiped in the direction of reading (${language})`, async ({ openApp }) => {
    const page = await openApp({ language, link: LOGO });
    const pictures = page.getByRole('button', { name: picture });
    await expect(pictures.first()).toBeInViewport();
    await swipe(page, new RegExp(`${picture.source}.* [1١] `), next[0], next[1]);
    await expect(page.getByRole('button', { name: back })).toBeInViewport({ ratio: 0.95 });

    await page.getByRole('button', { name: back }).click();
    const viewer = page.getByRole('dialog');
    await expect(viewer.getByRole('img', { name: back })).toBeVisible();
    for (const _ of [3, 4]) {
      await page.mouse.move(next[0], 300);
      await page.mouse.down();
      await page.mouse.move(next[1], 300, { steps: 8 });
      await page.mouse.up();
    }
    await expect(viewer.getByRole('img', { name: /[4٤] (of|من)/ })).toBeVisible();
    await viewer.getByRole('button', { name: close }).click();
    // The strip stands at the picture that was looked at last.
    await expect(pictures.last()).toBeInViewport({ ratio: 0.95 });
  });
}

test('fewer pictures after a reload, and one that fails', async ({ openApp, workerSandbox }) => {
  const page = await openApp({ link: LOGO });
  await page.getByRole('button', { name: 'Image 1 of 4' }).click();
  const place = (await page.getByRole('button', { name: 'Previous image' }).boundingBox())!;
  const [x, y] = [place.x + place.width / 2, place.y + place.height / 2];
  // Quick presses count, also where the second one misses the icon's lines.
  await page.mouse.click(x, y);
  await page.mouse.click(x + 15, y);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('button', { name: 'Image 3 of 4' })).toBeInViewport({ ratio: 0.95 });
  const service = await fetch(`${workerSandbox.url}/api/v1/services/arabic-logo-identity`);
  const { images } = (await service.json()) as Service;
  await workerSandbox.set('services/arabic-logo-identity', {
    images: ['/uploads/services/gone.png', images[1]],
  });
  await page.getByRole('button', { name: 'Refresh' }).click();
  await expect(page.getByRole('button', { name: 'Image 2 of 2' })).toBeInViewport({ ratio: 0.95 });
  await expect(page.getByRole('img', { name: 'Image 1 of 2' })).toBeAttached();
  await expect(page.getByRole('button', { name: 'Image 1 of 2' })).toHaveCount(0);
});

test('a guest reads everything and signs in to order', async ({ openApp, workerSandbox }) => {
  const page = await openApp({ link: 'nuvel://services/logo-design-baghdad' });
  await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
  await expect(page.getByText('Starting at')).toBeVisible();
  await page.getByRole('button', { name: 'Refresh' }).click();
  await page.getByRole('button', { name: 'Contact seller' }).click();
  await expect(page.getByRole('button', { name: 'Sign in', exact: true })).toBeVisible();

  const views = async () =>
    (await workerSandbox.log())
      .filter(({ path }) => path.endsWith('/track-view'))
      .map(({ query }) => query.source);
  await expect.poll(views).toEqual(['share']);
});

test('an order begins with the package that was tapped, or with the first', async ({ openApp }) => {
  const page = await openApp({ link: LOGO, as: 'buyer@nuvel.test' });
  const chosen = page
    .getByRole('radiogroup', { name: 'Choose a package' })
    .getByRole('radio', { checked: true });
  await page
    .getByRole('button', { name: /^Choose/ })
    .nth(1)
    .click();
  await expect(chosen).toHaveAccessibleName(/110,000 IQD, 7 days$/);
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Order now' }).click();
  await expect(chosen).toHaveAccessibleName(/60,000 IQD, 5 days$/);
});

test('a busy seller takes no order, but a message', async ({ openApp, workerSandbox }) => {
  await workerSandbox.answer({
    method: 'GET',
    path: '/messages/conversations/lookup-by-service',
    status: 500,
  });
  const page = await openApp({
    link: 'nuvel://services/paid-ads-campaign-setup',
    as: 'buyer@nuvel.test',
  });
  await expect(page.getByText('This seller is busy. New orders open soon')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Unavailable right now' })).toBeDisabled();
  await expect(page.getByRole('button', { name: /^Choose/ })).toHaveCount(0);
  await page.getByRole('button', { name: 'Contact seller' }).click();
  await expect(page.getByRole('dialog').getByRole('textbox')).toBeVisible();
});

test('the owner sees where the service stands', async ({ openApp }) => {
  const page = await openApp({
    link: 'nuvel://services/school-grades-portal',
    as: 'seller@nuvel.test',
  });
  const open = (slug: string) => follow(page, `nuvel://services/${slug}`);

  // The home tab, out of sight, tells of the same edits.
  const here = page.getByTestId('pane-browse');
  await expect(here.getByText('Final edit request')).toBeVisible();
  await expect(here.getByText(/^Due by \d+ \w+/)).toBeVisible();
  await expect(here.getByText("You can't place an order on it", { exact: false })).toBeAttached();
  await expect(page.getByRole('button', { name: /Order now|Contact seller|Share/ })).toHaveCount(0);

  for (const [slug, words, action] of [
    ['restaurant-booking-page', 'Draft: not sent for review yet', 'Edit service'],
    ['delivery-tracking-map', 'In review', 'Edit service'],
    ['school-bus-messages', 'Archived: edits overdue', 'Edit service'],
    ['custom-website-theme', 'Paused', 'Edit service'],
    ['payment-gateway-connection', 'Edit needs changes', 'Edit service'],
    ['followers-for-your-page', 'Rejected (final)', 'Create a new service'],
  ] as const) {
    await open(slug);
    await expect(here.getByText(words, { exact: true })).toBeVisible();
    await expect(here.getByRole('button', { name: action })).toBeVisible();
  }
});

test('a service seen before stands without a connection; the page is whole again with it', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ link: LOGO });
  const title = page.getByRole('heading', { level: 1 });
  const name = await title.innerText();
  await page.getByRole('button', { name: /profile$/ }).click();
  await expect(title).not.toHaveText(name);
  await workerSandbox.down(true);
  await page.keyboard.press('Escape');
  await expect(title).toHaveText(name);

  await page.getByRole('button', { name: 'Refresh' }).click();
  await expect(page.getByText('Could not load service')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Order now' })).toBeVisible();
  await workerSandbox.down(false);
  await expect(title).toHaveText(name, { timeout: 30_000 });
});

test('a failed first load can be tried again', async ({ openApp, workerSandbox }) => {
  await workerSandbox.answer({
    method: 'GET',
    path: '/services/old-photo-restoration',
    status: 500,
    times: 1,
  });
  const page = await openApp({ link: 'nuvel://services/old-photo-restoration' });
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
});

import { expect, follow, lastOpened, type Page, test } from './app';

const SERVICE = 'nuvel://services/old-photo-restoration';
const OTHER_SERVICE = 'nuvel://services/arabic-logo-identity';

const tab = (page: Page, name: string) => page.getByRole('tab', { name: new RegExp(`^${name}`) });
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const sheet = (page: Page) => page.getByRole('dialog');

test('the second half of a double tap presses nothing of what the first has opened', async ({
  openApp,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test' });
  await tab(page, 'Browse').click();
  const cards = page.getByRole('button', { name: /IQD/ });
  await expect(cards.first()).toBeVisible();
  await tab(page, 'Home').click();
  await button(page, 'Design & Creative').dblclick();
  await expect(tab(page, 'Browse')).toHaveAttribute('aria-selected', 'true');
  await expect(cards.first()).toBeVisible();

  await cards.first().click();
  const back = (await button(page, 'Back').boundingBox())!;
  await button(page, 'Order now').dblclick();
  await expect(sheet(page)).toBeVisible();
  // Beside the sheet, where "Back" lies below the dimmed page.
  await page.mouse.dblclick(back.x + back.width / 2, back.y + back.height / 2);
  await expect(sheet(page)).toBeHidden();
  await expect(button(page, 'Order now')).toBeVisible();
  expect(await lastOpened(page)).toBeUndefined();
});

test('a sheet belongs to its tab, and is there again with what was typed', async ({ openApp }) => {
  const page = await openApp({ as: 'buyer@nuvel.test', link: SERVICE });
  await button(page, 'Contact seller').click();
  const message = page.getByLabel('Your message');
  await message.fill('Can you start today?');

  await follow(page, 'nuvel://orders/0b9f6a52-3c1d-4e5f-8a7b-1c2d3e4f5a6b');
  await expect(tab(page, 'Orders')).toHaveAttribute('aria-selected', 'true');
  await expect(sheet(page)).toBeHidden();
  await tab(page, 'Browse').click();
  await expect(message).toHaveValue('Can you start today?');
  await page.goBack();
  await expect(sheet(page)).toBeHidden();

  const picture = page.getByRole('button', { name: /image/i }).first();
  await picture.click();
  await expect(sheet(page)).toBeVisible();
  await follow(page, 'nuvel://inbox');
  await expect(sheet(page)).toBeHidden();
  await tab(page, 'Browse').click();
  await expect(sheet(page)).toBeVisible();
});

type Form = { name: string; open: (page: Page) => Promise<void>; field: string };

const FORMS: Form[] = [
  {
    name: 'a first message',
    open: async (page) => {
      await follow(page, SERVICE);
      await button(page, 'Contact seller').click();
    },
    field: 'Your message',
  },
  {
    name: 'a report',
    open: async (page) => {
      await follow(page, SERVICE);
      await button(page, 'More options').click();
      await button(page, 'Report service').click();
      await page.getByRole('radio', { name: 'Spam or low quality' }).click();
    },
    field: 'Additional details (optional)',
  },
  {
    name: 'a message to support',
    open: async (page) => {
      // The second press leads to the tab's start.
      await tab(page, 'Home').click();
      await tab(page, 'Home').click();
      await button(page, 'How Nuvel works').click();
      await button(page, 'Contact support').click();
    },
    field: 'Support message',
  },
];

for (const { name, open, field } of FORMS) {
  test(`${name} outlives a link on its tab, and the session of its writer`, async ({
    openApp,
    workerSandbox,
  }) => {
    const page = await openApp({ as: 'buyer@nuvel.test' });
    const text = page.getByLabel(field);
    await open(page);
    await text.fill('The pictures came out too dark.');
    // Both lead to a screen above the one with the form.
    await follow(page, OTHER_SERVICE);
    await follow(page, `${workerSandbox.url}/dashboard/notifications`);
    await expect(text).toBeHidden();
    await open(page);
    await expect(text).toHaveValue('The pictures came out too dark.');

    await workerSandbox.session({ email: 'buyer@nuvel.test', kill: true });
    const email = page.getByLabel('Email');
    await expect(async () => {
      // The pages ask the server, which tells the app that its person is a guest by now; the inbox
      // asks a guest to sign in.
      for (const link of [OTHER_SERVICE, SERVICE, 'nuvel://inbox']) await follow(page, link);
      await expect(email).toBeVisible({ timeout: 1000 });
    }).toPass();
    await email.fill('buyer@nuvel.test');
    await page.getByLabel('Password', { exact: true }).fill('Baghdad-2027');
    await button(page, 'Sign in').click();
    await expect(tab(page, 'Messages')).toHaveAttribute('aria-selected', 'true');
    await open(page);
    await expect(text).toHaveValue('The pictures came out too dark.');
  });
}

test('a notification about the page below a sheet leads to that page, and loses no words', async ({
  openApp,
  workerSandbox,
}) => {
  const as = 'buyer@nuvel.test';
  const page = await openApp({ as, notificationsOn: true });
  const data = { link_type: 'service_page', link_id: 'old-photo-restoration' };
  for (const { name, open, field } of FORMS.slice(0, 2)) {
    const text = page.getByLabel(field);
    await open(page);
    await text.fill('Is a week enough?');
    await workerSandbox.push(as, data, `A lower price, above ${name}`);
    await page.getByTestId('foreground-banner').click();
    await expect(sheet(page)).toBeHidden();
    await open(page);
    await expect(text).toHaveValue('Is a week enough?');
  }
});

test('a late answer to "Contact seller" pulls nobody out of another tab', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test', link: SERVICE });
  await workerSandbox.answer({
    method: 'GET',
    path: '/messages/conversations/lookup-by-service',
    body: { conversation_id: '0b9f6a52-3c1d-4e5f-8a7b-1c2d3e4f5a6b' },
    hold: true,
    times: 1,
  });
  const answered = page.waitForResponse(/lookup-by-service/);
  await button(page, 'Contact seller').click();
  await tab(page, 'Home').click();
  await workerSandbox.release();
  await (await answered).finished();
  await tab(page, 'Browse').click();
  await expect(button(page, 'Contact seller')).toBeEnabled();
  await expect(tab(page, 'Browse')).toHaveAttribute('aria-selected', 'true');
});

test('a keyboard and large letters leave a sheet room for its field', async ({ openApp }) => {
  const page = await openApp({ as: 'buyer@nuvel.test', device: { fontScale: 1.3 } });
  await tab(page, 'Orders').click();
  await page.getByText('Project contracts').click();
  await page.getByRole('tab', { name: 'In dispute' }).click();
  await page.getByRole('button', { name: /بيت الريحان/ }).click();
  await button(page, 'Review work').click();
  const approve = sheet(page).getByRole('button', { name: 'Approve & release' });
  await expect(approve).toBeInViewport({ ratio: 1 });

  // What a keyboard leaves of a small phone.
  await page.setViewportSize({ width: 360, height: 360 });
  const feedback = page.getByLabel(/^Feedback/);
  await feedback.scrollIntoViewIfNeeded();
  await expect(feedback).toBeInViewport({ ratio: 1 });
  await approve.scrollIntoViewIfNeeded();
  await expect(approve).toBeInViewport({ ratio: 1 });

  await page.setViewportSize({ width: 360, height: 740 });
  await expect(approve).toBeInViewport({ ratio: 1 });
});

test('a refused press leaves its button where it is, and shows why', async ({ openApp }) => {
  const page = await openApp({ as: 'seller@nuvel.test', device: { fontScale: 1.3 } });
  await tab(page, 'Profile').click();
  await page.getByText('My proposals').click();
  await button(page, 'Edit offer').first().click();
  const save = button(page, 'Save');
  // A small phone, or what a keyboard leaves of it: only the phone brings one.
  const [height, keyboardTop] = test.info().project.name === 'phone' ? [640, 360] : [400, 400];
  await page.setViewportSize({ width: 360, height });
  await page.getByLabel('Cover letter').fill('Too short');
  // Waits until the sheet has come up, too.
  await save.scrollIntoViewIfNeeded();
  const { y, height: tall } = (await save.boundingBox())!;
  // The phone's own bar lies under the keyboard: no room is kept for it.
  expect(keyboardTop - (y + tall)).toBeLessThan(24);
  await save.click();
  await expect(page.getByText('The cover letter is at least 50')).toBeInViewport({ ratio: 1 });
  expect((await save.boundingBox())!.y).toBeCloseTo(y, 0);
});

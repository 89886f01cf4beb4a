import { expect, type Page, scrollReported, stored, test } from './app';

const tab = (page: Page, name: string) => page.getByRole('tab', { name: new RegExp(`^${name}`) });
const row = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`^${name}`) });
const question = (page: Page, name: string) => page.getByRole('alertdialog', { name });

async function signIn(page: Page, email: string): Promise<void> {
  await page.getByLabel('Email', { exact: true }).fill(email);
  await page.getByLabel('Password', { exact: true }).fill('Baghdad-2027');
  await page.getByLabel('Password', { exact: true }).press('Enter');
}

test('language and colours are changed on the profile tab, and stay', async ({
  openInBrowser,
  workerSandbox,
}) => {
  const page = await openInBrowser({ as: 'seller@nuvel.test', theme: 'light' });
  await tab(page, 'Profile').click();
  await page.getByRole('radio', { name: 'Dark' }).click();
  const dark = 'rgb(20, 25, 37)';
  await expect(page.getByTestId('profile-hub')).toHaveCSS('background-color', dark);

  await page.getByRole('radio', { name: 'العربية' }).click();
  await expect(tab(page, 'حسابي')).toHaveAttribute('aria-selected', 'true');
  await expect(page.getByRole('heading', { name: 'اللغة والمظهر' })).toBeVisible();
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');
  await expect(page.getByTestId('profile-hub')).toHaveCSS('background-color', dark);
  await expect
    .poll(async () => (await workerSandbox.callsTo('PUT /users/me/locale')).at(-1)?.body)
    .toEqual({ locale: 'ar' });
});

test('after signing out, nothing of a person is left for the next one', async ({
  openApp,
  workerSandbox,
}) => {
  await workerSandbox.set('users/next@nuvel.test', { is_email_verified: true });
  const page = await openApp({ as: 'buyer@nuvel.test' });
  await page.getByTestId('home-featured').getByRole('button').first().click();
  await tab(page, 'Messages').click();
  await tab(page, 'Orders').click();
  await tab(page, 'Profile').click();
  await row(page, 'Favorites').click();
  await expect(page.getByRole('button', { name: 'Remove from favorites' })).not.toHaveCount(0);
  await page.goBack();
  await page.getByRole('button', { name: 'Start selling' }).click();
  await page.goBack();
  await expect(tab(page, 'Selling')).toHaveAttribute('aria-selected', 'true');

  await page.getByRole('button', { name: 'Sign out' }).click();
  await question(page, 'Sign out?').getByRole('button', { name: 'Sign out' }).click();
  await expect(tab(page, 'Home')).toHaveAttribute('aria-selected', 'true');
  await expect.poll(() => workerSandbox.callsTo('POST /auth/logout')).toHaveLength(1);

  await tab(page, 'Profile').click();
  await page.getByTestId('guest-sign-in').click();
  await signIn(page, 'next@nuvel.test');
  await expect(page.getByRole('button', { name: 'Start selling' })).toBeVisible();
  await row(page, 'Favorites').click();
  await expect(page.getByText(/^No favorite services yet/)).toBeVisible();

  const first = /سارة|sara_jubouri|buyer@/;
  for (const name of ['Home', 'Browse', 'Orders', 'Messages', 'Profile']) {
    await tab(page, name).click();
    await expect(page.getByText(first).filter({ visible: true })).toHaveCount(0);
  }
  expect(JSON.stringify(await stored(page))).not.toMatch(first);
});

test('an account is put to rest, unless something is open in it', async ({
  openApp,
  workerSandbox,
}) => {
  const person = 'leaving@nuvel.test';
  await workerSandbox.set(`users/${person}`, { is_email_verified: true });
  const page = await openApp({ as: person });
  await tab(page, 'Profile').click();
  const deactivate = async () => {
    await page.getByRole('button', { name: 'Close account' }).click();
    await question(page, 'Close account').getByRole('button', { name: 'Deactivate' }).click();
    await question(page, 'Deactivate account?').getByRole('button', { name: 'Deactivate' }).click();
  };
  await workerSandbox.answer({
    method: 'DELETE',
    path: '/users/account',
    status: 409,
    body: { detail: 'أنهِ طلباتك أولاً. / Finish your orders first.' },
    times: 1,
  });
  await deactivate();
  const refusal = question(page, 'Could not deactivate account');
  await expect(refusal).toContainText('Finish your orders first.');
  await refusal.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByTestId('profile-header')).toBeVisible();

  await deactivate();
  await question(page, 'Your account is deactivated').getByRole('button', { name: 'OK' }).click();
  await tab(page, 'Profile').click();
  await page.getByTestId('guest-sign-in').click();
  await signIn(page, person);
  await expect(page.getByRole('button', { name: 'Reactivate my account' })).toBeVisible();
});

test('a person hides, takes their data along and tidies their searches', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test' });
  await tab(page, 'Profile').click();
  await row(page, 'Privacy & security').click();
  const online = page.getByRole('switch', { name: /^Show that I'm online/ });
  await online.click();
  await expect(online).not.toBeChecked();
  await expect(page.getByText('You always appear offline', { exact: false })).toBeVisible();
  expect((await workerSandbox.callsTo('PUT /users/profile'))[0]?.body).toEqual({
    hide_presence: true,
  });

  await row(page, 'Download my data').click();
  const sheet = page.getByRole('dialog', { name: 'My Nuvel data' });
  await expect(sheet).toContainText('"username": "sara_jubouri"');
  await sheet.getByRole('button', { name: 'Close' }).click();

  // Too long for the share sheet.
  const body = { text: 'x'.repeat(400_000) };
  await workerSandbox.answer({ method: 'POST', path: '/gdpr/export', status: 200, body });
  await row(page, 'Download my data').click();
  await question(page, 'Your data is large').getByRole('button', { name: 'Cancel' }).click();
  await page.goBack();

  await row(page, 'Saved searches').click();
  const packaging = page.getByTestId(/^saved-search-/).filter({ hasText: 'مصممو تغليف' });
  await packaging.getByRole('switch', { name: 'Daily email' }).click();
  await expect(packaging.getByText('Paused')).toBeVisible();
  await packaging.getByRole('button', { name: 'Delete' }).click();
  await question(page, 'Delete saved search?').getByRole('button', { name: 'Delete' }).click();
  await expect(packaging).toBeHidden();
  const left = await workerSandbox.act<unknown[]>('buyer@nuvel.test', 'GET', '/saved-searches');
  expect(left).toHaveLength(2);
});

test('notifications are switched on here, and off where the phone does it', async ({
  openInBrowser,
}) => {
  const page = await openInBrowser({ as: 'buyer@nuvel.test' });
  await tab(page, 'Profile').click();
  await row(page, 'Notifications').click();
  const push = row(page, 'Push notifications');
  await expect(push).toContainText('Off');
  await push.click();
  await page.getByRole('button', { name: 'Allow', exact: true }).click();
  await expect(push).toContainText('On');
  await push.click();
  await page.getByRole('button', { name: 'Turn notifications off' }).click();
  await expect(push).toContainText('Off');
});

test('the profile tab comes back to its place, and asks about old requests once', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test' });
  await tab(page, 'Profile').click();
  const help = row(page, 'Help & legal');
  await help.scrollIntoViewIfNeeded();
  await scrollReported(page);
  const before = await help.boundingBox();
  await help.click();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect.poll(async () => (await help.boundingBox())?.y).toBe(before?.y);

  await page.reload();
  await tab(page, 'Profile').click();
  await expect(page.getByTestId('profile-header')).toBeVisible();
  await expect
    .poll(async () => (await workerSandbox.callsTo('GET /jobs/my/posted')).length)
    .toBeGreaterThan(1);
  expect(await workerSandbox.callsTo('GET /buyer-requests/my')).toHaveLength(1);
});

import { expect, follow, test, turnAway } from './app';

// The gallery page has a sample of everything that the phone does for the app.

test('an alert stands over an open sheet, closes by its buttons only, and acts once', async ({
  openInBrowser,
}) => {
  const page = await openInBrowser({ path: '/gallery' });
  await page.getByRole('button', { name: 'Open the sheet' }).click();
  await page.getByRole('button', { name: 'Delete the service' }).click();
  const alert = page.getByRole('alertdialog', { name: 'Delete the service?' });
  await expect(alert).toContainText("A deletion can't be undone.");
  await page.keyboard.press('Escape');
  await page.goBack();
  await expect(alert).toBeVisible();
  await alert.getByRole('button', { name: 'Delete' }).dblclick({ force: true });
  await expect(alert).toBeHidden();
  await expect(page.getByText('Deletions: 1')).toBeAttached();

  // With the alert gone, going back closes the sheet below it, and the app is still there.
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByText('Deletions: 1')).toBeVisible();
});

test('Back and Escape ask the sheet first, then the guard', async ({ openInBrowser }) => {
  const page = await openInBrowser({ path: '/gallery' });
  await page.getByRole('button', { name: 'Guard going back' }).click();
  await page.getByRole('button', { name: 'Open the sheet' }).click();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByText('Back presses: 0')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByText('Back presses: 1')).toBeVisible();
  await page.goBack();
  await expect(page.getByText('Back presses: 2')).toBeVisible();
});

test('Back goes through the tabs and leaves the app from the home tab', async ({ openApp }) => {
  const page = await openApp();
  await page.getByRole('tab', { name: 'Browse' }).click();
  await page.goBack();
  await expect(page.getByRole('tab', { name: 'Home' })).toHaveAttribute('aria-selected', 'true');
  await page.goBack();
  await expect(page.getByRole('tab')).toHaveCount(0);
});

test('the button "Refresh" runs once at a time', async ({ openInBrowser }) => {
  const page = await openInBrowser({ path: '/gallery' });
  const refresh = page.getByRole('button', { name: 'Refresh' });
  await refresh.dblclick();
  await expect(refresh).toHaveAttribute('aria-busy', 'true');
  await expect(refresh).toHaveAttribute('aria-busy', 'false');
  await expect(page.getByText('Refreshes: 1')).toBeVisible();
});

test('a link opens its place at the start and while the app runs, once each', async ({
  openInBrowser,
}) => {
  const page = await openInBrowser({ link: 'nuvel://browse' });
  const browse = page.getByRole('tab', { name: 'Browse' });
  const home = page.getByRole('tab', { name: 'Home' });
  await expect(browse).toHaveAttribute('aria-selected', 'true');
  expect(new URL(page.url()).hash).toBe('');
  await page.reload();
  await expect(home).toHaveAttribute('aria-selected', 'true');
  await follow(page, 'nuvel://browse');
  await expect(browse).toHaveAttribute('aria-selected', 'true');
});

test('the language changes by a restart, and everything then runs from the right', async ({
  openInBrowser,
}) => {
  const page = await openInBrowser({ path: '/gallery' });
  await expect(page).toHaveTitle('Nuvel');
  await page.getByRole('button', { name: 'العربية' }).first().click();
  await expect(page).toHaveTitle('نوفيل');
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');

  const pageOne = page.getByText('صفحة 1', { exact: true });
  const pageTwo = page.getByText('صفحة 2', { exact: true });
  const [one, two] = [await pageOne.boundingBox(), await pageTwo.boundingBox()];
  expect(one?.x).toBeGreaterThan(two?.x ?? Number.POSITIVE_INFINITY);
  await page.getByRole('button', { name: 'إلى الأخيرة' }).click();
  await expect(page.getByText('صفحة 30', { exact: true })).toBeInViewport();
  // The physical left is where the last page of an Arabic list lies.
  await expect(page.getByText('من اليسار: 0')).toBeVisible();
});

test.describe('on a first visit', () => {
  test.skip(({ browser }) => !browser, 'It needs a browser');
  for (const { locale, title, home, signIn, later } of [
    {
      locale: 'ar-IQ',
      title: 'نوفيل',
      home: 'الرئيسية',
      signIn: 'تسجيل الدخول',
      later: 'ليس الآن',
    },
    { locale: 'fr-FR', title: 'Nuvel', home: 'Home', signIn: 'Sign in', later: 'Not now' },
  ]) {
    test(`a browser in ${locale} shows ${title}, also once its person has signed in`, async ({
      browser,
      workerSandbox,
    }) => {
      await workerSandbox.reset();
      const page = await browser.newPage({ locale });
      const errors: string[] = [];
      page.on('console', (line) => line.type() === 'error' && errors.push(line.text()));
      await page.goto(workerSandbox.url);
      await expect(page).toHaveTitle(title);
      await expect(page.getByRole('tab', { name: home })).toBeVisible();

      await page.getByRole('button', { name: signIn }).click();
      await page.getByTestId('login-email').fill('buyer@nuvel.test');
      await page.getByTestId('login-password').fill('Baghdad-2027');
      await page.keyboard.press('Enter');
      await page.getByRole('button', { name: later }).click();
      await page.reload();
      await expect(page.getByRole('tab', { name: home })).toBeVisible();
      expect(errors, 'in the console').toEqual([]);
      await page.close();
    });
  }
});

test('sharing shows the text to copy and ends when its sheet closes', async ({ openInBrowser }) => {
  const page = await openInBrowser({ path: '/gallery' });
  await page.getByRole('button', { name: 'Share the service' }).click();
  const sheet = page.getByRole('dialog', { name: 'Design service' });
  await expect(sheet).toContainText('/en/terms');
  await expect(page.getByText('Back from sharing')).toBeHidden();
  await sheet.getByRole('button', { name: 'Close' }).click();
  await expect(page.getByText('Back from sharing')).toBeVisible();
});

test('addresses open in a window of their own; one that no app takes is told', async ({
  openInBrowser,
}) => {
  const page = await openInBrowser({ path: '/gallery' });
  for (const [button, address] of [
    ['Open the terms', /\/en\/terms$/],
    ['Open a signed file', /\/en\/terms\?signed=1$/],
  ] as const) {
    const opening = page.waitForEvent('popup');
    await page.getByRole('button', { name: button }).click();
    const opened = await opening;
    await expect(opened).toHaveURL(address);
    expect(await opened.evaluate(() => window.opener)).toBeNull();
    await opened.close();
  }
  await page.getByRole('button', { name: 'Open the authenticator' }).click();
  const alert = page.getByRole('alertdialog', { name: "Couldn't open the link" });
  await expect(alert).toContainText('otpauth://totp/Nuvel');
  await alert.getByRole('button', { name: 'OK' }).click();
  await expect(alert).toBeHidden();
});

test('the app hears when it comes back to the front', async ({ openInBrowser }) => {
  const page = await openInBrowser({ path: '/gallery' });
  await expect(page.getByText('Returns: 0')).toBeAttached();
  await turnAway(page, true);
  await turnAway(page, false);
  await expect(page.getByText('Returns: 1')).toBeAttached();
});

test('in a wide window the app, its sheets and its alerts stay inside the phone', async ({
  openInBrowser,
}) => {
  const page = await openInBrowser({ path: '/gallery' });
  await page.setViewportSize({ width: 1280, height: 800 });
  await page.getByRole('button', { name: 'Open the sheet' }).click();
  await page.getByRole('button', { name: 'Delete the service' }).click();
  for (const role of ['dialog', 'alertdialog'] as const) {
    const box = await page.getByRole(role, { includeHidden: true }).boundingBox();
    expect(box?.x).toBeGreaterThan(400);
    expect(box?.width).toBeLessThanOrEqual(412);
  }
});

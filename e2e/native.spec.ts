/*
 * Exercises the app's phone features in a browser: photos, an embedded web page, pushes,
 * permissions, Google sign-in, wallet, store and crash reports. Most tests press a button on the
 * gallery page, answer the dialog it raises, and read the outcome as text on the page. The sandbox
 * sends pushes, sets up failing answers and keeps the calls and crash reports that the tests check
 * afterwards. What the phone can do is set through openInBrowser, or in local storage while the
 * page is open.
 */
import type { Page as BrowserPage } from '@playwright/test';
import { frameSteps } from '../sandbox/pages/frameSteps';
import { expect, test, turnAway } from './app';

// What other apps and services of a phone do for this one, tried on the gallery page.

const SELLER = 'seller@nuvel.test';

/** A photo as large as a phone's camera makes it. */
async function largePhoto(page: BrowserPage): Promise<Buffer> {
  // This function runs inside the page and can hand back only serialisable values, so the picture
  // returns as a data URL and not as a canvas.
  const address = await page.evaluate(() => {
    const canvas = document.createElement('canvas');
    canvas.width = 3200;
    canvas.height = 2400;
    const paint = canvas.getContext('2d');
    // Paints 3200 / 8 = 400 stripes, with hues from 0 to about 355. Without a drawing context the
    // loop ends at once and the picture stays blank.
    for (let x = 0; paint && x < canvas.width; x += 8) {
      paint.fillStyle = `hsl(${x / 9} 70% 50%)`;
      paint.fillRect(x, 0, 8, canvas.height);
    }
    return canvas.toDataURL('image/jpeg');
  });
  // The data URL has a header, a comma and then the base64 text, so only the second part is
  // decoded.
  return Buffer.from(address.split(',')[1] ?? '', 'base64');
}

test('photos are made smaller and sent with progress as real files', async ({
  openInBrowser,
  workerSandbox,
}) => {
  const page = await openInBrowser({ path: '/gallery', as: SELLER });
  const choosing = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Choose photos' }).click();
  const buffer = await largePhoto(page);
  // The two files differ from the expected result in different ways: one has the ending .JPEG, the
  // other the type image/jpg. Both must come out as .jpg and image/jpeg, and 3200 × 2400 is halved
  // to 1600 × 1200.
  await (await choosing).setFiles([
    { name: 'Summer.JPEG', mimeType: 'image/jpeg', buffer },
    { name: 'ديوان.jpg', mimeType: 'image/jpg', buffer },
  ]);
  await expect(page.getByText('Summer.jpg · image/jpeg · 1600 × 1200')).toBeVisible();
  await page.getByRole('button', { name: 'Send the photos' }).click();
  await expect(page.getByText('100%').first()).toBeVisible();
  await expect(page.getByText('Sent: ديوان.jpg')).toBeVisible();

  const sent = await workerSandbox.callsTo('POST /messages/attachments');
  // Compares the whole list, so there must be exactly two uploads, in the order chosen, each
  // answered with 200.
  expect(sent.map(({ status, body }) => [status, body])).toEqual(
    ['Summer.jpg', 'ديوان.jpg'].map((filename) => [
      200,
      expect.objectContaining({
        file: expect.objectContaining({ filename, mime_type: 'image/jpeg' }),
      }),
    ]),
  );
});

test('a photo picker that may not look at photos says so', async ({ openInBrowser }) => {
  const page = await openInBrowser({ path: '/gallery', device: { photos: 'permission' } });
  await page.getByRole('button', { name: 'Choose photos' }).click();
  await expect(page.getByText('permission', { exact: true })).toBeVisible();
});

test('a web page reports its steps, its failures and its messages', async ({
  openInBrowser,
  workerSandbox,
}) => {
  const page = await openInBrowser({ path: '/gallery' });
  const path = '/cloudflare-verification.html';
  await page.getByRole('button', { name: 'Open the page' }).click();
  await expect(page.getByText(`address ${path}`)).toBeVisible();
  await expect(page.getByText('loaded', { exact: true })).toBeVisible();
  const frame = page.frameLocator('iframe[title="Verification page"]');
  await frame.getByRole('button', { name: 'I am human' }).click();
  // The pattern needs the type before the requestId, so it also depends on the order of the fields
  // in the printed message.
  await expect(
    page.getByText(/message .*"type":"turnstile_token".*"requestId":"gallery"/),
  ).toBeVisible();

  const reload = page.getByRole('button', { name: 'Load the page again' });
  // Each answer is set before the reload that asks for it. A response with an error status is
  // reported by its number, while a dropped connection has no status and shows as 'failed'.
  await workerSandbox.answer({ method: 'GET', path, status: 503 });
  await reload.click();
  await expect(page.getByText('status 503')).toBeVisible();
  await workerSandbox.answer({ method: 'GET', path, drop: true });
  await reload.click();
  await expect(page.getByText('failed', { exact: true })).toBeVisible();
});

test('a web page asks before it moves on and leaves the browser’s history alone', async ({
  openInBrowser,
}) => {
  const page = await openInBrowser({ path: '/gallery' });
  // Every document in the frame needs the script again, because moving to another page discards
  // the scripts of the one before.
  const answer = (title: string, links: string) =>
    `<script>${frameSteps()}</script><h1>${title}</h1>${links}`;
  // The trailing * lets the address carry a query. Both routes must be in place before the page is
  // opened.
  await page.route('**/cloudflare-verification.html*', (route) =>
    route.fulfill({
      contentType: 'text/html',
      body: answer('First', '<a href="/second">Next</a> <a href="https://other.example/">Out</a>'),
    }),
  );
  await page.route('**/second', (route) =>
    route.fulfill({ contentType: 'text/html', body: answer('Second', '') }),
  );
  // Steps inside an iframe normally add to the history of the whole tab, so the length is taken
  // before the frame opens and must be the same after going forward and back.
  const steps = await page.evaluate(() => history.length);
  await page.getByRole('button', { name: 'Open the page' }).click();
  const frame = page.frameLocator('iframe');
  // The link to another site goes first: if the frame followed it, the Next link would be gone and
  // the following click would fail.
  await frame.getByRole('link', { name: 'Out' }).click();
  await frame.getByRole('link', { name: 'Next' }).click();
  await expect(frame.getByRole('heading', { name: 'Second' })).toBeVisible();
  await expect(page.getByText('address /second')).toBeVisible();
  await page.getByRole('button', { name: 'Back one page' }).click();
  await expect(frame.getByRole('heading', { name: 'First' })).toBeVisible();
  expect(await page.evaluate(() => history.length)).toBe(steps);
});

test('a push reaches the app in front, else waits to be tapped', async ({
  openInBrowser,
  workerSandbox,
}) => {
  const page = await openInBrowser({ path: '/gallery', as: SELLER });
  await page.getByRole('button', { name: 'Ask for notifications' }).click();
  await page.getByRole('button', { name: 'Allow', exact: true }).click();
  await expect(page.getByText('"granted"')).toBeVisible();
  await page.getByRole('button', { name: 'Listen for notifications' }).click();
  // The push below is sent to the user's registered phones, so it has to wait for this text.
  await expect(page.getByText('The phone is registered')).toBeVisible();

  await workerSandbox.push(SELLER, { type: 'new_message' }, 'Sara wrote', 'Hello');
  await expect(page.getByText('message Sara wrote')).toBeVisible();

  // From here the app is no longer in front, so the next push must show as a card and reach the
  // page only through a tap.
  await turnAway(page, true);
  await workerSandbox.push(SELLER, { type: 'new_order' }, 'A new order', 'Logo design');
  const card = page.getByRole('button', { name: 'A new order' });
  await expect(card).toContainText('Logo design');
  await card.click();
  await expect(page.getByText('tap A new order')).toBeVisible();
  await expect(card).toBeHidden();
});

test('after two refusals only the phone’s settings turn notifications on', async ({
  openInBrowser,
}) => {
  const page = await openInBrowser({ path: '/gallery' });
  const ask = page.getByRole('button', { name: 'Ask for notifications' });
  // The order matters: the first refusal still allows another question, the second one ends them.
  for (const outcome of ['"denied"', '"never_ask_again"']) {
    await ask.click();
    await page.getByRole('button', { name: "Don't allow" }).click();
    await expect(page.getByText(outcome)).toBeVisible();
  }
  await page.getByRole('button', { name: 'Phone settings' }).click();
  await page.getByRole('button', { name: 'Allow notifications' }).click();
  // This time no dialog is answered, as the permission was already given in the settings.
  await ask.click();
  await expect(page.getByText('"granted"')).toBeVisible();
});

test('Google’s chooser gives the chosen account or the reason why not', async ({
  openInBrowser,
}) => {
  const page = await openInBrowser({ path: '/gallery' });
  // Cancelling is an ordinary result, whereas missing Play services come back as an error with its
  // reason in the text.
  for (const [choice, outcome] of [
    [SELLER, `{"idToken":"google:${SELLER}","email":"${SELLER}"}`],
    ['Cancel', '"cancelled"'],
    ['No Google Play services', 'GoogleSignInError: Google sign-in failed: no_play_services'],
  ] as const) {
    await page.getByRole('button', { name: 'Continue with Google' }).click();
    await page.getByRole('dialog').getByRole('button', { name: choice }).click();
    await expect(page.getByText(outcome)).toBeVisible();
  }
});

test('the wallet and the store are there when the phone has them', async ({ openInBrowser }) => {
  const page = await openInBrowser({ path: '/gallery' });
  await page.getByRole('button', { name: 'Pay with the wallet' }).click();
  // A phone without the wallet app gives null straight away, with no dialog to answer.
  await expect(page.getByText('null', { exact: true })).toBeVisible();

  // The page isn't reloaded after this, so the new settings must be picked up at the next press.
  await page.evaluate(() => {
    localStorage.setItem(
      'nuvel-sandbox.device',
      JSON.stringify({ walletApp: true, storeUpdate: {}, storeReview: true }),
    );
  });
  for (const [button, choice, outcome] of [
    ['Pay with the wallet', 'Pay', '{"status":"success"}'],
    ['Pay with the wallet', 'Close without paying', '{"status":"closed"}'],
    ['Update from the store', 'Update', '"accepted"'],
    ['Rate the app', 'Five stars', 'true'],
  ] as const) {
    // The choice must match exactly: 'Pay' by itself would also be found in 'Close without
    // paying'.
    await page.getByRole('button', { name: button }).click();
    await page.getByRole('dialog').getByRole('button', { name: choice, exact: true }).click();
    await expect(page.getByText(outcome, { exact: true })).toBeVisible();
  }
});

test('an error that nobody caught is reported without personal data', async ({
  openInBrowser,
  workerSandbox,
}) => {
  const page = await openInBrowser();
  // Waits until the app is up, so that the error happens in a running app.
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await page.evaluate(() => {
    // Thrown from a timer, the error is caught by nobody. Thrown directly, it would reject the
    // evaluate call and fail the test instead.
    setTimeout(() => {
      throw new TypeError('No page for sara@example.com');
    });
  });
  // Reports arrive some time after the error, hence the poll. The whole report is searched as
  // text, and the email address must have become [Filtered] within the message.
  await expect
    .poll(async () => JSON.stringify(await workerSandbox.crashes()))
    .toContain('No page for [Filtered]');
  const [report] = (await workerSandbox.crashes()) as { release: string; tags: object }[];
  expect(report?.release).toMatch(/^nuvel-mobile@\d/);
  expect(report?.tags).toMatchObject({ app: 'nuvel-mobile', channel: 'play', gms: 'yes' });
});

import { expect, type Locator, type Page, test } from './app';

/** On the browse list's first cards; the buyer has saved neither, the other person the first one. */
const TRANSLATION = /^ترجمة بشرية/;
const ARTICLES = /^مقالات عربية/;

const cardHeart = (page: Page, title: RegExp): Locator =>
  page
    .getByRole('button', { name: title })
    .locator('..')
    .getByRole('button', { name: /favorites$/ });

const filled = (heart: Locator) => expect(heart).toHaveAccessibleName('Remove from favorites');
const empty = (heart: Locator) => expect(heart).toHaveAccessibleName('Add to favorites');

test('a heart follows everywhere, survives a failed call, and belongs to one person', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test' });
  await page.getByRole('tab', { name: 'Browse' }).click();
  await empty(cardHeart(page, ARTICLES));
  await cardHeart(page, ARTICLES).dblclick();
  await filled(cardHeart(page, ARTICLES));

  await page.getByRole('button', { name: ARTICLES }).click();
  await expect(page.getByRole('button', { name: 'Order now' })).toBeVisible();
  const pageHeart = page.getByRole('button', { name: /favorites$/ });
  await filled(pageHeart);

  await workerSandbox.answer({ method: 'DELETE', path: '/favorites/*', status: 500, times: 1 });
  await pageHeart.click();
  await expect(page.getByRole('alertdialog')).toContainText('Could not remove from favorites');
  await page.getByRole('button', { name: 'OK' }).click();
  await filled(pageHeart);

  await workerSandbox.endSessionAt('DELETE', '/favorites/*');
  await pageHeart.click();
  await page.getByRole('button', { name: 'Continue browsing without an account' }).click();
  await page.getByRole('tab', { name: 'Browse' }).click();
  await empty(cardHeart(page, ARTICLES));
  await cardHeart(page, ARTICLES).click();
  await page.getByLabel('Email').fill('both@nuvel.test');
  await page.getByLabel('Password', { exact: true }).fill('Baghdad-2027');
  await page.getByRole('button', { name: 'Sign in', exact: true }).click();

  await page.getByRole('tab', { name: 'Browse' }).click();
  await filled(cardHeart(page, TRANSLATION));
  await empty(cardHeart(page, ARTICLES));
  expect(await workerSandbox.callsTo('POST /favorites')).toHaveLength(1);
});

test('hearts that did not come at the start are there once the server answers', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'both@nuvel.test' });
  const list = { method: 'GET', path: '/favorites' };
  await workerSandbox.answer({ ...list, status: 500 });
  await page.reload();
  await page.getByRole('tab', { name: 'Browse' }).click();
  await empty(cardHeart(page, TRANSLATION));
  await workerSandbox.answer({ ...list, times: 0 });
  await page.getByRole('tab', { name: 'Home' }).click();
  await page.getByRole('tab', { name: 'Browse' }).click();
  await filled(cardHeart(page, TRANSLATION));
});

test('favourites follow the hearts of other screens, and give a row back that stayed', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({
    as: 'buyer@nuvel.test',
    storage: {
      'nuvel.locale_resume': JSON.stringify({
        at: Date.now(),
        tab: 'profile',
        stack: [{ kind: 'favorites' }],
        signIn: false,
      }),
    },
  });
  const music = page.getByRole('button', { name: 'Original music for your advert or short film' });
  await expect(music).toBeVisible();

  await workerSandbox.answer({ method: 'DELETE', path: '/favorites/*', drop: true, times: 1 });
  await page.getByRole('button', { name: 'Remove from favorites' }).first().click();
  await expect(page.getByText('No connection. Check your internet')).toBeVisible();
  await expect(music).toBeVisible();

  await page.getByRole('tab', { name: 'Browse' }).click();
  await cardHeart(page, ARTICLES).click();
  await filled(cardHeart(page, ARTICLES));
  await page.getByRole('tab', { name: 'Profile' }).click();
  await expect(page.getByRole('button', { name: ARTICLES })).toBeVisible();

  // On a slow line nobody waits for one row before the next.
  await workerSandbox.answer({ method: 'DELETE', path: '/favorites/*', delay_ms: 1500, times: 2 });
  const hearts = page
    .getByRole('button', { name: 'Remove from favorites' })
    .filter({ visible: true });
  const known = await hearts.count();
  await hearts.first().click();
  await hearts.last().click();
  await expect(hearts).toHaveCount(known - 2);

  await page.getByRole('tab', { name: 'Projects' }).click();
  await page.getByRole('button', { name: 'Remove from favorites' }).click();
  await page.getByRole('button', { name: 'Browse projects' }).click();
  await expect(page.getByRole('tab', { name: 'Browse' })).toHaveAttribute('aria-selected', 'true');
});

import { expect, test } from './app';

const PROMOTED = /^ترجمة بشرية/;

test('a guest finds a living market, and finds it again without a network', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp();
  const featured = page.getByTestId('home-featured');
  const trending = page.getByTestId('home-trending');
  await expect(page.getByRole('link', { name: /^Pay with Qi Card, Zain Cash or/ })).toBeVisible();

  // A service page stays open on the browse tab; a category must not open below it.
  await featured.getByRole('button', { name: PROMOTED }).click();
  await expect(page.getByRole('button', { name: 'Order now' })).toBeVisible();
  await page.getByRole('tab', { name: 'Home' }).click();
  await page.getByRole('button', { name: 'Writing & Translation' }).click();
  await expect(page.getByRole('tab', { name: 'Writing & Translation' })).toHaveAttribute(
    'aria-selected',
    'true',
  );
  await expect(page.getByRole('button', { name: 'Order now' })).toBeHidden();

  await page.goBack();
  await expect(featured.getByRole('button', { name: PROMOTED })).toBeVisible();

  await workerSandbox.down(true);
  await page.reload();
  await expect(featured.getByRole('button', { name: PROMOTED })).toBeVisible();
  await expect(trending.getByRole('button').first()).toBeVisible();
  await expect(page.getByRole('button', { name: 'Writing & Translation' })).toBeVisible();

  // The rails ask again by themselves.
  const before = (await workerSandbox.log()).at(-1)?.number;
  await workerSandbox.down(false);
  await expect
    .poll(async () => {
      const calls = await workerSandbox.callsTo('GET /services', before);
      return calls.some(({ query, status }) => query.promoted === 'true' && status === 200);
    })
    .toBe(true);
});

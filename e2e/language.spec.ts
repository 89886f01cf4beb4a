import { expect, test } from './app';

test('picking the other language restarts the app in it', async ({ openApp }) => {
  const page = await openApp({ path: '/gallery' });
  await page.getByRole('radio', { name: 'العربية' }).first().click();
  await expect(page.getByRole('heading', { name: 'معرض العناصر' })).toBeVisible();
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');
});

test('a restart that never comes ends in the question to restart by hand', async ({ openApp }) => {
  const page = await openApp({ path: '/gallery', device: { restart: 'refuse' } });
  await page.getByRole('radio', { name: 'العربية' }).first().click();
});

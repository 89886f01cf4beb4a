import { expect, test } from './app';

const PROMOTED = /^ترجمة بشرية/;

test('a guest finds a living market, and finds it again without a network', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp();
  const featured = page.getByTestId('home-featured');
  const trending = page.getByTestId('home-trending');
  const waysToPay = page.getByRole('link', { name: /^Pay with Qi Card, Zain Cash or/ });
  await expect(waysToPay).toBeVisible();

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
  await expect(trending.getByRole('button').first()).toBeVisible();

  await workerSandbox.down(true);
  await page.reload();
  await expect(featured.getByRole('button', { name: PROMOTED })).toBeVisible();
  await expect(trending.getByRole('button').first()).toBeVisible();
  await expect(page.getByRole('button', { name: 'Writing & Translation' })).toBeVisible();

  // The page asks again by itself.
  const before = (await workerSandbox.log()).at(-1)?.number;
  await workerSandbox.down(false);
  await expect
    .poll(async () => {
      const calls = await workerSandbox.callsTo('GET /services', before);
      return calls.some(({ query, status }) => query.promoted === 'true' && status === 200);
    })
    .toBe(true);
  await expect(waysToPay).toBeVisible();
});

test('an announcement that was closed stays closed, until there is a new one', async ({
  openApp,
  workerSandbox,
}) => {
  const announce = (message_ar: string, updated_at: string) =>
    workerSandbox.set('settings/announcement', {
      is_active: true,
      ends_at: null,
      message_ar,
      message_en: '',
      severity: 'warning',
      updated_at,
    });
  await announce('صيانة الليلة', '2027-01-01T00:00:00Z');
  const page = await openApp({ language: 'ar' });
  const banner = page.getByRole('alert');
  await expect(banner).toHaveText('صيانة الليلة');
  await banner.getByRole('button', { name: 'إغلاق الإشعار' }).click();
  await expect(banner).toBeHidden();

  const before = (await workerSandbox.log()).at(-1)?.number;
  await page.reload();
  await expect
    .poll(() => workerSandbox.callsTo('GET /system/announcement', before))
    .toMatchObject([{ status: 200 }]);
  await expect(banner).toBeHidden();

  await announce('انتهت الصيانة', '2027-01-02T00:00:00Z');
  await page.reload();
  await expect(banner).toHaveText('انتهت الصيانة');
});

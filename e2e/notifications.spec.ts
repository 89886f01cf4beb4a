/*
 * Follows notifications from the list and from a push to the place they open, and checks what the
 * server is told about them. Each test prepares its user's data in the sandbox or uses what is
 * already there, acts in the app, and then counts the recorded calls, since a repeated request
 * wouldn't show on the screen. The last test makes the server fail on purpose and then lets it
 * recover.
 */
import { expect, scrollReported, test } from './app';

test('a notification opens its place and is read; the rest can be marked at once', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'seller@nuvel.test' });
  await page.getByRole('button', { name: /^Notifications/ }).click();
  await expect(page.getByRole('tab', { name: 'Unread (3)' })).toBeVisible();

  // Opening one notification must both lead to its tab and mark it read, which is why the count
  // falls from 3 to 2 below.
  await page.getByRole('button', { name: /^Unread, .*Karwan/ }).click();
  await expect(page.getByRole('tab', { name: /^Messages/ })).toHaveAttribute(
    'aria-selected',
    'true',
  );
  await page.getByRole('tab', { name: /^Home/ }).click();
  await page.getByRole('tab', { name: 'Unread (2)' }).click();
  await expect(page.getByRole('button', { name: /Karwan/ })).toBeHidden();

  await page.getByRole('button', { name: 'Filter by category' }).click();
  await page.getByRole('radio', { name: 'Payments' }).click();
  await expect(page.getByText('No unread notifications in this category')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Mark all read' })).toBeHidden();
  // The filter has to be taken off again, because the button to mark all is hidden while the
  // chosen category has nothing unread.
  await page.getByRole('button', { name: 'Filter by category' }).click();
  await page.getByRole('radio', { name: 'All types' }).click();
  await page.getByRole('button', { name: 'Mark all read' }).click();
  await expect(page.getByRole('button', { name: 'Mark all read' })).toBeHidden();
  expect(await workerSandbox.callsTo('POST /notifications/mark-all-read')).toHaveLength(1);
});

test('money that waits for a word asks for it when its push is tapped, once', async ({
  openApp,
  workerSandbox,
}) => {
  const refund = '0f3a5c1e-9f0b-4c0d-8a52-3f1f0a6f2b11';
  const page = await openApp({ as: 'buyer@nuvel.test', notificationsOn: true });
  const { id } = await workerSandbox.act<{ id: string }>('buyer@nuvel.test', 'GET', '/auth/me');
  // The same link goes into the stored notification and into the push, so both point to the refund
  // record set up below.
  const link = { link_type: 'refund_details', link_id: refund };
  await workerSandbox.set(`refund_details/${refund}`, {
    user_id: id,
    amount: 45000,
    state: 'open',
  });
  await workerSandbox.set('notifications/owed', {
    user_id: id,
    type: 'order_staff_update',
    title: 'A refund is owed to you',
    message: `Tell us where to send it: https://nuvel.example/refund/${refund}`,
    is_read: false,
    created_at: new Date().toISOString(),
    ...link,
  });
  // The notification_id ties the push to the stored notification, so that a tap can mark that one
  // as read.
  await workerSandbox.push('buyer@nuvel.test', { ...link, notification_id: 'owed' }, 'A refund');
  await page.getByTestId('foreground-banner').click();

  const sheet = page.getByRole('dialog', { name: 'A refund is owed to you' });
  await expect(sheet.getByText('Tell us where to send it.')).toBeVisible();
  // Arabic digits are typed on purpose: ٠٧٧٠١٢٣٤٥٦٧ has to be sent as 07701234567.
  await sheet.getByLabel(/account number/).fill('٠٧٧٠١٢٣٤٥٦٧');
  await sheet.getByRole('button', { name: 'Send number' }).click();
  await expect(sheet.getByText('Enter the account holder name as the app shows it.')).toBeVisible();
  await sheet.getByLabel(/^Account holder/).fill(' Sara Al-Jubouri ');
  await sheet.getByRole('button', { name: 'Send number' }).click();
  await expect(sheet.getByText(/^We have your number/)).toBeVisible();
  // Takes the first recorded call, so the attempt without a holder name must have been stopped in
  // the form. The name arrives without the spaces around it.
  const [sent] = await workerSandbox.callsTo(`POST /payments/refund-details/${refund}`);
  expect(sent?.body).toEqual({ destination: '07701234567', holder_name: 'Sara Al-Jubouri' });

  await sheet.getByRole('button', { name: 'Close' }).click();
  await expect(sheet).toBeHidden();
  expect(await workerSandbox.callsTo('POST /notifications/mark-read')).toHaveLength(1);
});

test('a page that fails is asked for once, and comes with a pull', async ({
  openApp,
  workerSandbox,
}) => {
  const { id } = await workerSandbox.act<{ id: string }>('buyer@nuvel.test', 'GET', '/auth/me');
  // Each entry is a second older than the one before, which puts News 1 at the top and News 30 at
  // the end. The full stop in the title keeps a search for 'News 1.' from matching News 10.
  for (let number = 1; number <= 30; number += 1) {
    await workerSandbox.set(`notifications/news-${number}`, {
      user_id: id,
      type: 'system_alert',
      title: `News ${number}.`,
      message: '',
      is_read: true,
      created_at: new Date(Date.now() - number * 1000).toISOString(),
      link_type: null,
      link_id: null,
    });
  }
  const page = await openApp({ as: 'buyer@nuvel.test' });
  await page.getByRole('button', { name: /^Notifications/ }).click();
  await expect(page.getByRole('button', { name: /News 1\./ })).toBeVisible();
  // Set only after the first page is on the screen, so the failure hits the pages that follow.
  await workerSandbox.answer({ method: 'GET', path: '/notifications', status: 500 });
  // Marks the last call so far, so that only later ones are counted.
  const before = (await workerSandbox.log()).at(-1)?.number;

  const failure = page.getByText('Could not load more. Pull down to try again.');
  await page.mouse.move(200, 500);
  // One turn of the wheel may not reach the end of the list, so it is repeated, with a short wait
  // for the message each time.
  await expect(async () => {
    await page.mouse.wheel(0, 2000);
    await expect(failure).toBeVisible({ timeout: 300 });
  }).toPass();
  // Leaves the end of the list and returns to it twice, which must not ask for the failed page
  // again.
  for (const way of [-400, 800, -400, 800]) {
    await page.mouse.wheel(0, way);
    await scrollReported(page);
  }
  const asked = await workerSandbox.callsTo('GET /notifications', before);
  expect(asked.filter(({ query }) => query.page === '2')).toHaveLength(1);

  // With times at 0 the failing answer no longer applies, and the refresh gets real data.
  await workerSandbox.answer({ method: 'GET', path: '/notifications', times: 0 });
  await page.getByRole('button', { name: 'Refresh' }).click();
  await expect(failure).toBeHidden();
  await expect(async () => {
    await page.mouse.wheel(0, 2000);
    // The oldest entry can be in view only if the pages after the first have loaded this time.
    await expect(page.getByRole('button', { name: /News 30\./ })).toBeInViewport({ timeout: 300 });
  }).toPass();
});

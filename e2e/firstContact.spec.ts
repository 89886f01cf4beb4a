import { expect, type Page, test } from './app';

const openMenu = (page: Page) => page.getByRole('button', { name: 'More options' }).click();

test('a first message opens the conversation, and is sent once though its answer is lost', async ({
  openApp,
  workerSandbox,
}) => {
  await workerSandbox.answer({
    method: 'GET',
    path: '/messages/quota/pre-order-dm',
    body: { remaining: 0, limit: 10, existing_thread: false },
    times: 1,
  });
  const page = await openApp({
    as: 'buyer@nuvel.test',
    link: `${workerSandbox.url}/services/old-photo-restoration`,
  });
  const contact = page.getByRole('button', { name: 'Contact seller' });
  const message = page.getByLabel('Your message');
  await contact.click();
  await expect(page.getByText("You've reached today's new-chat limit.")).toBeVisible();
  await expect(message).not.toBeEditable();
  await page.getByRole('button', { name: 'Close' }).click();

  // Where no limit is set, nothing is used up.
  await workerSandbox.answer({
    method: 'GET',
    path: '/messages/quota/pre-order-dm',
    body: { remaining: null, limit: null, existing_thread: false },
  });
  await contact.click();
  await page.getByRole('button', { name: 'How long will delivery take?' }).click();
  await message.press('End');
  await message.pressSequentially(' For ten photos.  ');
  await workerSandbox.answer({
    method: 'POST',
    path: '/messages/conversations',
    after: true,
    drop: true,
    times: 1,
  });
  await page.getByRole('button', { name: 'Send message' }).click();
  await expect(page.getByRole('tab', { name: 'Messages' })).toHaveAttribute(
    'aria-selected',
    'true',
  );
  const [sent, ...others] = await workerSandbox.callsTo('POST /messages/conversations');
  expect(others).toEqual([]);
  expect(sent?.body).toMatchObject({
    initial_message: 'How long will delivery take? For ten photos.',
  });
});

test('reporting a service, then blocking its seller, whose cards go', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test' });
  await page.getByRole('tab', { name: 'Browse' }).click();
  const card = page.getByRole('button', { name: /^مقالات عربية/ });
  await card.click();

  await openMenu(page);
  await page.getByRole('button', { name: 'Report service' }).click();
  await page.getByRole('radio', { name: 'Other' }).click();
  await expect(page.getByRole('button', { name: 'Submit report' })).toBeDisabled();
  await page.getByLabel('Details (required)').fill('Copied from another seller');
  await page.getByRole('button', { name: 'Submit report' }).click();
  await expect(page.getByRole('alertdialog')).toContainText('Report received');
  await page.getByRole('button', { name: 'OK' }).click();

  await openMenu(page);
  await page.getByRole('button', { name: /^Block / }).click();
  await workerSandbox.answer({ method: 'POST', path: '/users/*', status: 500, times: 1 });
  await page.getByRole('button', { name: 'Confirm block' }).click();
  await expect(page.getByRole('dialog').getByRole('alert')).toBeVisible();
  await page.getByRole('button', { name: 'Confirm block' }).click();
  await expect(page.getByRole('alertdialog')).toContainText('Blocked ');
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByRole('button', { name: /^إصلاح موقع/ })).toBeVisible();
  await expect(card).toBeHidden();
});

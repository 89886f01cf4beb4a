import type { Conversation } from '@/core/records/messages';
import { expect, follow, type Locator, type Page, scrollReported, test, turnAway } from './app';
import type { Sandbox } from './sandbox';

const BUYER = 'buyer@nuvel.test';
const SELLER = 'seller@nuvel.test';

async function chatOfBuyer(
  sandbox: Sandbox,
  fits: (chat: Conversation) => boolean,
): Promise<Conversation> {
  for (let page = 1; ; page += 1) {
    const answer = await sandbox.act<{ conversations: Conversation[]; total_pages: number }>(
      BUYER,
      'GET',
      `/messages/conversations?page=${page}`,
    );
    const chat = answer.conversations.find(fits);
    if (chat) return chat;
    if (page >= answer.total_pages) throw new Error('There is no such chat');
  }
}

const withSeller = ({ other_user }: Conversation) => other_user?.username === 'ali_saadi';
const link = ({ id }: Conversation) => `nuvel://messages/${id}`;
const pathOf = ({ id }: Conversation) => `/messages/conversations/${id}`;

/** The message that says so, with its marks. */
const message = (page: Page, text: string) => page.locator('[data-row]').filter({ hasText: text });

async function say(page: Page, text: string): Promise<void> {
  await page.getByLabel('Message text').fill(text);
  await page.getByRole('button', { name: 'Send', exact: true }).click();
}

test('two people write at once; what is read is what was seen; a dispute closes the chat', async ({
  openApp,
  workerSandbox: sandbox,
}) => {
  const chat = await chatOfBuyer(
    sandbox,
    (one) => withSeller(one) && one.order?.status === 'in_progress',
  );
  const path = pathOf(chat);
  const page = await openApp({ as: BUYER, link: link(chat) });
  await expect(page.getByRole('heading', { name: 'علي الساعدي' })).toBeVisible();

  await sandbox.answer({ method: 'POST', path, delay_ms: 500, times: 1 });
  await say(page, 'Is it ready?');
  await sandbox.act(SELLER, 'POST', path, { content: 'Nearly done' });
  await expect(message(page, 'Is it ready?').getByRole('img', { name: 'Sent' })).toBeVisible();
  await expect(message(page, 'Nearly done')).toBeVisible();
  const rows = await page.locator('[data-row]').allTextContents();
  const { messages } = await sandbox.act<{ messages: { content: string }[] }>(SELLER, 'GET', path);
  const newest = messages.slice(0, 2).reverse();
  expect(rows.slice(-2).map((row, index) => row.includes(newest[index]!.content))).toEqual([
    true,
    true,
  ]);
  await expect(message(page, 'Is it ready?').getByRole('img', { name: 'Read' })).toBeVisible();

  await page.getByRole('tab', { name: 'Home' }).click();
  await sandbox.act(SELLER, 'POST', path, { content: 'Are you there?' });
  const [unseen] = (await sandbox.act<{ messages: { is_read: boolean }[] }>(SELLER, 'GET', path))
    .messages;
  expect(unseen?.is_read).toBe(false);
  await page.getByRole('tab', { name: /Messages/ }).click();
  await expect(message(page, 'Are you there?')).toBeInViewport();

  await sandbox.set(`orders/${chat.order?.id}`, { status: 'disputed' });
  await sandbox.event(chat.id, 'order_event', 'dispute_opened', { by_role: 'client' });
  await expect(page.getByText('locked because a dispute is open')).toBeVisible();
  // Closed undecided: no line tells of it.
  await sandbox.set(`orders/${chat.order?.id}`, { status: 'in_progress' });
  await page.getByRole('tab', { name: 'Home' }).click();
  await page.getByRole('tab', { name: /Messages/ }).click();
  await expect(page.getByLabel('Message text')).toBeEditable();
});

test('each message arrives once: with its answer lost, without a line, after a restart', async ({
  openApp,
  workerSandbox: sandbox,
}) => {
  const chat = await chatOfBuyer(sandbox, (one) => one.conversation_type === 'user');
  const path = pathOf(chat);
  const page = await openApp({ as: BUYER, link: link(chat) });
  await expect(page.locator('[data-row]').last()).toBeInViewport();

  await sandbox.answer({ method: 'POST', path, after: true, drop: true, times: 1 });
  await say(page, 'Did this arrive?');
  await expect(message(page, 'Did this arrive?').getByRole('img', { name: 'Sent' })).toBeVisible();

  await sandbox.answer({ method: 'POST', path, drop: true, times: 1 });
  await say(page, 'No line here');
  await expect(message(page, 'No line here').getByText('Failed. Tap to retry')).toBeVisible();

  // The phone ends the app as soon as nobody looks at it.
  await page.getByLabel('Message text').fill('And the');
  await turnAway(page, true);
  // The one that waits is there before the others, and says that they are missing.
  await sandbox.answer({ method: 'GET', path, hold: true });
  await page.reload();
  await follow(page, link(chat));
  await expect(message(page, 'No line here')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Load earlier messages' })).toBeDisabled();
  await sandbox.answer({ method: 'GET', path, times: 0 });
  await sandbox.release();
  await expect(message(page, 'Did this arrive?')).toBeVisible();
  await message(page, 'No line here').getByText('Failed. Tap to retry').click();
  await expect(message(page, 'No line here').getByRole('img', { name: 'Sent' })).toBeVisible();
  await expect(page.getByLabel('Message text')).toHaveValue('And the');

  const { messages } = await sandbox.act<{ messages: { content: string }[] }>(BUYER, 'GET', path);
  expect(messages.slice(0, 3).map(({ content }) => content)).toEqual([
    'No line here',
    'Did this arrive?',
    expect.not.stringMatching(/arrive|line/),
  ]);

  // Contact details: taken out, then refused with the words given back, then the chat is closed.
  await say(page, 'Call 07701234567');
  await page.getByRole('alertdialog').getByRole('button').click();
  await expect(message(page, 'Call •••')).toBeVisible();
  await sandbox.answer({ method: 'POST', path, after: true, hold: true, times: 1 });
  await say(page, 'Call me: 07701234567');
  await page.getByLabel('Message text').fill('Or write here');
  await sandbox.release();
  await expect(page.getByText('Not sent: it contains contact details.')).toBeVisible();
  await expect(page.getByLabel('Message text')).toHaveValue('Call me: 07701234567\nOr write here');
  await page.getByRole('button', { name: 'Send', exact: true }).click();
  const suspended = page.getByText('Your chat is suspended until');
  await expect(suspended).toBeVisible();
  // Also for whoever leaves the conversation and comes back.
  await page.getByTestId('conv-detail-back').click();
  await page.getByTestId('conversation-row').first().click();
  await expect(suspended).toBeVisible();
});

test('a tap beside the sheet loses nothing of a changed message, a lost answer neither', async ({
  openApp,
  workerSandbox: sandbox,
}) => {
  const chat = await chatOfBuyer(sandbox, withSeller);
  await sandbox.act(BUYER, 'POST', pathOf(chat), { content: 'Is it redy?' });
  const page = await openApp({ as: BUYER, link: link(chat) });
  const choose = (name: string) => page.getByRole('button', { name, exact: true }).last().click();
  const edit = async () => {
    await choose('Message options');
    await choose('Edit');
  };
  const text = page.getByRole('dialog').getByLabel('Message text');
  await edit();
  await text.fill('Is it ready?');
  await page.mouse.click(100, 100);
  await expect(text).toBeHidden();
  await edit();
  await expect(text).toHaveValue('Is it ready?');
  await choose('Cancel');
  await edit();
  await expect(text).toHaveValue('Is it redy?');

  await text.fill('Is it ready?');
  await sandbox.answer({ method: 'PATCH', path: '/messages/*', after: true, drop: true, times: 1 });
  await choose('Save');
  await expect(text).toBeHidden();
  await expect(message(page, 'Is it ready?')).toBeVisible();
});

test('a long talk is read back to its beginning, and the eye never loses its line', async ({
  openApp,
  workerSandbox: sandbox,
}) => {
  const chat = await chatOfBuyer(sandbox, (one) => one.message_count >= 400);
  const page = await openApp({ as: BUYER, link: link(chat), notificationsOn: true });
  await expect(message(page, '400. ')).toBeInViewport();

  const earlier = page.getByRole('button', { name: 'Load earlier messages' });
  await scrollTo(page, earlier);
  const line = message(page, '352. ');
  const place = await line.boundingBox();
  await earlier.click();
  await expect(message(page, '345. ')).toBeAttached();
  await sandbox.act(SELLER, 'POST', pathOf(chat), { content: 'Something new' });
  await expect(page.getByText('Something new')).toBeAttached();
  expect((await line.boundingBox())?.y).toBeCloseTo(place?.y ?? 0, 0);

  await page.getByTestId('conv-detail-context-link').click();
  await expect(line).toBeHidden();
  // A link leads to the same talk once more, and opens it there, too; a notification, at its news.
  await follow(page, link(chat));
  await expect(line.last()).toBeInViewport();
  const news = { link_type: 'conversation', link_id: chat.id };
  await sandbox.push(BUYER, news, 'New message', 'Something new');
  await page.getByTestId('foreground-banner').click();
  await expect(message(page, 'Something new').last()).toBeInViewport();
  await page.goBack();
  await expect(line).toBeHidden();
  await page.goBack();
  await expect(line).toBeInViewport();
  expect((await line.boundingBox())?.y).toBeCloseTo(place?.y ?? 0, 0);
});

test('a talk that was read back opens at its news', async ({ openApp, workerSandbox: sandbox }) => {
  const chat = await chatOfBuyer(sandbox, (one) => one.message_count >= 400);
  const page = await openApp({ as: BUYER, link: link(chat) });
  const readBack = async (newest: string) => {
    await expect(message(page, newest).last()).toBeInViewport();
    await page.mouse.move(195, 400);
    await expect(async () => {
      await page.mouse.wheel(0, -900);
      await expect(message(page, newest).last()).not.toBeInViewport({ timeout: 100 });
    }).toPass({ intervals: [50] });
    await scrollReported(page);
  };
  await readBack('400. ');
  await page.goBack();
  await sandbox.act(SELLER, 'POST', pathOf(chat), { content: 'Something new' });
  const row = page.getByTestId('conversation-row').filter({ hasText: 'Something new' });
  await row.click();
  await expect(row).toBeHidden();
  await readBack('Something new');

  await page.getByTestId('conv-detail-context-link').click();
  await sandbox.act(SELLER, 'POST', pathOf(chat), { content: 'Something newer' });
  await page.getByRole('button', { name: 'Contact seller' }).first().click();
  await readBack('Something newer');

  await page.getByRole('tab', { name: 'Home' }).click();
  await sandbox.act(SELLER, 'POST', pathOf(chat), { content: 'The newest' });
  await page.getByRole('tab', { name: /^Messages/ }).click();
  await expect(message(page, 'The newest').last()).toBeInViewport();
});

/** As a person does, with the wheel; a slow page hears of a long way as a single move. */
async function scrollTo(page: Page, target: Locator): Promise<void> {
  await page.mouse.move(195, 400);
  await expect(async () => {
    await page.mouse.wheel(0, -9000);
    await expect(target).toBeInViewport({ timeout: 100 });
  }).toPass({ intervals: [50] });
  // A hand rests before it presses: until then the list takes what comes in for a part of the scroll.
  await scrollReported(page);
}

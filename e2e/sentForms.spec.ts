// The server gets what was sent, the line dies under its answer, and the phone ends the app.
import type { ContractPage } from '@/core/api/contractsApi';
import type { MessagePage } from '@/core/api/messagesApi';
import { expect, follow, type Page, test, turnAway } from './app';
import { BUYER, findOrder, linkTo, SELLER } from './sampleOrders';
import type { Sandbox } from './sandbox';

const KARWAN = 'karwan_aziz@nuvel.test';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

async function sendIntoTheDark(page: Page, sandbox: Sandbox, path: string, send: string) {
  const lost = { method: 'POST', path, after: true, hold: true, drop: true, times: 1 };
  await sandbox.answer(lost);
  await page.getByRole('button', { name: send, exact: true }).last().click();
  // An app that knew of the dead line would not send at all.
  await expect.poll(() => sandbox.callsTo(`POST ${path}`)).toHaveLength(1);
  await sandbox.answer({ method: 'GET', path: '/*', drop: true });
  await sandbox.release();
  await expect(page.getByText(/^The connection dropped before an answer came/)).toBeVisible();
  await turnAway(page, true);
  await page.reload();
  await sandbox.answer({ method: 'GET', path: '/*', times: 0 });
}

async function talkOf(sandbox: Sandbox): Promise<string> {
  const { conversations } = await sandbox.act<{
    conversations: { id: string; other_user?: { username: string } }[];
  }>(KARWAN, 'GET', '/messages/conversations');
  return conversations.find((one) => one.other_user?.username === 'ali_saadi')!.id;
}

test('a milestone takes its money from the budget once, though its buyer presses again', async ({
  openApp,
  workerSandbox,
}) => {
  const { contracts } = await workerSandbox.act<ContractPage>(BUYER, 'GET', '/contracts/my');
  const { id } = contracts.find(({ title }) => /^Banners/.test(title))!;
  const link = `${workerSandbox.url}/dashboard/contracts/${id}`;
  const page = await openApp({ as: BUYER, link });
  await button(page, '＋ Add milestone').click();
  await page.getByLabel('Milestone title').fill('Story frames');
  await page.getByLabel('Amount (IQD)').fill('5000');
  const path = `/contracts/${id}/milestones`;
  await sendIntoTheDark(page, workerSandbox, path, 'Add');

  await follow(page, link);
  await button(page, '＋ Add milestone').click();
  await expect(page.getByLabel('Milestone title')).toHaveValue('Story frames');
  await button(page, 'Add').dblclick();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByText('Story frames')).toHaveCount(1);
  expect(await workerSandbox.callsTo(`POST ${path}`)).toHaveLength(1);
});

test('an offer is there once, though its seller presses again after the answer', async ({
  openApp,
  workerSandbox,
}) => {
  const id = await talkOf(workerSandbox);
  const link = `nuvel://messages/${id}`;
  const page = await openApp({ as: SELLER, link });
  const begin = async () => {
    await button(page, 'Attach and message options').click();
    await button(page, 'Send custom offer').click();
  };
  await begin();
  await page.getByRole('radio').first().click();
  await page.getByLabel(/^Price/).fill('25000');
  await page.getByLabel(/description/i).fill('The move to a faster server');
  const path = `/messages/conversations/${id}/offers`;
  await sendIntoTheDark(page, workerSandbox, path, 'Send offer');
  const talk = `/messages/conversations/${id}`;
  const { messages } = await workerSandbox.act<MessagePage>(KARWAN, 'GET', talk);
  await workerSandbox.act(KARWAN, 'POST', `/messages/offers/${messages[0]!.id}/decline`);

  await follow(page, link);
  await begin();
  await button(page, 'Send offer').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  expect(await workerSandbox.callsTo(`POST ${path}`)).toHaveLength(1);
});

test('a request to support opens one ticket, though it is sent again', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: BUYER });
  const begin = async () => {
    await button(page, 'How Nuvel works').click();
    await button(page, 'Contact support').click();
  };
  await begin();
  await page.getByLabel('Support message').fill('The file cannot be opened.');
  await sendIntoTheDark(page, workerSandbox, '/messages/support', 'Send');

  await begin();
  await button(page, 'Send').click();
  await expect(page.getByLabel('Message text')).toBeVisible();
  expect(await workerSandbox.callsTo('POST /messages/support')).toHaveLength(1);
});

test('a report goes out twice only if its writer says so', async ({ openApp, workerSandbox }) => {
  const link = 'nuvel://services/arabic-logo-identity';
  const page = await openApp({ as: BUYER, link });
  const begin = async () => {
    await page
      .getByRole('button', { name: /ptions/ })
      .first()
      .click();
    await button(page, 'Report service').click();
  };
  await begin();
  await page.getByRole('radio', { name: 'Other' }).click();
  await page.getByLabel('Details (required)').fill('Copied from another seller');
  await workerSandbox.answer({
    method: 'POST',
    path: '/reports',
    after: true,
    hold: true,
    times: 1,
  });
  await button(page, 'Submit report').click();
  await expect.poll(() => workerSandbox.callsTo('POST /reports')).toHaveLength(1);
  await page.reload();

  await follow(page, link);
  await begin();
  await expect(page.getByLabel('Details (required)')).toHaveValue('Copied from another seller');
  await button(page, 'Submit report').click();
  const question = page.getByRole('alertdialog', { name: 'Send again?' });
  await question.getByRole('button', { name: 'Back' }).click();
  expect(await workerSandbox.callsTo('POST /reports')).toHaveLength(1);
  await button(page, 'Submit report').click();
  await question.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByRole('alertdialog', { name: 'Report received' })).toBeVisible();
  expect(await workerSandbox.callsTo('POST /reports')).toHaveLength(2);
});

test('a delivery does not wait to go out again as its revision', async ({
  openApp,
  workerSandbox,
}) => {
  const order = await findOrder(
    workerSandbox,
    'in_progress',
    (one) => !one.brief_open && Date.parse(one.due_date!) > Date.now(),
  );
  const page = await openApp({ as: SELLER, link: linkTo(order) });
  await button(page, 'Submit delivery').click();
  const message = page.getByLabel('Delivery message');
  await message.fill('The shop is ready, with all products in it.');
  const path = `/services/orders/${order.id}`;
  await sendIntoTheDark(page, workerSandbox, `${path}/deliver`, 'Submit delivery');

  await workerSandbox.act(BUYER, 'POST', `${path}/revision`, { note: 'Make the type wider.' });
  await follow(page, linkTo(order));
  await button(page, 'Deliver revision').click();
  await expect(message).toHaveValue('');
});

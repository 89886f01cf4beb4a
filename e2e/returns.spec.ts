import type { Conversation } from '@/core/records/messages';
import type { Contract, Job, Proposal } from '@/core/records/projects';
import type { Service } from '@/core/records/services';
import { expect, follow, type Page, scrollReported, test, turnAway } from './app';
import { BUYER, findOrder, linkTo, SELLER } from './sampleOrders';

// Screens wait below those that are opened above them: what happened meanwhile must not be undone,
// asked for again or lost on the way back.

/** Longer than an access token lives. */
const AWAY_MS = 35 * 60_000;

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });
const sheet = (page: Page) => page.getByRole('dialog');
/** A press that no earlier click can swallow. */
const goBack = (page: Page) => button(page, 'Back').press('Enter');

test('work that was handed over elsewhere is not asked for a second time', async ({
  openApp,
  workerSandbox,
}) => {
  const order = await findOrder(
    workerSandbox,
    'in_progress',
    (one) => !one.cancellation_requested_by,
  );
  const { conversations } = await workerSandbox.act<{ conversations: Conversation[] }>(
    SELLER,
    'GET',
    '/messages/conversations',
  );
  const chat = conversations.find((one) => one.order?.id === order.id)!;
  const page = await openApp({ as: SELLER, link: linkTo(order) });
  await button(page, 'Submit delivery').click();
  await page
    .getByLabel('Delivery message')
    .fill('The shop is ready, with all of its forty products.');

  await follow(page, `nuvel://messages/${chat.id}`);
  await page.getByTestId('conv-detail-context-link').click();
  await button(page, 'Submit delivery').click();
  await expect(page.getByLabel('Delivery message')).toHaveValue(
    'The shop is ready, with all of its forty products.',
  );
  await sheet(page).getByRole('button', { name: 'Submit delivery' }).press('Enter');
  await expect(sheet(page)).toBeHidden();

  // Read only once it is seen again.
  const path = `/messages/conversations/${chat.id}`;
  await workerSandbox.act(BUYER, 'POST', path, { content: 'Got it, thank you' });
  const newest = async () =>
    (await workerSandbox.act<{ messages: { is_read: boolean }[] }>(BUYER, 'GET', path)).messages[0];
  expect((await newest())?.is_read).toBe(false);
  await goBack(page);
  await expect(page.getByText('Got it, thank you')).toBeInViewport();
  await expect.poll(async () => (await newest())?.is_read).toBe(true);

  await page.getByRole('tab', { name: /^Orders/ }).click();
  await expect(page.getByText('The buyer is reviewing the delivery.').last()).toBeVisible();
  await expect(sheet(page)).toBeHidden();
});

test('a sheet whose matter was settled while the app was away is gone on return', async ({
  openApp,
  workerSandbox,
}) => {
  const { id, ...order } = await findOrder(
    workerSandbox,
    'in_progress',
    (one) => !one.cancellation_requested_by,
  );
  const path = `/services/orders/${id}/cancellation`;
  const reason = 'We agreed on something else.';
  await workerSandbox.act(SELLER, 'POST', `${path}-request`, { reason });
  const page = await openApp({ as: SELLER, link: linkTo({ id, ...order }) });
  await button(page, 'Submit delivery').click();
  await expect(page.getByLabel('Delivery message')).toBeVisible();
  await turnAway(page, true);
  await workerSandbox.act(BUYER, 'POST', `${path}-response`, { accept: true });
  await turnAway(page, false);
  await expect(sheet(page)).toBeHidden();
  await expect(page.getByText(/^You asked to cancel and the buyer agreed/)).toBeVisible();
});

test('an editor that loads below another screen can still be left', async ({
  openApp,
  workerSandbox,
}) => {
  const services = await workerSandbox.act<Service[]>(SELLER, 'GET', '/services/my');
  const { id } = services.find(({ status }) => status === 'active')!;
  const page = await openApp({ as: SELLER });
  await expect(page.getByRole('tab', { name: /^Profile/ })).toBeVisible();
  await workerSandbox.answer({ method: 'GET', path: '/services/my', hold: true });
  await follow(page, `${workerSandbox.url}/dashboard/services/${id}/edit`);
  await expect(page.getByRole('heading', { name: 'Edit service' })).toBeVisible();
  await follow(page, `${workerSandbox.url}/dashboard/payments`);
  await expect(page.getByRole('heading', { name: 'Payments' })).toBeVisible();
  await workerSandbox.answer({ method: 'GET', path: '/services/my', times: 0 });
  await workerSandbox.release();
  await expect(page.getByLabel('Service title', { exact: true }).first()).toBeAttached();
  await goBack(page);
  await expect(page.getByRole('heading', { name: 'Edit service' })).toBeVisible();
  await goBack(page);
  await expect(page.getByRole('heading', { name: 'Edit service' })).toBeHidden();
});

test('what was added on the page above no longer waits in the field below', async ({
  openApp,
  workerSandbox,
}) => {
  const { jobs } = await workerSandbox.act<{ jobs: Job[] }>(BUYER, 'GET', '/jobs/my/posted');
  const job = jobs.find((one) => one.awaiting_payment_contract_id)!;
  const page = await openApp({ as: BUYER, link: `${workerSandbox.url}/jobs/${job.id}` });
  const field = page.getByLabel('New clarification').filter({ visible: true });
  await field.fill('The gate is green.');
  await button(page, 'Complete payment').click();
  await page.getByText(/^Project: /).click();
  await expect(field).toHaveValue('The gate is green.');
  await button(page, 'Add clarification').click();
  await expect(field).toHaveValue('');
  await goBack(page);
  await expect(page.getByText(/^Project: /)).toBeVisible();
  await goBack(page);
  await expect(page.getByText('The gate is green.').last()).toBeVisible();
  await expect(field).toHaveValue('');
});

test('a form that is opened again while it is being sent does not send a second time', async ({
  openApp,
  workerSandbox,
}) => {
  const { contracts } = await workerSandbox.act<{ contracts: Contract[] }>(
    SELLER,
    'GET',
    '/contracts/my',
  );
  const { id } = contracts.find(({ title }) => /^Banners/.test(title))!;
  const path = `/contracts/${id}/scope-changes`;
  const link = `${workerSandbox.url}/dashboard/contracts/${id}`;
  const page = await openApp({ as: SELLER, link });
  const send = sheet(page).getByRole('button', { name: 'Send proposal' });
  /** The page with the sheet is gone, and drawn anew. */
  const leaveAndReturn = async () => {
    await follow(page, `${workerSandbox.url}/dashboard/payments`);
    await expect(page.getByRole('heading', { name: 'Payments' })).toBeVisible();
    await page.getByRole('tab', { name: /^Profile/ }).click();
    await follow(page, link);
    await button(page, '＋ Propose extra work').click();
    await expect(page.getByLabel('Milestone title')).toHaveValue('Story frames');
    await expect(send).toBeDisabled();
  };
  await button(page, '＋ Propose extra work').click();
  await page.getByLabel('Milestone title').fill('Story frames');
  await page.getByLabel('Amount (IQD)').fill('40000');

  const refusal = { status: 409, body: { detail: 'غير متاح الآن / Not possible now' } };
  await workerSandbox.answer({ method: 'POST', path, hold: true, times: 1, ...refusal });
  await send.click();
  await leaveAndReturn();
  await workerSandbox.release();
  await expect(sheet(page).getByText('Not possible now')).toBeVisible();

  await workerSandbox.answer({ method: 'POST', path, hold: true, after: true, times: 1 });
  await send.press('Enter');
  await leaveAndReturn();
  await workerSandbox.release();
  await expect(sheet(page)).toBeHidden();
  await expect(page.getByText('Story frames')).toHaveCount(1);
  expect(await workerSandbox.callsTo(`POST ${path}`)).toHaveLength(2);
});

test('a page comes back where it was read', async ({ openApp, workerSandbox }) => {
  const { data } = await workerSandbox.act<{ data: Service[] }>(BUYER, 'GET', '/services');
  const [read, ...others] = data.filter((one) => !one.at_capacity).map(({ slug }) => slug);
  const page = await openApp({ link: `nuvel://services/${read}` });
  const reviews = page.getByRole('heading', { name: /^Reviews/ }).filter({ visible: true });
  const place = async () => (await reviews.boundingBox())?.y;
  await reviews.scrollIntoViewIfNeeded();
  await scrollReported(page);
  const before = await place();

  await button(page, 'Order now').click();
  await expect(page.getByText('Welcome back')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect.poll(place).toBe(before);

  for (const slug of others.slice(0, 3)) await follow(page, `nuvel://services/${slug}`);
  for (const _ of others.slice(0, 3)) await goBack(page);
  await expect.poll(place).toBe(before);
  await follow(page, `nuvel://services/${others[0]}`);
  await follow(page, `nuvel://services/${read}`);
  await expect(reviews).not.toBeInViewport();
});

test('a message that is opened while paying is read once it is seen', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: BUYER });
  const unread = async () => {
    const path = '/messages/conversations';
    type Inbox = { conversations: Conversation[] };
    const { conversations } = await workerSandbox.act<Inbox>(BUYER, 'GET', path);
    return conversations.filter((one) => one.unread_count).map(({ id }) => id);
  };
  const chat = (await unread())[0]!;
  await button(page, 'Complete payment').first().click();
  await expect(page.getByText('Secure payment')).toBeVisible();

  await follow(page, `nuvel://messages/${chat}`);
  await expect(page.getByText('Leave payment?')).toBeVisible();
  await expect(page.getByLabel('Message text')).toBeAttached();
  expect(await unread()).toContain(chat);
  await button(page, 'Leave').click();
  await expect(page.getByLabel('Message text')).toBeInViewport();
  await expect.poll(unread).not.toContain(chat);
});

test('whoever comes back after half an hour is not taken for a guest', async ({
  openApp,
  workerSandbox,
}) => {
  const { proposals } = await workerSandbox.act<{ proposals: Proposal[] }>(
    SELLER,
    'GET',
    '/proposals/my',
  );
  const { job } = proposals.find((one) => one.status === 'pending' && one.job.status === 'open')!;
  const link = `${workerSandbox.url}/jobs/${job.id}`;
  const page = await openApp({ as: SELLER, link, ownClock: true });
  const own = button(page, 'View your proposal');
  await expect(own).toBeVisible();
  // The app is at rest: nothing that it asked for before the leap in time is answered after it.
  await expect.poll(async () => (await workerSandbox.callsTo('GET /ws')).length).toBe(1);

  const read = page.waitForResponse((answer) => answer.url().endsWith(`/jobs/${job.id}`));
  await turnAway(page, true);
  await workerSandbox.advance(AWAY_MS);
  await page.clock.fastForward(AWAY_MS);
  await turnAway(page, false);
  await (await read).finished();
  await expect(own).toBeVisible();
});

import type { ServiceOrder } from '@/core/records/orders';
import { expect, type Page, scrollReported, test } from './app';
import { BUYER, findOrder, linkTo, orderNow, SELLER } from './sampleOrders';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const sheet = (page: Page) => page.getByRole('dialog');
const confirm = (page: Page, name: string) =>
  page.getByRole('alertdialog').getByRole('button', { name }).click();

test('from far down in a long list an order opens, and leads back to the same place', async ({
  openApp,
  workerSandbox,
}) => {
  await workerSandbox.set('bulk/orders', { count: 110 });
  const page = await openApp({ language: 'ar', as: BUYER });
  await page.getByRole('tab', { name: /^الطلبات/ }).click();
  const pane = page.getByTestId('pane-orders');
  const rows = pane.getByRole('button', { name: /د\.ع/ });
  await expect(rows.first()).toHaveAccessibleName(/بانتظار دفعك/);

  // Cancelled ones stand below all others, and the oldest is on the server's last page.
  const bought = await workerSandbox.act<ServiceOrder[]>(BUYER, 'GET', '/services/orders/buying');
  const oldest = bought.findLast(({ status }) => status === 'cancelled');
  const last = pane.getByText(oldest?.public_ref ?? '', { exact: true });
  await page.mouse.move(195, 400);
  await expect(async () => {
    await page.mouse.wheel(0, 3000);
    await expect(last).toBeInViewport({ timeout: 300 });
  }).toPass();
  await scrollReported(page);
  const place = await last.boundingBox();

  await last.click();
  await expect(pane.getByTestId('order-what-now')).toBeVisible();
  await button(page, 'عودة').click();
  await expect(last).toBeInViewport();
  expect(await last.boundingBox()).toEqual(place);
});

test('answers to the seller survive a stray touch and a lost line, and arrive once', async ({
  openApp,
  workerSandbox,
}) => {
  const order = await findOrder(workerSandbox, 'delivered');
  await workerSandbox.set(`orders/${order.id}`, {
    status: 'pending_requirements',
    delivered_at: null,
    requirements_submitted_at: null,
    requirement_answers: null,
  });
  await workerSandbox.set(`services/${order.service?.slug}`, {
    requirement_questions: [
      { question: 'Shop name?', type: 'text', required: true, options: [] },
      { question: 'Colour?', type: 'multiple_choice', required: false, options: ['Blue', 'Red'] },
      { question: 'Your logo?', type: 'file', required: true, options: [] },
      // With nothing to choose from it is answered in words.
      { question: 'Motto?', type: 'multiple_choice', required: false, options: [] },
    ],
  });
  const page = await openApp({ as: BUYER, link: linkTo(order) });
  await button(page, 'Submit order requirements').click();
  await page.getByRole('radio', { name: 'Blue' }).click();
  const send = sheet(page).getByRole('button', { name: 'Submit order requirements' });
  await send.click();
  await expect(page.getByText('Please answer question 1')).toBeVisible();
  await page.getByLabel('Shop name?').fill(' Rayhan ');

  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Attach file').click();
  await (await chooser).setFiles({
    name: 'logo.pdf',
    mimeType: 'application/pdf',
    buffer: Buffer.from('%PDF-1.4 logo'),
  });
  await expect(button(page, 'Remove logo.pdf')).toBeVisible();

  await page.mouse.click(195, 20);
  await expect(sheet(page)).toBeHidden();
  await button(page, 'Submit order requirements').click();
  await expect(page.getByLabel('Shop name?')).toHaveValue(' Rayhan ');

  const path = `/services/orders/${order.id}/requirements`;
  await workerSandbox.answer({ method: 'POST', path, after: true, drop: true, times: 1 });
  await send.dblclick();
  await expect(sheet(page)).toBeHidden();
  await expect(page.getByText('The seller is working on your order.')).toBeVisible();
  expect(await workerSandbox.callsTo(`POST ${path}`)).toHaveLength(1);
  expect((await orderNow(workerSandbox, order)).requirement_answers).toMatchObject([
    { question: 'Shop name?', answer: 'Rayhan' },
    { question: 'Colour?', answer: 'Blue' },
    { question: 'Your logo?', answer: '', files: [{ filename: 'logo.pdf' }] },
  ]);
});

test('an accepted delivery whose answer is lost is accepted once, and then reviewed', async ({
  openApp,
  workerSandbox,
}) => {
  const order = await findOrder(workerSandbox, 'delivered', ({ frozen_at }) => !frozen_at);
  const path = `/services/orders/${order.id}/complete`;
  await workerSandbox.answer({ method: 'POST', path, after: true, drop: true });
  const page = await openApp({ as: BUYER, link: linkTo(order) });
  await button(page, 'See the delivery').click();
  await expect(page.getByRole('heading', { name: 'Deliveries' })).toBeInViewport();
  await button(page, 'Accept delivery & release payment').click();
  await confirm(page, 'Accept delivery');
  await expect(sheet(page)).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(button(page, 'Rate the seller')).toBeVisible();
  expect(await workerSandbox.callsTo(`POST ${path}`)).toHaveLength(1);

  await button(page, 'Message seller').click();
  await expect(page.getByText(/The buyer accepted the delivery/)).toBeVisible();
  await expect(page.getByRole('link', { name: 'Review the delivery' })).toHaveCount(0);
});

test('what the other side asks for shows on an open page, and is answered there', async ({
  openApp,
  workerSandbox,
}) => {
  const order = await findOrder(
    workerSandbox,
    'in_progress',
    (one) => !one.cancellation_requested_by,
  );
  const page = await openApp({ as: BUYER, link: linkTo(order) });
  await expect(page.getByText('The seller is working on your order.')).toBeVisible();
  await expect.poll(() => workerSandbox.callsTo('GET /ws')).toHaveLength(1);
  await workerSandbox.act(SELLER, 'POST', `/services/orders/${order.id}/cancellation-request`, {
    reason: 'I fell ill and cannot finish it.',
  });
  await expect(page.getByText('I fell ill and cannot finish it.')).toBeVisible({ timeout: 5000 });

  const decline = button(page, 'Decline');
  const accept = button(page, 'Accept cancellation');
  await accept.click();
  await expect(page.getByRole('alertdialog')).toContainText('You will get the full');
  await confirm(page, 'Back');
  await expect(decline).toBeEnabled();
  await accept.click();
  await confirm(page, 'Accept');
  await expect(page.getByText('The seller asked to cancel and you agreed')).toBeVisible();

  await button(page, 'Back').click();
  await page.getByRole('tab', { name: /^Orders/ }).click();
  expect((await orderNow(workerSandbox, order)).status).toBe('cancelled');
});

test('the details of an order without questions reach its chat once', async ({
  openApp,
  workerSandbox,
}) => {
  const order = await findOrder(workerSandbox, 'in_progress', ({ brief_open }) => brief_open);
  const page = await openApp({ as: BUYER, link: linkTo(order) });
  const field = page.getByLabel('Your order details');
  await field.fill('My site is slow on phones.');
  await workerSandbox.answer({
    method: 'POST',
    path: '/messages/conversations*',
    after: true,
    drop: true,
    times: 1,
  });
  await button(page, 'Send').first().click();
  await expect(field).toBeHidden();

  const { conversation_id: id } = await workerSandbox.act<{ conversation_id: string }>(
    SELLER,
    'GET',
    `/messages/conversations/lookup-by-order?order_id=${order.id}`,
  );
  const { messages } = await workerSandbox.act<{ messages: { content: string }[] }>(
    SELLER,
    'GET',
    `/messages/conversations/${id}`,
  );
  expect(messages.filter(({ content }) => content === 'My site is slow on phones.')).toHaveLength(
    1,
  );
});

test('without a network the list stays, and comes right by itself when the line is back', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: BUYER });
  await page.getByRole('tab', { name: /^Orders/ }).click();
  const rows = page.getByTestId('pane-orders').getByRole('button', { name: /IQD/ });
  await expect(rows.first()).toBeVisible();
  await workerSandbox.down(true);
  await button(page, 'Refresh').click();
  const strip = page.getByText("Couldn't refresh your orders.");
  await expect(strip).toBeVisible();

  await rows.first().click();
  // What the list knows of the order is shown.
  await expect(page.getByText("Couldn't refresh this order.")).toBeVisible();
  await button(page, 'Back').first().click();
  await expect(rows.first()).toBeVisible();
  await workerSandbox.down(false);
  await expect(strip).toBeHidden({ timeout: 30_000 });
});

test('whoever is no party of an order does not learn that it exists', async ({
  openApp,
  workerSandbox,
}) => {
  const order = await findOrder(workerSandbox, 'delivered');
  const page = await openApp({ as: 'both@nuvel.test', link: linkTo(order) });
  await expect(page.getByText('Order not found')).toBeVisible();
});

test('staff read an order, and can do nothing with it', async ({ openApp, workerSandbox }) => {
  const order = await findOrder(workerSandbox, 'delivered');
  const page = await openApp({ as: 'agent@nuvel.test', link: linkTo(order) });
  await expect(page.getByTestId('order-what-now')).toBeVisible();
  await expect(button(page, /Accept|Submit|More options|Message (seller|buyer)/)).toHaveCount(0);
});

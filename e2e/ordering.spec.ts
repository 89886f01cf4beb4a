import { expect, type Page, scrollReported, test, turnAway } from './app';
import type { Sandbox } from './sandbox';

const LOGO = 'nuvel://services/arabic-logo-identity';
const BUYER = 'buyer@nuvel.test';
const DAY_MS = 86_400_000;

type Placed = { provider: string; addon_ids?: string[]; pay_later?: true };

const sentOrders = async (sandbox: Sandbox) =>
  (await sandbox.callsTo('POST /services/orders')).map(({ body, status }) => ({
    ...(body as Placed),
    status,
  }));

const unpaidOrders = async (sandbox: Sandbox) => {
  const orders = await sandbox.act<
    { id: string; status: string; price_paid: number; delivery_days: number; service_id: string }[]
  >(BUYER, 'GET', '/services/orders/buying');
  const { id } = await sandbox.act<{ id: string }>(BUYER, 'GET', '/services/arabic-logo-identity');
  return orders.filter(({ status, service_id }) => status === 'pending' && service_id === id);
};

const payButton = (page: Page) => page.getByRole('button', { name: /^Pay / });
const confirm = (page: Page) =>
  page.getByRole('checkbox', { name: 'This is the service I need' }).click();

test('the button says what is ordered: extras, days and a second press', async ({
  openApp,
  workerSandbox,
}) => {
  await workerSandbox.answer({ method: 'POST', path: '/services/orders', hold: true });
  const page = await openApp({ language: 'ar', link: LOGO, as: BUYER });
  await page.getByRole('button', { name: 'اطلب الآن' }).click();
  await page.getByRole('checkbox', { name: /^تسليم أسرع/ }).click();
  await page.getByRole('checkbox', { name: /^نسخة ثانية/ }).click();
  // Three days in place of five, and two more for the second version.
  await expect(page.getByText('التسليم خلال ٥ أيام', { exact: true })).toBeVisible();
  await page.getByRole('radio', { name: 'زين كاش' }).click();
  const pay = page.getByRole('button', { name: 'ادفع ١١٥٬٠٠٠ د.ع عبر زين كاش' });
  await expect(pay).toBeDisabled();
  await page.getByRole('checkbox', { name: 'هذه هي الخدمة التي أحتاجها' }).dblclick();
  await pay.dblclick();
  await page.keyboard.press('Escape');
  await expect(pay).toBeVisible();
  await expect.poll(() => sentOrders(workerSandbox)).toHaveLength(1);
  await workerSandbox.release();

  await expect(page.getByText('pay.zaincash.')).toBeVisible();
  expect(await sentOrders(workerSandbox)).toHaveLength(1);
  expect(await unpaidOrders(workerSandbox)).toMatchObject([
    { price_paid: 115_000, delivery_days: 5 },
  ]);
});

test('a paid order asks for no money, also before it has come anew', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ link: LOGO, as: BUYER });
  await page.getByRole('button', { name: 'Order now' }).click();
  await confirm(page);
  await payButton(page).click();
  await page.frameLocator('iframe').getByRole('button', { name: /^Pay/ }).click();
  const goOn = page.getByRole('button', { name: "Answer the seller's questions" });
  await expect(goOn).toBeVisible();

  await workerSandbox.answer({ method: 'GET', path: '/services/orders/*', hold: true });
  await goOn.click();
  await expect(page.getByRole('button', { name: 'Submit order requirements' })).toBeVisible();
  await workerSandbox.release();
});

test('an order whose answer is lost is the one that gets paid', async ({
  openApp,
  workerSandbox,
}) => {
  await workerSandbox.answer({
    method: 'POST',
    path: '/services/orders',
    after: true,
    drop: true,
    times: 1,
  });
  const page = await openApp({ link: LOGO, as: BUYER });
  await page.getByRole('button', { name: 'Order now' }).click();
  await confirm(page);
  await payButton(page).click();
  await expect(page.getByText('pay.qicard.')).toBeVisible();
  expect(await unpaidOrders(workerSandbox)).toHaveLength(1);
  expect(await sentOrders(workerSandbox)).toHaveLength(1);
});

/** The buyer's unpaid order of the second package, and its payment page. */
async function orderEarlier(sandbox: Sandbox) {
  const { id, packages } = await sandbox.act<{ id: string; packages: { id: string }[] }>(
    BUYER,
    'GET',
    '/services/arabic-logo-identity',
  );
  return sandbox.act<{ id: string; payment_url: string }>(BUYER, 'POST', '/services/orders', {
    service_id: id,
    package_id: packages[1]!.id,
    provider: 'zain_cash',
  });
}

const answerQuestion = async (page: Page, answer: string) => {
  const question = page.getByRole('alertdialog');
  await expect(question).toContainText('You have an unpaid order for this service');
  await expect(question).toContainText(/NVL-\w+ · 110,000 IQD with Zain Cash/);
  await question.getByRole('button', { name: answer }).click();
};

test('an earlier unpaid order is paid in place of a new one', async ({
  openApp,
  workerSandbox,
}) => {
  const earlier = await orderEarlier(workerSandbox);
  const page = await openApp({ link: LOGO, as: BUYER });
  await page.getByRole('button', { name: 'Order now' }).click();
  await confirm(page);
  await payButton(page).click();
  await answerQuestion(page, 'Complete payment');
  await expect(page.getByText('pay.qicard.')).toBeVisible();
  await expect(page.getByText(/^110,000 IQD · .NVL-\w+/)).toBeVisible();
  expect(await unpaidOrders(workerSandbox)).toMatchObject([{ id: earlier.id }]);
});

test('an earlier unpaid order makes way once its page has closed', async ({
  openApp,
  workerSandbox,
}) => {
  const earlier = await orderEarlier(workerSandbox);
  const page = await openApp({ link: LOGO, as: BUYER });
  // Opened in another window, and closed again.
  await workerSandbox.visit(earlier.payment_url);

  const replace = 'Cancel the earlier order and order again';
  await page.getByRole('button', { name: 'Order now' }).click();
  await confirm(page);
  await payButton(page).click();
  await answerQuestion(page, replace);
  await expect(page.getByRole('alertdialog')).toContainText(
    /pay again or cancel .* at \d\d:\d\d\./,
  );
  await page.getByRole('button', { name: 'OK' }).click();

  await workerSandbox.advance(16 * 60_000);
  await payButton(page).click();
  await answerQuestion(page, replace);
  await expect(page.getByText('pay.qicard.')).toBeVisible();
  expect(await unpaidOrders(workerSandbox)).toMatchObject([{ price_paid: 60_000 }]);
});

test('without a way to pay the order is saved, and lapses', async ({ openApp, workerSandbox }) => {
  await workerSandbox.set('settings/wallet', { ask: true, hold_minutes: 48 * 60 });
  const page = await openApp({ link: LOGO, as: BUYER });
  // Until it is known that there is something to ask, the way leads to the payment.
  const wallet = page.waitForResponse(/\/wallet-check$/);
  await page.getByRole('button', { name: 'Order now' }).click();
  await confirm(page);
  await (await wallet).finished();
  await payButton(page).click();
  await page.getByRole('button', { name: "No, I don't" }).click();
  await expect(page.getByText(/We keep your order unpaid for 2 days\./)).toBeVisible();
  await page.getByRole('button', { name: 'Save my order and pay later' }).click();
  const saved = page.getByRole('alertdialog');
  await expect(saved).toContainText(/Pay before \d+ \w+.* Baghdad time/);
  expect(await sentOrders(workerSandbox)).toMatchObject([{ pay_later: true, status: 200 }]);

  await workerSandbox.advance(DAY_MS);
  expect(await unpaidOrders(workerSandbox)).toHaveLength(1);
  await workerSandbox.advance(DAY_MS);
  expect(await unpaidOrders(workerSandbox)).toHaveLength(0);
});

test('methods come and go between two openings; a choice that works stays', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ link: LOGO, as: BUYER });
  const order = page.getByRole('button', { name: 'Order now' });
  const close = page.getByRole('button', { name: 'Close' });
  const chosen = page.getByRole('radiogroup', { name: 'Payment method' }).getByRole('radio', {
    checked: true,
  });
  const reopen = async (accepted: object) => {
    await close.click();
    await workerSandbox.set('settings/checkout', accepted);
    await order.click();
  };
  await order.click();
  await page.getByRole('radio', { name: 'Visa / Mastercard' }).click();
  await reopen({ zain_cash: false });
  await expect(chosen).toHaveAccessibleName('Visa / Mastercard');
  await reopen({ switch: false, qi_card: false, fib: true });
  await expect(chosen).toHaveAccessibleName('FIB');
  await confirm(page);
  await expect(payButton(page)).toHaveAccessibleName('Pay 60,000 IQD with FIB');
  await reopen({ fib: false });
  await expect(page.getByText('No payment methods are currently available')).toBeVisible();
  await expect(payButton(page)).toBeDisabled();

  await workerSandbox.answer({
    method: 'GET',
    path: '/payments/checkout-capabilities',
    status: 500,
    times: 1,
  });
  await reopen({ qi_card: true });
  await expect(page.getByText('Could not check payment methods')).toBeVisible();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(chosen).toHaveAccessibleName('Qi Card');
});

test("the price is today's, and a changed one is confirmed anew", async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ link: LOGO, as: BUYER });
  await expect(page.getByRole('button', { name: 'Order now' })).toBeVisible();
  const { packages } = await workerSandbox.act<{ packages: { price: number }[] }>(
    BUYER,
    'GET',
    '/services/arabic-logo-identity',
  );
  const raisePrices = (by: number) =>
    workerSandbox.set('services/arabic-logo-identity', {
      packages: packages.map((one) => ({ ...one, price: one.price + by })),
    });
  await raisePrices(5000);
  await workerSandbox.answer({
    method: 'GET',
    path: '/services/arabic-logo-identity',
    hold: true,
    times: 1,
  });
  await page.getByRole('button', { name: 'Order now' }).click();
  await page.getByRole('radio', { name: /110,000/ }).click();
  await confirm(page);
  await expect(payButton(page)).toBeEnabled();
  await workerSandbox.release();
  await expect(payButton(page)).toHaveAccessibleName(/^Pay 115,000 IQD/);
  await expect(payButton(page)).toBeDisabled();

  // While the app is away, and while the sheet is looked at.
  await confirm(page);
  await turnAway(page, true);
  await raisePrices(10_000);
  await turnAway(page, false);
  await expect(payButton(page)).toHaveAccessibleName(/^Pay 120,000 IQD/);
  await expect(payButton(page)).toBeDisabled();
  await confirm(page);
  await raisePrices(15_000);
  await payButton(page).click();
  await expect(page.getByText(/^This service has changed/)).toBeVisible();
  await expect(payButton(page)).toHaveAccessibleName(/^Pay 125,000 IQD/);
  expect(await sentOrders(workerSandbox)).toHaveLength(0);

  // The same for the way to pay: what was refused is not offered again.
  await confirm(page);
  await workerSandbox.set('settings/checkout', { qi_card: false });
  await payButton(page).click();
  await page.getByRole('alertdialog').getByRole('button').click();
  await expect(payButton(page)).toHaveAccessibleName('Pay 125,000 IQD with Zain Cash');
  await payButton(page).click();
  await expect(page.getByText('pay.zaincash.')).toBeVisible();
  await expect(page.getByText(/^125,000 IQD · /)).toBeVisible();
  expect(await unpaidOrders(workerSandbox)).toMatchObject([{ price_paid: 125_000 }]);
});

test('a chat that is found late leaves the order sheet alone', async ({
  openApp,
  workerSandbox,
}) => {
  const lookUp = { method: 'GET', path: '/messages/conversations/lookup-by-service' };
  await workerSandbox.answer({ ...lookUp, hold: true });
  const page = await openApp({ link: LOGO, as: BUYER });
  await page.getByRole('button', { name: 'Contact seller' }).click();
  await page.getByRole('button', { name: 'Order now' }).click();
  await confirm(page);
  await workerSandbox.release();
  const answered = async () => (await workerSandbox.callsTo(`GET ${lookUp.path}`)).at(-1)?.status;
  await expect.poll(answered).toBe(200);
  await scrollReported(page);
  await expect(page.getByRole('dialog')).toHaveCount(1);
  await expect(payButton(page)).toBeEnabled();
});

test('an order whose session ends meanwhile opens nothing, and is there after the sign-in', async ({
  openApp,
  workerSandbox,
}) => {
  await workerSandbox.answer({
    method: 'POST',
    path: '/services/orders',
    after: true,
    hold: true,
    times: 1,
  });
  const page = await openApp({ link: LOGO, as: BUYER });
  await page.getByRole('button', { name: 'Order now' }).click();
  await confirm(page);
  await payButton(page).click();
  await expect.poll(() => unpaidOrders(workerSandbox)).toHaveLength(1);
  // News makes the app ask the server, which no longer knows the session.
  await workerSandbox.frame(BUYER, { type: 'message', data: { conversation_id: 'none' } });
  await workerSandbox.session({ email: BUYER, kill: true });
  await expect(page.getByRole('button', { name: 'Sign in' }).first()).toBeVisible();
  const answered = page.waitForResponse(/\/services\/orders$/);
  await workerSandbox.release();
  await answered;
  // An alert or a payment page would be in the way.
  await page.getByLabel('Email').fill(BUYER);
  await page.getByLabel('Password', { exact: true }).fill('Baghdad-2027');
  await page.getByRole('button', { name: 'Sign in', exact: true }).click();

  await page.getByRole('button', { name: 'Order now' }).click();
  await confirm(page);
  await payButton(page).click();
  await page.getByRole('button', { name: 'Complete payment' }).click();
  await expect(page.getByText('pay.qicard.')).toBeVisible();
  expect(await unpaidOrders(workerSandbox)).toHaveLength(1);
});

test('an order whose last payment page may still be open says so where it is to be paid', async ({
  openApp,
  workerSandbox,
}) => {
  const { id, payment_url } = await orderEarlier(workerSandbox);
  await workerSandbox.visit(payment_url);
  const page = await openApp({ as: BUYER, link: `nuvel://orders/${id}` });
  const pay = page.getByRole('button', { name: 'Complete payment' });
  await pay.click();
  await expect(page.getByText(/^You can pay again or cancel the order/)).toBeInViewport({
    ratio: 1,
  });
  await expect(pay).toBeDisabled();
});

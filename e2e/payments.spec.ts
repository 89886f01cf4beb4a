import { expect, follow, lastOpened, type OpenApp, type Page, test } from './app';
import type { Sandbox } from './sandbox';

const BUYER = 'buyer@nuvel.test';
const SELLER = 'both@nuvel.test';
const SERVICE = 'arabic-logo-identity';
const OPEN_PAGE_KEY = 'nuvel:open-gateway-checkout';
const BEGUN_KEY = 'nuvel:begun-payments';
const PRICE = 60_000;

type Method = 'qi_card' | 'zain_cash' | 'switch';

/** A new unpaid order, and the phone as it is when the app has ended while its payment page was open. */
async function payingFor(sandbox: Sandbox, provider: Method) {
  const service = await sandbox.act<{ id: string; title: string; packages: { id: string }[] }>(
    BUYER,
    'GET',
    `/services/${SERVICE}`,
  );
  const order = await sandbox.act<{ id: string; payment_url: string }>(
    BUYER,
    'POST',
    '/services/orders',
    { service_id: service.id, package_id: service.packages[0]!.id, provider },
  );
  const { id: userId } = await sandbox.act<{ id: string }>(BUYER, 'GET', '/auth/me');
  const openedAt = Date.now() - 60_000;
  const record = {
    url: order.payment_url,
    openedAt,
    userId,
    meta: { amount: PRICE, label: service.title, subject: { kind: 'order', id: order.id } },
  };
  const begun = { [order.id]: { state: 'begun', owner: userId, begunAt: openedAt, at: openedAt } };
  const storage = {
    [OPEN_PAGE_KEY]: JSON.stringify(record),
    [BEGUN_KEY]: JSON.stringify(begun),
  };
  return { ...order, storage };
}

const gateway = (page: Page) => page.frameLocator('iframe');
const title = (page: Page) => page.getByRole('heading', { level: 1 });
/** At the order of a buyer who has paid, while the confirmation is on its way. */
async function payUnconfirmed(openApp: OpenApp, sandbox: Sandbox) {
  const { id, storage } = await payingFor(sandbox, 'switch');
  const page = await openApp({ as: BUYER, storage });
  await gateway(page).getByRole('button', { name: 'Paid, confirmed a minute later' }).click();
  await page.getByText('Go to my order').click();
  return { id, page };
}
/** Lets the checks run out without their waits; the page's clock must be a set one. */
const untilTitle = (page: Page, words: string) =>
  expect(async () => {
    await page.clock.fastForward(13_000);
    await expect(title(page)).toHaveText(words, { timeout: 300 });
  }).toPass();
const orderStatus = async (sandbox: Sandbox, id: string) =>
  (await sandbox.act<{ status: string }>(BUYER, 'GET', `/services/orders/${id}`)).status;

test('a payment page that comes back with a session that is over waits for its buyer', async ({
  openApp,
  workerSandbox,
}) => {
  const { storage } = await payingFor(workerSandbox, 'zain_cash');
  const page = await openApp({ as: BUYER, storage });
  const payment = page.getByRole('heading', { name: 'Secure payment' });
  await expect(payment).toBeVisible();
  await workerSandbox.session({ email: BUYER, kill: true });
  await page.reload();
  // Where the app heard of the end before its restart, it begins as a guest's.
  const email = page.getByLabel('Email');
  await expect(async () => {
    if (!(await email.isVisible())) await page.getByTestId('home-sign-in').click({ timeout: 500 });
    await expect(email).toBeVisible({ timeout: 500 });
  }).toPass();
  await expect(payment).toBeHidden();
  await email.fill(BUYER);
  await page.getByLabel('Password', { exact: true }).fill('Baghdad-2027');
  await page.getByRole('button', { name: 'Sign in', exact: true }).click();
  await expect(payment).toBeVisible();
});

test('a payment goes on after the app has ended, and is certain at its end', async ({
  openApp,
  workerSandbox,
}) => {
  const { id, storage } = await payingFor(workerSandbox, 'zain_cash');
  const page = await openApp({ language: 'ar', as: BUYER, storage });
  await expect(page.getByText(/^٦٠٬٠٠٠ د.ع · /)).toBeVisible();
  await expect(page.getByText('سيصلك الرمز على واتساب أو SMS')).toBeVisible();

  // Back goes through the page's own history before it asks to leave.
  await gateway(page).getByRole('button', { name: 'موقع غريب' }).click();
  await expect(page.getByText('تأكّد أنك في صفحة الدفع الصحيحة')).toBeVisible();
  await expect(gateway(page).getByText('العودة إلى صفحة الدفع')).toBeVisible();
  await page.goBack();
  await expect(page.getByText('pay.zaincash.')).toBeVisible();
  await expect(gateway(page).getByRole('button', { name: 'إلغاء الدفع' })).toBeVisible();
  await page.goBack();
  await expect(page.getByText('مغادرة الدفع؟')).toBeVisible();
  await page.getByRole('button', { name: 'البقاء' }).click();

  await gateway(page).getByRole('button', { name: /^ادفع/ }).click();
  await expect(page.getByRole('heading', { name: 'تم تأكيد الطلب' })).toBeVisible();
  await expect(page.getByText('٦٠٬٠٠٠ د.ع · زين كاش')).toBeVisible();
  expect(await orderStatus(workerSandbox, id)).toBe('pending_requirements');

  await page.getByRole('button', { name: 'أجب عن أسئلة البائع' }).click();
  await expect(page.getByRole('tab', { name: /^الطلبات/ })).toHaveAttribute(
    'aria-selected',
    'true',
  );
  await page.reload();
  await expect(page.getByRole('tab', { name: /^الرئيسية/ })).toBeVisible();
  await expect(page.getByText('دفع آمن')).toBeHidden();
});

test('a page in trouble says so, and the browser finishes the payment', async ({
  openApp,
  workerSandbox,
}) => {
  const { id, payment_url, storage } = await payingFor(workerSandbox, 'switch');
  const page = await openApp({ as: BUYER, storage });
  const trouble = (name: string) => gateway(page).getByRole('button', { name });
  // A browser has no other apps.
  if (test.info().project.name === 'phone') {
    await trouble("Another app's address").click();
    await expect.poll(() => lastOpened(page)).toBe('bankapp://confirm');
  }
  const { pathname } = new URL(payment_url);
  const loads = async () =>
    (await workerSandbox.log()).filter(({ path }) => path === pathname).length;
  await expect(trouble('The page crashes')).toBeVisible();
  const loadsBefore = await loads();
  await trouble('The page crashes').click();
  await expect.poll(loads, 'the page comes back by itself').toBe(loadsBefore + 1);

  const troubles = [
    ['An insecure address (http)', 'Page not secure'],
    ['Server error (503)', "Couldn't load the payment page"],
    ['No answer', "Couldn't load the payment page"],
  ] as const;
  for (const [name, words] of troubles) {
    const alert = page.getByRole('alert').filter({ hasText: words });
    // For a moment the browser hands a press on a frame with a new page to the page around it.
    await expect(async () => {
      if (!(await alert.isVisible())) await trouble(name).click({ timeout: 1000 });
      await expect(alert).toBeVisible({ timeout: 4000 });
    }).toPass();
    if (name !== 'No answer') await page.getByRole('button', { name: 'Try again' }).click();
  }

  await page.getByRole('button', { name: 'Open in browser' }).click();
  await expect.poll(() => lastOpened(page)).toBe(payment_url);
  await expect(page.getByText('Secure payment')).toBeHidden();
  await workerSandbox.visit(`${payment_url}?ending=paid`, 'POST');
  expect(await orderStatus(workerSandbox, id)).toBe('pending_requirements');
});

test('a result from another app ends the page, and waits for the sign-in that it needs', async ({
  openApp,
  workerSandbox,
}) => {
  const { id, storage } = await payingFor(workerSandbox, 'zain_cash');
  const page = await openApp({ as: BUYER, storage, ownClock: true });
  await expect(page.getByText('Secure payment')).toBeVisible();
  const link = `nuvel://payment/result?status=cancel&order=service-order-${id}`;
  await follow(page, link);
  await expect(page.getByText('Secure payment')).toBeHidden();
  await untilTitle(page, "Payment didn't go through");
  await expect(page.getByText('The payment was cancelled on the Zain Cash page.')).toBeVisible();

  await workerSandbox.session({ email: BUYER, kill: true });
  await page.reload();
  await follow(page, link);
  await expect(page.getByText('Sign in to your account so we can check')).toBeVisible();
  await page.getByRole('button', { name: 'Sign in' }).click();
  await page.getByLabel('Email').fill(BUYER);
  await page.getByLabel('Password', { exact: true }).fill('Baghdad-2027');
  await page.getByRole('button', { name: 'Sign in', exact: true }).click();
  await expect(page.getByRole('heading', { name: 'Verifying payment…' })).toBeVisible();
});

test("a payment's result is its buyer's, though the order is its seller's too", async ({
  openApp,
  workerSandbox,
}) => {
  const orders = await workerSandbox.act<{ id: string; status: string }[]>(
    SELLER,
    'GET',
    '/services/orders/selling',
  );
  const { id } = orders.find(({ status }) => status === 'in_progress')!;
  const link = `nuvel://payment/result?status=success&order=service-order-${id}`;
  const page = await openApp({ as: SELLER, link, ownClock: true });
  await untilTitle(page, 'Could not confirm payment');
});

test('a payment that is booked late is found by another check', async ({
  openApp,
  workerSandbox,
}) => {
  const { storage } = await payingFor(workerSandbox, 'switch');
  const page = await openApp({ as: BUYER, storage, ownClock: true });
  await gateway(page).getByRole('button', { name: 'Paid, confirmed a minute later' }).click();
  const verifying = page.getByRole('heading', { name: 'Verifying payment…' });
  await expect(verifying).toBeVisible();
  // The phone may end the app while the buyer waits.
  await page.reload();
  await expect(verifying).toBeVisible();
  await untilTitle(page, 'Could not confirm payment');
  await expect(page.getByText("Don't pay again", { exact: false })).toBeVisible();

  await workerSandbox.advance(60_000);
  const outcome = { method: 'GET', path: '/payments/outcome/*', after: true, hold: true, times: 1 };
  await workerSandbox.answer(outcome);
  await page.getByRole('button', { name: 'Check again' }).click();
  await expect(title(page)).toHaveText('Order confirmed');
  const next = page.getByRole('button', {
    name: /^(Open my order|Answer the seller's questions)$/,
  });
  const place = await next.boundingBox();
  await workerSandbox.release();
  // The way in which it was paid comes with the receipt, and moves nothing under the finger.
  await expect(page.getByText('· Visa')).toBeVisible();
  expect(await next.boundingBox()).toEqual(place);
  const events = await workerSandbox.callsTo('POST /payments/checkout-events');
  expect(events.map(({ body }) => body)).toMatchObject([
    { step: 'returned_from_gateway' },
    // Told anew by the app that was started again.
    { step: 'returned_from_gateway' },
    { step: 'result_shown', outcome: 'pending', meta: { gw: 'card' } },
  ]);
});

test('who has paid is not asked again while the confirmation is on its way', async ({
  openApp,
  workerSandbox,
}) => {
  const { id, page } = await payUnconfirmed(openApp, workerSandbox);
  const card = page.getByTestId('order-what-now');
  const pay = page.getByRole('button', { name: 'Complete payment' });
  await expect(card).toContainText('Confirming your payment');
  await expect(pay).toBeHidden();

  // It outlives the app; who hasn't paid after all may do so.
  await page.reload();
  await follow(page, `nuvel://orders/${id}`);
  await expect(card).toContainText('Confirming your payment');
  await page.getByText("I haven't paid yet").click();
  await page.getByRole('button', { name: "I haven't paid, go on" }).click();
  await expect(gateway(page).getByRole('button', { name: /^Pay/ })).toBeVisible();
  await page.getByRole('button', { name: 'Close payment' }).click();
  await page.getByRole('button', { name: 'Leave' }).click();

  await pay.click();
  await page.getByRole('button', { name: "I paid, I'll wait" }).click();
  await expect(card).toContainText('Confirming your payment');
  expect(await workerSandbox.callsTo(`POST /services/orders/${id}/payment-url`)).toHaveLength(1);
});

test('who has paid is asked before a dying line leads them to pay the same order again', async ({
  openApp,
  workerSandbox,
}) => {
  const { id, page } = await payUnconfirmed(openApp, workerSandbox);
  await follow(page, `nuvel://services/${SERVICE}`);
  await page.getByRole('button', { name: 'Order now' }).click();
  await page.getByRole('checkbox', { name: 'This is the service I need' }).click();
  await workerSandbox.answer({ method: 'POST', path: '/services/orders', drop: true, times: 1 });
  await page.getByRole('button', { name: /^Pay / }).click();
  await page.getByRole('button', { name: "I paid, I'll wait" }).click();
  await expect(page.getByTestId('order-what-now')).toContainText('Confirming your payment');
  expect(await workerSandbox.callsTo(`POST /services/orders/${id}/payment-url`)).toHaveLength(0);
});

test('an order that was paid elsewhere is not called off as unpaid', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: BUYER });
  const { id, payment_url } = await payingFor(workerSandbox, 'switch');
  await follow(page, `nuvel://orders/${id}`);
  await page.getByRole('button', { name: 'Complete payment' }).click();
  await expect(gateway(page).getByRole('button', { name: /^Pay/ })).toBeVisible();
  await page.getByRole('button', { name: 'Close payment' }).click();
  await page.getByRole('button', { name: 'Leave' }).click();
  await page.getByTestId('order-detail-more-options').click();
  const cancel = page.getByRole('button', { name: /^Cancel order/ });
  await expect(cancel).toBeVisible();
  // The page itself doesn't hear of it before the press.
  const read = { method: 'GET', path: `/services/orders/${id}` };
  await workerSandbox.answer({ ...read, hold: true });
  await workerSandbox.visit(`${payment_url}?ending=paid`, 'POST');
  await cancel.click();
  await workerSandbox.answer({ ...read, times: 0 });
  await workerSandbox.release();
  await page.getByRole('button', { name: 'Submit order requirements' }).click();
  await expect(page.getByRole('alertdialog')).toBeHidden();
  expect(await workerSandbox.callsTo(`POST /services/orders/${id}/cancel-pending`)).toEqual([]);
});

test('the wallet takes over a Qi Card payment, or its card page does', async ({
  openInBrowser,
  workerSandbox,
}) => {
  const page = await openInBrowser({
    as: BUYER,
    link: `nuvel://services/${SERVICE}`,
    device: { walletApp: true },
  });
  await page.getByRole('button', { name: 'Order now' }).click();
  await page.getByRole('checkbox', { name: 'This is the service I need' }).click();
  await page.getByRole('button', { name: /^Pay / }).click();
  await page.getByRole('button', { name: 'SuperQi app' }).click();
  await page.getByRole('button', { name: 'The wallet does not start' }).click();
  await expect(page.getByText('pay.qicard.')).toBeVisible();
  expect(await workerSandbox.callsTo('POST /services/orders')).toHaveLength(1);
});

import type { Page as BrowserPage } from '@playwright/test';
import { expect, type Page, scrollReported, stored, test } from './app';
import type { Sandbox } from './sandbox';

const BUYER = 'buyer@nuvel.test';
const SELLER = 'seller@nuvel.test';
const ORDERS_BOUGHT = '/services/orders/buying';
const ORDERS_SOLD = '/services/orders/selling';
const NEWCOMER = 'fresh@nuvel.test';

const tab = (page: Page, name: string) => page.getByRole('tab', { name: new RegExp(`^${name}`) });

/** The page is looked at again, as after a while on another tab. */
async function comeBack(page: Page, away: string, home: string): Promise<void> {
  await tab(page, away).click();
  await tab(page, home).click();
}

async function owe(sandbox: Sandbox, email: string, refunds: Record<string, number>) {
  const { id: user_id } = await sandbox.act<{ id: string }>(email, 'GET', '/auth/me');
  for (const [id, amount] of Object.entries(refunds)) {
    const patch = { user_id, amount, state: 'open', destination: null };
    await sandbox.set(`refund_details/${id}`, patch);
  }
  await sandbox.set('notifications/owed', {
    user_id,
    type: 'payment_received',
    title: 'لك مبلغ مستردّ',
    message: 'أخبرنا أين نرسله',
    is_read: false,
    created_at: new Date().toISOString(),
    link_type: 'refund_details',
    link_id: 'r1',
  });
}

/** How much of the page has moved so far without a touch, as the browser counts it. */
const watchMoves = (page: BrowserPage) =>
  page.addInitScript(() => {
    const moves: PerformanceEntry[] = [];
    const observer = new PerformanceObserver((list) => moves.push(...list.getEntries()));
    observer.observe({ type: 'layout-shift', buffered: true });
    Object.assign(window, { movesSoFar: () => [...moves, ...observer.takeRecords()] });
  });
const moved = (page: BrowserPage) =>
  page.evaluate(() => {
    const { movesSoFar } = window as unknown as { movesSoFar(): { value: number }[] };
    return movesSoFar().reduce((sum, { value }) => sum + value, 0);
  });

for (const { who, as, first } of [
  { who: 'buyer', as: BUYER, first: 'home-unpaid' },
  { who: 'seller', as: SELLER, first: 'home-active-orders' },
]) {
  test(`a ${who}'s very first home page stands still while its cards arrive`, async ({
    openInBrowser,
    workerSandbox,
  }) => {
    const late = { method: 'GET', path: '/users/me/home-summary', hold: true };
    await workerSandbox.answer({ ...late, times: 1 });
    const page = await openInBrowser({ as, prepare: watchMoves });
    await expect.poll(() => workerSandbox.callsTo('GET /users/me/home-summary')).toHaveLength(1);
    await expect(page.getByRole('button', { name: 'How Nuvel works' })).toBeVisible();
    await workerSandbox.release();

    // All of it: a card that still opens pushes the others.
    await expect(page.getByTestId(first)).toBeInViewport({ ratio: 1 });
    await expect(page.getByRole('heading', { name: /^Hi, / })).toBeVisible();
    expect(await moved(page)).toBeLessThan(0.1);
  });
}

test('what is owed comes with the first home page after signing in, not later', async ({
  openInBrowser,
  workerSandbox,
}) => {
  await owe(workerSandbox, BUYER, { r1: 45_000 });
  const page = await openInBrowser({ prepare: watchMoves });
  // For longer than background requests wait while the app starts.
  await expect.poll(() => workerSandbox.callsTo('GET /system/announcement')).toHaveLength(1);
  await page.getByRole('button', { name: 'Sign in' }).click();
  await page.getByLabel('Email').fill(BUYER);
  await page.getByLabel('Password', { exact: true }).fill('Baghdad-2027');
  const before = await moved(page);
  await page.getByLabel('Password', { exact: true }).press('Enter');
  await expect(page.getByTestId('home-refund')).toBeInViewport({ ratio: 1 });
  await expect(page.getByTestId('held-back')).toHaveCount(0);
  expect((await moved(page)) - before).toBeLessThan(0.1);
});

test('the page slides aside for a refund that is new, which comes late', async ({
  openInBrowser,
  workerSandbox,
}) => {
  const page = await openInBrowser({ as: BUYER, prepare: watchMoves });
  const rooms = () => stored(page).then((all) => all['nuvel.home-rooms.v1']);
  await expect.poll(rooms).toContain('unpaid');
  await owe(workerSandbox, BUYER, { r1: 45_000 });
  const late = { method: 'GET', path: '/payments/refund-details/pending', hold: true };
  await workerSandbox.answer({ ...late, times: 1 });
  const before = (await workerSandbox.log()).at(-1)?.number;
  await page.reload();
  await expect(page.getByTestId('home-unpaid')).toBeInViewport();
  await expect.poll(() => workerSandbox.callsTo(`GET ${late.path}`, before)).toHaveLength(1);
  await expect(page.getByTestId('home-refund')).toBeHidden();
  await workerSandbox.release();
  await expect(page.getByTestId('home-refund')).toBeInViewport({ ratio: 1 });
  expect(await moved(page)).toBeLessThan(0.05);
});

for (const { who, as, late, read, wheel, comes } of [
  {
    who: 'buyer',
    as: BUYER,
    late: ['/users/me/home-summary'],
    read: 'Featured services',
    wheel: 350,
    comes: ['home-unpaid'],
  },
  {
    who: 'buyer far down',
    as: BUYER,
    late: ['/users/me/home-summary', ORDERS_BOUGHT],
    read: 'New on Nuvel',
    wheel: 3000,
    comes: ['home-unpaid', 'home-active-orders'],
  },
  {
    who: 'seller',
    as: SELLER,
    late: ['/users/me/home-summary', ORDERS_SOLD],
    read: 'Browse projects',
    wheel: 3000,
    comes: ['home-active-orders', 'home-needs-edits'],
  },
]) {
  test(`a ${who} who reads on keeps their place when cards come late`, async ({
    openApp,
    workerSandbox,
  }) => {
    for (const path of late) await workerSandbox.answer({ method: 'GET', path, hold: true });
    const page = await openApp({ as });
    await page.setViewportSize({ width: 360, height: 480 });
    const outline = page.getByTestId('held-back');
    await expect(outline.first()).toBeAttached();
    await expect(outline).toHaveCount(0);
    await page.mouse.move(200, 300);
    await page.mouse.wheel(0, wheel);
    await scrollReported(page);
    const line = page.getByText(read, { exact: true });
    const place = await line.boundingBox();

    await workerSandbox.release();
    for (const card of comes) await expect(page.getByTestId(card)).toBeAttached();
    await scrollReported(page);
    expect((await line.boundingBox())?.y).toBeCloseTo(place?.y ?? 0, -1);
  });
}

test('room that is kept for late cards does not keep the page empty', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: SELLER });
  await expect.poll(async () => (await stored(page))['nuvel.home-rooms.v1']).toContain('balance');
  for (const path of ['/users/me/home-summary', ORDERS_SOLD, '/payments/summary']) {
    await workerSandbox.answer({ method: 'GET', path, hold: true });
  }
  await page.reload();
  const next = page.getByRole('button', { name: 'Manage my services' });
  await expect(next).toBeInViewport();
  await workerSandbox.release();
  await expect(page.getByTestId('home-active-orders')).toBeAttached();
});

test('the page of the other side begins at its top', async ({ openApp }) => {
  const page = await openApp({ as: 'both@nuvel.test' });
  await expect(page.getByTestId('home-balance')).toBeVisible();
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, 3000);
  await scrollReported(page);
  const bell = page.getByTestId('home-notifications');
  await expect(bell).not.toBeInViewport();
  await tab(page, 'Profile').click();
  await page.getByRole('tab', { name: 'Buying' }).click();
  await tab(page, 'Home').click();
  await expect(bell).toBeInViewport();
});

test('a home page stands still when its categories do not come', async ({
  openInBrowser,
  workerSandbox,
}) => {
  const late = { method: 'GET', path: '/services/categories', delay_ms: 300 };
  await workerSandbox.answer({ ...late, status: 500 });
  const page = await openInBrowser({ prepare: watchMoves });
  await expect(page.getByText('Browse by category')).toBeHidden();
  await expect(page.getByRole('heading', { name: 'Featured services' })).toBeInViewport();
  await expect(page.getByTestId('held-back')).toHaveCount(0);
  expect(await moved(page)).toBeLessThan(0.05);
});

test('an unpaid order is paid from the home page the way it names, and never asked for again', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ language: 'ar', as: BUYER });
  const card = page.getByTestId('home-unpaid');
  await expect(card.getByRole('heading')).toHaveText('طلبات بانتظار دفعك');
  const pay = card.getByRole('button', { name: 'أكمل الدفع' });
  await expect(card.getByText(/١٣٠٬٠٠٠\sد.ع عبر زين كاش$/)).toBeVisible();
  await pay.first().dblclick();

  await expect(page.getByText('pay.zaincash.')).toBeVisible();
  const asked = (await workerSandbox.log()).filter(({ path }) => path.endsWith('/payment-url'));
  expect(asked.map(({ body }) => body)).toEqual([{ provider: 'zain_cash', mobile: true }]);
  await page.frameLocator('iframe').getByRole('button', { name: /^ادفع/ }).click();
  await expect(page.getByRole('heading', { name: 'تم تأكيد الطلب' })).toBeVisible();
  await page.getByRole('button', { name: 'افتح طلبي' }).click();
  await tab(page, 'الرئيسية').click();
  await expect(card.getByRole('heading')).toHaveText('طلب بانتظار دفعك');
  await expect(pay).toHaveCount(1);

  // The other one is paid in another window, seconds after the app has asked.
  const orders = await workerSandbox.act<{ id: string; status: string; can_pay: boolean }[]>(
    BUYER,
    'GET',
    '/services/orders/buying',
  );
  const other = orders.find(({ status, can_pay }) => status === 'pending' && can_pay)!;
  await workerSandbox.set(`orders/${other.id}`, { status: 'in_progress', can_pay: false });
  await comeBack(page, 'تصفّح', 'الرئيسية');
  await expect(card).toBeHidden();
});

test('money that is owed is asked about once, one refund after the other', async ({
  openApp,
  workerSandbox,
}) => {
  await owe(workerSandbox, BUYER, { r1: 45_000, r2: 20_000 });
  const page = await openApp({
    language: 'ar',
    as: BUYER,
    notificationsOn: true,
  });
  const banner = page.getByTestId('home-refund');
  await expect(banner).toContainText('٤٥٬٠٠٠ د.ع');
  await banner.getByRole('button', { name: 'أرسل الرقم' }).click();
  const sheet = page.getByRole('dialog', { name: 'أرسل الرقم' });
  await sheet.getByLabel(/رقم محفظة/).fill('٠٧٧٠١٢٣٤٥٦٧');

  // News come in between: they can be read, and what was typed is there afterwards.
  await workerSandbox.push(BUYER, { link_type: 'job', link_id: 'j1' }, 'مشروع يناسبك');
  await page.getByTestId('foreground-banner').click();
  await expect(sheet).toBeHidden();
  await page.goBack();
  await expect(sheet.getByLabel(/رقم محفظة/)).toHaveValue('٠٧٧٠١٢٣٤٥٦٧');
  await workerSandbox.push(
    BUYER,
    { type: 'new_message', link_type: 'conversation', link_id: 'c1' },
    'رسالة جديدة',
    'متى تبدأ؟',
  );
  await page.getByTestId('foreground-banner').click();
  await expect(tab(page, 'الرسائل')).toHaveAttribute('aria-selected', 'true');
  await tab(page, 'الرئيسية').click();
  await expect(sheet.getByLabel(/رقم محفظة/)).toHaveValue('٠٧٧٠١٢٣٤٥٦٧');

  await sheet.getByLabel(/^اسم صاحب الحساب/).fill('سارة الجبوري');
  await sheet.getByRole('button', { name: 'إرسال الرقم' }).click();
  await expect(sheet.getByText(/^وصلنا رقمك/)).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(banner).toContainText('٢٠٬٠٠٠ د.ع');

  const before = (await workerSandbox.log()).at(-1)?.number;
  await page.getByRole('button', { name: /^الإشعارات/ }).click();
  await expect(page.getByRole('button', { name: /لك مبلغ مستردّ/ })).toBeVisible();
  await expect
    .poll(() => workerSandbox.callsTo('GET /payments/refund-details/r1', before))
    .toHaveLength(1);
  await expect(page.getByRole('dialog')).toBeHidden();
});

test('a refund goes to whom it was corrected to after the answer was lost', async ({
  openApp,
  workerSandbox,
}) => {
  await owe(workerSandbox, BUYER, { r1: 45_000 });
  const page = await openApp({ as: BUYER });
  await page.getByRole('button', { name: 'Send the number' }).click();
  const number = page.getByLabel(/^SuperQi wallet/);
  const holder = page.getByLabel(/^Account holder/);
  const send = page.getByRole('button', { name: 'Send number' });
  await number.fill('07701234567');
  await holder.fill('Sara');
  const path = '/payments/refund-details/r1';
  await workerSandbox.answer({ method: 'POST', path, after: true, drop: true, times: 2 });
  await send.click();
  await expect(page.getByText(/this may have gone through/)).toBeVisible();
  await holder.fill('Sara Karim');

  // Left and found again, the server has a number, but not yet the right name.
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: /^Notifications/ }).click();
  const owed = page.getByRole('button', { name: /لك مبلغ مستردّ/ });
  await owed.click();
  await expect(holder).toHaveValue('Sara Karim');
  await workerSandbox.answer({ method: 'POST', path, hold: true, times: 1 });
  await send.click();
  await expect.poll(() => workerSandbox.callsTo(`POST ${path}`)).toHaveLength(3);
  await expect(number).not.toBeEditable();
  await page.keyboard.press('Escape');
  await owed.click();
  await expect(send).toBeDisabled();
  await workerSandbox.release();
  await expect(page.getByText(/^We have your number/)).toBeVisible();
  expect(await workerSandbox.act<object>(BUYER, 'GET', path)).toMatchObject({
    destination: '07701234567',
    holder_name: 'Sara Karim',
  });
});

test('a new seller is led to the first service, and no further once there is one', async ({
  openApp,
  workerSandbox,
}) => {
  await workerSandbox.set(`users/${NEWCOMER}`, { signup_intent: 'sell' });
  const page = await openApp({ as: NEWCOMER });
  const steps = page.getByRole('heading', { name: 'Three steps to your first order' });
  await expect(steps).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Nothing needs you right now' })).toBeHidden();
  await expect(page.getByRole('button', { name: 'Add your first service' })).toBeVisible();
  const lacking = page.getByText('Add a portfolio item or add a service');
  await expect(lacking).toBeVisible();

  const { id } = await workerSandbox.act<{ id: string }>(NEWCOMER, 'GET', '/auth/me');
  await workerSandbox.set('services/my-first-logo', {
    freelancer_id: id,
    title: 'My first logo',
    status: 'draft',
  });
  // The summary of the last seconds still serves: a pull asks the server itself.
  await page.getByRole('button', { name: 'Refresh' }).click();
  await expect(steps).toBeHidden();
  await expect(page.getByRole('button', { name: 'Manage my services' })).toBeVisible();
  await expect(lacking).toBeHidden();
  await expect(page.getByTestId('home-draft')).toContainText('“My first logo”');
  await expect(page.getByRole('heading', { name: 'Nothing needs you right now' })).toBeHidden();
});

test('the seller sees the work, the edits and the money, and the buyer in the same person sees each once', async ({
  openApp,
}) => {
  const page = await openApp({ as: 'both@nuvel.test' });
  const balance = page.getByTestId('home-balance');
  await expect(page.getByRole('heading', { name: 'Orders to deliver' })).toBeVisible();
  await expect(balance).toContainText('Withdrawal is not available right now');

  await tab(page, 'Profile').click();
  await page.getByRole('tab', { name: 'Buying' }).click();
  await tab(page, 'Home').click();
  await expect(page.getByTestId('home-search')).toBeVisible();
  await expect(balance).toBeHidden();
  const unpaid = page.getByTestId('home-unpaid').getByText(/^.?NVL-/);
  const reference = /NVL-\w+/.exec((await unpaid.first().textContent()) ?? '')![0];
  await expect(page.getByTestId('home-active-orders')).toBeVisible();
  await expect(page.getByTestId('pane-home').getByText(reference)).toHaveCount(1);
});

test('the work that is late stands first among the orders to deliver', async ({
  openApp,
  workerSandbox,
}) => {
  const sold = await workerSandbox.act<{ id: string; status: string }[]>(
    SELLER,
    'GET',
    ORDERS_SOLD,
  );
  const late = sold.filter(({ status }) => status === 'in_progress').at(-1)!;
  await workerSandbox.set(`orders/${late.id}`, { due_date: '2026-03-09T10:00:00Z' });
  const page = await openApp({ as: SELLER });
  const first = page
    .getByTestId('home-active-orders')
    .getByText(/^(Late since|Due) /)
    .first();
  await expect(first).toHaveText('Late since 9 March');
  await first.click();
  await expect(page.getByTestId('order-what-now')).toBeVisible();
  await tab(page, 'Home').click();
  await page.getByRole('link', { name: 'View all orders' }).click();
  await expect(
    page
      .getByTestId('pane-orders')
      .getByText(/^(Late since|Due) /)
      .first(),
  ).toHaveText('Late since 9 March');
});

test('a guest is asked for nothing that needs a session', async ({ openApp, workerSandbox }) => {
  const page = await openApp();
  await expect(page.getByRole('heading', { name: 'Welcome to Nuvel' })).toBeVisible();
  await expect.poll(() => workerSandbox.callsTo('GET /system/announcement')).toHaveLength(1);
  const refused = (await workerSandbox.log()).filter(({ status }) => status === 401);
  expect(refused.map(({ path }) => path)).toEqual([]);
});

test('a return to the home page asks for each thing once', async ({ openApp, workerSandbox }) => {
  const page = await openApp({ as: BUYER });
  // The last thing that a start asks for.
  await expect.poll(() => workerSandbox.callsTo('GET /messages/unread-count')).toHaveLength(1);
  const openNews = async (visits: number) => {
    await page.getByRole('button', { name: /^Notifications/ }).click();
    await expect.poll(() => workerSandbox.callsTo('GET /notifications')).toHaveLength(visits);
  };
  await openNews(1);
  const before = (await workerSandbox.log()).at(-1)?.number;
  await page.goBack();
  const orders = () => workerSandbox.callsTo('GET /services/orders/buying', before);
  await expect.poll(orders).not.toHaveLength(0);
  // A second time would be a moment later.
  await openNews(2);
  const asked = (await workerSandbox.log(before)).map(
    ({ method, path, query }) => `${method} ${path} ${JSON.stringify(query)}`,
  );
  expect(asked.filter((call, place) => asked.indexOf(call) < place)).toEqual([]);
});

import type { PaymentSummary, PayoutAccount } from '@/core/records/money';
import { expect, follow, type Page, scrollReported, test, turnAway } from './app';
import { SELLER } from './sampleOrders';
import type { Sandbox } from './sandbox';

const DAY_MS = 86_400_000;

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const inAlert = (page: Page, name: string) =>
  page.getByRole('alertdialog').getByRole('button', { name, exact: true });
const selling = { 'nuvel.active_mode': 'freelancer' };

const accountsOf = (sandbox: Sandbox) =>
  sandbox.act<PayoutAccount[]>(SELLER, 'GET', '/payments/accounts');
const balanceOf = async (sandbox: Sandbox) =>
  (await sandbox.act<PaymentSummary>(SELLER, 'GET', '/payments/summary')).available_balance!;

/** Whether a field's first group stands left of its last one: no element tells where its letters are. */
function isReadFromLeft({ value }: HTMLInputElement): boolean {
  const copy = document.createElement('div');
  copy.dir = 'ltr';
  copy.style.position = 'absolute';
  const text = copy.appendChild(document.createTextNode(value));
  document.body.append(copy);
  const leftOf = (place: number) => {
    const letter = document.createRange();
    letter.setStart(text, place);
    letter.setEnd(text, place + 1);
    return letter.getBoundingClientRect().left;
  };
  const [first, last] = [leftOf(0), leftOf(value.length - 1)];
  copy.remove();
  return first < last;
}

/** The person is in another app meanwhile. */
async function awayFor(page: Page, ms: number, visit: () => Promise<unknown>): Promise<void> {
  await page.clock.install();
  await turnAway(page, true);
  await visit();
  await page.clock.fastForward(ms);
  await turnAway(page, false);
}

test('a first withdrawal, from the account to the transfer', async ({ openApp, workerSandbox }) => {
  const [account] = await accountsOf(workerSandbox);
  await workerSandbox.set(`payout_accounts/${account!.id}`, { user_id: 'nobody' });
  const page = await openApp({
    language: 'ar',
    as: SELLER,
    storage: selling,
    link: `${workerSandbox.url}/dashboard/payments`,
  });
  await button(page, 'إضافة حساب استلام').click();
  const save = button(page, 'حفظ');
  await page.getByRole('radio', { name: /برقم الحساب/ }).click();
  const number = page.getByLabel('رقم حساب كي كارد', { exact: true });
  await number.fill('٥٢٧٤ ٩١٠٠ ١٢٣٤ ٥٦٧٨');
  await expect(page.getByText(/يبدو أن هذا رقم البطاقة/)).toBeVisible();
  await number.fill('٧٧٠٠ ١٢٣٤ ٥٦');
  const phone = page.getByLabel('رقم هاتف كي كارد');
  await phone.fill('٠٧٧٠');
  await expect(page.getByText(/^رقم غير صحيح/)).toBeVisible();
  await phone.fill('٠٧٧٠١٢٣٤٥٦٧');
  await page.getByLabel('اسم صاحب الحساب').fill('سارة كريم');
  await expect(save).toBeDisabled();
  await page.getByRole('radio', { name: 'زوج أو زوجة' }).click();
  await save.click();
  await expect(page.getByRole('alertdialog')).toContainText('٧٧٠٠ ١٢٣٤ ٥٦');
  await inAlert(page, 'حفظ').click();
  await expect(page.getByText('تم حفظ حساب كي كارد')).toBeVisible();
  await expect(page.getByText('قيد المراجعة')).toBeVisible();
  expect((await accountsOf(workerSandbox))[0]).toMatchObject({
    qi_card_account_number: '7700123456',
    qi_card_phone: '+9647701234567',
    holder_relationship: 'spouse',
  });
  // Whoever has done their part is not asked for it again.
  await page.getByRole('tab', { name: /^الرئيسية/ }).click();
  await expect(page.getByTestId('home-balance')).toContainText('والسبب في صفحة الأرباح');
  await page.getByRole('tab', { name: /^حسابي/ }).click();

  await workerSandbox.advance(DAY_MS);
  await button(page, 'عودة').click();
  await page.getByLabel('المبلغ (د.ع)').fill('٢٠٠٠٠');
  await button(page, 'سحب الأرباح').click();
  await inAlert(page, 'سحب الأرباح').click();
  await expect(page.getByRole('alertdialog')).toContainText('تم استلام طلب السحب');
  await page.getByRole('alertdialog').getByRole('button').click();
  await workerSandbox.advance(2 * DAY_MS);
  await button(page, 'تحديث').click();
  await expect(page.getByText(/إلى حساب ينتهي بـ .*3456.* · رقم التحويل/)).toBeVisible();
});

test('an account number reads from the left in an Arabic form', async ({
  openInBrowser,
  workerSandbox,
}) => {
  const [account] = await accountsOf(workerSandbox);
  await workerSandbox.set(`payout_accounts/${account!.id}`, { user_id: 'nobody' });
  const link = `${workerSandbox.url}/dashboard/payments`;
  const page = await openInBrowser({ language: 'ar', as: SELLER, storage: selling, link });
  await button(page, 'إضافة حساب استلام').click();
  await page.getByRole('radio', { name: /برقم الحساب/ }).click();
  const number = page.getByLabel('رقم حساب كي كارد', { exact: true });
  await number.fill('٧٧٠٠ ١٢٣٤ ٥٦');
  expect(await number.evaluate(isReadFromLeft)).toBe(true);
});

test('saved details change by the link in the mail alone, and then wait', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({
    as: SELLER,
    storage: selling,
    link: `${workerSandbox.url}/dashboard/payments`,
  });
  await button(page, 'Payout setup').click();
  await button(page, 'Change number').click();
  const phone = page.getByLabel('Qi Card phone number');
  await phone.fill('07801112222');

  // What is typed waits for the way back, also from the other provider.
  await page.getByRole('radio', { name: 'Zain Cash' }).click();
  await page.getByRole('radio', { name: 'Qi Card', exact: true }).click();
  await expect(phone).toHaveValue('07801112222');
  await button(page, 'Back').click();
  await inAlert(page, 'Keep editing').click();

  const path = '/payments/accounts/change-requests';
  await workerSandbox.answer({ method: 'POST', path, after: true, drop: true });
  await button(page, 'Send confirmation link').dblclick();
  await expect(page.getByText(`We emailed a confirmation link to ${SELLER}.`)).toBeInViewport();
  expect(await workerSandbox.callsTo(`POST ${path}`)).toHaveLength(1);
  await expect(phone).toHaveValue('+9647701234567');
  await expect(page.getByText(/phone ending 2222/)).toBeVisible();

  const mails = await workerSandbox.mail(SELLER);
  await awayFor(page, 3000, () => fetch(mails.at(-1)!.link!));
  await expect(phone).toHaveValue('+9647801112222');
  await expect(page.getByText(/^Withdrawals open /)).toBeVisible();
  await expect(button(page, 'Send confirmation link')).toBeHidden();
  await expect(page.getByText(/^We emailed a confirmation link/)).toBeHidden();
  await button(page, 'Back').click();
  await expect(page.getByText(/^Your payout details changed recently/)).toBeVisible();
  await expect(button(page, 'Withdraw earnings')).toBeDisabled();
});

test('who waits to hear what became of a new payout number can leave, send it again or correct it', async ({
  openApp,
  workerSandbox,
}) => {
  const link = `${workerSandbox.url}/dashboard/payments`;
  const page = await openApp({ as: SELLER, storage: selling, link, ownClock: true });
  await button(page, 'Payout setup').click();
  const phone = page.getByLabel('Qi Card phone number');
  const send = button(page, 'Send confirmation link');
  const accounts = { method: 'GET', path: '/payments/accounts' };
  const sendUnheard = async (number: string, isDone: boolean) => {
    await button(page, 'Change number').click();
    await phone.fill(number);
    await workerSandbox.answer({ ...accounts, hold: true });
    const path = '/payments/accounts/change-requests';
    await workerSandbox.answer({ method: 'POST', path, after: isDone, drop: true, times: 1 });
    await send.click();
    await expect(async () => {
      await page.clock.fastForward(3000);
      await expect(page.getByText(/this may have gone through/)).toBeVisible({ timeout: 300 });
    }).toPass();
  };
  const hear = async (word = `We emailed a confirmation link to ${SELLER}.`) => {
    await workerSandbox.answer({ ...accounts, times: 0 });
    await workerSandbox.release();
    await expect(page.getByText(word)).toBeVisible();
  };

  await sendUnheard('07801112222', false);
  await button(page, 'Back').click();
  await inAlert(page, 'Keep editing').click();
  await send.click();
  await expect(send).toBeDisabled();
  await hear();
  await expect(page.getByText(/^A change is waiting.*phone ending 2222/)).toBeVisible();

  await sendUnheard('07803334444', true);
  await phone.fill('07805556666');
  await send.click();
  await hear();
  await expect(page.getByText(/^A change is waiting.*phone ending 6666/)).toBeVisible();

  await sendUnheard('07807778888', true);
  await hear();
  await expect(phone).toHaveValue('+9647701234567');
  await expect(page.getByText(/this may have gone through/)).toBeHidden();

  await sendUnheard('07809990000', false);
  await hear("This didn't go through. Try again.");
});

test('a mailed link is told of also where the accounts could not be loaded after it', async ({
  openApp,
  workerSandbox,
}) => {
  const link = `${workerSandbox.url}/dashboard/payments`;
  const page = await openApp({ as: SELLER, storage: selling, link });
  await button(page, 'Payout setup').click();
  await button(page, 'Change number').click();
  await page.getByLabel('Qi Card phone number').fill('07801112222');
  await workerSandbox.answer({ method: 'GET', path: '/payments/accounts', status: 500 });
  await button(page, 'Send confirmation link').click();
  await expect(page.getByText(/^Couldn't load your payout accounts/)).toBeVisible();
  await expect(page.getByText(`We emailed a confirmation link to ${SELLER}.`)).toBeVisible();
});

test('a withdrawal is known to have arrived also where its history could not be loaded', async ({
  openApp,
  workerSandbox,
}) => {
  const history = { method: 'GET', path: '/payments/transactions' };
  await workerSandbox.answer({ ...history, status: 500 });
  const link = `${workerSandbox.url}/dashboard/payments`;
  const page = await openApp({ as: SELLER, storage: selling, link });
  await page.getByLabel('Amount (IQD)').fill('15000');
  const path = '/payments/payout';
  await workerSandbox.answer({ method: 'POST', path, after: true, drop: true, times: 1 });
  await button(page, 'Withdraw earnings').click();
  await workerSandbox.answer({ ...history, times: 0 });
  await inAlert(page, 'Withdraw earnings').click();
  await expect(page.getByRole('alertdialog')).toContainText('Payout requested');
  expect(await workerSandbox.callsTo(`POST ${path}`)).toHaveLength(1);
});

test('whoever may have asked for their money already reads so before they ask again', async ({
  openApp,
  workerSandbox,
}) => {
  const link = `${workerSandbox.url}/dashboard/payments`;
  const page = await openApp({ as: SELLER, storage: selling, link });
  const path = '/payments/payout';
  const request = async (wasUnheard: boolean, outcome: string) => {
    await page.getByLabel('Amount (IQD)').fill('15000');
    await button(page, 'Withdraw earnings').click();
    const question = page.getByRole('alertdialog');
    await expect(question).toContainText('We usually transfer 15,000 IQD');
    if (wasUnheard) await expect(question).toContainText('request got no answer');
    else await expect(question).not.toContainText('request got no answer');
    await inAlert(page, 'Withdraw earnings').click();
    await expect(page.getByRole('alertdialog')).toContainText(outcome);
    await inAlert(page, 'OK').click();
  };

  // The server is in trouble, and lists nothing either.
  const history = { method: 'GET', path: '/payments/transactions' };
  await workerSandbox.answer({ ...history, status: 504 });
  await workerSandbox.answer({ method: 'POST', path, after: true, status: 504, times: 1 });
  await request(false, 'this may have gone through');
  await workerSandbox.answer({ ...history, times: 0 });
  await request(true, 'Payout requested');

  // It never arrives, or only later; that another one is refused tells nothing of it.
  await workerSandbox.answer({ method: 'POST', path, drop: true, times: 1 });
  await request(false, "Couldn't request the payout");
  await button(page, 'Back').click();
  await follow(page, link);
  await workerSandbox.answer({ method: 'POST', path, status: 429, times: 1 });
  await request(true, "Couldn't request the payout");
  await request(true, 'Payout requested');

  // What the server has refused has not gone through.
  await workerSandbox.answer({ method: 'POST', path, status: 409, times: 1 });
  await request(false, "Couldn't request the payout");
  await request(false, 'Payout requested');
});

test('a withdrawal whose answer is lost is one transfer, and the next one knows what is left', async ({
  openApp,
  workerSandbox,
}) => {
  const before = await balanceOf(workerSandbox);
  const page = await openApp({
    as: SELLER,
    storage: selling,
    link: `${workerSandbox.url}/dashboard/payments`,
  });
  const amount = page.getByLabel('Amount (IQD)');
  await amount.fill('10000.5');
  await expect(page.getByText('Please enter a valid amount.')).toBeVisible();
  const withdraw = button(page, 'Withdraw earnings');
  await expect(withdraw).toBeDisabled();
  await amount.fill('15,000');

  const path = '/payments/payout';
  await workerSandbox.answer({ method: 'POST', path, after: true, drop: true, times: 1 });
  await withdraw.dblclick();
  await inAlert(page, 'Withdraw earnings').dblclick();
  await expect(page.getByRole('alertdialog')).toContainText('Payout requested');
  await page.getByRole('alertdialog').getByRole('button').click();
  await expect(amount).toHaveValue(String(before - 15_000));
  expect(await workerSandbox.callsTo(`POST ${path}`)).toHaveLength(1);

  // Meanwhile a second phone takes the rest.
  const [account] = await accountsOf(workerSandbox);
  const rest = { amount: before - 30_000, payment_account_id: account!.id };
  await workerSandbox.act(SELLER, 'POST', path, rest);
  await withdraw.click();
  await inAlert(page, 'Withdraw earnings').click();
  await expect(page.getByRole('alertdialog')).toContainText('above your balance');
  await page.getByRole('alertdialog').getByRole('button').click();
  await expect(amount).toHaveValue('15000');
  expect(await balanceOf(workerSandbox)).toBe(15_000);
});

test('two withdrawals of one amount are two, and none is taken for one of another phone', async ({
  openApp,
  workerSandbox,
}) => {
  const before = await balanceOf(workerSandbox);
  const link = `${workerSandbox.url}/dashboard/payments`;
  const page = await openApp({ as: SELLER, storage: selling, link });
  const amount = page.getByLabel('Amount (IQD)');
  const lost = { method: 'POST', path: '/payments/payout', drop: true, times: 1 };
  const withdraw = async (outcome: string) => {
    await amount.fill('15000');
    await button(page, 'Withdraw earnings').click();
    await inAlert(page, 'Withdraw earnings').click();
    await expect(page.getByRole('alertdialog')).toContainText(outcome);
    await page.getByRole('alertdialog').getByRole('button').click();
  };
  await withdraw('Payout requested');
  await expect(amount).toHaveValue(String(before - 15_000));
  await workerSandbox.answer({ ...lost, after: true });
  await withdraw('Payout requested');
  await expect(amount).toHaveValue(String(before - 30_000));

  const [account] = await accountsOf(workerSandbox);
  const elsewhere = { amount: 15_000, payment_account_id: account!.id };
  await workerSandbox.act(SELLER, 'POST', '/payments/payout', elsewhere);
  await workerSandbox.answer(lost);
  await withdraw("Couldn't request the payout");
  expect(await balanceOf(workerSandbox)).toBe(before - 45_000);
});

test('until it is known what became of a withdrawal, there is no second one', async ({
  openApp,
  workerSandbox,
}) => {
  const before = await balanceOf(workerSandbox);
  const link = `${workerSandbox.url}/dashboard/payments`;
  const page = await openApp({ as: SELLER, storage: selling, link, ownClock: true });
  const amount = page.getByLabel('Amount (IQD)');
  const withdraw = button(page, 'Withdraw earnings');
  const calls = () => workerSandbox.callsTo('POST /payments/payout');
  const request = async () => {
    const { length } = await calls();
    await amount.fill('15000');
    await withdraw.click();
    await inAlert(page, 'Withdraw earnings').click();
    await expect.poll(calls).toHaveLength(length + 1);
  };
  const hear = async (outcome: string) => {
    await expect(async () => {
      await page.clock.fastForward(3000);
      await expect(page.getByText(outcome)).toBeVisible({ timeout: 300 });
    }).toPass();
    await page.getByRole('alertdialog').getByRole('button').click();
  };
  const kept = { method: 'POST', path: '/payments/payout', after: true, hold: true, times: 1 };

  // The line dies for some minutes.
  await workerSandbox.answer({ ...kept, drop: true });
  await request();
  await workerSandbox.down(true);
  await workerSandbox.release();
  await hear('this may have gone through');
  await page.clock.fastForward(200_000);
  await expect(withdraw).toBeDisabled();
  await workerSandbox.down(false);
  await hear('Payout requested');
  await expect(amount).toHaveValue(String(before - 15_000));
  await expect(page.getByText('15,000 IQD', { exact: true })).toBeVisible();

  // The screen is left, and opened again.
  await workerSandbox.answer(kept);
  await request();
  await button(page, 'Back').click();
  await follow(page, link);
  await expect(withdraw).toBeDisabled();
  await workerSandbox.release();
  await hear('Payout requested');
  await expect(amount).toHaveValue(String(before - 30_000));
  await withdraw.click();
  await expect(page.getByRole('alertdialog')).toContainText('We usually transfer');
  await expect(page.getByRole('alertdialog')).not.toContainText('may have gone through');
  await inAlert(page, 'Back').click();

  // A slow server does it only when the app has given up.
  await workerSandbox.answer({ ...kept, after: false, hold: false, drop: true });
  await request();
  await hear("Couldn't request the payout");
  const [account] = await accountsOf(workerSandbox);
  const late = { amount: 15_000, payment_account_id: account!.id };
  await workerSandbox.act(SELLER, 'POST', '/payments/payout', late);
  await withdraw.click();
  await expect(page.getByRole('alertdialog')).toContainText('may have gone through');
  await inAlert(page, 'Back').click();
  const left = (before - 45_000).toLocaleString('en');
  await expect(page.getByText(`Available: ${left} IQD`)).toBeVisible();
  expect(await calls()).toHaveLength(3);

  // The app ends, and knows no more than the server tells.
  await workerSandbox.answer(kept);
  await request();
  await page.reload();
  await follow(page, link);
  await expect(amount).toHaveValue(String(before - 60_000));
  await expect(withdraw).toBeEnabled();
  expect(await calls()).toHaveLength(4);
});

test('a long history is left at a receipt and found again, until the screen is closed', async ({
  openApp,
  workerSandbox,
}) => {
  await workerSandbox.set('bulk/transactions', { count: 400 });
  const earnings = `${workerSandbox.url}/dashboard/payments`;
  const page = await openApp({
    as: 'both@nuvel.test',
    storage: { 'nuvel.active_mode': 'client' },
    link: earnings,
  });
  const tick = page.getByRole('checkbox', { name: /^Show incomplete/ });
  await tick.click();
  const receipts = page.getByRole('link', { name: 'Receipt' });
  await expect(receipts.first()).toBeVisible();
  const pagesRead = async () =>
    new Set(
      (await workerSandbox.callsTo('GET /payments/transactions')).map(({ query }) => query.page),
    ).size;
  await expect(async () => {
    await page.mouse.move(195, 500);
    await page.mouse.wheel(0, 1500);
    expect(await pagesRead()).toBeGreaterThan(2);
  }).toPass();
  await scrollReported(page);
  const tops = await Promise.all((await receipts.all()).map((one) => one.boundingBox()));
  const inSight = tops.findIndex((place) => place && place.y > 200);
  const place = async () => (await receipts.nth(inSight).boundingBox())?.y;
  const before = await place();
  await receipts.nth(inSight).click();
  await expect(button(page, 'Share receipt')).toBeVisible();
  await button(page, 'Back').click();
  await expect.poll(place).toBe(before);

  // Closed from above, by a tap on the tab.
  await receipts.nth(inSight).click();
  await expect(button(page, 'Share receipt')).toBeVisible();
  await page.getByTestId('tab-profile').click();
  await follow(page, earnings);
  await expect(tick).toBeInViewport();
  await expect(tick).not.toBeChecked();
  await button(page, 'Switch to Selling').click();
  await expect(page.getByText('Buyer funded escrow').first()).toBeAttached();
  await expect(page.getByText('Escrow funded')).toHaveCount(0);
});

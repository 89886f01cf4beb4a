import { expect, lastOpened, type Page, stored, test } from './app';

const PASSWORD = 'Baghdad-2027';
const HOUR_MS = 3_600_000;

async function openSignIn(page: Page): Promise<void> {
  await page.getByRole('tab', { name: /^(Orders|الطلبات)/ }).click();
  await page.getByTestId('guest-sign-in').click();
}

async function signIn(page: Page, email: string, password = PASSWORD): Promise<void> {
  await page.getByLabel(/^(Email|البريد الإلكتروني)$/).fill(email);
  await page.getByLabel(/^(Password|كلمة المرور)$/).fill(password);
  await page.getByLabel(/^(Password|كلمة المرور)$/).press('Enter');
}

const storedSecrets = async (page: Page) =>
  Object.keys(await stored(page)).filter((key) => key.startsWith('nuvel-secret.'));

test('a guest meets the gate, signs in, and is where they wanted to go', async ({ openApp }) => {
  const page = await openApp({ language: 'ar' });
  await page.getByRole('tab', { name: 'الرسائل' }).click();
  await expect(page.getByRole('heading', { name: 'راسل البائعين مباشرة' })).toBeVisible();
  await page.getByRole('button', { name: 'تسجيل الدخول' }).click();

  await page.getByRole('button', { name: 'متابعة التصفح بدون حساب' }).click();
  await expect(page.getByRole('heading', { name: 'راسل البائعين مباشرة' })).toBeVisible();
  await page.getByRole('button', { name: 'تسجيل الدخول' }).click();
  await signIn(page, 'buyer@nuvel.test');

  await expect(page.getByRole('tab', { name: 'الرسائل' })).toHaveAttribute('aria-selected', 'true');
  await expect(page.getByTestId('guest-gate-inbox')).toBeHidden();
});

test('a session that dies in the middle of a press asks for a sign-in, and goes on from there', async ({
  openApp,
  workerSandbox,
}) => {
  const buyer = 'buyer@nuvel.test';
  const page = await openApp({ as: buyer, link: 'nuvel://services/arabic-logo-identity' });
  const heart = page.getByRole('button', { name: /favorites$/ });
  const title = page.getByRole('heading', { name: 'Welcome back' });
  await workerSandbox.endSessionAt('POST', '/favorites');
  await heart.click();
  await expect(title).toBeVisible();
  await signIn(page, buyer);
  await expect(page.getByRole('button', { name: 'Order now' })).toBeVisible();

  await workerSandbox.endSessionAt('POST', '/favorites');
  await heart.click();
  await expect(title).toBeVisible();
  await signIn(page, 'seller@nuvel.test');
  await expect(page.getByRole('tab', { name: 'Home' })).toHaveAttribute('aria-selected', 'true');
  await page.getByRole('tab', { name: 'Browse' }).click();
  await expect(page.getByRole('button', { name: 'Order now' })).toBeHidden();
});

test('a question ends with the session in which it was asked', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test' });
  const late = { method: 'GET', path: '/jobs/my/posted', hold: true, status: 401, times: 1 };
  await workerSandbox.answer(late);
  await page.getByRole('tab', { name: 'Profile' }).click();
  await page.getByRole('button', { name: 'Close account' }).click();
  await expect(page.getByRole('alertdialog', { name: 'Close account' })).toBeVisible();
  await workerSandbox.session({ email: 'buyer@nuvel.test', kill: true });
  await workerSandbox.release();
  const title = page.getByRole('heading', { name: 'Welcome back' });
  await expect(title).toBeVisible();
  // A phone can't take its own dialog off; a press there does nothing more.
  const yes = page.getByRole('alertdialog').getByRole('button', { name: 'Delete permanently' });
  await yes.click({ timeout: 500 }).catch(() => {});
  await expect(page.getByRole('alertdialog')).toBeHidden();
  await expect(title).toBeVisible();
});

test('an account that can not be loaded can be left for another one', async ({
  openApp,
  workerSandbox,
}) => {
  await workerSandbox.answer({ method: 'GET', path: '/auth/me', status: 500 });
  const page = await openApp({ as: 'buyer@nuvel.test' });
  await page.getByRole('tab', { name: 'Orders' }).click();
  await page.getByRole('button', { name: 'Sign out' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Sign out' }).click();
  await page.getByRole('button', { name: 'Sign in', exact: true }).click();
  await expect(page.getByRole('heading', { name: 'Welcome back' })).toBeVisible();
});

test('a sign-out holds on a dead line although the app is closed, and the server hears of it later', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test' });
  await page.getByRole('tab', { name: 'Profile' }).click();
  await workerSandbox.down(true);
  await page.getByRole('button', { name: 'Sign out' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Sign out' }).click();
  await expect(page.getByTestId('home-sign-in')).toBeVisible();

  await page.reload();
  await expect(page.getByTestId('home-sign-in')).toBeVisible();
  await workerSandbox.down(false);
  const answers = async () =>
    (await workerSandbox.callsTo('POST /auth/logout')).map(({ status }) => status);
  await expect.poll(answers, { timeout: 20_000 }).toContain(200);
  await expect.poll(() => storedSecrets(page)).toEqual(['nuvel-secret.nuvel.device_id']);
});

test('two windows of one browser share a session for hours, but never two people’s', async ({
  openInBrowser,
  workerSandbox,
}) => {
  const first = await openInBrowser();
  const openWindow = async () => {
    const page = await first.context().newPage();
    await page.goto(workerSandbox.url);
    await page.getByRole('tab', { name: /^Orders/ }).click();
    return page;
  };
  const one = await openWindow();
  await one.getByTestId('guest-sign-in').click();
  await signIn(one, 'buyer@nuvel.test');
  await expect(one.getByRole('tab', { name: 'Profile' })).toBeVisible();
  const other = await openWindow();
  const renewals = async () =>
    (await workerSandbox.callsTo('POST /auth/refresh')).map(({ status }) => status);
  for (const [name, expected] of [
    [/^Messages/, [200, 200]],
    [/^Orders/, [200, 200, 200, 200]],
  ] as const) {
    await workerSandbox.advance(HOUR_MS);
    await Promise.all([one, other].map((page) => page.getByRole('tab', { name }).click()));
    await expect.poll(renewals).toEqual(expected);
  }

  await first.bringToFront();
  await openSignIn(first);
  await signIn(first, 'seller@nuvel.test');
  await expect(first.getByRole('tab', { name: 'Profile' })).toBeVisible();
  await workerSandbox.advance(HOUR_MS);
  await other.bringToFront();
  await other.getByRole('tab', { name: /^Messages/ }).click();
  await expect(other.getByRole('heading', { name: 'Welcome back' })).toBeVisible();
  await first.reload();
  await first.getByRole('tab', { name: 'Profile' }).click();
  await expect(first.getByText('@ali_saadi')).toBeVisible();
});

test('the second step takes the authenticator’s code, and nothing is stored before it', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp();
  await openSignIn(page);
  await signIn(page, 'twostep@nuvel.test');
  const code = page.getByLabel('Verification code');
  await expect(code).toBeFocused();
  expect(await storedSecrets(page)).toEqual([]);

  const verify = { method: 'POST', path: '/auth/2fa/verify' };
  await workerSandbox.answer({ ...verify, drop: true });
  await code.fill('000-000');
  await page.getByRole('button', { name: 'Verify' }).click();
  await expect(page.getByText('No connection. Check your internet')).toBeVisible();
  await expect(code).toHaveValue('000000');
  await workerSandbox.answer({ ...verify, times: 0 });
  await page.getByRole('button', { name: 'Verify' }).click();
  await expect(page.getByText('Invalid verification code.')).toBeVisible();
  await expect(code).toHaveValue('');

  const people = await workerSandbox.people();
  const right = people.find(({ email }) => email === 'twostep@nuvel.test')?.two_step_code ?? '';
  await code.fill(`${right.slice(0, 3)}-${right.slice(3)}`);
  await page.getByRole('button', { name: 'Verify' }).click();
  await expect(page.getByRole('tab', { name: 'Orders' })).toBeVisible();
  expect(await storedSecrets(page)).toHaveLength(2);
});

test('a recovery code turns the second step off, and that is told once though its answer was lost', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ language: 'ar' });
  await openSignIn(page);
  await signIn(page, 'twostep@nuvel.test');
  await page.getByRole('button', { name: 'تسجيل الدخول بحساب آخر' }).click();
  await expect(page.getByLabel('البريد الإلكتروني')).toHaveValue('');

  await signIn(page, 'twostep@nuvel.test');
  await page.getByRole('button', { name: /استخدم رمز الاسترداد/ }).click();
  const people = await workerSandbox.people();
  const saved = people.find(({ email }) => email === 'twostep@nuvel.test')?.recovery_code ?? '';
  await page.getByLabel('رمز الاسترداد').fill(` ${saved} `);
  await workerSandbox.answer({
    method: 'POST',
    path: '/auth/2fa/recovery',
    after: true,
    drop: true,
    times: 1,
  });
  await page.getByRole('button', { name: 'استخدام الرمز' }).click();

  const notice = page.getByRole('alertdialog', { name: 'التحقق بخطوتين متوقف الآن' });
  await expect(notice).toContainText('استخدمت رمز استرداد');
  await notice.getByRole('button', { name: 'تفعيله الآن' }).click();
  await expect(notice).toBeHidden();
  await expect(page.getByRole('tab', { name: 'حسابي' })).toHaveAttribute('aria-selected', 'true');
  const me = await workerSandbox.act<{ is_totp_enabled: boolean }>(
    'twostep@nuvel.test',
    'GET',
    '/auth/me',
  );
  expect(me.is_totp_enabled).toBe(false);
});

test('who leaves the form before its answer stays signed out', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({});
  await openSignIn(page);
  await workerSandbox.answer({
    method: 'POST',
    path: '/auth/login',
    after: true,
    hold: true,
    times: 1,
  });
  await signIn(page, 'buyer@nuvel.test');
  await expect.poll(() => workerSandbox.callsTo('POST /auth/login')).toHaveLength(1);
  await page.getByRole('button', { name: 'Continue browsing without an account' }).click();
  await page.getByRole('button', { name: 'Create an account' }).click();
  await workerSandbox.release();

  await page.getByRole('textbox', { name: 'First name' }).fill('Noor');
  await expect(page.getByRole('textbox', { name: 'First name' })).toHaveValue('Noor');
  await page.getByRole('button', { name: 'Already have an account? Sign in' }).click();
  await signIn(page, 'seller@nuvel.test');
  await expect(page.getByText('Your orders in one place')).toBeHidden();
  await page.getByRole('tab', { name: 'Profile' }).click();
  await expect(page.getByText(/@ali_saadi/)).toBeVisible();
});

test('a sign-in that answers late leaves alone what its person writes to support', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({});
  await openSignIn(page);
  const path = '/auth/login';
  await workerSandbox.answer({ method: 'POST', path, after: true, hold: true, times: 1 });
  await signIn(page, 'buyer@nuvel.test');
  await expect.poll(() => workerSandbox.callsTo('POST /auth/login')).toHaveLength(1);
  await page.getByRole('link', { name: 'Contact support' }).click();
  const message = page.getByLabel('Tell us what happened');
  await message.fill('The sign-in never ends on my phone');
  await workerSandbox.release();

  await page.getByRole('radio', { name: 'Account' }).click();
  await expect(message).toHaveValue('The sign-in never ends on my phone');
  await page.getByRole('button', { name: 'Back to sign in' }).click();
  await page.getByRole('button', { name: 'Discard' }).click();
  await signIn(page, 'buyer@nuvel.test');
  await expect(page.getByText('Your orders in one place')).toBeHidden();
});

test('a forgotten password is replaced through the mailed link', async ({
  openApp,
  workerSandbox,
}) => {
  const email = 'buyer@nuvel.test';
  const page = await openApp();
  await openSignIn(page);
  await page.getByRole('link', { name: 'Forgot password?' }).click();
  await page.getByLabel('Email').fill(` ${email} `);
  const send = page.getByRole('button', { name: 'Send reset link' });
  const request = { method: 'POST', path: '/auth/forgot-password' };
  await workerSandbox.answer({ ...request, status: 500, times: 1 });
  await send.click();
  await expect(page.getByText('An unexpected error occurred.')).toBeVisible();
  await send.click();
  await expect(page.getByRole('heading', { name: 'Check your email' })).toBeVisible();

  const [mail] = await workerSandbox.mail(email);
  const token = new URL(mail!.link!).searchParams.get('token');
  await workerSandbox.act(email, 'POST', '/auth/reset-password', {
    token,
    password: 'Tigris-river-9',
  });
  await page.reload();
  await openSignIn(page);
  await signIn(page, email, 'Tigris-river-9');
  await expect(page.getByTestId('guest-gate-orders')).toBeHidden();
  await expect(page.getByRole('tab', { name: 'Orders' })).toBeVisible();
});

test('each closed account has its own words and its own way on', async ({ openApp }) => {
  const page = await openApp();
  await openSignIn(page);

  await signIn(page, 'suspended@nuvel.test');
  const suspended = page.getByRole('alertdialog', { name: 'This account is suspended' });
  await suspended.getByRole('button', { name: 'Email support' }).click();
  await expect
    .poll(async () => decodeURIComponent((await lastOpened(page)) ?? ''))
    .toMatch(
      /^mailto:\S+\?subject=Review of my account suspension&body=.*: suspended@nuvel\.test$/,
    );

  await signIn(page, 'deleted@nuvel.test');
  const deleted = page.getByRole('alertdialog', { name: /permanently deleted/ });
  await deleted.getByRole('button', { name: 'Create a new account' }).click();
  await expect(page.getByRole('heading', { name: 'Welcome to Nuvel' })).toBeVisible();
  await page.getByRole('button', { name: 'Already have an account? Sign in' }).click();

  await signIn(page, 'deactivated@nuvel.test');
  const deactivated = page.getByRole('alertdialog', { name: 'You deactivated this account' });
  await deactivated.getByRole('button', { name: 'Reactivate my account' }).click();
  await expect(page.getByRole('tab', { name: 'Orders' })).toBeVisible();
  await expect(page.getByTestId('guest-gate-orders')).toBeHidden();
});

test('what was typed outlives an error and a visit to support, the address also a language switch', async ({
  openApp,
}) => {
  const page = await openApp({ language: 'ar' });
  await openSignIn(page);
  await page.getByLabel('البريد الإلكتروني').fill('buyer@nuvel.test');
  await page.getByLabel('كلمة المرور', { exact: true }).fill('not-the-password');
  await page.getByRole('button', { name: 'دخول', exact: true }).click();
  await expect(page.getByRole('alertdialog')).toContainText('غير صحيحة');
  await page.getByRole('button', { name: 'حسناً' }).click();

  await page.getByRole('link', { name: 'تواصل مع الدعم' }).click();
  await expect(page.getByLabel('كلمة المرور', { exact: true })).toBeHidden();
  await page.keyboard.press('Escape');
  await expect(page.getByLabel('كلمة المرور', { exact: true })).toHaveValue('not-the-password');

  await page.getByRole('radio', { name: 'English' }).click();
  await expect(page.getByRole('heading', { name: 'Welcome back' })).toBeVisible();
  await expect(page.getByLabel('Email')).toHaveValue('buyer@nuvel.test');
  await expect(page.getByLabel('Password', { exact: true })).toHaveValue('');
  expect(await storedSecrets(page)).toEqual([]);
});

test('the check for humans can fail to load, be left, and be passed', async ({
  openApp,
  workerSandbox,
}) => {
  const email = 'challenged@nuvel.test';
  await workerSandbox.set(`users/${email}`, { challenge: true });
  await workerSandbox.answer({
    method: 'GET',
    path: '/cloudflare-verification.html',
    status: 500,
    times: 1,
  });
  const page = await openApp();
  await openSignIn(page);
  await signIn(page, email);
  await expect(page.getByText('Could not load verification.')).toBeVisible();
  await page.getByRole('button', { name: 'Try again' }).click();
  const challenge = page.frameLocator('iframe');
  await challenge.getByRole('button', { name: 'Not now' }).click();
  await expect(page.getByRole('alertdialog')).toContainText('Verification cancelled');
  await page.getByRole('button', { name: 'OK' }).click();

  await page.getByRole('button', { name: 'Sign in', exact: true }).click();
  await challenge.getByRole('button', { name: 'I am human' }).click();
  await expect(page.getByRole('tab', { name: 'Orders' })).toBeVisible();
  const calls = await workerSandbox.callsTo('POST /auth/login');
  expect(calls.map(({ status }) => status)).toEqual([403, 403, 200]);
});

test('Google signs in a newcomer, and says so when it can’t', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp();
  await openSignIn(page);
  const google = page.getByRole('button', { name: 'Continue with Google' });
  await google.click();
  await page.getByRole('button', { name: 'No Google Play services' }).click();
  await expect(page.getByRole('alertdialog')).toContainText('Google Play services unavailable');
  await page.getByRole('button', { name: 'OK' }).click();

  await google.click();
  await page.getByRole('button', { name: 'newcomer@nuvel.test' }).click();
  await expect(page.getByRole('heading', { name: /brings you/i })).toBeVisible();
  const [call] = await workerSandbox.callsTo('POST /auth/social');
  expect(call?.body).toMatchObject({ provider: 'google', terms_accepted: true });
});

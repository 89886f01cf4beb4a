import { expect, follow, type Page, test } from './app';

const PASSWORD = 'Karrada-river-7';

async function confirmWith(page: Page, code: string): Promise<void> {
  // The profile tab, hidden by now, holds the same card.
  const field = page.getByLabel('Confirmation code from the email').filter({ visible: true });
  await field.fill(code);
  await page.getByRole('button', { name: 'Confirm', exact: true }).click();
}

test('a new person registers in Arabic and confirms the address with the mailed code', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ language: 'ar' });
  await page.getByRole('button', { name: 'تسجيل الدخول' }).click();
  await page.getByRole('button', { name: 'إنشاء حساب جديد' }).click();

  await page.setViewportSize({ width: 360, height: 640 });
  const submit = page.getByRole('button', { name: 'إنشاء الحساب' });
  await submit.click();
  const missing = page.getByText('هذا الحقل مطلوب');
  await expect(missing).toHaveCount(4);
  await expect(missing.first()).toBeInViewport();
  await expect(page.getByText('يجب الموافقة على الشروط للمتابعة')).toBeVisible();

  // The keyboard's next key leads through the form.
  const email = page.getByLabel('البريد الإلكتروني');
  await email.focus();
  for (const typed of ['noor@nuvel.', ' نور ', 'سالم']) {
    await page.keyboard.type(typed);
    await page.keyboard.press('Enter');
  }
  await page.keyboard.type(PASSWORD);
  await page.getByRole('switch').click();
  await submit.click();
  await page.getByRole('alertdialog').getByRole('button').click();
  await expect(page.getByText('يرجى إدخال بريد إلكتروني صحيح')).toBeInViewport();
  await email.fill('noor@nuvel.test');

  // A visit to support leaves the form as it was.
  await page.getByRole('link', { name: 'تواصل مع الدعم' }).click();
  await expect(submit).toBeHidden();
  await page.keyboard.press('Escape');
  await expect(email).toHaveValue('noor@nuvel.test');
  await submit.click();

  await expect(page.getByText('ما الذي جاء بك إلى نوفيل؟')).toBeVisible();
  const registrations = await workerSandbox.callsTo('POST /auth/register');
  expect(registrations.at(-1)?.body).toEqual({
    email: 'noor@nuvel.test',
    password: PASSWORD,
    first_name: 'نور',
    last_name: 'سالم',
    primary_role: 'client',
    terms_accepted: true,
  });
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'أريد توظيف شخص' }).click();

  await expect(page.getByRole('tab', { name: 'الرئيسية' })).toHaveAttribute(
    'aria-selected',
    'true',
  );
  const [intent] = await workerSandbox.callsTo('PUT /users/me/signup-intent');
  expect(intent?.body).toEqual({ intent: 'hire' });

  const [mail] = await workerSandbox.mail('noor@nuvel.test');
  const easternDigits = mail!.code!.replace(/\d/g, (digit) => '٠١٢٣٤٥٦٧٨٩'[Number(digit)]!);
  await page.getByLabel('رمز التأكيد من الرسالة').fill(easternDigits);
  await page.getByRole('button', { name: 'تأكيد', exact: true }).click();
  await page.getByRole('alertdialog', { name: 'تم تأكيد بريدك ✓' }).getByRole('button').click();
  await expect(page.getByTestId('home-verify-email-card')).toBeHidden();
});

test('a guest who wants to post a project registers, and finds its form', async ({ openApp }) => {
  const page = await openApp();
  await page.getByRole('button', { name: 'Post a project' }).click();
  await page.getByRole('button', { name: 'Create an account' }).click();
  await page.getByLabel('Email').fill('noor@nuvel.test');
  await page.getByLabel('First name').fill('Noor');
  await page.getByLabel('Last name').fill('Salim');
  await page.getByLabel('Password', { exact: true }).fill(PASSWORD);
  await page.getByRole('switch').click();
  await page.getByRole('button', { name: 'Create account' }).click();
  await page.getByRole('button', { name: 'I want to hire someone' }).click();
  await expect(page.getByLabel('Project title')).toBeVisible();
});

test('a rate limit, a wrong code and a used-up code only delay a new member', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ ownClock: true });
  await page.getByRole('tab', { name: 'Profile' }).click();
  await page.getByRole('button', { name: 'Create an account' }).click();
  await page.getByLabel('Email').fill('noor@gmial.com');
  await page.getByRole('button', { name: 'Did you mean noor@gmail.com?' }).click();
  await page.getByLabel('First name').fill('Noor');
  await page.getByLabel('Last name').fill('Salim');
  const password = page.getByLabel('Password', { exact: true });
  await password.fill('baghdad1234');
  await expect(page.getByText('known data leaks')).toBeVisible();
  await password.fill(PASSWORD);
  await page.getByRole('switch').click();

  await workerSandbox.answer({
    method: 'POST',
    path: '/auth/register',
    status: 429,
    headers: { 'retry-after': '125' },
    times: 1,
  });
  await page.getByRole('button', { name: 'Create account' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await expect(page.getByRole('button', { name: 'Try again in 3 minutes' })).toBeDisabled();
  await page.clock.fastForward(125_000);
  await page.getByRole('button', { name: 'Create account' }).click();
  await page.getByRole('button', { name: 'I want to offer my services' }).click();
  await page.getByRole('tab', { name: 'Home' }).click();

  await confirmWith(page, '000 000');
  await expect(page.getByText("That code isn't right.")).toBeVisible();
  for (let tries = 1; tries < 5; tries++) {
    const guess = workerSandbox.act('noor@gmail.com', 'POST', '/auth/verify-email-code', {
      code: '000000',
    });
    await expect(guess).rejects.toThrow('400');
  }
  const [firstMail] = await workerSandbox.mail('noor@gmail.com');
  await confirmWith(page, firstMail!.code!);
  await expect(page.getByText('Too many wrong tries.')).toBeVisible();

  await page.getByRole('button', { name: 'Resend link' }).click();
  await page.getByRole('alertdialog', { name: 'Sent ✓' }).getByRole('button').click();
  await expect(page.getByRole('button', { name: /^Retry in 4:5\d$/ })).toBeDisabled();
  const mails = await workerSandbox.mail('noor@gmail.com');
  await confirmWith(page, mails.at(-1)!.code!);
  await expect(page.getByRole('alertdialog', { name: 'Your email is confirmed ✓' })).toBeVisible();
});

test('an expired link leads to a fresh one, which confirms the address', async ({
  openApp,
  workerSandbox,
}) => {
  const resend = { method: 'POST', path: '/auth/resend-verification' };
  const page = await openApp({ as: 'new@nuvel.test' });
  await expect(page.getByRole('button', { name: 'Resend link' })).toBeVisible();
  await follow(page, 'nuvel://verified?status=error&reason=expired');
  const send = page.getByRole('button', { name: 'Send a fresh link' });
  const closeAlert = (title: string) =>
    page.getByRole('alertdialog', { name: title }).getByRole('button').click();

  await workerSandbox.answer({ ...resend, body: { address_blocked: true }, times: 1 });
  await send.click();
  await closeAlert("Couldn't send");
  await workerSandbox.answer({ ...resend, body: { retry_after: 61 }, times: 1 });
  await send.click();
  await expect(page.getByText('You can resend in 2 minutes.')).toBeVisible();
  await closeAlert('No new email sent');
  await send.click();
  await expect(page.getByText('A fresh link was sent to your email.')).toBeVisible();
  await expect(send).toBeHidden();

  // The card at home counts the same mails.
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByRole('button', { name: /^Retry in \d:\d\d$/ })).toBeDisabled();

  const mails = await workerSandbox.mail('new@nuvel.test');
  // The site confirms the address, and hands over to the app.
  const { headers } = await fetch(mails.at(-1)!.link!, { redirect: 'manual' });
  await follow(page, decodeURIComponent(headers.get('location')!.split('#link=')[1]!));
  await expect(page.getByRole('heading', { name: 'Email verified' })).toBeVisible();
  await page.getByRole('button', { name: 'Continue to dashboard' }).click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await expect(page.getByTestId('home-verify-email-card')).toBeHidden();
});

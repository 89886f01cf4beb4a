import { expect, test } from './app';

test('a guest who can’t sign in writes to support and returns to the form as it was', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ language: 'ar' });
  await page.getByRole('tab', { name: 'الطلبات' }).click();
  await page.getByTestId('guest-sign-in').click();
  await page.getByLabel('البريد الإلكتروني').fill('challenge@nuvel.test');
  await page.getByLabel('كلمة المرور', { exact: true }).fill('half-remembered');
  await page.getByRole('link', { name: 'تواصل مع الدعم' }).click();

  await page.getByLabel('بريدك الإلكتروني').fill('challenge@nuvel.test');
  await page.getByRole('radio', { name: 'الدفع' }).click();
  const message = page.getByLabel('اشرح ما حدث');
  const send = page.getByRole('button', { name: 'إرسال', exact: true });
  await message.fill('نسيت كلمة المرور');
  await expect(page.getByText('اكتب ٢٠ حرفاً على الأقل.')).toBeVisible();
  await expect(send).toBeDisabled();
  await page.getByRole('button', { name: /^نسيت كلمة المرور/ }).click();
  await expect(page.getByText('افتحه في متصفح هاتفك')).toBeVisible();
  await page.getByRole('button', { name: 'وجدت الجواب، لا حاجة للإرسال' }).click();
  await page.getByRole('link', { name: 'ما زلت أحتاج المساعدة' }).click();
  await expect(message).toHaveValue('');

  // Whoever opens it next begins with an empty form.
  await message.fill('كلمات لم تُرسل');
  await page.goBack();
  await page.getByRole('button', { name: 'متابعة التعديل' }).click();
  await expect(message).toHaveValue('كلمات لم تُرسل');
  await page.getByRole('button', { name: 'العودة إلى تسجيل الدخول' }).click();
  await page.getByRole('button', { name: 'تجاهل' }).click();
  await page.getByRole('link', { name: 'تواصل مع الدعم' }).click();
  await expect(message).toHaveValue('');
  await page.getByLabel('بريدك الإلكتروني').fill('challenge@nuvel.test');
  await page.getByRole('radio', { name: 'الدفع' }).click();

  await message.fill('  دفعت ثمن الطلب ولا يظهر في حسابي  ');
  await send.click();
  const challenge = page.frameLocator('iframe');
  await challenge.getByRole('button', { name: 'ليس الآن' }).click();
  await expect(page.getByRole('alert')).toHaveText('أُلغي التحقق أو تعذّر إكماله. حاول مجدداً.');
  await expect(page.getByRole('alert')).toBeInViewport();
  await send.click();
  await challenge.getByRole('button', { name: 'أنا إنسان' }).click();
  await expect(page.getByRole('heading', { name: 'وصلتنا رسالتك' })).toBeVisible();

  const calls = await workerSandbox.callsTo('POST /support/guest');
  expect(calls.map(({ status }) => status)).toEqual([403, 403, 200]);
  expect(calls.at(-1)?.body).toEqual({
    email: 'challenge@nuvel.test',
    category: 'payment',
    message: 'دفعت ثمن الطلب ولا يظهر في حسابي',
  });
  await page.getByRole('button', { name: 'العودة إلى تسجيل الدخول' }).click();
  await expect(page.getByLabel('كلمة المرور', { exact: true })).toHaveValue('half-remembered');
});

test('a buyer writes to support once, and the conversation goes on in the inbox', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test' });
  await page.getByRole('button', { name: 'How Nuvel works' }).click();
  await page.getByRole('button', { name: 'Contact support' }).click();
  const message = page.getByLabel('Support message');
  const send = page.getByRole('button', { name: 'Send', exact: true });
  await message.fill(' Broken file ');
  await expect(page.getByText('11/5,000')).toBeVisible();
  await page.getByRole('radio', { name: 'Order' }).click();

  await workerSandbox.answer({ method: 'POST', path: '/messages/support', status: 503, times: 1 });
  await send.click();
  await expect(page.getByRole('alert')).toBeVisible();
  await page.goBack();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Keep editing' }).click();
  await expect(message).toHaveValue(' Broken file ');
  // Left while it is being sent, and opened again.
  const slow = { method: 'POST', path: '/messages/support', after: true, hold: true, times: 1 };
  await workerSandbox.answer(slow);
  await send.dblclick();
  await page.goBack();
  await page.getByRole('button', { name: 'Contact support' }).click();
  await expect(send).toBeDisabled();
  await workerSandbox.release();

  await expect(page.getByText('Broken file')).toBeInViewport();
  await expect(page.getByRole('tab', { name: 'Messages' })).toHaveAttribute(
    'aria-selected',
    'true',
  );
  const calls = await workerSandbox.callsTo('POST /messages/support');
  expect(calls.map(({ status }) => status)).toEqual([503, 200]);
  expect(calls.at(-1)?.body).toEqual({ message: 'Broken file', category: 'order' });
  await page.getByRole('tab', { name: 'Home' }).click();
  await expect(page.getByRole('heading', { name: 'How Nuvel works' })).toBeVisible();
});

test('a request whose answer is lost opens no second ticket', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test' });
  await page.getByRole('button', { name: 'How Nuvel works' }).click();
  await page.getByRole('button', { name: 'Contact support' }).click();
  await page.getByLabel('Support message').fill('The file cannot be opened.');
  const send = page.getByRole('button', { name: 'Send', exact: true });
  const lost = { method: 'POST', path: '/messages/support', after: true, drop: true, times: 1 };
  await workerSandbox.answer(lost);
  await send.click();
  await expect(page.getByText('The file cannot be opened.')).toBeVisible();
  await expect(page.getByLabel('Message text')).toBeVisible();
  expect(await workerSandbox.callsTo('POST /messages/support')).toHaveLength(1);
});

test('how Nuvel works names the methods that are accepted now, and leads on', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp();
  await workerSandbox.set('settings/checkout', { qi_card: true, zain_cash: false, switch: true });
  await page.getByTestId('home-trust').click();
  await expect(page.getByText('Pay with Qi Card or Visa / Mastercard —')).toBeVisible();

  await page.getByRole('tab', { name: "I'm selling" }).click();
  await expect(page.getByText('Platform fee is 10%; you keep 90%.')).toBeVisible();
  await page.getByRole('button', { name: 'Create an account' }).click();
  await expect(page.getByRole('heading', { name: 'Welcome back' })).toBeVisible();
});

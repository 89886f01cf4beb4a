// Who can't see the app acts only on what is said: no picture shows a fault there.
import { expect, test, turnAway } from './app';

const BUYER = 'buyer@nuvel.test';
const SELLER = 'seller@nuvel.test';

test('an order is paid for by ear', async ({ openByEar, workerSandbox }) => {
  const link = 'nuvel://services/arabic-logo-identity';
  const { reader } = await openByEar({ language: 'ar', as: BUYER, link });
  await reader.press('اطلب الآن');
  await reader.hears('تقديم طلب');
  await reader.press('زين كاش, radio button');
  expect(reader.place).toBe('زين كاش, radio button, checked');
  await reader.press('هذه هي الخدمة التي أحتاجها');
  await reader.press('ادفع ٦٠٬٠٠٠ د.ع عبر زين كاش');

  await reader.hears('إغلاق الدفع');
  await reader.press('موقع غريب');
  await reader.hears('تأكّد أنك في صفحة الدفع الصحيحة');
  await reader.press('العودة إلى صفحة الدفع');
  await reader.press('إغلاق الدفع');
  await reader.hears('مغادرة الدفع؟');
  await reader.press('البقاء');
  await reader.press('ادفع ٦٠٬٠٠٠ د.ع');

  await reader.hears('تم تأكيد الطلب');
  await reader.press('أجب عن أسئلة البائع');
  await reader.hears('تصميم شعار عربي');
  const [order] = await workerSandbox.act<{ status: string }[]>(
    BUYER,
    'GET',
    '/services/orders/buying',
  );
  expect(order?.status).toBe('pending_requirements');
});

/** The last press takes its own button away; what is read then stands in its place, or behind it. */
const TAKEN_AWAY: Record<string, { as: string; presses: (string | RegExp)[]; next: RegExp }> = {
  'a proposal is shortlisted': {
    as: BUYER,
    presses: [/^Profile.*tab/, 'Projects I posted', 'تصميم ست عبوات', 'Shortlist, button'],
    next: /^هبة عبد الله, button/,
  },
  'a favorite is removed': {
    as: BUYER,
    presses: [/^Profile.*tab/, 'Favorites', 'Remove from favorites, button'],
    next: /^إدارة صفحاتك لشهر كامل.*, button/,
  },
  'a skill is removed': {
    as: SELLER,
    presses: [/^Profile.*tab/, 'Edit profile', 'Remove React, button'],
    next: /^Remove Node.js, button/,
  },
  'all notifications are read': {
    as: BUYER,
    presses: [/^Notifications.*button/, 'Mark all read'],
    next: /^Filter by category, button/,
  },
  'a reply to a review is begun': {
    as: SELLER,
    presses: [/^Profile.*tab/, /^Reviews.*button/, 'Reply to this review'],
    next: /^Your reply, edit box/,
  },
  'another payout number is asked for': {
    as: SELLER,
    presses: [/^Profile.*tab/, /^Earnings.*button/, 'Payout setup', 'Change number'],
    next: /^Enter the new number/,
  },
};
for (const [what, { as, presses, next }] of Object.entries(TAKEN_AWAY)) {
  test(`who listens goes on where the button was when ${what}`, async ({ openByEar }) => {
    const { reader } = await openByEar({ as });
    for (const words of presses) await reader.press(words);
    await expect(() => expect(reader.place).toMatch(next)).toPass();
  });
}

test('who listens reads on with the reviews that they asked for', async ({ openByEar }) => {
  const link = 'nuvel://services/arabic-logo-identity';
  const { reader } = await openByEar({ as: BUYER, link });
  await reader.press('Show more');
  await reader.hears('محمد الشمري');
  expect(await reader.next()).toMatch(/out of 5, image$/);
});

test('each press on a form that is not whole leads to the first wrong field', async ({
  openByEar,
}) => {
  const { reader } = await openByEar();
  await reader.press('Sign in');
  await reader.press('Create an account');
  await reader.write(/^Email, edit box/, 'mina@example.com');
  for (const _try of [1, 2]) {
    await reader.press('Create account, button');
    await reader.hears('First name, edit box, Required');
  }
});

test('a form for a project leads to what it lacks', async ({ openByEar }) => {
  const { reader } = await openByEar({ as: BUYER });
  await reader.press(/^Profile.*tab/);
  await reader.press(/^Post a project.*button/);
  // The cursor stays in a field that is wrong, too.
  await reader.write(/^Project description.*edit box/, 'A logo');
  await reader.press('Post project, button');
  await reader.hears(/^Project title, edit box, Title too short/);
  expect(reader.heard).toHaveLength(1);
});

test('a refused delivery says why each time', async ({ openByEar }) => {
  const { reader } = await openByEar({ as: SELLER });
  await reader.press(/^Orders.*tab/);
  await reader.press('In progress');
  await reader.press(/^Submit delivery, button/);
  for (const _try of [1, 2]) {
    await reader.press(/^Submit delivery, button/);
    await reader.hears('Message must be at least 5 characters');
  }
});

test('what a new service lacks is told, and led to', async ({ openByEar }) => {
  const { reader } = await openByEar({ as: SELLER });
  await reader.press(/^Profile.*tab/);
  await reader.press(/^My services.*button/);
  await reader.press('Create a new service');
  await reader.press('Go to the first missing field');
  await reader.hears('Service title, edit box');
  await reader.press('Save and send for review');
  await reader.press('OK');
  await reader.hears('Service title, edit box, ');
  await reader.find(/^At least one image.*: missing/);
});

test('an unsafe payment page is told, and no longer read', async ({ openByEar }) => {
  const { reader } = await openByEar({ as: BUYER });
  await reader.press(/^Orders.*tab/);
  await reader.press('Waiting for your payment');
  await reader.press('Complete payment');
  await reader.press('An insecure address');
  await reader.hears('Page not secure');
  expect(await reader.next()).toMatch(/^Open the payment page in your browser/);
  expect(await reader.next()).toBe('Open in browser, button');
});

test('who leaves a payment page is back at the order, and hears what becomes of a payment', async ({
  openByEar,
  workerSandbox,
}) => {
  const link = 'nuvel://services/arabic-logo-identity';
  const { reader } = await openByEar({ as: BUYER, link });
  await reader.press('Order now');
  await reader.press('This is the service I need');
  await reader.press(/^Pay 60,000/);
  await reader.press('Close payment');
  await reader.press('Leave, button');
  await reader.hears('تصميم شعار عربي');
  await reader.press('Complete payment');
  await reader.press("I haven't paid, go on");
  await reader.press('Paid, confirmed a minute later');
  await reader.press('Go to my order');
  for (const _try of [1, 2]) {
    await reader.press('Check again');
    await reader.hears('Confirming your payment');
  }
  await workerSandbox.advance(60_000);
  await reader.hears('Awaiting requirements');
});

test('who says why a payment failed keeps their place', async ({ openByEar }) => {
  const page = await openByEar({ as: BUYER, ownClock: true });
  const { reader } = page;
  await reader.press(/^Orders.*tab/);
  await reader.press('Waiting for your payment');
  await reader.press('Complete payment');
  await reader.press('Cancel the payment');
  await expect(async () => {
    await page.clock.fastForward(13_000);
    expect(reader.heard.join()).toContain("Payment didn't go through");
  }).toPass();
  await reader.press('Another reason');
  await reader.hears('Thank you');
  await expect(() => expect(reader.place).not.toBe('')).toPass();
});

test('work that is handed over right after a return to the app is told as done', async ({
  openByEar,
}) => {
  const page = await openByEar({ as: SELLER });
  const { reader } = page;
  await reader.press(/^Orders.*tab/);
  await reader.press('In progress');
  await turnAway(page, true);
  await turnAway(page, false);
  await reader.press(/^Submit delivery, button/);
  await reader.write(/^Delivery message/, 'The shop is ready, with all of its products.');
  await reader.press(/^Submit delivery, button/);
  await reader.hears('Done');
});

test('who adds a package to a service goes on with it', async ({ openByEar }) => {
  const { reader } = await openByEar({ as: SELLER });
  await reader.press(/^Profile.*tab/);
  await reader.press(/^My services.*button/);
  await reader.press('Create a new service');
  await reader.press('+ Add Standard package');
  await reader.hears('Standard package');
});

test('who is sent to a page that is open on another tab already goes on there', async ({
  openByEar,
}) => {
  const { reader } = await openByEar({ as: BUYER });
  await reader.press(/^Notifications.*button/);
  for (const _time of [1, 2]) {
    await reader.press(/^Your order was delivered/);
    await reader.hears('تصميم عبوة منتج تقف على الرف بثقة, heading');
    await reader.press(/^Home.*tab/);
  }
});

test('a newcomer is led from the form to the app', async ({ openByEar, workerSandbox }) => {
  const { reader } = await openByEar({ askAboutNotifications: true });
  await reader.press('Sign in');
  await reader.press('Forgot password?');
  await reader.write(/^Email, edit box/, 'mina@example.com');
  await reader.press('Send reset link');
  await reader.hears('Check your email');
  expect(reader.heard).toHaveLength(1);
  await reader.press('Back to sign in');
  await reader.press('Create an account');
  await reader.write(/^Email, edit box/, 'mina@example.com');
  await reader.write(/^First name, edit box/, 'Mina');
  await reader.write(/^Last name, edit box/, 'Hasan');
  await reader.write(/^Password, edit box/, 'abcdefghijk1');
  await reader.press(/^I agree.*switch/);
  const detail = [{ loc: ['body', 'email'], msg: 'value is not a valid email address' }];
  const refusal = { method: 'POST', path: '/auth/register', status: 422, body: { detail } };
  await workerSandbox.answer({ ...refusal, times: 1 });
  await reader.press('Create account, button');
  await reader.press('OK');
  await reader.hears(/^mina@example.com, edit box, .*valid email/);
  await reader.press('Create account, button');
  await reader.press('I want to hire');
  await expect(() => expect(reader.place).toBe('Stay in the loop, heading')).toPass();
});

test('what a search suggests is read right behind its field, and cleared words lead back there', async ({
  openByEar,
}) => {
  const { reader } = await openByEar();
  await reader.press(/^Browse.*tab/);
  await reader.write(/^Search services/, 'logo');
  await reader.find(/^Category: /);
  await reader.find(/^logo, edit box/);
  expect([await reader.next(), await reader.next()]).toEqual([
    'Clear, button',
    'Categories, heading',
  ]);
  await reader.press('Clear, button');
  await reader.hears(/^Search services/);
});

test('who searches from home goes on at the search field, who presses the tab on the tab', async ({
  openByEar,
}) => {
  const page = await openByEar();
  const { reader } = page;
  for (const way of ['Search for a service on Nuvel', 'Programming & Tech, button']) {
    await reader.press(way);
    await reader.hears('Search services…, edit box');
    await reader.press(/^Home.*tab/);
  }
  // The list is made anew for its person.
  await reader.press('Sign in');
  await reader.write(/^Email, edit box/, BUYER);
  await reader.write(/^Password, edit box/, 'Baghdad-2027');
  await page.keyboard.press('Enter');
  await reader.press(/^Browse.*tab/);
  await expect(() => expect(reader.place).toBe('Browse, tab, selected')).toPass();
});

test('a mistyped address is asked about once its field is left', async ({ openByEar }) => {
  const page = await openByEar();
  const { reader } = page;
  await reader.press('Sign in');
  await reader.press('Create an account');
  await reader.write(/^Email, edit box/, 'mina@gmial.com');
  expect(reader.heard).toEqual([]);
  await page.keyboard.press('Enter');
  await reader.hears('Did you mean mina@gmail.com?');
});

import { expect, follow, type Page, stored, test, turnAway } from './app';
import type { Sandbox } from './sandbox';

const tab = (page: Page, name: string) => page.getByRole('tab', { name: new RegExp(`^${name}`) });
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const row = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`^${name}`) });
const answer = (page: Page, title: string, choice: string) =>
  page.getByRole('alertdialog', { name: title }).getByRole('button', { name: choice }).click();
const field = (page: Page, name: string) =>
  page.getByLabel(name, { exact: true }).filter({ visible: true });

/** One white point. */
const PICTURE =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8/5+hHgAHggJ/PchI7wAAAABJRU5ErkJggg==';

/** The server does its work, and the app never hears of it. */
const loseAnswer = (sandbox: Sandbox, method: string, path: string) =>
  sandbox.answer({ method, path, after: true, drop: true, times: 1 });

async function openSecurity(page: Page, screen: string): Promise<void> {
  await tab(page, 'Profile').click();
  await row(page, 'Privacy & security').click();
  await row(page, 'Security').click();
  await row(page, screen).click();
}

async function openEditor(page: Page): Promise<void> {
  await tab(page, 'Profile').click();
  await row(page, 'Edit profile').last().click();
}

test('a profile is edited in pieces: what was typed stays, and only that is sent', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'both@nuvel.test' });
  await openEditor(page);
  await field(page, 'Bio').fill('شعارات تبقى في الذاكرة.');
  await page.getByRole('switch', { name: 'Show my full last name' }).click();
  await field(page, 'New skill').fill('Figma');

  // A second tap on the tab closes the editor; meanwhile the account changes on another phone.
  await tab(page, 'Profile').click();
  await workerSandbox.act('both@nuvel.test', 'PUT', '/users/profile', { phone: '+9647809998877' });
  await openEditor(page);
  await expect(field(page, 'Bio')).toHaveValue('شعارات تبقى في الذاكرة.');
  await expect(field(page, 'Phone number')).toHaveValue('+9647809998877');
  const shown = await page.getByText(/^Others see you as/).innerText();

  // What the server refuses is told at its field, not at the far end of the page.
  await field(page, 'Phone number').fill('07801');
  await button(page, 'Save').click();
  await expect(page.getByRole('alert')).toBeInViewport();
  await expect(field(page, 'Phone number')).toBeInViewport();
  await field(page, 'Phone number').fill('+9647809998877');

  const since = (await workerSandbox.log()).length;
  await loseAnswer(workerSandbox, 'PUT', '/users/profile');
  await button(page, 'Save').click();
  await answer(page, 'Saved', 'OK');
  await expect(page.getByTestId('profile-header')).toBeVisible();
  const [sent, ...others] = await workerSandbox.callsTo('PUT /users/profile', since);
  expect(others).toEqual([]);
  expect(sent?.body).toEqual({
    bio: 'شعارات تبقى في الذاكرة.',
    show_full_name: false,
    skills: expect.arrayContaining(['Figma']),
  });
  const seen = await workerSandbox.act<{ first_name: string; last_name: string }>(
    'buyer@nuvel.test',
    'GET',
    '/users/profile/maryam_hussein',
  );
  expect(shown).toContain(`${seen.first_name} ${seen.last_name}`);
  expect(seen.last_name).toBe('ح.');
});

test('what is typed goes along when the language changes', async ({ openApp }) => {
  const page = await openApp({ as: 'both@nuvel.test' });
  await openEditor(page);
  await field(page, 'Bio').fill('شعارات تبقى في الذاكرة.');
  await tab(page, 'Profile').click();
  await page.getByRole('radio', { name: 'العربية' }).click();
  await row(page, 'تعديل الملف الشخصي').last().click();
  await expect(field(page, 'نبذة')).toHaveValue('شعارات تبقى في الذاكرة.');
});

test('a link that comes in the middle is not closed by what ends below it, and finds no password', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test' });
  const payments = page.getByRole('heading', { name: 'Payments', exact: true });
  const followLink = async () => {
    await follow(page, `${workerSandbox.url}/dashboard/payments`);
    await expect(payments).toBeVisible();
  };
  await openSecurity(page, 'Change email');
  await field(page, 'New email').fill('sara@nuvel.test');
  await field(page, 'Current password').fill('Baghdad-2027');
  await followLink();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(field(page, 'New email')).toHaveValue('sara@nuvel.test');
  await expect(field(page, 'Current password')).toHaveValue('');

  await tab(page, 'Profile').click();
  await openEditor(page);
  await field(page, 'Bio').fill('I order logos and signs for small shops in Karrada.');
  await workerSandbox.answer({ method: 'PUT', path: '/users/profile', hold: true, times: 1 });
  await button(page, 'Save').click();
  await followLink();
  await workerSandbox.release();
  await answer(page, 'Saved', 'OK');
  await expect(payments).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByTestId('profile-header')).toBeVisible();
});

test('the username changes once, and links to the old one still open the profile', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'both@nuvel.test' });
  await openEditor(page);
  const username = field(page, 'Username');
  await username.fill('Ali_Saadi');
  await expect(page.getByText('This username is taken.')).toBeVisible();
  await expect(button(page, 'Change username')).toBeDisabled();
  await username.fill('maryam ٢٠٢٧ ');
  await expect(page.getByText('maryam_2027 is available')).toBeVisible();
  await loseAnswer(workerSandbox, 'PUT', '/users/me/username');
  await button(page, 'Change username').click();
  await answer(page, 'Change username', 'Confirm change');
  await expect(page.getByText('You have already used your one username change.')).toBeVisible();
  await expect(username).toHaveValue('maryam_2027');
  const old = await workerSandbox.act<{ username: string }>(
    'buyer@nuvel.test',
    'GET',
    '/users/profile/maryam_hussein',
  );
  expect(old.username).toBe('maryam_2027');
});

test('a locked name is corrected: by a letter alone, by more with a photo', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'seller@nuvel.test' });
  await openEditor(page);
  await expect(field(page, 'Legal first name')).not.toBeEditable();
  await button(page, 'Request a name correction').click();
  await field(page, 'First name').fill('علي');
  await field(page, 'Last name').fill('الساعدي الموسوي');
  const photo = button(page, 'Choose a photo of the front of your ID');
  await expect(photo).toBeVisible();
  await button(page, 'Send request').click();
  await expect(page.getByText('Attach a photo of the front of your ID.')).toBeVisible();

  await field(page, 'Last name').fill('الساعديّ');
  await expect(page.getByText('A small correction: no ID photo needed.')).toBeVisible();
  await button(page, 'Send request').click();
  await answer(page, 'Sent', 'OK');
  await expect(page.getByText(/^Your name correction request is with our team/)).toBeVisible();

  // The team decides while the editor is open.
  await workerSandbox.review({ name_request: 'seller@nuvel.test', decision: 'approve' });
  await expect(field(page, 'Legal last name')).toHaveValue('الساعديّ');

  await button(page, 'Request a name correction').click();
  await field(page, 'First name').fill('علي');
  await field(page, 'Last name').fill('الموسوي');
  const choosing = page.waitForEvent('filechooser');
  await photo.click();
  const id = { name: 'id.png', mimeType: 'image/png', buffer: Buffer.from(PICTURE, 'base64') };
  await (await choosing).setFiles(id);
  // The picture stands in place of the words.
  await expect(photo.getByText('Choose a photo of the front of your ID')).toHaveCount(0);
  await button(page, 'Send request').click();
  await answer(page, 'Sent', 'OK');
  const sent = await workerSandbox.callsTo('POST /users/me/legal-name-request');
  expect(sent.at(-1)?.body).toMatchObject({
    last_name: 'الموسوي',
    file: { mime_type: 'image/png' },
  });
});

test('a changed password signs every device out, also when its answer is lost', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test' });
  await openSecurity(page, 'Change password');
  await field(page, 'Current password').fill('Wrong-2027-password');
  await field(page, 'New password').fill('Basra-2028-new');
  await field(page, 'Confirm new password').fill('Basra-2028-new');
  await button(page, 'Confirm password change').click();
  await expect(page.getByText('Your current password is incorrect.')).toBeVisible();

  await field(page, 'Current password').fill('Baghdad-2027');
  await loseAnswer(workerSandbox, 'PUT', '/users/password');
  await button(page, 'Confirm password change').click();
  await answer(page, 'Password changed', 'OK');
  await tab(page, 'Profile').click();
  await expect(page.getByTestId('guest-sign-in')).toBeVisible();
});

test('who joined with Google sets a first password in the browser, and can change the address', async ({
  openInBrowser,
  workerSandbox,
}) => {
  const email = 'google@nuvel.test';
  const reply = await fetch(`${workerSandbox.url}/api/v1/auth/social`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ provider: 'google', token: `google:${email}` }),
  });
  const grant = (await reply.json()) as { access_token: string; refresh_token: string };
  const page = await openInBrowser({
    storage: {
      'nuvel-secret.nuvel.access_token': grant.access_token,
      'nuvel-secret.nuvel.refresh_token': grant.refresh_token,
    },
  });
  await openSecurity(page, 'Change email');
  await button(page, 'Set a password').click();
  await button(page, 'Send me a link to set a password').click();
  await expect(button(page, 'Send the link again')).toBeVisible();
  const [mail] = await workerSandbox.mail(email);

  const site = await page.context().newPage();
  await site.goto(mail?.link ?? '');
  await site.getByLabel(/Password/).fill('Basra-2028-new');
  await site.getByRole('button', { name: /Save/ }).click();
  await expect(site.getByRole('status')).toContainText('Done');
  await site.close();
  await turnAway(page, true);
  await turnAway(page, false);

  await expect(field(page, 'Current password')).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await field(page, 'New email').fill(' Dina@Nuvel.test ');
  await field(page, 'Current password').fill('Basra-2028-new');
  await button(page, 'Send confirmation link').click();
  await expect(page.getByText(/sent a confirmation link to dina@nuvel.test/)).toBeVisible();
});

test('two-step sign-in is turned on, whatever comes in between, and off again', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test', device: { authenticatorApp: true } });
  const reopen = async () => {
    await tab(page, 'Profile').click();
    await openSecurity(page, 'Two-step verification');
  };
  const confirm = async () => {
    const code = field(page, '6-digit verification code');
    await expect(code).toBeVisible();
    const people = await workerSandbox.people();
    await code.fill(people.find(({ email }) => email === 'buyer@nuvel.test')?.two_step_code ?? '');
    await button(page, 'Verify and enable').click();
  };
  await openSecurity(page, 'Two-step verification');
  await button(page, 'Enable two-step verification').click();
  await button(page, 'Open in authenticator app').click();
  await reopen();
  // Somebody who leaves before the codes come is led back to them.
  const path = '/auth/2fa/enable';
  await workerSandbox.answer({ method: 'POST', path, hold: true, after: true, times: 1 });
  await confirm();
  await page.getByRole('button', { name: 'Back' }).click();
  await workerSandbox.release();
  await answer(page, 'Two-step verification is on', 'OK');
  const codes = page.getByTestId('recovery-codes');
  await expect(codes).toBeVisible();
  const first = await codes.innerText();
  await reopen();
  expect(await codes.innerText()).toBe(first);
  // A change of language restarts the app, who signs out leaves it, and nobody shows them again.
  await tab(page, 'Profile').click();
  for (const end of [page.getByRole('radio', { name: 'العربية' }), button(page, 'Sign out')]) {
    await end.click();
    await answer(page, 'Saved your recovery codes?', 'Stay here');
  }
  await openSecurity(page, 'Two-step verification');
  expect(await codes.innerText()).toBe(first);
  const [code = ''] = first.split('\n');
  expect(JSON.stringify(await stored(page))).not.toContain(code);

  await page.getByRole('button', { name: 'Back' }).click();
  await answer(page, 'Saved your recovery codes?', 'Stay here');
  await button(page, "I've saved the codes").click();
  await row(page, 'Two-step verification').click();
  const turnOffAndOn = async () => {
    await button(page, 'Disable two-step verification').click();
    await field(page, 'Password').fill('Baghdad-2027');
    await button(page, 'Disable two-step verification').click();
    await button(page, 'Enable two-step verification').click();
    await confirm();
  };
  await loseAnswer(workerSandbox, 'POST', '/auth/2fa/enable');
  await turnOffAndOn();
  const lost = page.getByText(/^If you have no recovery codes/);
  await expect(lost).toBeVisible();

  // The phone may end the app behind the one that is to keep them.
  await turnOffAndOn();
  await expect(codes).toBeVisible();
  await page.reload();
  await openSecurity(page, 'Two-step verification');
  await expect(lost).toBeVisible();
});

test('a lost phone is signed out from here, and this one stays in', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test' });
  await openSecurity(page, 'Active sessions');
  const sessions = page.getByTestId(/^session-/);
  await expect(sessions).not.toHaveCount(0);
  const before = await sessions.count();
  // The other phone was faster.
  await workerSandbox.answer({
    method: 'DELETE',
    path: '/auth/sessions/*',
    status: 404,
    after: true,
    times: 1,
  });
  await button(page, 'End session for Nuvel mobile app').click();
  await answer(page, 'End session', 'End');
  await expect(sessions).toHaveCount(before - 1);
  // The session has to be renewed first.
  await workerSandbox.advance(31 * 60 * 1000);
  await button(page, 'Sign out of all other devices').click();
  await answer(page, 'Sign out of all other devices', 'Continue');
  await expect(sessions).toHaveCount(1);
  await expect(page.getByText('This device')).toBeVisible();
});

test('switches flipped faster than the answers come end as the server has them', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test' });
  await tab(page, 'Profile').click();
  await row(page, 'Notifications').click();
  await row(page, 'Email notifications').click();
  const path = '/users/me/email-prefs';
  await workerSandbox.answer({ method: 'PATCH', path, hold: true, after: true, times: 1 });
  await workerSandbox.answer({ method: 'PATCH', path, status: 409, times: 1 });
  const flip = (name: string) => page.getByRole('switch', { name }).click();
  await flip('Orders');
  await flip('Messages');
  await flip('Reviews');
  await flip('Orders');
  await workerSandbox.release();
  await answer(page, 'Could not save', 'OK');
  await expect.poll(() => workerSandbox.callsTo(`PATCH ${path}`)).toHaveLength(4);
  const { prefs } = await workerSandbox.act<{ prefs: Record<string, boolean> }>(
    'buyer@nuvel.test',
    'GET',
    path,
  );
  expect(prefs).toMatchObject({ orders: true, messages: true, reviews: false });
  for (const [name, key] of [
    ['Orders', 'orders'],
    ['Messages', 'messages'],
    ['Reviews', 'reviews'],
  ] as const)
    await expect(page.getByRole('switch', { name })).toBeChecked({ checked: prefs[key] });
});

test('who deletes the account as the line goes reads that it is gone once the line is back', async ({
  openApp,
  workerSandbox,
}) => {
  const email = 'leaving@nuvel.test';
  await workerSandbox.set(`users/${email}`, { first_name: 'Huda' });
  const page = await openApp({ as: email, ownClock: true });
  await tab(page, 'Profile').click();
  await button(page, 'Close account').click();
  await answer(page, 'Close account', 'Delete permanently');
  await field(page, 'Current password').fill('Baghdad-2027');
  await field(page, 'Type DELETE to confirm').fill('حذف');
  await loseAnswer(workerSandbox, 'DELETE', '/gdpr/delete');
  const looks = [
    { method: 'GET', path: '/auth/me' },
    { method: 'POST', path: '/auth/refresh' },
  ];
  for (const look of looks) await workerSandbox.answer({ ...look, drop: true });
  await button(page, 'Delete account permanently').click();
  await answer(page, 'Delete permanently?', 'Delete permanently');
  await expect(async () => {
    await page.clock.fastForward(3000);
    await expect(page.getByText('this may have gone through')).toBeVisible({ timeout: 500 });
  }).toPass();

  for (const look of looks) await workerSandbox.answer({ ...look, times: 0 });
  await page.clock.fastForward(15_000);
  await answer(page, 'Account permanently deleted', 'OK');
});

test('an account with earnings is paid out first, and can be kept until then', async ({
  openApp,
  workerSandbox,
}) => {
  const email = 'leaving@nuvel.test';
  await workerSandbox.set(`users/${email}`, { first_name: 'Huda' });
  const { id } = await workerSandbox.act<{ id: string }>(email, 'GET', '/auth/me');
  const payout = { user_id: id, provider: 'zain_cash', status: 'verified' };
  await workerSandbox.set('payout_accounts/own', payout);
  await workerSandbox.set('transactions/earned', {
    user_id: id,
    transaction_type: 'escrow_release',
    direction: 'in',
    status: 'completed',
    amount: 45000,
  });
  const page = await openApp({ as: email });
  const ask = async () => {
    await field(page, 'Current password').fill('Baghdad-2027');
    await field(page, 'Type DELETE to confirm').fill('حذف');
    await button(page, 'Delete account permanently').click();
    await answer(page, 'Delete permanently?', 'Delete permanently');
  };
  await tab(page, 'Profile').click();
  await button(page, 'Close account').click();
  await answer(page, 'Close account', 'Delete permanently');
  await loseAnswer(workerSandbox, 'DELETE', '/gdpr/delete');
  await ask();
  await button(page, 'Cancel deletion and keep my account').click();
  await expect(button(page, 'Delete account permanently')).toBeEnabled();

  await ask();
  // Not while the account is still being read: that, too, would learn that it is gone.
  await expect(button(page, 'Cancel deletion and keep my account')).toBeEnabled();
  await workerSandbox.advance(8 * 24 * 60 * 60 * 1000);
  const mails = await workerSandbox.mail(email);
  expect(mails.at(-1)?.subject).toContain('Your account is deleted');
  // Too late: the app learns it, and nothing of the person is left.
  await button(page, 'Cancel deletion and keep my account').click();
  await answer(page, 'Account permanently deleted', 'OK');
  expect(JSON.stringify(await stored(page))).not.toContain('Huda');
});

test('a reply that another phone deletes while it is edited here is kept', async ({
  openApp,
  workerSandbox,
}) => {
  const email = 'buyer@nuvel.test';
  const reply = { label: 'Thanks', body: 'Thank you!' };
  const { id } = await workerSandbox.act<{ id: string }>(email, 'POST', '/quick-replies', reply);
  const page = await openApp({ as: email });
  await tab(page, 'Profile').click();
  await row(page, 'Quick replies').click();
  await button(page, 'Edit Thanks').click();
  await field(page, 'Reply text').fill('Thank you, it is perfect!');
  await workerSandbox.act(email, 'DELETE', `/quick-replies/${id}`);
  await button(page, 'Refresh').click();
  await button(page, 'Save').click();
  await expect(button(page, 'Edit Thanks')).toBeVisible();
  const left = await workerSandbox.act<{ body: string }[]>(email, 'GET', '/quick-replies');
  expect(left.map(({ body }) => body)).toEqual(['Thank you, it is perfect!']);
});

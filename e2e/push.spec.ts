import type { Job, Proposal } from '@/core/records/projects';
import { expect, follow, type Page, stored, test, turnAway } from './app';

const BUYER = 'buyer@nuvel.test';
const SELLER = 'seller@nuvel.test';
const PASSWORD = 'Baghdad-2027';

async function signIn(page: Page): Promise<void> {
  await page.getByLabel('Email', { exact: true }).fill(BUYER);
  await page.getByLabel('Password', { exact: true }).fill(PASSWORD);
  await page.getByLabel('Password', { exact: true }).press('Enter');
}

const tab = (page: Page, name: string) => page.getByRole('tab', { name: new RegExp(`^${name}`) });

test('notifications are allowed after signing in, and each push leads to its place', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ askAboutNotifications: true });
  await tab(page, 'Orders').click();
  await page.getByTestId('guest-sign-in').click();
  await signIn(page);

  await expect(page.getByRole('heading', { name: 'Stay in the loop' })).toBeVisible();
  await page.getByRole('button', { name: 'Enable notifications' }).click();
  await page.getByRole('button', { name: 'Allow', exact: true }).click();
  await expect(tab(page, 'Orders')).toHaveAttribute('aria-selected', 'true');
  expect(await workerSandbox.callsTo('POST /push-tokens')).toHaveLength(1);

  // In front, the app shows it.
  const service = { link_type: 'service_page', link_id: 'arabic-logo-identity' };
  await workerSandbox.push(BUYER, service, 'A service for you', 'An Arabic logo');
  const banner = page.getByTestId('foreground-banner');
  await expect(banner).toContainText('An Arabic logo');
  await banner.click();
  await expect(banner).toBeHidden();
  await expect(tab(page, 'Browse')).toHaveAttribute('aria-selected', 'true');

  // Also where something fills the app, such as the result of a payment.
  await follow(page, 'nuvel://payment/result?status=success');
  await expect(tab(page, 'Browse')).toBeHidden();
  await workerSandbox.push(BUYER, { link_type: 'payments' }, 'Your receipt is ready');
  await banner.click();
  await expect(tab(page, 'Profile')).toHaveAttribute('aria-selected', 'true');

  // Behind another app, the phone does.
  await turnAway(page, true);
  await workerSandbox.push(BUYER, { type: 'system_alert', notification_id: 'n1' }, 'News of Nuvel');
  const card = page.getByRole('region', { name: 'Phone notifications' }).getByText('News of Nuvel');
  await expect(card).toBeVisible();
  await expect(banner).toBeHidden();
  await turnAway(page, false);
  await card.click();
  await expect(page.getByRole('heading', { name: 'Notifications' })).toBeVisible();
  await expect
    .poll(async () => (await workerSandbox.callsTo('POST /notifications/mark-read'))[0]?.body)
    .toEqual({ notification_ids: ['n1'] });
});

test('a push tapped while signed out waits behind the sign-in', async ({ openApp }) => {
  const push = { title: 'New message', data: { link_type: 'conversation', link_id: 'c1' } };
  const page = await openApp({ push });
  await signIn(page);
  await expect(tab(page, 'Messages')).toHaveAttribute('aria-selected', 'true');
});

test('"not now" is asked again after a week, and the second one is the last', async ({
  openApp,
}) => {
  const page = await openApp({ as: BUYER, askAboutNotifications: true });
  const question = page.getByRole('heading', { name: 'Stay in the loop' });
  const answer = async () => (await stored(page))['nuvel.notification_priming_shown'];
  await page.getByRole('button', { name: 'Not now' }).click();
  await expect(tab(page, 'Home')).toBeVisible();
  await expect.poll(answer).toMatch(/^declined:\d+$/);

  await page.clock.install({ time: Date.now() + 8 * 24 * 60 * 60 * 1000 });
  await page.reload();
  await expect(question).toBeVisible();
  // The phone's back button is a "not now", too.
  await page.keyboard.press('Escape');
  await expect(question).toBeHidden();
  await expect.poll(answer).toBe('true');
});

for (const place of ['in front', 'behind another app'])
  test(`a tapped notification leads to a list that has what it tells of, ${place}`, async ({
    openApp,
    workerSandbox,
  }) => {
    const jobs = await workerSandbox.act<{ jobs: Job[] }>(BUYER, 'GET', '/jobs/my/posted');
    const bids = await workerSandbox.act<{ proposals: Proposal[] }>(SELLER, 'GET', '/proposals/my');
    const { id, fixed_price, screening_questions } = jobs.jobs.find(
      (job) => job.status === 'open' && !bids.proposals.some((bid) => bid.job.id === job.id),
    )!;
    const data = { link_type: 'job_proposals', link_id: id };
    const push = { title: 'See your proposals', data };
    const page = await openApp({ as: BUYER, notificationsOn: true, push });
    await expect(page.getByRole('heading', { name: 'Proposals' })).toBeVisible();
    await expect.poll(() => workerSandbox.callsTo('POST /push-tokens')).toHaveLength(1);
    const letter = page.getByText('A letter that only the newest proposal has');
    const tell = async () => {
      await workerSandbox.act(SELLER, 'POST', `/proposals/jobs/${id}`, {
        cover_letter: 'A letter that only the newest proposal has, and nobody else wrote.',
        bid_amount: fixed_price,
        screening_answers: screening_questions?.map(() => 'Yes, I have done this before.'),
      });
      await workerSandbox.push(
        BUYER,
        { link_type: 'job_proposals', link_id: id },
        'A new proposal',
      );
    };
    if (place === 'in front') {
      await tell();
      await page.getByTestId('foreground-banner').click();
    } else {
      await turnAway(page, true);
      await tell();
      const card = page
        .getByRole('region', { name: 'Phone notifications' })
        .getByText('A new proposal');
      await expect(card).toBeVisible();
      await turnAway(page, false);
      await card.click();
    }
    await expect(letter).toBeVisible();
  });

test('what the phone still shows of a person’s news leaves it with them', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: BUYER, notificationsOn: true });
  await expect.poll(() => workerSandbox.callsTo('POST /push-tokens')).toHaveLength(1);
  await turnAway(page, true);
  await workerSandbox.push(BUYER, { link_type: 'conversation' }, 'Ali', 'I live at');
  const card = page.getByRole('region', { name: 'Phone notifications' }).getByText('I live at');
  await expect(card).toBeVisible();
  await turnAway(page, false);

  await tab(page, 'Profile').click();
  await page.getByRole('button', { name: 'Sign out' }).click();
  await expect(card).toBeVisible();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Sign out' }).click();
  await expect(card).toBeHidden();
});

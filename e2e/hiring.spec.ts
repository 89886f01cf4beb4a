import type { Job, Proposal } from '@/core/records/projects';
import { expect, type Page, test } from './app';
import type { Sandbox } from './sandbox';

const BUYER = 'buyer@nuvel.test';
const SELLER = 'both@nuvel.test';
const PROJECT = 'تصميم ست عبوات لصابون طبيعي';
const SELLER_NAME = 'مريم حسين';

/** The sample buyer's project that several sellers have bid on. */
async function projectOf(sandbox: Sandbox) {
  const { jobs } = await sandbox.act<{ jobs: Job[] }>(BUYER, 'GET', '/jobs/my/posted');
  const { id } = jobs.find(({ title }) => title === PROJECT)!;
  const received = () =>
    sandbox
      .act<{ proposals: Proposal[] }>(BUYER, 'GET', `/proposals/jobs/${id}/list`)
      .then(({ proposals }) => proposals);
  const offerOf = async (name: string) =>
    (await received()).find(({ freelancer }) =>
      `${freelancer.first_name} ${freelancer.last_name}`.startsWith(name),
    )!;
  return {
    id,
    offerOf,
    status: async () => (await sandbox.act<Job>(BUYER, 'GET', `/jobs/${id}`)).status,
    statuses: async () => (await received()).map(({ status }) => status).sort(),
  };
}

/** Through the profile, as a buyer goes. */
async function openProposals(page: Page, language: 'ar' | 'en', project = PROJECT) {
  const [profile, projects] =
    language === 'ar' ? [/^حسابي/, 'المشاريع التي نشرتها'] : [/^Profile/, 'Projects I posted'];
  await page.getByRole('tab', { name: profile }).click();
  await page.getByRole('button', { name: projects }).click();
  await page.getByRole('button', { name: project, exact: true }).click();
}

const offerCard = (page: Page) => page.getByRole('button', { name: SELLER_NAME, exact: true });

test('a hire at a price that has just moved is paid at the new one, and starts a contract', async ({
  openApp,
  openOtherPhone,
  workerSandbox,
}) => {
  const project = await projectOf(workerSandbox);
  const { id } = await project.offerOf('مريم');
  const page = await openApp({ language: 'ar', as: BUYER });
  await openProposals(page, 'ar');
  await offerCard(page).click();
  await page.getByRole('button', { name: 'وظّف وادفع' }).click();
  const pay = page.getByRole('button', { name: 'ادفع ٢٨٠٬٠٠٠ د.ع عبر كي كارد' });
  await expect(pay).toBeEnabled();

  const reads = async () => (await workerSandbox.callsTo(`GET /proposals/${id}`)).length;
  const before = await reads();
  await workerSandbox.act(SELLER, 'PUT', `/proposals/${id}`, { bid_amount: 260_000 });
  // The app knows by now, and still lets nobody pay a price that they have not seen.
  await expect.poll(reads).toBeGreaterThan(before);
  const lost = { method: 'POST', path: `/proposals/${id}/hire`, drop: true, times: 1 };
  await workerSandbox.answer(lost);
  await pay.click();
  const told = page.getByRole('dialog', { name: 'وظّف وادفع' }).getByRole('alert');
  await expect(told).toContainText('لا يوجد اتصال');
  await pay.click();
  await expect(told).toContainText('غيّر البائع عرضه');
  await page.getByRole('button', { name: 'ادفع ٢٦٠٬٠٠٠ د.ع عبر كي كارد' }).click();
  const gateway = page.frameLocator('iframe');
  await expect(gateway.getByRole('button', { name: /^ادفع/ })).toBeVisible();
  expect(await project.status()).toBe('in_progress');
  expect(await project.statuses()).toEqual(['pending', 'pending', 'shortlisted']);

  await gateway.getByRole('button', { name: /^ادفع/ }).click();
  await expect(page.getByText('٢٦٠٬٠٠٠ د.ع · كي كارد')).toBeVisible();
  expect(await project.statuses()).toEqual(['accepted', 'rejected', 'rejected']);
  // From the project, too, its buyer finds the work and the money.
  await page.reload();
  await openProposals(page, 'ar');
  await page.getByRole('button', { name: 'عقود المشاريع' }).click();
  await expect(page.getByText('دُفعت قيمة المرحلة ١، بانتظار أن يبدأ البائع العمل')).toBeVisible();

  const link = `${workerSandbox.url}/jobs/${project.id}`;
  const seller = await openOtherPhone({ as: SELLER, link });
  await seller.getByRole('button', { name: 'Project contracts' }).click();
  await expect(seller.getByText('Milestone 1 is paid for: start the work')).toBeVisible();
});

test('a buyer who says how they pay, and then calls it off, has hired nobody', async ({
  openApp,
  workerSandbox,
}) => {
  await workerSandbox.set('settings/wallet', { ask: true });
  const project = await projectOf(workerSandbox);
  const page = await openApp({ as: BUYER });
  await openProposals(page, 'en');
  await offerCard(page).click();
  await page.getByRole('button', { name: 'Hire and pay' }).click();
  await page.getByRole('button', { name: /^Pay 280,000 IQD/ }).click();
  await page.getByRole('button', { name: 'Yes, I have one' }).click();
  await page
    .frameLocator('iframe')
    .getByRole('button', { name: /^(Cancel|إلغاء الدفع)/ })
    .click();
  await page.getByRole('button', { name: 'Back to the proposals' }).click();
  await expect(offerCard(page)).toBeVisible();
  expect(await project.status()).toBe('open');
  expect(await project.statuses()).toEqual(['pending', 'pending', 'shortlisted']);

  // The screens on the way here are not opened a second time.
  for (const screen of ['Proposals', 'My projects']) {
    await expect(page.getByRole('heading', { name: screen })).toBeVisible();
    await page.getByRole('button', { name: 'Back' }).press('Enter');
  }
  await expect(page.getByRole('button', { name: 'Projects I posted' })).toBeVisible();
});

test('answers whose own answer is lost are given once, and hold', async ({
  openApp,
  workerSandbox,
}) => {
  const project = await projectOf(workerSandbox);
  const { id } = await project.offerOf('مريم');
  const path = `/proposals/${id}/respond`;
  const loseAnswer = () =>
    workerSandbox.answer({ method: 'POST', path, after: true, drop: true, times: 1 });
  const page = await openApp({ as: BUYER });
  await openProposals(page, 'en');
  const shortlisted = page.getByText('Shortlisted', { exact: true });
  await expect(shortlisted).toHaveCount(1);

  await loseAnswer();
  const card = offerCard(page).locator('..');
  await card.getByRole('button', { name: 'Shortlist' }).dblclick();
  await expect(shortlisted).toHaveCount(2);

  await loseAnswer();
  await offerCard(page).click();
  await page.getByRole('button', { name: 'Reject' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Reject' }).click();
  await expect(page.getByText('Rejected', { exact: true })).toBeVisible();
  await expect(page.getByRole('alertdialog')).toBeHidden();
  expect((await project.offerOf('مريم')).status).toBe('rejected');
  expect(await workerSandbox.callsTo(`POST ${path}`)).toHaveLength(2);

  // What its seller takes back while the buyer reads it, the list behind doesn't offer any more.
  const other = await project.offerOf('هبة');
  await page.getByRole('button', { name: /^هبة/ }).click();
  await expect(page.getByRole('button', { name: 'Hire and pay' })).toBeVisible();
  await workerSandbox.act(
    `${other.freelancer.username}@nuvel.test`,
    'POST',
    `/proposals/${other.id}/withdraw`,
  );
  await page.getByRole('button', { name: 'Ask for an updated offer' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(page.getByText('Withdrawn', { exact: true })).toBeVisible();
});

test('a buyer who was quiet for long keeps the project open, and later closes it', async ({
  openApp,
  workerSandbox,
}) => {
  const title = 'لوحة خشبية محفورة لباب الورشة';
  const page = await openApp({ as: BUYER });
  await openProposals(page, 'en', title);
  const question = page.getByText('Still hiring for your project?');
  // A click so soon after the one that opened the page counts as its second half.
  await page.getByRole('button', { name: 'Keep it open' }).press('Enter');
  await expect(question).toBeHidden();

  await workerSandbox.advance(15 * 24 * 60 * 60 * 1000);
  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByRole('button', { name: title, exact: true }).click();
  await expect(question).toBeVisible();
  await page.getByRole('button', { name: 'Close project' }).press('Enter');
  await page.getByRole('radio', { name: 'I hired someone outside Nuvel' }).click();
  await page.getByRole('button', { name: 'Yes, close project' }).click();
  await expect(page.getByRole('alertdialog')).toContainText('Project closed');
  await expect(question).toBeHidden();
});

test('proposals are read although the server can’t say whether to ask if the buyer still hires', async ({
  openApp,
  workerSandbox,
}) => {
  const { id } = await projectOf(workerSandbox);
  const path = `/jobs/${id}/still-hiring`;
  await workerSandbox.answer({ method: 'GET', path, status: 500 });
  const page = await openApp({ as: BUYER });
  await openProposals(page, 'en');
  await expect(offerCard(page)).toBeVisible();
  await expect(offerCard(page)).toBeInViewport();
  await offerCard(page).click();
  await expect(page.getByRole('button', { name: 'Hire and pay' })).toBeVisible();
  expect((await workerSandbox.callsTo(`GET ${path}`)).length).toBeLessThan(6);
});

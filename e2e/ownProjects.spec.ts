import type { Job } from '@/core/records/projects';
import { expect, follow, type Page, test, turnAway } from './app';
import { BRIEF, confirmHiring, openForm, TITLE, writeProject } from './sampleProject';
import type { Sandbox } from './sandbox';

const BUYER = 'buyer@nuvel.test';
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
const answer = (page: Page, question: string, choice: string) =>
  page.getByRole('alertdialog', { name: question }).getByRole('button', { name: choice }).click();

const projectsOf = async (sandbox: Sandbox) => {
  const { jobs } = await sandbox.act<{ jobs: Job[] }>(BUYER, 'GET', '/jobs/my/posted');
  return jobs.filter(({ title }) => title.startsWith(TITLE));
};

test('a project is held, sent back, changed, published and closed', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: BUYER });
  await page.setViewportSize({ width: 360, height: 640 });
  await workerSandbox.set('settings/projects', { hold: true });
  await openForm(page);
  await button(page, 'Post project').click();
  // All that is missing is told at once, each at its field, and the first comes into sight.
  await expect(page.getByRole('alert')).toHaveCount(9);
  await expect(page.getByText('Title too short (min 10 characters)')).toBeInViewport();
  await expect(page.getByText('Please select a category')).toBeVisible();
  await field(page, 'Project title').fill(TITLE);
  await expect(page.getByText('Title too short (min 10 characters)')).toBeHidden();
  // The keyboard is still open.
  await button(page, 'Post project').click();
  await expect(page.getByText(/^Description too short/)).toBeInViewport({ ratio: 1 });
  await writeProject(page);
  await confirmHiring(page);
  await workerSandbox.answer({ method: 'POST', path: '/jobs', drop: true, times: 1 });
  await button(page, 'Post project').click();
  await expect(page.getByText(/^No connection. Check/)).toBeInViewport();
  await button(page, 'Post project').click();
  await expect(page.getByText('Saved and under review')).toBeVisible();

  const [{ id }] = (await projectsOf(workerSandbox)) as [Job];
  await workerSandbox.review({
    job: id,
    decision: 'request_edits',
    message_ar: 'اذكر مقاس اللافتات.',
    message_en: 'Say how large the signs are.',
  });
  await button(page, 'View my projects').click();
  await expect(page.getByText('Changes needed: Say how large the signs are.')).toBeVisible();
  const card = page.getByTestId('my-job').filter({ hasText: TITLE });
  await card.getByRole('button', { name: 'Edit' }).click();
  await field(page, 'Project description').fill(`${BRIEF} Each is two metres wide.`);
  await page.getByRole('radio', { name: 'By a date' }).click();
  await field(page, 'Deadline').fill('20500228');
  await button(page, 'Save changes').click();
  await expect(page.getByText('Changes saved')).toBeVisible();
  await expect(
    page.getByText(/^Under review: hidden from sellers/).filter({ visible: true }),
  ).toBeVisible();
  await button(page, 'Done').click();

  await workerSandbox.review({ job: id, decision: 'approve' });
  await workerSandbox.act('seller@nuvel.test', 'POST', `/proposals/jobs/${id}`, {
    cover_letter: 'I have painted signs in Basra for eleven years, all of them by hand.',
    bid_amount: 140_000,
  });
  await button(page, 'Refresh').click();
  await expect(card).toContainText('1 proposal');
  await card.getByRole('button', { name: 'Close' }).click();
  await button(page, 'Yes, close project').click();
  await expect(page.getByText('Please choose why you are closing it.')).toBeVisible();
  await page.getByRole('radio', { name: 'I no longer need this project' }).click();
  await page.getByLabel('Additional details').fill('  We paint them ourselves.  ');
  await button(page, 'Yes, close project').click();
  await expect(card).toContainText('Closed');
  const [closing] = await workerSandbox.callsTo(`POST /jobs/${id}/close`);
  expect(closing?.body).toEqual({
    close_reason: 'no_longer_needed',
    close_note: 'We paint them ourselves.',
  });
});

test('whoever leaves while it is checked posts nothing; while it is on its way, one project', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: BUYER });
  await openForm(page);
  await writeProject(page);
  // A small phone ends the app behind its gallery.
  await turnAway(page, true);
  await page.reload();
  await openForm(page);
  await expect(field(page, 'What is it for?')).toHaveValue('The opening of the bakery');
  await confirmHiring(page);

  await workerSandbox.answer({ method: 'POST', path: '/jobs/precheck', hold: true, times: 1 });
  await button(page, 'Post project').dblclick();
  await button(page, 'Back').click();
  await answer(page, 'Discard this project?', 'Keep editing');
  // A second tap on the tab closes the form in the middle of the check.
  await page.getByRole('tab', { name: /^Profile/ }).click();
  await workerSandbox.release();
  await openForm(page);
  await expect(field(page, 'Project title')).toHaveValue(TITLE);
  expect(await workerSandbox.callsTo('POST /jobs')).toEqual([]);

  await workerSandbox.answer({
    method: 'POST',
    path: '/jobs',
    after: true,
    hold: true,
    drop: true,
    times: 1,
  });
  await button(page, 'Post project').click();
  await expect.poll(async () => (await workerSandbox.callsTo('POST /jobs')).length).toBe(1);
  await button(page, 'Back').click();
  await openForm(page);
  await expect(field(page, 'Project title')).not.toBeEditable();
  // What came of it while another screen lay above is there for whoever comes back.
  await follow(page, `${workerSandbox.url}/dashboard/payments`);
  await expect(page.getByRole('heading', { name: 'Payments' })).toBeVisible();
  const looks = async () => (await workerSandbox.callsTo('GET /jobs/my/posted')).length;
  const looksBefore = await looks();
  await workerSandbox.release();
  await expect.poll(looks).toBeGreaterThan(looksBefore);
  await button(page, 'Back').click();
  await expect(page.getByText('Project posted!')).toBeVisible();
  expect(await projectsOf(workerSandbox)).toHaveLength(1);
  await button(page, 'Post another project').click();
  await expect(field(page, 'Project title')).toHaveValue('');
});

test('who goes elsewhere is asked on return, and hears at once that the project was not posted', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: BUYER });
  await openForm(page);
  await writeProject(page);
  await confirmHiring(page);
  const goElsewhere = async () => {
    await follow(page, `${workerSandbox.url}/dashboard/payments`);
    await expect(page.getByRole('heading', { name: 'Payments' })).toBeVisible();
  };

  const advice = { severity: 'high', ar: 'اذكر المقاس.', en: 'Say how large they are.' };
  const check = { method: 'POST', path: '/jobs/precheck', body: { items: [advice] }, hold: true };
  await workerSandbox.answer({ ...check, times: 2 });
  const hearAdvice = async () => {
    const checked = page.waitForResponse(/precheck/);
    await workerSandbox.release();
    await checked;
  };
  // Who thinks better of it meanwhile has heard no advice yet.
  await button(page, 'Post project').click();
  await button(page, 'Back').click();
  await answer(page, 'Discard this project?', 'Keep editing');
  await hearAdvice();
  await button(page, 'Post project').click();
  await goElsewhere();
  await hearAdvice();
  await expect(page.getByRole('alertdialog')).toBeHidden();
  await button(page, 'Back').press('Enter');

  await workerSandbox.answer({
    method: 'POST',
    path: '/jobs',
    status: 429,
    body: { detail: 'You have posted enough projects today.' },
    hold: true,
    times: 1,
  });
  await answer(page, 'Before you post', 'Post anyway');
  await expect.poll(async () => (await workerSandbox.callsTo('POST /jobs')).length).toBe(1);
  await goElsewhere();
  await workerSandbox.release();
  await answer(page, 'Could not post the project', 'OK');
  await button(page, 'Back').press('Enter');
  await expect(field(page, 'Project title')).toHaveValue(TITLE);
});

test('who sounds like a seller posts all the same, or takes their words to a service', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({
    as: 'both@nuvel.test',
    storage: { 'nuvel.active_mode': 'client' },
  });
  await openForm(page);
  await page.getByRole('button', { name: /^I want to pay someone/ }).click();
  const offer = `I will order more later. ${BRIEF.replace('I need', 'Paint')}`;
  await writeProject(page, offer);
  await button(page, 'Post project').click();
  await expect(page.getByText('We noticed the phrase: ')).toContainText('i will');
  await button(page, "No, I'm hiring for this").click();
  await expect(page.getByText('Project posted!')).toBeVisible();
  const [posting] = await workerSandbox.callsTo('POST /jobs');
  expect(posting?.body).toMatchObject({ intent_acknowledged: true, confirm_hiring: true });

  await button(page, 'Post another project').click();
  await writeProject(page, offer);
  await button(page, 'Post project').click();
  await button(page, 'Publish as a service instead').click();
  await expect(field(page, 'Service title')).toHaveValue(TITLE);
});

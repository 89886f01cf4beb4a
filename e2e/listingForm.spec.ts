/*
 * Drives the seller's service form in the browser against a sandbox server, once for a new listing
 * and once for a live one. Each test first reads ids through the sandbox API, because the draft's
 * storage key and the edit link are built from them, and only then opens the app. The first test
 * follows a draft through local storage, the second checks the body of the request that a save
 * sends. State carries on from step to step within a test, so the steps can't be reordered.
 */
import type { Job } from '@/core/records/projects';
import type { Service } from '@/core/records/services';
import { expect, type Page, stored, test } from './app';

const SELLER = 'seller@nuvel.test';
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const field = (page: Page, name: string) => page.getByLabel(name, { exact: true });
/**
 * The click is scoped to the dialog with this title, because a choice can share its name with a
 * button on the page behind it, as 'Sign out' does.
 */
const answer = (page: Page, title: string, choice: string) =>
  page
    .getByRole('alertdialog', { name: title })
    .getByRole('button', { name: choice, exact: true })
    .click();

test("a project's words become a listing once the unsent one is given up; a sign-out leaves neither", async ({
  openApp,
  workerSandbox,
}) => {
  const { jobs } = await workerSandbox.act<{ jobs: Job[] }>(SELLER, 'GET', '/jobs');
  const job = jobs[0]!;
  const unsent = JSON.stringify({ form: { title: 'A menu for your café' } });
  // The draft's key ends in the user's id, so the id has to be known before the app opens with
  // that storage.
  const { id } = await workerSandbox.act<{ id: string }>(SELLER, 'GET', '/auth/me');
  const page = await openApp({
    as: SELLER,
    storage: { [`create-service-draft.v1:${id}`]: unsent },
    notificationsOn: true,
  });
  // Matches by part of the key, so a draft under another version or user id would be counted too.
  const kept = async () =>
    Object.keys(await stored(page)).filter((key) => key.includes('create-service'));

  const idea = { link_type: 'service_suggestion', link_id: job.id };
  await workerSandbox.push(SELLER, idea, 'Sell this as a service', job.title);
  await page.getByTestId('foreground-banner').click();
  await answer(page, 'Restore your unsaved draft?', 'Discard');
  await expect(field(page, 'Service title')).toHaveValue(job.title);
  await expect(field(page, 'Description')).toHaveValue(job.description);
  // One key is expected even after the discard, since the new form is kept as a draft itself. The
  // count can't tell the two drafts apart; the field checks above do that.
  await expect.poll(kept).toHaveLength(1);

  await page.getByRole('tab', { name: 'Profile' }).click();
  await button(page, 'Sign out').click();
  await answer(page, 'Sign out?', 'Sign out');
  await expect.poll(kept).toEqual([]);
});

test('packages, questions and answers of a live listing: what was changed goes, in its kind', async ({
  openApp,
  workerSandbox,
}) => {
  const slug = 'online-store-full-setup';
  // Spread into both the stored question and the expected body, so the test fails if editing the
  // wording loses the type, the options or the required flag.
  const choice = { type: 'multiple_choice', required: false, options: ['Zain Cash', 'Qi Card'] };
  await workerSandbox.set(`services/${slug}`, {
    requirement_questions: [{ question: 'How will buyers pay?', ...choice }],
    faq: [],
  });
  const own = await workerSandbox.act<Service[]>(SELLER, 'GET', '/services/my');
  const { id, packages } = own.find((one) => one.slug === slug)!;
  const page = await openApp({
    as: SELLER,
    link: `${workerSandbox.url}/dashboard/services/${id}/edit`,
  });

  const basic = page.getByTestId('edit-service-package-basic');
  await basic.getByRole('checkbox', { name: 'Unlimited' }).click();
  await expect(field(page, 'Number of revisions').first()).not.toBeEditable();
  const standard = page.getByTestId('edit-service-pkg-standard-name');
  // The name is read before the package is removed, to show that adding it back restores what it
  // had. The round trip must leave no trace in the saved body.
  const name = await standard.inputValue();
  await button(page, 'Remove the Standard package').click();
  await button(page, '+ Add Standard package').click();
  await expect(standard).toHaveValue(name);

  await button(page, '+ Add an FAQ entry').click();
  // Types into whatever has focus, so this relies on the new entry's question field being focused
  // by the click before.
  await page.keyboard.type('Can I change it later?');
  await button(page, 'Save changes').click();
  const halfWritten = 'Write both the question and the answer, or remove them.';
  await expect(page.getByRole('alertdialog')).toContainText(halfWritten);
  await page.getByRole('alertdialog').getByRole('button').click();
  await expect(page.getByText(halfWritten)).toBeVisible();
  await field(page, 'Answer').fill('Yes, everything');

  // Two quick clicks may add only one question: Question 1 is the stored one, Question 2 the new
  // one, and a Question 3 must not appear.
  await button(page, '+ Add a question for the buyer').dblclick();
  await expect(field(page, 'Question 2')).toBeFocused();
  await expect(field(page, 'Question 3')).toBeHidden();
  const question = field(page, 'Question 1');
  await question.fill('What is your phone number?');
  await button(page, 'Save changes').click();
  await answer(page, 'Not saved', 'OK');
  // Climbs two parents from the input, so the message has to stand beside this question and not
  // just somewhere on the page.
  await expect(question.locator('../..')).toContainText('Don’t ask buyers for contact details');
  await question.fill('How should buyers pay in your shop?');
  await button(page, 'Save changes').click();
  await answer(page, 'Sent for review', 'OK');

  // Save is clicked three times, but the second recorded call must already hold the final wording.
  // The half-written FAQ entry therefore never reached the server, and the first call is the one
  // refused for the phone number.
  const [, save] = await workerSandbox.callsTo(`PUT /services/${id}`);
  // Arrays must match in length here, while objects may have further fields. So only the basic
  // package is sent, with unlimited revisions as -1, and the question left empty is dropped.
  expect(save?.body).toMatchObject({
    packages: [{ tier: 'basic', revisions: -1, price: packages[0]!.price }],
    requirement_questions: [{ question: 'How should buyers pay in your shop?', ...choice }],
    faq: [{ question_en: 'Can I change it later?', answer_en: 'Yes, everything' }],
  });
  expect(save?.body).not.toHaveProperty('deliverables');
  expect(save?.body).not.toHaveProperty('removed_tiers');
});

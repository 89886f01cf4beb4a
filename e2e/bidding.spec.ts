import type { BuyerRequest, BuyerRequestOffer, Job, Proposal } from '@/core/records/projects';
import { expect, type Page, scrollReported, test } from './app';
import type { Sandbox } from './sandbox';

const SELLER = 'seller@nuvel.test';
const LETTER = 'أصمم العبوات منذ ست سنوات، وأرسل لك نموذجاً أولاً خلال ثلاثة أيام من بدء العمل.';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const sheet = (page: Page) => page.getByRole('dialog');
const confirm = (page: Page, name: string) =>
  page.getByRole('alertdialog').getByRole('button', { name }).click();

async function openProjects(sandbox: Sandbox): Promise<Job[]> {
  const { jobs } = await sandbox.act<{ jobs: Job[] }>(SELLER, 'GET', '/jobs?page_size=100');
  return jobs;
}

async function ownProposals(sandbox: Sandbox): Promise<Proposal[]> {
  const answer = await sandbox.act<{ proposals: Proposal[] }>(SELLER, 'GET', '/proposals/my');
  return answer.proposals;
}

test('from far down among the projects one opens, and leads back to the same place', async ({
  openApp,
  workerSandbox,
}) => {
  const jobs = await openProjects(workerSandbox);
  const page = await openApp({ language: 'ar', as: SELLER, link: 'nuvel://profile' });
  await button(page, 'تصفّح المشاريع').click();
  const far = button(page, jobs.at(-1)!.title);
  await expect(async () => {
    await page.mouse.move(195, 500);
    await page.mouse.wheel(0, 2500);
    await expect(far).toBeVisible({ timeout: 300 });
  }).toPass();
  await far.scrollIntoViewIfNeeded();
  await scrollReported(page);
  const place = await far.boundingBox();

  await far.click();
  await expect(page.getByText('عن المشتري')).toBeVisible();
  await button(page, 'رجوع').click();
  await expect(far).toBeInViewport();
  expect(await far.boundingBox()).toEqual(place);
});

test('the next projects also come to who goes back to the top, and from there to the end at once', async ({
  openApp,
  workerSandbox,
}) => {
  const jobs = await openProjects(workerSandbox);
  const page = await openApp({ language: 'ar', as: SELLER, link: 'nuvel://profile' });
  await button(page, 'تصفّح المشاريع').click();
  const last = button(page, jobs[19]!.title);
  await page.mouse.move(195, 500);
  await expect(async () => {
    await page.mouse.wheel(0, 500);
    expect(await last.count()).toBe(1);
  }).toPass();
  await page.mouse.wheel(0, -20_000);
  await expect(last).not.toBeAttached();
  await page.mouse.wheel(0, 20_000);
  await expect(button(page, jobs[20]!.title)).toBeAttached();
});

test('a project is found, and a proposal for it goes out once on a bad line, changed and withdrawn', async ({
  openApp,
  workerSandbox,
}) => {
  const job = (await openProjects(workerSandbox)).find(
    (one) => one.screening_questions?.length === 1 && !one.my_proposal && one.fixed_price,
  )!;
  const page = await openApp({ language: 'ar', as: SELLER, link: 'nuvel://profile' });
  await button(page, 'تصفّح المشاريع').click();
  await page.getByLabel('ابحث عن مشروع…').fill(job.title.split(' ').slice(0, 3).join(' '));
  await button(page, 'الفلاتر').click();
  await page.getByLabel('أدنى ميزانية').fill(job.fixed_price!.toLocaleString('ar-IQ'));
  await expect(button(page, 'الفلاتر •')).toBeVisible();
  await button(page, job.title).click();

  const path = `/proposals/jobs/${job.id}`;
  await button(page, 'تقديم عرض سعر').click();
  const send = sheet(page).getByRole('button', { name: 'إرسال عرض السعر' });
  await page.getByLabel('سعرك بالدينار').fill('٢٠٠٠٠٠٫٥٠');
  await page.getByLabel('الرسالة التعريفية').fill(LETTER);
  await send.click();
  await expect(page.getByText('أدخل مبلغاً صالحاً')).toBeVisible();
  await page.getByLabel('سعرك بالدينار').fill('٢٠٠٬٠٠٠');
  await send.click();
  await expect(page.getByText('أجب عن أسئلة المشتري')).toBeVisible();

  const chooser = page.waitForEvent('filechooser');
  await button(page, '＋ إضافة ملف').click();
  await (await chooser).setFiles({
    name: 'samples.pdf',
    mimeType: 'application/pdf',
    buffer: Buffer.from('%PDF-1.4 samples'),
  });
  await expect(button(page, /^إزالة samples/)).toBeVisible();

  await page.mouse.click(195, 20);
  await expect(sheet(page)).toBeHidden();
  await button(page, 'تقديم عرض سعر').click();
  await expect(page.getByLabel('الرسالة التعريفية')).toHaveValue(LETTER);
  await page.getByLabel('إجابة السؤال ١').fill('نعم، ثلاث مرات.');
  await workerSandbox.answer({ method: 'POST', path, after: true, drop: true, times: 1 });
  await send.dblclick();
  await expect(sheet(page)).toBeHidden();
  await expect(page.getByText('تم التقديم · بانتظار الرد').last()).toBeVisible();
  expect(await workerSandbox.callsTo(`POST ${path}`)).toHaveLength(1);
  const sent = (await ownProposals(workerSandbox))[0]!;
  expect(sent).toMatchObject({
    job: { id: job.id },
    bid_amount: 200_000,
    screening_answers: ['نعم، ثلاث مرات.'],
    attachments: [expect.stringMatching(/samples.*\.pdf$/)],
  });

  await button(page, 'عرض السعر الخاص بك').click();
  const change = `/proposals/${sent.id}`;
  await button(page, 'تعديل العرض').first().click();
  await page.getByLabel('المدة المتوقعة').fill('شهران');
  await sheet(page).getByRole('button', { name: 'إغلاق' }).click();
  await confirm(page, 'تجاهل');
  await expect(sheet(page)).toBeHidden();
  await button(page, 'تعديل العرض').first().click();
  await page.getByLabel('السعر (د.ع)').fill('١٨٠٠٠٠');
  await workerSandbox.answer({ method: 'PUT', path: change, after: true, drop: true, times: 1 });
  await sheet(page).getByRole('button', { name: 'حفظ' }).dblclick();
  await expect(sheet(page)).toBeHidden();
  await expect(page.getByText('١٨٠٬٠٠٠ د.ع')).toBeVisible();
  expect((await workerSandbox.callsTo(`PUT ${change}`)).map(({ body }) => body)).toEqual([
    { bid_amount: 180_000 },
  ]);

  await button(page, 'سحب عرض السعر').first().click();
  await confirm(page, 'سحب');
  await expect(button(page, job.title)).toContainText('مسحوب');
  expect((await ownProposals(workerSandbox))[0]).toMatchObject({
    id: sent.id,
    status: 'withdrawn',
  });
});

test('the list knows at once what was sent, and forgets the projects of a blocked buyer', async ({
  openApp,
  workerSandbox,
}) => {
  const jobs = await openProjects(workerSandbox);
  const job = jobs.find((one) => !one.screening_questions?.length && !one.my_proposal)!;
  const page = await openApp({ as: SELLER, link: 'nuvel://profile' });
  await button(page, 'Browse projects').click();
  await button(page, job.title).click();
  await button(page, 'Submit a proposal').click();
  await page.getByLabel('Your bid in IQD').fill(String(job.fixed_price ?? 50_000));
  await page.getByLabel('Cover letter').fill(LETTER);
  await sheet(page).getByRole('button', { name: 'Submit proposal' }).click();
  await expect(page.getByText('Your proposal was submitted')).toBeVisible();

  await workerSandbox.answer({ method: 'GET', path: '/jobs', hold: true, times: 1 });
  await button(page, 'Back').click();
  await expect(button(page, job.title)).toContainText('Applied · Awaiting reply');
  await workerSandbox.release();

  await button(page, job.title).click();
  await button(page, 'More options').click();
  await button(page, /^Block /).click();
  await button(page, 'Confirm block').click();
  await confirm(page, 'OK');
  await expect(page.getByLabel('Search projects…')).toBeVisible();
  await expect(
    button(page, jobs.find((one) => one.client?.id !== job.client?.id)!.title),
  ).toBeVisible();
  await expect(button(page, job.title)).toHaveCount(0);
});

const FROM_ANOTHER_PHONE = { bid_amount: 60_000, cover_letter: LETTER.slice(0, 60) };
for (const { what, happens, leaves } of [
  {
    what: 'closes meanwhile',
    happens: (sandbox: Sandbox, id: string) => sandbox.set(`jobs/${id}`, { status: 'closed' }),
    leaves: (page: Page) => page.getByText('This project is closed to proposals.'),
  },
  {
    what: 'has one from another phone',
    happens: (sandbox: Sandbox, id: string) =>
      sandbox.act(SELLER, 'POST', `/proposals/jobs/${id}`, FROM_ANOTHER_PHONE),
    leaves: (page: Page) => button(page, 'View your proposal'),
  },
])
  test(`a letter for a project that ${what} is not lost, and nothing claims it was sent`, async ({
    openApp,
    workerSandbox,
  }) => {
    const job = (await openProjects(workerSandbox)).find(
      (one) => !one.screening_questions?.length && !one.my_proposal,
    )!;
    const page = await openApp({ as: SELLER, link: `${workerSandbox.url}/jobs/${job.id}` });
    await button(page, 'Submit a proposal').click();
    await page.getByLabel('Your bid in IQD').fill('50000');
    await page.getByLabel('Cover letter').fill(LETTER);
    await happens(workerSandbox, job.id);
    await sheet(page).getByRole('button', { name: 'Submit proposal' }).click();
    await expect(sheet(page).getByRole('alert')).toBeVisible();
    await expect(page.getByLabel('Cover letter')).toHaveValue(LETTER);
    await button(page, 'Close').click();
    await expect(leaves(page)).toBeVisible();
  });

test('an offer from before there were projects is accepted once, though its answer is lost', async ({
  openApp,
  workerSandbox,
}) => {
  const owner = 'both@nuvel.test';
  const requests = await workerSandbox.act<BuyerRequest[]>(owner, 'GET', '/buyer-requests/my');
  const { id, title } = requests.find((one) => one.status === 'open' && one.offer_count > 1)!;
  const offersPath = `/buyer-requests/${id}/offers`;
  const offers = await workerSandbox.act<BuyerRequestOffer[]>(owner, 'GET', offersPath);
  const first = offers.toSorted((a, b) => b.created_at.localeCompare(a.created_at))[0]!;
  const page = await openApp({
    as: owner,
    link: 'nuvel://profile',
    storage: { 'nuvel.active_mode': 'client' },
  });
  await button(page, /^Past requests/).click();
  await button(page, title).click();
  await button(page, 'Decline').last().click();
  await confirm(page, 'Decline');
  await expect(page.getByText('Declined')).toHaveCount(1);

  await workerSandbox.answer({ method: 'PATCH', path: `${offersPath}/*`, after: true, drop: true });
  await button(page, 'Accept').first().click();
  await confirm(page, 'Accept');
  // The seller's words begin the chat in which both settle the rest.
  await expect(page.getByTestId('pane-inbox').getByText(first.message)).toBeVisible();
  await page.getByRole('tab', { name: /^Profile/ }).click();
  await expect(page.getByText('Filled').last()).toBeVisible();
  await expect(page.getByText('Accepted', { exact: true })).toHaveCount(1);
  await expect(button(page, 'Accept')).toHaveCount(0);
  const decided = await workerSandbox.act<BuyerRequestOffer[]>(owner, 'GET', offersPath);
  expect(decided.filter(({ status }) => status === 'accepted')).toHaveLength(1);
  expect(decided).toHaveLength(offers.length);
});

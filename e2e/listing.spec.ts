import type { Service, ServiceCard } from '@/core/records/services';
import { expect, follow, type OpenApp, type Page, test, turnAway } from './app';
import { type PickedPicture, picture } from './pictures';
import type { Sandbox } from './sandbox';

const SELLER = 'seller@nuvel.test';
const BUYER = 'buyer@nuvel.test';

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
const field = (page: Page, name: string) => page.getByLabel(name, { exact: true });
const dialog = (page: Page, title: string) => page.getByRole('alertdialog', { name: title });
const answer = (page: Page, title: string, choice: string) =>
  dialog(page, title).getByRole('button', { name: choice, exact: true }).click();

async function addPictures(page: Page, control: string, files: PickedPicture[]): Promise<void> {
  const chooser = page.waitForEvent('filechooser');
  await button(page, control).click();
  await (await chooser).setFiles(files);
}

const ownListings = (sandbox: Sandbox) => sandbox.act<Service[]>(SELLER, 'GET', '/services/my');

async function findListing(sandbox: Sandbox, test: (one: Service) => boolean): Promise<Service> {
  const found = (await ownListings(sandbox)).filter(test);
  expect(found).toHaveLength(1);
  return found[0]!;
}

const editorOf = (sandbox: Sandbox, { id }: Service) =>
  `${sandbox.url}/dashboard/services/${id}/edit`;

const refusedListing = (sandbox: Sandbox) =>
  findListing(sandbox, ({ status }) => status === 'rejected');

/** From the page of a listing that was refused for good. */
async function openNewListing(openApp: OpenApp, sandbox: Sandbox, language: 'ar' | 'en' = 'en') {
  const link = editorOf(sandbox, await refusedListing(sandbox));
  const page = await openApp({ as: SELLER, language, link });
  await button(page, /^(إنشاء خدمة جديدة|Create a new service)$/).click();
  return page;
}

test('a new listing goes to the reviewers, comes back, is mended, and buyers find it', async ({
  openApp,
  workerSandbox,
}) => {
  const TITLE = 'تصميم قائمة طعام لمقهاك';
  const page = await openNewListing(openApp, workerSandbox, 'ar');
  await page.setViewportSize({ width: 360, height: 640 });
  const strip = button(page, /مطلوبة/);
  await expect(strip).toContainText('٠ من ٤ مطلوبة');

  await field(page, 'عنوان الخدمة').fill(TITLE);
  await strip.click();
  await expect(field(page, 'الوصف')).toBeInViewport();
  await field(page, 'الوصف').fill(
    'أصمم لك قائمة طعام جاهزة للطباعة بالعربية والإنجليزية، مع الأسعار بالدينار ومكان لأطباق الموسم. أحتاج منك قائمة الأطباق وشعار المقهى وبعض الصور للمكان، وأسلّمك ملفاً جاهزاً.',
  );
  await strip.click();
  await expect(button(page, 'إضافة صور')).toBeInViewport();
  await addPictures(page, 'إضافة صور', [picture('small.png', [500, 300]), picture('menu.png')]);
  await answer(page, 'الصورة صغيرة جداً', 'حسناً');
  await page.getByRole('radio', { name: 'التصميم والإبداع' }).click();
  await page.getByRole('radio', { name: 'المطبوعات والتغليف' }).click();
  await field(page, 'كلمة مفتاحية ١').fill('قائمة طعام، مقهى، طباعة');
  await field(page, 'اسم الباقة').fill('قائمة واحدة');
  await field(page, 'وصف الباقة').fill('صفحتان جاهزتان للطباعة');
  await field(page, 'السعر (د.ع)').fill('٤٠٠٠٠');
  await expect(page.getByText(/٣٦٬٠٠٠/)).toBeVisible();
  await strip.click();
  const below = async () => {
    const [bar, section] = [strip, page.getByText('ما ستستلمه', { exact: true })];
    const { y = 0, height = 0 } = (await bar.boundingBox()) ?? {};
    return ((await section.boundingBox())?.y ?? 0) - y - height;
  };
  await expect.poll(below, 'the section right below the strip').toBeLessThan(60);
  await page.getByRole('checkbox', { name: 'PDF' }).click();
  await button(page, '+ إدراج أسئلة جاهزة لهذا القسم').click();
  await expect(strip).toContainText('٥ من ٥ مطلوبة');
  // Nobody writes a listing within the app's first seconds, which leave out what can wait.
  await expect.poll(() => workerSandbox.callsTo('GET /stats/service-review-time')).not.toEqual([]);
  await button(page, 'حفظ وإرسال للمراجعة').click();
  await expect(dialog(page, 'تم الإرسال للمراجعة')).toContainText('٦ ساعات');
  await answer(page, 'تم الإرسال للمراجعة', 'حسناً');

  const listing = await findListing(workerSandbox, ({ title }) => title === TITLE);
  expect(listing).toMatchObject({ status: 'pending_review', images: [expect.any(String)] });
  expect(listing.requirement_questions).toHaveLength(4);
  await workerSandbox.review({
    service: listing.id,
    decision: 'request_edits',
    note: 'اذكر عدد الأطباق.',
  });
  await follow(page, editorOf(workerSandbox, listing));
  await expect(page.getByText('اذكر عدد الأطباق.', { exact: true })).toBeVisible();
  await field(page, 'وصف الباقة').fill('صفحتان جاهزتان للطباعة، حتى ٤٠ طبقاً');
  await button(page, 'حفظ وإرسال للمراجعة').click();
  await answer(page, 'أُرسلت للمراجعة', 'حسناً');

  await workerSandbox.review({ service: listing.id, decision: 'approve' });
  await expect(page.getByText('منشورة', { exact: true }).filter({ visible: true })).toBeVisible();
  const found = await workerSandbox.act<{ data: ServiceCard[] }>(
    BUYER,
    'GET',
    `/services?q=${encodeURIComponent('مقهى')}`,
  );
  expect(found.data.map(({ title }) => title)).toContain(TITLE);
});

/** All that a listing needs, with two pictures. */
async function writeListing(page: Page, title: string): Promise<void> {
  await field(page, 'Service title').fill(title);
  await field(page, 'Description').fill(
    'You get a ready menu for your café in Arabic and English, with prices in dinars and room for the dishes of the season. I need your list of dishes, your logo and a few photos.',
  );
  await addPictures(page, 'Add images', [picture('a.png'), picture('b.png', [900, 700])]);
  await page.getByRole('radio', { name: 'Design & Creative' }).click();
  await page.getByRole('radio', { name: 'Print & Packaging' }).click();
  await field(page, 'Tag 1').fill('menu, café, print');
  await field(page, 'Package name').fill('One menu');
  await field(page, 'Package description').fill('Two pages as a PDF for printing');
  await field(page, 'Price (IQD)').fill('40000');
  await page.getByRole('checkbox', { name: 'PDF' }).click();
}

test('every answer of the sending is lost, and the button is pressed twice: one listing, each picture once', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openNewListing(openApp, workerSandbox);
  await writeListing(page, 'A menu for your café');
  // The draft, its two pictures, and the sending.
  const lost = { method: 'POST', path: '/services*', after: true, drop: true, times: 4 };
  await workerSandbox.answer(lost);
  await button(page, 'Save and send for review').dblclick();
  await answer(page, 'Sent for review', 'OK');
  const listing = await findListing(workerSandbox, ({ title }) => title === 'A menu for your café');
  expect(listing).toMatchObject({ status: 'pending_review' });
  expect(listing.images).toHaveLength(2);
  expect(await workerSandbox.callsTo('POST /services')).toHaveLength(1);
});

test('a listing whose sending ended with the session is there again, and says what may be missing', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openNewListing(openApp, workerSandbox);
  await writeListing(page, 'A menu for your café');
  await workerSandbox.answer({ method: 'POST', path: '/services/*', hold: true, times: 1 });
  await button(page, 'Save as draft').click();
  await expect(page.getByText(/^Uploading/)).toBeVisible();
  await workerSandbox.session({ email: SELLER, kill: true });
  await workerSandbox.release();
  await field(page, 'Email').fill(SELLER);
  await field(page, 'Password').fill('Baghdad-2027');
  await button(page, 'Sign in').click();
  await answer(page, 'Sending was interrupted', 'OK');
  await expect(field(page, 'Service title')).toHaveValue('A menu for your café');
});

test('an unsent listing outlives other screens, a dead line and the end of the app', async ({
  openApp,
  workerSandbox,
}) => {
  const TITLE = 'A menu for your café';
  const page = await openNewListing(openApp, workerSandbox);
  await writeListing(page, TITLE);
  // The second tap closes all that lay on the tab.
  await page.getByRole('tab', { name: 'Profile' }).click();
  await follow(page, editorOf(workerSandbox, await refusedListing(workerSandbox)));
  await button(page, 'Create a new service').click();
  await expect(page.getByText('Images (2/5)')).toBeVisible();

  // The server makes the draft, and is gone before it can say so.
  const create = { method: 'POST', path: '/services' };
  await workerSandbox.answer({ ...create, after: true, drop: true, times: 1 });
  await workerSandbox.answer({ method: 'GET', path: '/services/my', drop: true, times: 2 });
  await button(page, 'Save as draft').click();
  await answer(page, 'Not saved', 'OK');
  await page.reload();

  await follow(page, editorOf(workerSandbox, await refusedListing(workerSandbox)));
  await button(page, 'Create a new service').click();
  await answer(page, 'Restore your unsaved draft?', 'Restore');
  await field(page, 'Service title').fill(`${TITLE}, in two languages`);
  await button(page, 'Save as draft').click();
  await answer(page, 'Draft saved', 'OK');
  await expect(field(page, 'Service title')).toHaveValue(`${TITLE}, in two languages`);
  await findListing(workerSandbox, ({ title }) => title.startsWith(TITLE));
});

test('a live listing is changed while reviewers move it: both stay, and buyers read the old words', async ({
  openApp,
  workerSandbox,
}) => {
  const live = await findListing(workerSandbox, ({ slug }) => slug === 'online-store-full-setup');
  const seen = () => workerSandbox.act<Service>(BUYER, 'GET', `/services/${live.slug}`);
  const page = await openApp({ as: SELLER, link: editorOf(workerSandbox, live) });
  const title = field(page, 'Service title');
  await title.fill('A whole online shop, ready to sell');
  // A small phone ends the app behind its gallery.
  await turnAway(page, true);
  await page.reload();
  await follow(page, editorOf(workerSandbox, live));
  await expect(title).toHaveValue('A whole online shop, ready to sell');
  await workerSandbox.review({
    service: live.id,
    decision: 'move_category',
    category: 'digital-marketing',
  });
  await page.getByRole('tab', { name: 'Home' }).click();
  await page.getByRole('tab', { name: 'Profile' }).click();
  await expect(page.getByRole('radio', { name: 'Digital Marketing' })).toBeChecked();
  await expect(title).toHaveValue('A whole online shop, ready to sell');

  // What is typed while the save is on its way is not part of it, and not lost.
  await workerSandbox.answer({ method: 'PUT', path: `/services/${live.id}`, hold: true, times: 1 });
  await button(page, 'Save changes').click();
  await title.fill('A whole online shop in a week');
  await workerSandbox.release();
  await answer(page, 'Sent for review', 'OK');
  await expect(title).toHaveValue('A whole online shop in a week');
  await expect(button(page, 'Save changes')).toBeEnabled();
  expect((await seen()).title).toBe(live.title);

  await workerSandbox.review({ service: live.id, decision: 'approve' });
  expect(await seen()).toMatchObject({ title: 'A whole online shop, ready to sell' });

  // Of two who choose a category without knowing of each other, the reviewers are right.
  await page.getByRole('radio', { name: 'Design & Creative' }).click();
  await workerSandbox.review({
    service: live.id,
    decision: 'move_category',
    category: 'programming-tech',
  });
  await page.getByRole('tab', { name: 'Home' }).click();
  await page.getByRole('tab', { name: 'Profile' }).click();
  await button(page, 'Save changes').click();
  await answer(page, 'Sent for review', 'OK');
  await expect(page.getByRole('radio', { name: 'Programming & Tech' })).toBeChecked();
});

test('on a dead line the editor opens from the list, which then shows what was saved', async ({
  openApp,
  workerSandbox,
}) => {
  const { title } = await findListing(workerSandbox, ({ status }) => status === 'draft');
  const page = await openApp({ as: SELLER });
  await page.getByRole('tab', { name: 'Profile' }).click();
  await button(page, /^My services/).click();
  const row = (name: string) => button(page, new RegExp(`^${name}\\.`));
  await expect(row(title)).toBeAttached();
  // The editor needs them, too, and the app has asked for them at its start.
  const categories = () => workerSandbox.callsTo('GET /services/categories');
  await expect.poll(categories).toContainEqual(expect.objectContaining({ status: 200 }));
  await workerSandbox.down(true);
  await row(title).click();
  await field(page, 'Service title').fill('Tables booked by telephone');
  await workerSandbox.down(false);
  await button(page, 'Save as draft').click();
  await answer(page, 'Saved', 'OK');
  await workerSandbox.down(true);
  await button(page, 'Back').click();
  await expect(row('Tables booked by telephone')).toBeVisible();
});

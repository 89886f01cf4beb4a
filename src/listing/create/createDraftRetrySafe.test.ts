import { getApiError } from '@/core/api/errors';
import type { ServiceFields } from '@/core/api/servicesApi';
import { servicesApi } from '@/core/api/servicesApi';
import { testSandbox, until } from '@/core/api/testSandbox';
import { clearCreateServiceDraft } from '../createServiceDraft';
import { createDraftRetrySafe } from './createDraftRetrySafe';

const sandbox = testSandbox();
let body: ServiceFields;
beforeEach(async () => {
  await sandbox.reset();
  await sandbox.signIn('seller@nuvel.test');
  await clearCreateServiceDraft();
  const [category] = await servicesApi.getCategories();
  body = {
    title: 'تصميم شعار، عربي بخط مرسوم',
    description: 'أرسم اسم مشروعك حرفاً حرفاً فلا يشبه أي خط جاهز. '.repeat(5).trim(),
    category_id: category?.id,
    subcategory_id: null,
    tags: ['شعار', 'خط', 'هوية'],
    packages: [
      {
        tier: 'basic',
        name: 'شعار فقط',
        description: 'ثلاث أفكار وشعار نهائي واحد.',
        price: 50_000,
        delivery_days: 3,
        revisions: 1,
        features: [],
      },
    ],
    requirement_questions: [],
    faq: [],
    deliverables: null,
  };
});

const lose = (path: string, more?: object) =>
  sandbox.control('answer', { path, drop: true, ...more });
const sameTitle = async () =>
  (await servicesApi.listMyServices()).filter(({ title }) => title.includes('بخط مرسوم'));
const creates = async () => (await sandbox.calls('POST /services')).length;

test('a lost answer is made up for by the draft that the server has', async () => {
  await lose('/services', { method: 'POST', after: true, times: 1 });
  const service = await createDraftRetrySafe(body);
  expect(await sameTitle()).toEqual([expect.objectContaining({ id: service.id })]);
});

test('on a dead line the next press finds the first draft and brings it up to the form', async () => {
  await lose('/services', { method: 'POST', after: true, times: 1 });
  await lose('/services/my', { method: 'GET' });
  const failure = await createDraftRetrySafe(body).catch((cause: unknown) => cause);
  expect(getApiError(failure)).toContain('may have gone through');
  // Still dead: nothing may be made that could be a second one.
  await expect(createDraftRetrySafe(body)).rejects.toThrow();
  expect(await creates()).toBe(1);

  await sandbox.control('answer', { method: 'GET', path: '/services/my', times: 0 });
  const changed = { ...body, title: 'شعار آخر بخط مرسوم باليد' };
  // Its answer is lost as well; by its new words alone it would not be found again.
  await lose('/services/*', { method: 'PUT', after: true, times: 1 });
  await expect(createDraftRetrySafe(changed)).rejects.toThrow();
  const service = await createDraftRetrySafe(changed);
  expect(service.title).toBe(changed.title);
  expect(await sameTitle()).toHaveLength(1);
  expect(await creates()).toBe(1);
});

test('an answer after the end of the session leaves the draft to be found', async () => {
  const create = { method: 'POST', path: '/services', after: true };
  await sandbox.control('answer', { ...create, hold: true, times: 1 });
  void createDraftRetrySafe(body);
  await until(async () => (await sameTitle()).length === 1);
  await sandbox.signIn('seller@nuvel.test');
  await sandbox.control('release', {});
  await sameTitle();
  await createDraftRetrySafe(body);
  expect(await sameTitle()).toHaveLength(1);
});

test('what was given up is no longer looked for', async () => {
  await lose('/services', { method: 'POST', after: true, times: 1 });
  await lose('/services/my', { method: 'GET', times: 4 });
  await expect(createDraftRetrySafe(body)).rejects.toThrow();
  await sandbox.control('answer', { method: 'GET', path: '/services/my', times: 0 });
  await clearCreateServiceDraft();
  await createDraftRetrySafe(body);
  expect(await sameTitle()).toHaveLength(2);
});

test.each([
  ['the gateway gave up', 504, 1],
  ['the server refused it', 422, 0],
  ['the server broke', 500, 0],
])('a draft that is there already: %s', async (_what, status, found) => {
  const { id } = await servicesApi.createDraft(body);
  await sandbox.control('answer', { method: 'POST', path: '/services', status, times: 1 });
  const create = createDraftRetrySafe(body);
  if (found) expect((await create).id).toBe(id);
  else await expect(create).rejects.toThrow();
});

test.each<[string, Partial<ServiceFields>]>([
  ['another description', { description: 'وصف آخر لخدمة أخرى بالعنوان نفسه. '.repeat(6) }],
  ['another title', { title: 'تصميم شعار لاتيني بخط مرسوم' }],
])('a draft with %s is another listing', async (_what, other) => {
  await servicesApi.createDraft({ ...body, ...other });
  await lose('/services', { method: 'POST', times: 1 });
  await expect(createDraftRetrySafe(body)).rejects.toThrow();
});

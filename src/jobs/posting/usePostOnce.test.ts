import { act, renderHook } from '@testing-library/react-native';
import { testSandbox, until } from '@/core/api/testSandbox';
import { forgetSession } from '@/core/personalMemory';
import type { Job } from '@/core/records/projects';
import { useMyJobs } from '../myJobs';
import { EMPTY_PROJECT, type ProjectForm, projectCreateBody } from './projectForm';
import { type OpenPosting, usePostOnce } from './usePostOnce';

const FORM: ProjectForm = {
  ...EMPTY_PROJECT,
  title: 'Three logos for a bakery',
  description: 'A bakery in Basra needs 3 logos. '.repeat(5),
  category: 'Design & Creative',
  budget: '150000',
  details: {
    ...EMPTY_PROJECT.details,
    deliverable_quantity: '3',
    deliverable_unit: 'logos',
    delivery_days: '7',
    purpose: 'A sign above the door',
  },
};

const sandbox = testSandbox();
beforeEach(async () => {
  await sandbox.reset();
  await sandbox.signIn('buyer@nuvel.test');
});
afterEach(() => forgetSession());

async function openForm() {
  const { result } = await renderHook(() => ({ post: usePostOnce(), mine: useMyJobs() }));
  await act(() => until(() => result.current.mine.value !== undefined));
  let open: OpenPosting | null = null;
  const update = jest.fn(async (posted: Job) => posted);
  const press = () =>
    act(() =>
      result.current
        .post({
          body: projectCreateBody(FORM, { intentAcknowledged: false }),
          open,
          setOpen: (posting) => {
            open = posting;
          },
          update,
        })
        .catch(() => null),
    );
  return { press, update };
}

const loseAnswers = (path: string, method: string, times: number, after = true) =>
  sandbox.control('answer', { method, path, after, drop: true, times });
/** Meanwhile the list of own projects loads anew. */
const postings = () => act(async () => (await sandbox.calls('POST /jobs')).length);

test('a posting without an answer is looked for, and counts when it is there', async () => {
  const { press } = await openForm();
  await loseAnswers('/jobs', 'POST', 1);
  expect(await press()).toMatchObject({ title: FORM.title, status: 'open' });
  expect(await postings()).toBe(1);
});

test('it is found in a list without descriptions, too', async () => {
  const { press } = await openForm();
  await loseAnswers('/jobs', 'POST', 1);
  const jobs = [{ id: 'posted', title: FORM.title, description: null }];
  const body = { jobs, page: 1, total_pages: 1 };
  await sandbox.control('answer', { method: 'GET', path: '/jobs/my/posted', body });
  const description = FORM.description.trim();
  expect(await press()).toMatchObject({ id: 'posted', description });
});

test('where nobody could look, the next press finds what the first one made', async () => {
  await sandbox.control('bare', { bare: true });
  const { press, update } = await openForm();
  await press();
  expect(await postings()).toBe(1);

  // The same words once more, on a line that dies: the project from before is not taken for it.
  await loseAnswers('/jobs', 'POST', 1);
  await loseAnswers('/jobs/my/posted', 'GET', 50);
  expect(await press()).toBeNull();
  await loseAnswers('/jobs/my/posted', 'GET', 0);
  expect(await press()).toMatchObject({ title: FORM.title });
  const whole = expect.objectContaining({ description: FORM.description.trim() });
  expect(update.mock.calls).toEqual([[whole]]);
  expect(await postings()).toBe(2);
});

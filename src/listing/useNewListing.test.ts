import { act, renderHook, waitFor } from '@testing-library/react-native';
import { jobsApi } from '@/core/api/jobsApi';
import { forgetUnsentWork } from '@/core/personalMemory';
import type { User } from '@/core/records/account';
import type { Job } from '@/core/records/projects';
import { useAuthStore } from '@/core/session/authStore';
import type { AlertRequest } from '@/device/alertQueue';
import { getItem, setItem } from '@/device/keyValue';
import { type ListingPrefill, useNewListing } from './useNewListing';

const mockAlert = jest.fn();
jest.mock('@/device/alerts', () => ({ alert: (request: AlertRequest) => mockAlert(request) }));

const KEY = 'create-service-draft.v1:zainab';
const open = async (prefill: ListingPrefill = {}) => {
  const screen = await renderHook(() => useNewListing(prefill));
  // What lies on the device is read by now.
  await act(async () => {});
  return screen;
};
const answer = (label: string) => {
  const { buttons } = mockAlert.mock.lastCall[0] as AlertRequest;
  return act(async () => buttons?.find(({ text }) => text === label)?.onPress?.());
};
const store = (form: object, more = {}) => setItem(KEY, JSON.stringify({ form, ...more }));
const storedTitle = async () => JSON.parse((await getItem(KEY)) ?? '{}').form?.title;

// Nothing is stored once the tests are over.
afterAll(forgetUnsentWork);

beforeEach(async () => {
  await forgetUnsentWork();
  useAuthStore.setState({ user: { id: 'zainab' } as User });
  mockAlert.mockReset();
});

test('what was written is on the device as soon as the screen closes, until the server has it', async () => {
  const { result, unmount } = await open();
  expect(result.current.ready).toBe(true);
  await act(async () => result.current.change({ title: 'تصميم شعار', questions: [{ text: 'أ' }] }));
  await unmount();
  expect(await storedTitle()).toBe('تصميم شعار');

  const again = await open();
  expect(again.result.current.form.title).toBe('تصميم شعار');
  expect(mockAlert).not.toHaveBeenCalled();
  await act(async () => again.result.current.change({ createdId: 's1' }));
  await again.unmount();
  expect(await getItem(KEY)).toBeNull();
});

test('a sign-out leaves nothing, not even what the closing screen held', async () => {
  const { result, unmount } = await open();
  await act(async () => result.current.change({ title: 'Logo' }));
  await act(async () => useAuthStore.setState({ user: null }));
  await forgetUnsentWork();
  await unmount();
  expect(await getItem(KEY)).toBeNull();
});

test('a form from before the restart is offered, odd fields mended', async () => {
  await store(
    {
      title: 'Logo',
      categoryId: 7,
      packages: { basic: { enabled: false, name: 'One' }, standard: { enabled: 'true' } },
    },
    {
      questions: Array(25).fill('x'.repeat(400)),
      faq: [{}],
      deliverables: { formats: ['', 'png'] },
    },
  );
  const { result } = await open();
  expect(result.current).toMatchObject({ ready: false, form: { title: '' } });
  await answer('Restore');
  const { form, ready } = result.current;
  expect(ready).toBe(true);
  expect(form).toMatchObject({
    title: 'Logo',
    categoryId: null,
    packages: {
      basic: { enabled: true, name: 'One', deliveryDays: '' },
      standard: { enabled: false },
      premium: { deliveryDays: '3' },
    },
    faq: [{ question: '', answer: '' }],
    deliverables: { formats: ['png'], sourceFiles: null },
  });
  expect(form.questions).toHaveLength(20);
  expect(form.questions[0]?.text).toHaveLength(300);
});

test.each([['nothing'], ['{"form":'], ['[]'], ['{"form":{"categoryId":"c1","title":" "}}']])(
  'no question about %s',
  async (stored) => {
    await setItem(KEY, stored);
    expect((await open()).result.current.ready).toBe(true);
    expect(mockAlert).not.toHaveBeenCalled();
  },
);

test('a new idea waits until the unsent form is given up', async () => {
  await store({ title: 'Logo' });
  const idea = { prefillTitle: 'Menu design' };
  const first = await open(idea);
  expect(first.result.current.form.title).toBe('');
  expect(await storedTitle()).toBe('Logo');
  await answer('Discard');
  expect(first.result.current).toMatchObject({ ready: true, form: { title: 'Menu design' } });
  await act(async () => first.result.current.change({ title: 'Menu' }));
  await first.unmount();

  // Back from a screen on top of it: the same idea, and no second question.
  const back = await open(idea);
  expect(back.result.current.form.title).toBe('Menu');
  await back.unmount();
  expect(mockAlert).toHaveBeenCalledTimes(1);

  await open({ prefillTitle: 'Another' });
  expect(mockAlert).toHaveBeenCalledTimes(2);
  await answer('Restore');
  expect((await open()).result.current.form.title).toBe('Menu');
});

test("a project's words fill only what is still empty", async () => {
  const job = { title: 'A logo for a bakery', description: 'Round, with an oven' } as Job;
  let arrive = (_job: Job) => {};
  jest.spyOn(jobsApi, 'getById').mockReturnValue(new Promise((resolve) => (arrive = resolve)));
  const { result } = await open({ fromJobId: 'j1' });
  await act(async () => result.current.change({ title: 'Mine' }));
  await act(async () => arrive(job));
  await waitFor(() => expect(result.current.form.description).toBe('Round, with an oven'));
  expect(result.current.form.title).toBe('Mine');
});

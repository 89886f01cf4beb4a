import { act, renderHook } from '@testing-library/react-native';
import { useQuickReplies } from '@/account/useQuickReplies';
import { useContract } from '@/contracts/contractRead';
import { useNewMilestone } from '@/contracts/useNewMilestone';
import { useScopeChanges } from '@/contracts/useScopeChanges';
import { testSandbox, until } from '@/core/api/testSandbox';
import { forgetSession } from '@/core/personalMemory';
import type { Contract } from '@/core/records/projects';
import { useAction } from '@/ui/useAction';
import { useKeptForm } from './state/useKeptForm';

const mockAlert = jest.fn<void, [{ buttons?: { text: string; onPress?: () => void }[] }]>();
jest.mock('@/device/alerts', () => ({
  alert: (shown: Parameters<typeof mockAlert>[0]) => mockAlert(shown),
}));

const BUYER = 'buyer@nuvel.test';

const sandbox = testSandbox();
let contractId: string;
beforeEach(async () => {
  mockAlert.mockClear();
  await sandbox.reset();
  const { contracts } = await sandbox.control<{ contracts: Contract[] }>('act', {
    email: BUYER,
    method: 'GET',
    path: '/contracts/my',
  });
  contractId = contracts.find(({ status }) => status === 'active')!.id;
  await sandbox.signIn(BUYER);
});
afterEach(() => forgetSession());

/** Each look lets React draw what has come. */
const shows = (holds: () => boolean) =>
  until(async () => {
    await act(async () => {});
    return holds();
  });

/** What a form is seen to do, whatever it is about. */
type Form = {
  ready: boolean;
  type(more?: string): void;
  typed: string;
  send(): void;
  busy: boolean;
  error: string | null;
};

function useMilestoneForm(): Form {
  const { value } = useContract(contractId);
  const contract = value ?? ({ id: contractId, milestones: [] } as unknown as Contract);
  // Its button is there, and may be pressed, until its sheet is drawn as closed.
  const form = useNewMilestone(contract, () => form.add());
  return {
    ...form,
    ready: value !== undefined,
    type: (more = '') => form.write({ title: `Second draft${more}`, amount: '5000' }),
    typed: form.title,
    send: form.add,
  };
}

function useExtraWorkForm(): Form {
  const scope = useScopeChanges(contractId);
  const kept = useKeptForm(`extra-work:${contractId}`, { title: '' });
  const { run, ...state } = useAction(kept);
  return {
    ...state,
    ready: scope.list !== undefined,
    type: (more = '') => kept.change({ title: `A second logo${more}` }),
    typed: kept.form.title,
    send: () =>
      void run(() => scope.create({ title: kept.form.title, amount: 5000 }, kept.noteTry)),
  };
}

function useReplyForm(): Form {
  const { list, draft, startNew } = useQuickReplies();
  return {
    ready: list.rows !== undefined,
    type(more = '') {
      startNew();
      draft.change({ of: 'new', label: `Hours${more}`, body: 'We answer from nine to five.' });
    },
    typed: draft.label,
    send: draft.save,
    busy: draft.saving,
    error: draft.error,
  };
}

describe.each([
  ['a milestone', useMilestoneForm, () => `/contracts/${contractId}/milestones`],
  ['extra work', useExtraWorkForm, () => `/contracts/${contractId}/scope-changes`],
  ['a quick reply', useReplyForm, () => '/quick-replies'],
])('%s whose answer was lost', (_what, useForm, path) => {
  const sent = async () => (await sandbox.calls(`POST ${path()}`)).length;
  const plan = (answer: object) => sandbox.control('answer', answer);

  async function loseAnswer(after = true) {
    const form = await renderHook(useForm);
    const settled = (holds: (now: Form) => boolean) => shows(() => holds(form.result.current));
    await settled(({ ready }) => ready);
    await act(async () => form.result.current.type());
    await plan({ method: 'POST', path: path(), after, drop: true, times: 1 });
    await plan({ method: 'GET', path: '/*', status: 400 });
    await act(async () => form.result.current.send());
    await settled(({ error }) => error !== null);
    return { ...form, settled };
  }
  const lineIsBack = () => plan({ method: 'GET', path: '/*', times: 0 });

  test('is not sent again by the next press', async () => {
    const { result, settled } = await loseAnswer();
    await lineIsBack();
    await act(async () => result.current.send());
    await settled(({ busy, typed }) => !busy && typed === '');
    expect(await sent()).toBe(1);
  });

  test('keeps no words for a form that is opened again', async () => {
    const { unmount } = await loseAnswer();
    await unmount();
    await lineIsBack();
    const again = await renderHook(useForm);
    await shows(() => again.result.current.typed === '');
    expect(await sent()).toBe(1);
  });

  test('is made a second time by who writes the same again', async () => {
    const { result, settled } = await loseAnswer();
    await lineIsBack();
    await settled(({ typed }) => typed === '');
    await act(async () => result.current.type());
    await act(async () => result.current.send());
    await settled(({ busy, typed }) => !busy && typed === '');
    expect(await sent()).toBe(2);
  });

  test.each([
    ['Send', 2],
    ['Back', 1],
  ])('goes by its person where the server can not tell: "%s"', async (answer, times) => {
    const { result, settled } = await loseAnswer();
    await act(async () => result.current.send());
    await shows(() => mockAlert.mock.calls.length > 0);
    const { buttons } = mockAlert.mock.lastCall![0];
    await act(async () => buttons!.find(({ text }) => text === answer)!.onPress!());
    await settled(({ busy }) => !busy);
    expect(await sent()).toBe(times);
    await lineIsBack();
    if (times === 1) await act(async () => result.current.send());
    await settled(({ typed }) => typed === '');
    expect(await sent()).toBe(times);
  });

  test('asks before other words for the same thing go out, too', async () => {
    const { result, settled } = await loseAnswer();
    await act(async () => result.current.type(' 2'));
    await lineIsBack();
    await act(async () => result.current.send());
    await shows(() => mockAlert.mock.calls.length > 0);
    const [back] = mockAlert.mock.lastCall![0].buttons!;
    await act(async () => back!.onPress!());
    await settled(({ busy }) => !busy);
    expect(result.current.typed).toMatch(/ 2$/);
    expect(await sent()).toBe(1);
    await act(async () => result.current.send());
    await shows(() => mockAlert.mock.calls.length > 1);
    await act(async () => mockAlert.mock.lastCall![0].buttons![1]!.onPress!());
    await settled(({ typed }) => typed === '');
    expect(await sent()).toBe(2);
  });

  test.each([
    ['arrived is not sent again', true, 1],
    ['never arrived is sent', false, 2],
  ])('and that %s once its person is back', async (_how, after, times) => {
    const { unmount } = await loseAnswer(after);
    await unmount();
    await forgetSession();
    await lineIsBack();
    await sandbox.signIn(BUYER);
    const { result } = await renderHook(useForm);
    await shows(() => result.current.ready);
    expect(result.current.typed).not.toBe('');
    await act(async () => result.current.send());
    await shows(() => result.current.typed === '');
    expect(await sent()).toBe(times);
  });
});

test('after a refusal the next press sends at once', async () => {
  const { result } = await renderHook(useExtraWorkForm);
  await shows(() => result.current.ready);
  await act(async () => result.current.type());
  const path = `/contracts/${contractId}/scope-changes`;
  await sandbox.control('answer', { method: 'POST', path, status: 422, times: 1 });
  await act(async () => result.current.send());
  await shows(() => result.current.error !== null);
  await sandbox.control('answer', { method: 'GET', path: '/*', status: 400 });
  await act(async () => result.current.send());
  await shows(() => result.current.typed === '');
  expect(mockAlert).not.toHaveBeenCalled();
});

import { act, renderHook } from '@testing-library/react-native';
import { authApi } from '@/core/api/authApi';
import { meetsPasswordRules } from './passwordRules';
import { usePasswordBreach } from './usePasswordBreach';

it.each([
  ['nine characters', 'abcdefgh1', false],
  ['nine letters and a digit', 'abcdefghi1', true],
  ['Arabic letters and digit', 'كلمةسرطويلة٣', true],
  ['digits alone', '٠١٢٣٤٥٦٧٨٩', false],
  ['letters alone', 'abcdefghij', false],
  ['Arabic vowel marks are no letters', `${'\u064E'.repeat(10)}1`, false],
  ['a letter of two code units counts once', `${'\u{20000}'.repeat(5)}1234`, false],
])('password with %s', (_case, password, meets) => {
  expect(meetsPasswordRules(password)).toBe(meets);
});

describe('the breach check', () => {
  type Answer = Awaited<ReturnType<typeof authApi.passwordCheck>>;
  const answers = new Map<string, (breached: boolean) => Promise<void>>();
  const check = jest.spyOn(authApi, 'passwordCheck');

  beforeEach(() => {
    jest.useFakeTimers();
    check.mockReset().mockImplementation(
      (password) =>
        new Promise((resolve) => {
          answers.set(password, (breached) =>
            act(async () => resolve({ data: { breached } } as Answer)),
          );
        }),
    );
  });
  afterEach(() => jest.useRealTimers());

  const wait = (ms: number) => act(async () => jest.advanceTimersByTime(ms));
  const type = (first: string) =>
    renderHook(({ password }: { password: string }) => usePasswordBreach(password), {
      initialProps: { password: first },
    });

  it('asks once the typing pauses, and only for what meets the rules', async () => {
    const field = await type('short1');
    await wait(1000);
    await field.rerender({ password: 'baghdad123' });
    await wait(500);
    await field.rerender({ password: 'baghdad1234' });
    await wait(599);
    expect(check).not.toHaveBeenCalled();
    await wait(1);
    expect(check.mock.calls).toEqual([['baghdad1234']]);

    await answers.get('baghdad1234')?.(true);
    expect(field.result.current).toBe(true);
  });

  it('keeps to the very text that was asked about', async () => {
    const field = await type('baghdad1234');
    await wait(600);
    await field.rerender({ password: 'baghdad1234!' });
    await answers.get('baghdad1234')?.(true);
    expect(field.result.current).toBe(false);
    await field.rerender({ password: 'baghdad1234' });
    expect(field.result.current).toBe(false);
  });

  it('stays silent when it fails', async () => {
    check.mockRejectedValue(new Error('offline'));
    const field = await type('baghdad1234');
    await wait(600);
    expect(field.result.current).toBe(false);
  });
});

import { authApi } from './authApi';
import {
  finishTurnstile,
  requestTurnstile,
  setTurnstileAvailable,
  TurnstileVerificationError,
  useTurnstile,
} from './botChallenge';
import { errorAnswer } from './errorBody';
import { testSandbox } from './testSandbox';

const DEMAND = { code: 'turnstile_required', action: 'login', site_key: 'site_key-1' };
const sandbox = testSandbox();

beforeEach(() => {
  setTurnstileAvailable(true);
  return sandbox.reset();
});

const demand = (body: object) =>
  sandbox.control('answer', { path: '/auth/login', status: 403, body, times: 1 });
const signIn = () => authApi.login({ email: 'buyer@nuvel.test', password: sandbox.password });

/** Answers the next challenge as the person in front of it would. */
function solve(token?: string) {
  const stop = useTurnstile.subscribe(({ pending }) => {
    if (!pending) return;
    stop();
    expect(pending).toMatchObject({ siteKey: DEMAND.site_key, action: 'login' });
    setTimeout(() => finishTurnstile(token));
  });
}

test('a guarded sign-in goes on with the proof that the person gave', async () => {
  await demand(DEMAND);
  solve('t'.repeat(2048));
  expect((await signIn()).status).toBe(200);
  const sent = (await sandbox.calls('POST /auth/login')).map((call) => call.headers);
  expect(sent.map((headers) => headers['x-turnstile-token']?.length)).toEqual([undefined, 2048]);
  expect(useTurnstile.getState().pending).toBeNull();
});

test.each([
  ['cancelled', () => solve()],
  ['shown nowhere', () => setTurnstileAvailable(false)],
])('a challenge that is %s ends the sign-in with its own words', async (_name, act) => {
  await demand(DEMAND);
  act();
  await expect(signIn()).rejects.toThrow(
    'Verification cancelled or unavailable. Please try again.',
  );
  expect(await sandbox.calls('POST /auth/login')).toHaveLength(1);
});

test.each([
  ['for another action', { ...DEMAND, action: 'register' }, undefined],
  ['with a bad site key', { ...DEMAND, site_key: 'a.b' }, undefined],
  ['met with an unusable token', DEMAND, 'a b'],
])('a demand %s is an ordinary refusal', async (_name, body, token) => {
  await demand(body);
  if (token) solve(token);
  await expect(signIn().catch((refusal) => errorAnswer(refusal)?.body)).resolves.toEqual(body);
  expect(await sandbox.calls('POST /auth/login')).toHaveLength(1);
});

test('one challenge at a time, and none for ever', async () => {
  jest.useFakeTimers();
  const request = { siteKey: 'k', action: 'support' } as const;
  const first = requestTurnstile(request).catch((error) => error);
  await expect(requestTurnstile(request)).rejects.toBeInstanceOf(TurnstileVerificationError);
  jest.advanceTimersByTime(120_000);
  expect(await first).toBeInstanceOf(TurnstileVerificationError);
  jest.useRealTimers();
});

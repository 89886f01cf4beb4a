import * as SecureStore from 'expo-secure-store';
import { getItem, removeItem, setItem } from '@/device/keyValue';
import { api } from '../api/client';
import { type ErrorAnswer, errorAnswer } from '../api/errorBody';
import { getApiError } from '../api/errors';
import { pushTokensApi } from '../api/pushTokensApi';
import { startTestSandbox, type TestSandbox, until } from '../api/testSandbox';
import type { DeepLink } from '../deepLinks';
import { useNavStore } from '../navigation';
import { forgetSession, onOwnerGone, onSessionEnd } from '../personalMemory';
import type { PushedScreen } from '../pushedScreens';
import { BOOT_USER_KEY } from './account';
import { getActiveMode, setActiveMode } from './activeMode';
import { initialAuthState } from './authState';
import { useAuthStore } from './authStore';
import { resetBootstrapRetry } from './bootstrapRetry';
import { getOrCreateDeviceId } from './deviceId';
import { withdrawGoodbye } from './goodbye';
import { type SessionNeighbours, setSessionNeighbours } from './neighbours';
import { stopSignedInServices } from './signedInServices';
import { getSecureItem, persistTokens, SECURE_KEYS } from './tokenStore';

const BUYER = 'buyer@nuvel.test';
const SELLER = 'seller@nuvel.test';
const TWO_STEP = 'twostep@nuvel.test';
const ACCESS_TOKEN_LIFE_MS = 31 * 60 * 1000;
const ORDER: DeepLink = { kind: 'order_detail', id: '5f0c2a52-7d0e-4a0e-9d6c-0d6a3d0a7b11' };

let sandbox: TestSandbox;
const neighbours = {
  syncLocaleToServer: jest.fn(),
  seedBadgesFromDevice: jest.fn(),
  startPush: jest.fn(),
  stopPush: jest.fn(async (_accessToken?: string): Promise<unknown> => undefined),
  notePrimingAnswer: jest.fn(),
  tellSecondStepGone: jest.fn(),
} satisfies SessionNeighbours;
const forgetContent = jest.fn();
const forgetDrafts = jest.fn();

beforeAll(async () => {
  sandbox = await startTestSandbox();
  setSessionNeighbours(neighbours);
  onSessionEnd(forgetContent);
  onOwnerGone(forgetDrafts);
});
beforeEach(async () => {
  neighbours.stopPush.mockImplementation(async () => undefined);
  await useAuthStore.getState().logout();
  await sandbox.reset();
  await api.get('/health');
  closeApp();
  jest.clearAllMocks();
});
afterAll(async () => {
  await sandbox.reset();
  await withdrawGoodbye();
  // Ends the probes of an offline period.
  await api.get('/health');
  closeApp();
  await sandbox.close();
});

const session = () => useAuthStore.getState();
const who = () => session().user?.email ?? null;
const tokens = async () => [
  await getSecureItem(SECURE_KEYS.ACCESS_TOKEN),
  await getSecureItem(SECURE_KEYS.REFRESH_TOKEN),
];
const expireAccessToken = () => sandbox.control('clock', { advance_ms: ACCESS_TOKEN_LIFE_MS });

/** The process ends; what lies on the device stays. */
function closeApp() {
  void forgetSession();
  stopSignedInServices();
  resetBootstrapRetry();
  useAuthStore.setState(initialAuthState);
}

async function secondStepCode(): Promise<string> {
  const people = await sandbox.control<{ email: string; two_step_code: string | null }[]>('people');
  const person = people.find(({ email }) => email === TWO_STEP);
  return person?.two_step_code ?? '';
}

describe('signing in', () => {
  test('opens the link that asked for it, and the next start shows the account at once', async () => {
    await session().initialize();
    session().setPendingDeepLink(ORDER);
    expect(session().authPromptVisible).toBe(true);

    expect(await session().login(BUYER, sandbox.password)).toEqual({ kind: 'ok' });
    expect(who()).toBe(BUYER);
    expect(session()).toMatchObject({ pendingDeepLink: ORDER, deferredDeepLink: null });

    closeApp();
    await sandbox.control('down', { down: true });
    const start = session().initialize();
    await until(() => !session().isLoading);
    expect(who()).toBe(BUYER);
    await start;
  });

  test('leads to a new project only whom it was asked for', async () => {
    session().requestSignIn({ thenOpen: { kind: 'post_job' } });
    session().dismissSignIn();
    session().requestSignIn();
    await session().login(BUYER, sandbox.password);
    expect(session().pendingDeepLink).toBeNull();
  });

  test('with two steps stores nothing before the code is right', async () => {
    const first = await session().login(TWO_STEP, sandbox.password);
    expect(first.kind).toBe('2fa');
    expect(await tokens()).toEqual([null, null]);

    await expect(session().verifyTwoFactor('000000')).rejects.toThrow();
    expect(session().pendingPartialAuthToken).toBeTruthy();

    await session().verifyTwoFactor(await secondStepCode());
    expect(who()).toBe(TWO_STEP);
    expect(session().pendingPartialAuthToken).toBeNull();
    await expect(session().verifyTwoFactor('123456')).rejects.toThrow('NO_PENDING_2FA');
  });

  test.each([
    ['a code', '/auth/2fa/verify', async () => session().verifyTwoFactor(await secondStepCode())],
    ['a recovery code', '/auth/2fa/recovery', () => session().verifyRecoveryCode('LOST-AND-FOUND')],
  ])('goes on after the answer to %s was lost', async (_name, path, finish) => {
    await sandbox.control('set', {
      path: `users/${TWO_STEP}`,
      patch: { recovery_codes: ['LOST-AND-FOUND'] },
    });
    await session().login(TWO_STEP, sandbox.password);
    await sandbox.control('answer', { method: 'POST', path, after: true, drop: true, times: 1 });
    await finish();
    expect(who()).toBe(TWO_STEP);
  });

  test('goes on after the answer to a reactivation was lost', async () => {
    const refusal = await session()
      .login('deactivated@nuvel.test', sandbox.password)
      .catch((failure: unknown) => errorAnswer(failure));
    const token = (refusal as ErrorAnswer).headers['x-reactivation-token'] ?? '';
    const path = '/auth/reactivate';
    await sandbox.control('answer', { method: 'POST', path, after: true, drop: true, times: 1 });
    await session().reactivate(token);
    expect(who()).toBe('deactivated@nuvel.test');
  });

  test('an account that was created but can not be loaded yet is no failure, and arrives later', async () => {
    await sandbox.control('answer', { method: 'GET', path: '/auth/me', status: 503, times: 2 });
    await session().register({
      email: 'fresh@nuvel.test',
      password: 'Basra-2027-long',
      first_name: 'Noor',
      last_name: 'Salim',
      primary_role: 'client',
      terms_accepted: true,
    });
    expect(session()).toMatchObject({ bootstrapFailed: true, isAuthenticated: false });

    await session().initialize();
    expect(who()).toBe('fresh@nuvel.test');
    expect(session()).toMatchObject({ bootstrapFailed: false, needsSignupIntent: true });

    // The question is the new account's: not the next person's, and still open when it is back.
    await session().logout();
    await session().login(BUYER, sandbox.password);
    expect(session().needsSignupIntent).toBe(false);
    await session().logout();
    await session().login('fresh@nuvel.test', 'Basra-2027-long');
    expect(session().needsSignupIntent).toBe(true);
    session().resolveSignupIntent();
    await session().logout();
    await session().login('fresh@nuvel.test', 'Basra-2027-long');
    expect(session().needsSignupIntent).toBe(false);
  });

  test.each([
    ['succeeds', { after: true }],
    ['is refused', { status: 401 }],
  ])(
    'as somebody else meanwhile is the last word; nobody hears that the first one %s',
    async (_end, answer) => {
      await sandbox.control('answer', { path: '/auth/login', hold: true, times: 1, ...answer });
      const slow = session().login(BUYER, sandbox.password);
      await until(async () => (await sandbox.calls('POST /auth/login')).length > 0);
      await session().login(SELLER, sandbox.password);
      await sandbox.control('release', {});

      expect(await slow).toEqual({ kind: 'overtaken' });
      expect(who()).toBe(SELLER);
      expect((await api.get('/auth/me')).data.email).toBe(SELLER);
    },
  );

  test.each<[string, string, () => Promise<unknown>, () => void]>([
    [
      'the sign-in form',
      'POST /auth/login',
      () => session().login(BUYER, sandbox.password),
      () => session().dismissSignIn(),
    ],
    [
      'the form whose account is on its way',
      'GET /auth/me',
      () => session().login(BUYER, sandbox.password),
      () => session().dismissSignIn(),
    ],
    [
      'the second step',
      'POST /auth/2fa/verify',
      async () => session().verifyTwoFactor(await secondStepCode()),
      () => session().cancelTwoFactor(),
    ],
    [
      'the registration form',
      'POST /auth/register',
      () => session().register(NEW),
      () => session().dismissSignIn(),
    ],
  ])('that is still under way ends with %s being left', async (_form, call, send, leave) => {
    if (call.includes('2fa')) await session().login(TWO_STEP, sandbox.password);
    const path = call.split(' ')[1];
    await sandbox.control('answer', { path, after: true, hold: true, times: 1 });
    const late = send();
    await until(async () => (await sandbox.calls(call)).length > 0);
    leave();
    await sandbox.control('release', {});
    await late;
    expect(who()).toBeNull();
    expect(await tokens()).toEqual([null, null]);
    expect(session().pendingPartialAuthToken).toBeNull();
  });

  const NEW = {
    email: 'lost@nuvel.test',
    password: 'Basra-2027-long',
    first_name: 'Noor',
    last_name: 'Salim',
    primary_role: 'client',
    terms_accepted: true,
  } as const;
  /** As of members from before the question was asked. */
  const forgetIntentOf = (email: string) =>
    sandbox.control('set', { path: `users/${email}`, patch: { signup_intent: null } });
  const lose = (path: string, after = true) =>
    sandbox.control('answer', { method: 'POST', path, drop: true, after, times: 1 });

  test('to an account whose registration was never answered, at once or at the next press', async () => {
    await lose('/auth/register');
    await session().register(NEW);
    expect(session()).toMatchObject({ isAuthenticated: true, needsSignupIntent: true });

    await session().logout();
    const other = { ...NEW, email: 'later@nuvel.test' };
    await lose('/auth/register');
    await lose('/auth/login', false);
    await expect(session().register(other)).rejects.toThrow();
    await session().register(other);
    expect(who()).toBe(other.email);
  });

  test('never to an account that was there before', async () => {
    await expect(
      session().register({ ...NEW, email: BUYER, password: sandbox.password }),
    ).rejects.toThrow('409');
    await lose('/auth/register', false);
    const failure = await session()
      .register(NEW)
      .catch((error) => error);
    expect(failure).toBeInstanceOf(Error);
    expect(errorAnswer(failure)).toBeNull();
    expect(who()).toBeNull();
  });

  test('without the second step that the account had is told, and only once', async () => {
    const recoveryCode = 'ABCDE-FGHIJ';
    const patch = { recovery_codes: [recoveryCode] };
    await sandbox.control('set', { path: `users/${TWO_STEP}`, patch });
    await session().login(TWO_STEP, sandbox.password);
    await lose('/auth/2fa/recovery');
    await lose('/auth/login', false);
    await expect(session().verifyRecoveryCode(recoveryCode)).rejects.toThrow();
    session().cancelTwoFactor();

    await session().login(TWO_STEP, sandbox.password);
    await until(() => neighbours.tellSecondStepGone.mock.calls.length === 1);
    await session().logout();
    await session().login(TWO_STEP, sandbox.password);
    await session().logout();
    await session().login(BUYER, sandbox.password);
    expect(neighbours.tellSecondStepGone).toHaveBeenCalledTimes(1);
  });

  test('with a recovery code leaves it to that screen to tell what the code did', async () => {
    const signInWithCode = async () => {
      const patch = { recovery_codes: ['LOST-AND-FOUND'], is_totp_enabled: true };
      await sandbox.control('set', { path: `users/${TWO_STEP}`, patch });
      await session().login(TWO_STEP, sandbox.password);
      await lose('/auth/2fa/recovery');
      return session().verifyRecoveryCode('LOST-AND-FOUND');
    };
    expect(await signInWithCode()).toEqual({ kind: 'ok' });
    await session().logout();

    await sandbox.control('answer', { method: 'GET', path: '/auth/me', status: 503, times: 2 });
    expect(await signInWithCode()).toEqual({ kind: 'ok' });
    await session().initialize();
    expect(who()).toBe(TWO_STEP);
    await session().logout();
    expect(neighbours.tellSecondStepGone).not.toHaveBeenCalled();
  });

  test.each([
    ['lost', () => lose('/auth/social')],
    [
      'left behind',
      () =>
        sandbox.control('answer', { path: '/auth/social', after: true, delay_ms: 300, times: 1 }),
    ],
  ])(
    'by Google asks newcomers what brings them, though the first answer was %s',
    async (how, plan) => {
      const enter = (email: string) => session().googleLogin(`google:${email}`, true, email);
      await plan();
      const first = enter('newcomer@nuvel.test').catch(() => undefined);
      await until(async () => (await sandbox.calls('POST /auth/social')).length > 0);
      if (how === 'left behind') session().dismissSignIn();
      await first;
      await enter('newcomer@nuvel.test');
      expect(session()).toMatchObject({ isAuthenticated: true, needsSignupIntent: true });

      await session().logout();
      await forgetIntentOf(BUYER);
      await lose('/auth/social', false);
      await enter(BUYER).catch(() => undefined);
      await session().login(BUYER, sandbox.password);
      expect(session()).toMatchObject({ isAuthenticated: true, needsSignupIntent: false });
    },
  );

  test('asks what brings them whom a lost answer concerns, and nobody else, though the app was closed since', async () => {
    await forgetIntentOf(BUYER);
    await lose('/auth/register');
    await lose('/auth/login', false);
    await expect(session().register(NEW)).rejects.toThrow();

    closeApp();
    const withoutAddress = { id: 'ali', username: 'ali', email: null };
    for (const body of [withoutAddress, undefined]) {
      if (body) await sandbox.control('answer', { path: '/auth/me', body, times: 1 });
      await session().login(BUYER, sandbox.password);
      expect(session()).toMatchObject({ isAuthenticated: true, needsSignupIntent: false });
      await session().logout();
    }
    await session().login(NEW.email, NEW.password);
    expect(session()).toMatchObject({ isAuthenticated: true, needsSignupIntent: true });
  });

  test('on a phone that can store nothing more says what to do', async () => {
    const store = jest.spyOn(SecureStore, 'setItemAsync').mockRejectedValue(new Error('full'));
    const failure = await session()
      .login(BUYER, sandbox.password)
      .catch((error) => error);
    store.mockRestore();
    expect(getApiError(failure)).toContain('free up some space');
    expect(await tokens()).toEqual([null, null]);
  });

  test('a refused account gives its tokens back', async () => {
    await sandbox.control('answer', { method: 'GET', path: '/auth/me', status: 403, times: 1 });
    await expect(session().login(BUYER, sandbox.password)).rejects.toThrow();
    expect(await tokens()).toEqual([null, null]);
    expect(session()).toMatchObject({ isAuthenticated: false, bootstrapFailed: false });
  });
});

describe('starting', () => {
  beforeEach(async () => {
    await session().login(BUYER, sandbox.password);
    closeApp();
  });

  test('without a network the saved account shows, and is renewed when the network returns', async () => {
    await sandbox.control('set', { path: `users/${BUYER}`, patch: { bio: 'New words' } });
    await sandbox.control('down', { down: true });
    await session().initialize();
    expect(who()).toBe(BUYER);
    expect(session()).toMatchObject({ bootstrapFailed: false, isLoading: false });

    await sandbox.control('down', { down: false });
    await api.get('/health');
    await until(() => session().user?.bio === 'New words');
  });

  test('without network and saved account the app keeps the session and tries again', async () => {
    await removeItem(BOOT_USER_KEY);
    await sandbox.control('down', { down: true });
    await session().initialize();
    expect(session()).toMatchObject({ bootstrapFailed: true, isAuthenticated: false });
    // Somebody who is still signed in is not asked to sign in; the link waits for the account.
    session().setPendingDeepLink(ORDER);
    session().requestSignIn();
    expect(session().authPromptVisible).toBe(false);

    await sandbox.control('down', { down: false });
    await api.get('/health');
    await until(() => who() === BUYER);
    expect(session()).toMatchObject({ bootstrapFailed: false, pendingDeepLink: ORDER });
  });

  test('the saved account follows each load of it', async () => {
    await session().initialize();
    await sandbox.control('set', { path: `users/${BUYER}`, patch: { bio: 'Confirmed' } });
    await session().fetchUser();
    closeApp();
    await sandbox.control('down', { down: true });
    await session().initialize();
    expect(session().user?.bio).toBe('Confirmed');
  });

  test('an answer without an account signs nobody out, and nobody in', async () => {
    const hotelPage = { method: 'GET', path: '/auth/me', status: 200, body: { page: 'Wi-Fi' } };
    await sandbox.control('answer', { ...hotelPage, times: 2 });
    await session().initialize();
    await session().fetchUser();
    expect(who()).toBe(BUYER);
    expect(await tokens()).not.toContain(null);
  });

  test('a server that can not renew the token just now does not sign anybody out', async () => {
    await expireAccessToken();
    await sandbox.control('answer', {
      method: 'POST',
      path: '/auth/refresh',
      status: 500,
      times: 2,
    });
    await session().initialize();
    expect(who()).toBe(BUYER);
    expect(await tokens()).not.toContain(null);
  });

  test('a session that died leaves nothing, and the waiting link asks for a sign-in', async () => {
    await removeItem(BOOT_USER_KEY);
    await sandbox.control('session', { email: BUYER, kill: true });
    session().setPendingDeepLink(ORDER);
    expect(session().authPromptVisible).toBe(false);

    await session().initialize();
    expect(session()).toMatchObject({
      isLoading: false,
      isAuthenticated: false,
      deferredDeepLink: ORDER,
      authPromptVisible: true,
    });
    expect(await tokens()).toEqual([null, null]);
  });

  test('the start, its retries and its buttons share one run', async () => {
    await Promise.all([session().initialize(), session().initialize(), session().initialize()]);
    expect(await sandbox.calls('GET /auth/me')).toHaveLength(2);
  });
});

describe('a session that the server ends', () => {
  const place = () => useNavStore.getState().stacks;
  const theirs: PushedScreen = { kind: 'order_detail', id: 'theirs' };
  const guests: PushedScreen = { kind: 'service_detail', slug: 'logo' };

  beforeEach(async () => {
    await session().login(BUYER, sandbox.password);
    useNavStore.getState().pushScreen('orders', theirs);
    await setActiveMode('freelancer');
    await sandbox.control('session', { email: BUYER, kill: true });
    await api.get('/notifications').catch(() => undefined);
  });

  test('is gone from the screens, and its person signs in again to where they were', async () => {
    expect(session()).toMatchObject({
      user: null,
      isAuthenticated: false,
      authPromptVisible: true,
    });
    expect(place().orders).toEqual([]);
    expect(forgetContent).toHaveBeenCalled();

    await session().login(BUYER, sandbox.password);
    expect(place().orders).toEqual([theirs]);
    expect(await getActiveMode()).toBe('freelancer');
    expect(forgetDrafts).not.toHaveBeenCalled();
  });

  test('leaves nothing to the next person, who stays where they went as a guest', async () => {
    session().dismissSignIn();
    useNavStore.getState().pushScreen('browse', guests);
    await session().login(SELLER, sandbox.password);
    expect(place()).toMatchObject({ orders: [], browse: [guests] });
    expect(await getActiveMode()).toBeNull();
    expect(forgetDrafts).toHaveBeenCalled();

    closeApp();
    await sandbox.control('down', { down: true });
    await session().initialize();
    expect(who()).toBe(SELLER);
  });
});

describe('an answer that is overtaken', () => {
  const notifications = () => api.get('/notifications').catch(() => undefined);
  const cases = [
    ['an account load', 'GET /auth/me', () => session().fetchUser(), undefined],
    ['a refused account load', 'GET /auth/me', () => session().fetchUser(), 403],
    ['a start', 'GET /auth/me', () => session().initialize(), undefined],
    ['a refused start', 'GET /auth/me', () => session().initialize(), 403],
    ['a refresh', 'POST /auth/refresh', notifications, undefined],
    ['a refused refresh', 'POST /auth/refresh', notifications, 401],
  ] as const;

  test.each(cases)('%s, by the next person', async (_name, call, begin, status) => {
    await session().login(BUYER, sandbox.password);
    const before = (await sandbox.calls(call)).length;
    const [method, path] = call.split(' ');
    await sandbox.control('answer', { method, path, status, hold: true, times: 1, after: true });
    if (call === 'POST /auth/refresh') await expireAccessToken();
    const late = begin();
    await until(async () => (await sandbox.calls(call)).length > before);

    await session().login(SELLER, sandbox.password);
    const signedInWith = await tokens();
    await sandbox.control('release', {});
    await late;

    expect(who()).toBe(SELLER);
    expect(await tokens()).toEqual(signedInWith);
    expect((await api.get('/auth/me')).data.email).toBe(SELLER);
  });
});

describe('logging out', () => {
  /** Those that were answered, however. */
  const goodbyes = async () =>
    (await sandbox.calls('POST /auth/logout')).filter(({ status }) => status !== null);
  const deviceSessions = async () => {
    const { length } = await sandbox.control<unknown[]>('act', {
      email: BUYER,
      method: 'GET',
      path: '/auth/sessions',
    });
    return length;
  };

  beforeEach(async () => {
    await session().login(BUYER, sandbox.password);
  });

  test('waits neither for a push service nor for a server that hangs', async () => {
    neighbours.stopPush.mockImplementation(() => new Promise(() => {}));
    await sandbox.control('answer', { path: '/auth/logout', hold: true });
    await session().logout();
    expect(session()).toMatchObject({ user: null, isAuthenticated: false });
    expect(forgetDrafts).toHaveBeenCalled();
    expect(await tokens()).toEqual([null, null]);
    await until(async () => (await sandbox.calls('POST /auth/logout')).length === 1);
  });

  test('with a token that ends renews it first, so that the server hears of the rest', async () => {
    neighbours.stopPush.mockImplementation(async (accessToken) =>
      pushTokensApi.unregister(await getOrCreateDeviceId(), accessToken),
    );
    const leave = async () => {
      const before = (await goodbyes()).length;
      await session().logout();
      await until(async () => (await goodbyes()).length > before);
    };
    await leave();
    await sandbox.control('session', { email: BUYER, access_ttl_s: 5 });
    await session().login(BUYER, sandbox.password);
    await leave();

    const told = /refresh|push-tokens|logout/;
    const calls = (await sandbox.calls()).filter(({ path }) => told.test(path));
    const names = calls.map(({ method, path, status }) => `${method} ${path} ${status}`);
    expect(names.slice(-3)).toEqual([
      'POST /auth/refresh 200',
      expect.stringMatching(/^DELETE \/push-tokens\/\S+ 20\d$/),
      expect.stringMatching(/^POST \/auth\/logout 20\d$/),
    ]);
    const [unregistered, loggedOut] = calls.slice(-2);
    expect(unregistered?.headers.authorization).toMatch(/^Bearer ey/);
    expect(loggedOut?.headers.authorization).toBe(unregistered?.headers.authorization);
    expect(await tokens()).toEqual([null, null]);
  });

  test('without a network is told to the server once the line is back, also after a restart', async () => {
    const sessions = await deviceSessions();
    await sandbox.control('down', { down: true });
    await session().logout();
    expect(who()).toBeNull();
    closeApp();
    await session().initialize();
    expect(who()).toBeNull();

    await sandbox.control('down', { down: false });
    await api.get('/health');
    await until(async () => (await goodbyes()).length === 1);
    expect(await deviceSessions()).toBe(sessions - 1);
    closeApp();
    await session().initialize();
    await api.get('/health');
    expect(await goodbyes()).toHaveLength(1);
  });

  test('that the server is too busy to hear is told again at the next start', async () => {
    await sandbox.control('answer', { path: '/auth/logout', status: 429, times: 1 });
    await session().logout();
    await until(async () => (await goodbyes()).length === 1);
    closeApp();
    await session().initialize();
    await until(async () => (await goodbyes()).length === 2);
  });

  test('is no longer told once somebody else has signed in', async () => {
    await sandbox.control('answer', { path: '/auth/logout', status: 503, times: 1 });
    await session().logout();
    await until(async () => (await goodbyes()).length === 1);
    await session().login(SELLER, sandbox.password);
    await sandbox.control('down', { down: true });
    await api.get('/auth/me').catch(() => undefined);
    await sandbox.control('down', { down: false });
    await api.get('/health');
    closeApp();
    await session().initialize();
    expect(who()).toBe(SELLER);
    expect(await goodbyes()).toHaveLength(1);
  });

  test('holds although the app was closed before anything was deleted', async () => {
    const [access_token, refresh_token] = (await tokens()) as [string, string];
    const saved = (await getItem(BOOT_USER_KEY)) ?? '';
    await sandbox.control('down', { down: true });
    await session().logout();
    await persistTokens({ access_token, refresh_token });
    await setItem(BOOT_USER_KEY, saved);
    closeApp();

    const shown = jest.fn();
    const stop = useAuthStore.subscribe(({ user }) => shown(user?.email ?? null));
    await session().initialize();
    stop();
    expect(shown.mock.calls.flat()).not.toContain(BUYER);
    expect(await tokens()).toEqual([null, null]);
    expect(await getItem(BOOT_USER_KEY)).toBeNull();
  });
});

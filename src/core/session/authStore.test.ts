import { removeItem } from '@/device/keyValue';
import { api, endSessionEpoch } from '../api/client';
import { pushTokensApi } from '../api/pushTokensApi';
import { startTestSandbox, type TestSandbox, until } from '../api/testSandbox';
import type { DeepLink } from '../deepLinks';
import { useNavStore } from '../navigation';
import { setActiveMode } from './activeMode';
import { initialAuthState } from './authState';
import { useAuthStore } from './authStore';
import { resetBootstrapRetry } from './bootstrapRetry';
import { BOOT_USER_KEY } from './bootUser';
import { getOrCreateDeviceId } from './deviceId';
import { type SessionNeighbours, setSessionNeighbours } from './neighbours';
import { stopRefreshSchedule } from './refreshSchedule';
import { stopSignedInServices } from './signedInServices';
import { getSecureItem, SECURE_KEYS } from './tokenStore';

const BUYER = 'buyer@nuvel.test';
const SELLER = 'seller@nuvel.test';
const TWO_STEP = 'twostep@nuvel.test';
const ACCESS_TOKEN_LIFE_MS = 31 * 60 * 1000;
const ORDER: DeepLink = { kind: 'order_detail', id: '5f0c2a52-7d0e-4a0e-9d6c-0d6a3d0a7b11' };

let sandbox: TestSandbox;
const neighbours = {
  syncLocaleToServer: jest.fn(),
  seedBadgesFromDevice: jest.fn(),
  resetUnread: jest.fn(),
  clearSavedContent: jest.fn(),
  clearFavorites: jest.fn(),
  clearChatDrafts: jest.fn(),
  clearThreadSnapshots: jest.fn(),
  clearAttachmentLinks: jest.fn(),
  hasSeenNotificationPriming: jest.fn(async () => true),
  markNotificationPrimingSeen: jest.fn(),
  markNotificationPrimingDeclined: jest.fn(),
  getPushPermissionState: jest.fn(async () => 'on' as const),
  registerForPush: jest.fn(),
  unregisterFromPush: jest.fn(async (): Promise<unknown> => undefined),
  googleSignInAvailable: jest.fn(() => false),
} satisfies SessionNeighbours;

beforeAll(async () => {
  sandbox = await startTestSandbox();
  setSessionNeighbours(neighbours);
});
beforeEach(async () => {
  neighbours.unregisterFromPush.mockImplementation(async () => undefined);
  await useAuthStore.getState().logout();
  await sandbox.reset();
  await api.get('/health');
  closeApp();
  jest.clearAllMocks();
});
afterAll(async () => {
  await sandbox.reset();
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
  endSessionEpoch();
  stopRefreshSchedule();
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

  test('as somebody else meanwhile, the person who signed in last stays', async () => {
    await sandbox.control('answer', { path: '/auth/login', hold: true, times: 1, after: true });
    const slow = session().login(BUYER, sandbox.password);
    await until(async () => (await sandbox.calls('POST /auth/login')).length > 0);
    await session().login(SELLER, sandbox.password);
    await sandbox.control('release', {});

    await expect(slow).rejects.toThrow('session_ended');
    expect(who()).toBe(SELLER);
    expect((await api.get('/auth/me')).data.email).toBe(SELLER);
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
    expect(session().authPromptVisible).toBe(false);

    await sandbox.control('down', { down: false });
    await api.get('/health');
    await until(() => who() === BUYER);
    expect(session()).toMatchObject({ bootstrapFailed: false, pendingDeepLink: ORDER });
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
  beforeEach(async () => {
    await session().login(BUYER, sandbox.password);
    useNavStore.getState().pushScreen('orders', { kind: 'order_detail', id: 'theirs' });
    await setActiveMode('freelancer');
    await sandbox.control('session', { email: BUYER, kill: true });
    await api.get('/notifications').catch(() => undefined);
  });

  test('is gone from the screens, but keeps unsent work for the same person', async () => {
    expect(session()).toMatchObject({ user: null, isAuthenticated: false });
    expect(useNavStore.getState().stacks.orders).toEqual([]);
    expect(neighbours.clearThreadSnapshots).toHaveBeenCalled();
    await session().login(BUYER, sandbox.password);
    expect(neighbours.clearChatDrafts).not.toHaveBeenCalled();
  });

  test('leaves no unsent work to the next person', async () => {
    await session().login(SELLER, sandbox.password);
    expect(neighbours.clearChatDrafts).toHaveBeenCalled();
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
  beforeEach(async () => {
    await session().login(BUYER, sandbox.password);
  });

  test('waits neither for a push service nor for a server that hangs', async () => {
    neighbours.unregisterFromPush.mockImplementation(() => new Promise(() => {}));
    await sandbox.control('answer', { path: '/auth/logout', hold: true });
    await session().logout();
    expect(session().isAuthenticated).toBe(false);
    expect(await tokens()).toEqual([null, null]);
    expect(await sandbox.calls('POST /auth/logout')).toHaveLength(1);
  });

  test('with a token that ends renews it first, so that the server hears of the rest', async () => {
    neighbours.unregisterFromPush.mockImplementation(async () =>
      pushTokensApi.unregister(await getOrCreateDeviceId()),
    );
    await sandbox.control('session', { email: BUYER, access_ttl_s: 5 });
    await session().login(BUYER, sandbox.password);
    await session().logout();

    const calls = (await sandbox.calls()).filter(({ method }) => method !== 'GET');
    const names = calls.map(({ method, path, status }) => `${method} ${path} ${status}`);
    expect(names.slice(-3)).toEqual([
      'POST /auth/refresh 200',
      expect.stringMatching(/^DELETE \/push-tokens\/\S+ 20\d$/),
      expect.stringMatching(/^POST \/auth\/logout 20\d$/),
    ]);
    expect(await tokens()).toEqual([null, null]);
  });

  test('without a network ends the session on this device', async () => {
    await sandbox.control('down', { down: true });
    await session().logout();
    expect(session()).toMatchObject({ user: null, isAuthenticated: false });
    expect(neighbours.clearChatDrafts).toHaveBeenCalled();
    expect(await tokens()).toEqual([null, null]);
  });
});

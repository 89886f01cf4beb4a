import { AxiosError, type InternalAxiosRequestConfig } from 'axios';
import * as SecureStore from 'expo-secure-store';
import { notifyInAppReturn } from '../appForeground';
import { markOffline, onReconnect, useConnectivity } from '../connectivity';
import { forgetSession, sessionNumber } from '../personalMemory';
import { cachedRead } from '../reads/readCache';
import { refreshSession, restartBetweenRefreshes } from '../session/tokenRefresh';
import {
  deleteSecureItem,
  deleteTokens,
  getSecureItem,
  SECURE_KEYS,
  setSecureItem,
} from '../session/tokenStore';
import { authApi } from './authApi';
import { api, setOnAuthFailure } from './client';
import { errorAnswer, mayBeDone } from './errorBody';
import { getApiError, isTransientApiError } from './errors';
import { messagesApi } from './messagesApi';
import { systemApi } from './systemApi';
import { testSandbox, until } from './testSandbox';
import { usersApi } from './usersApi';

const BUYER = 'buyer@nuvel.test';
const SELLER = 'seller@nuvel.test';
const ACCESS_TOKEN_LIFE_MS = 31 * 60 * 1000;

const onAuthFailure = jest.fn(() => void forgetSession());
const sandbox = testSandbox();

beforeAll(async () => {
  setOnAuthFailure(onAuthFailure);
});
beforeEach(async () => {
  await sandbox.reset();
  await sandbox.signIn(BUYER);
  onAuthFailure.mockClear();
});

const expireAccessToken = () => sandbox.control('clock', { advance_ms: ACCESS_TOKEN_LIFE_MS });
const statusOf = (call: Promise<{ status: number }>) =>
  call.then(
    ({ status }) => status,
    (failure) => errorAnswer(failure)?.status ?? 'no answer',
  );
const whoAmI = () => api.get('/auth/me').then(({ data }) => data.email);
const storedTokens = async () => [
  await getSecureItem(SECURE_KEYS.ACCESS_TOKEN),
  await getSecureItem(SECURE_KEYS.REFRESH_TOKEN),
];
/** Somebody signs in while the store is busy with the first thing that `begin` writes to it. */
async function signInDuringStoring<T>(email: string, begin: () => Promise<T>) {
  const store = jest.spyOn(SecureStore, 'setItemAsync');
  const write = store.getMockImplementation() ?? SecureStore.setItemAsync;
  let letStore = () => {};
  const mayStore = new Promise<void>((resolve) => {
    letStore = resolve;
  });
  store.mockImplementationOnce(async (...entry) => {
    await mayStore;
    await write(...entry);
  });

  const call = begin();
  await until(() => store.mock.calls.length > 0);
  const session = sessionNumber();
  const signIn = sandbox.signIn(email);
  await until(() => sessionNumber() > session);
  letStore();
  const grant = await signIn;
  store.mockRestore();
  return { ...grant, call };
}
const untilSeen = (call: string) => until(async () => (await sandbox.calls(call)).length > 0);

describe('a session whose access token has died', () => {
  test('ten calls at once lead to one refresh and ten good answers, late ones included', async () => {
    await expireAccessToken();
    await sandbox.control('answer', { path: '/notifications', hold: true, times: 1, after: true });
    const paths = ['/auth/me', '/users/me/home-summary', '/auth/sessions'];
    const late = statusOf(api.get('/notifications'));
    const calls = Array.from({ length: 9 }, (_, n) => api.get(paths[n % paths.length] as string));

    expect(await Promise.all(calls.map(statusOf))).toEqual(Array(9).fill(200));
    // This one hears of its refusal only now that the others have their new token.
    await sandbox.control('release', {});
    expect(await late).toBe(200);
    expect(await sandbox.calls('POST /auth/refresh')).toHaveLength(1);
  });

  test('a write that was refused is done once, after the refresh', async () => {
    await expireAccessToken();
    const { status } = await api.put('/users/me/locale', { locale: 'en' });
    expect(status).toBeLessThan(300);
    const writes = await sandbox.calls('PUT /users/me/locale');
    expect(writes.map((write) => [write.status, write.body])).toEqual([
      [401, { locale: 'en' }],
      [status, { locale: 'en' }],
    ]);
  });

  test('a call about the other sessions still tells which one is its own', async () => {
    await sandbox.signIn(BUYER);
    await expireAccessToken();
    await authApi.revokeOtherSessions();
    const { data: sessions } = await authApi.listSessions();
    expect(sessions.map(({ is_current }) => is_current)).toEqual([true]);
  });

  test('a call goes through although the token that replaced its own has ended, too', async () => {
    await expireAccessToken();
    await sandbox.control('answer', { path: '/notifications', hold: true, times: 1, after: true });
    const late = statusOf(api.get('/notifications'));
    await untilSeen('GET /notifications');
    await refreshSession();
    await expireAccessToken();
    await sandbox.control('release', {});
    expect(await late).toBe(200);
    expect(onAuthFailure).not.toHaveBeenCalled();
  });

  test('a refused refresh ends the session once, for all that waited', async () => {
    await sandbox.control('session', { email: BUYER, kill: true });
    const calls = [whoAmI(), whoAmI(), whoAmI()].map((call) =>
      call.catch((e) => errorAnswer(e)?.status),
    );

    expect(await Promise.all(calls)).toEqual([401, 401, 401]);
    expect(onAuthFailure).toHaveBeenCalledTimes(1);
    expect(await sandbox.calls('POST /auth/refresh')).toHaveLength(1);
  });

  test.each([
    ['fails', { status: 500 }],
    ['gets no answer', { drop: true }],
    ['is answered by somebody else', { status: 200, body: { page: 'Hotel Wi-Fi' } }],
    ['is stopped by a firewall', { status: 403, body: '<html>Blocked</html>' }],
  ])('a refresh that %s keeps the tokens for the next try', async (_name, answer) => {
    await expireAccessToken();
    const tokens = await storedTokens();
    await sandbox.control('answer', { path: '/auth/refresh', times: 1, ...answer });

    // The refusal says nothing of the session: to the person it is a lost connection.
    const failure = await whoAmI().catch((cause: unknown) => cause);
    expect(getApiError(failure)).toContain('No connection');
    expect(isTransientApiError(failure)).toBe(true);
    expect(await storedTokens()).toEqual(tokens);
    expect(onAuthFailure).not.toHaveBeenCalled();
    expect(await whoAmI()).toBe(BUYER);
  });

  test.each([
    ['succeeds', { after: true }],
    ['is refused', { status: 401 }],
  ])('a late refresh that %s changes nothing after a sign-out', async (_name, answer) => {
    await expireAccessToken();
    await sandbox.control('answer', { path: '/auth/refresh', hold: true, times: 1, ...answer });
    const call = statusOf(api.get('/auth/me'));
    await untilSeen('POST /auth/refresh');
    void forgetSession();
    await deleteTokens();
    await sandbox.control('release', {});

    expect(await call).toBe(401);
    expect(await storedTokens()).toEqual([null, null]);
    expect(onAuthFailure).not.toHaveBeenCalled();
  });

  test.each([
    ['succeeds', { after: true }],
    ['is refused', { status: 401 }],
  ])('a late refresh that %s leaves the next person alone', async (_name, answer) => {
    await expireAccessToken();
    await sandbox.control('answer', { path: '/auth/refresh', hold: true, times: 1, ...answer });
    const call = statusOf(api.put('/users/me/locale', { locale: 'en' }));
    await untilSeen('POST /auth/refresh');
    const { access_token, refresh_token } = await sandbox.signIn(SELLER);
    await sandbox.control('release', {});

    expect(await call).toBe(401);
    expect(await sandbox.calls('PUT /users/me/locale')).toHaveLength(1);
    expect(await storedTokens()).toEqual([access_token, refresh_token]);
    expect(onAuthFailure).not.toHaveBeenCalled();
    expect(await whoAmI()).toBe(SELLER);
  });

  test('a restart of the app lets a refresh end, and none begins before it', async () => {
    await sandbox.control('answer', { path: '/auth/refresh', hold: true, times: 1, after: true });
    const before = await storedTokens();
    const refresh = refreshSession();
    await untilSeen('POST /auth/refresh');
    let atRestart = before;
    const restart = restartBetweenRefreshes(async () => {
      void refreshSession();
      atRestart = await storedTokens();
    });
    await sandbox.control('release', {});
    await restart;
    await refresh;
    expect(atRestart).toEqual(await storedTokens());
    expect(atRestart).not.toEqual(before);
    expect(await sandbox.calls('POST /auth/refresh')).toHaveLength(1);
    // One that never comes holds nobody up for long.
    await refreshSession();
  });

  test('a refresh that is storing its tokens has no say over the next person’s', async () => {
    const { access_token, refresh_token, call } = await signInDuringStoring(SELLER, () =>
      refreshSession().catch((error) => error.message),
    );
    expect(await call).toBe('session_ended');
    expect(await storedTokens()).toEqual([access_token, refresh_token]);
  });

  test('what one person started is not sent under the next one’s name', async () => {
    const { call } = await signInDuringStoring(SELLER, () => {
      // The call waits for it before it asks for its token.
      void setSecureItem('another', 'secret');
      return statusOf(api.put('/users/me/locale', { locale: 'en' }));
    });
    expect(await call).toBe(401);
    const [write, ...more] = await sandbox.calls('PUT /users/me/locale');
    expect(write?.headers.authorization).toBeUndefined();
    expect(more).toEqual([]);
  });

  test('the key store, which is slow, is read once between two writes', async () => {
    const reading = jest.spyOn(SecureStore, 'getItemAsync');
    await deleteSecureItem('a write');
    expect(await Promise.all([whoAmI(), whoAmI()])).toEqual([BUYER, BUYER]);
    expect(await whoAmI()).toBe(BUYER);
    expect(reading).not.toHaveBeenCalled();
    reading.mockRestore();
  });
});

describe('a session whose access token has ended while the app was away', () => {
  const { now } = Date;
  let away = 0;
  beforeEach(() => {
    away = 0;
    jest.spyOn(Date, 'now').mockImplementation(() => now() + away);
  });
  afterEach(() => jest.mocked(Date.now).mockRestore());
  const leave = () => {
    away += ACCESS_TOKEN_LIFE_MS;
  };
  const browse = () => statusOf(api.get('/jobs'));
  const bearers = async () =>
    (await sandbox.calls('GET /jobs')).map(({ headers }) => headers.authorization);

  test('what is open to all is answered to the person, however often they come back', async () => {
    for (const refreshes of [1, 2]) {
      leave();
      expect(await Promise.all([browse(), browse()])).toEqual([200, 200]);
      const [token] = await storedTokens();
      expect((await bearers()).slice(-2)).toEqual([`Bearer ${token}`, `Bearer ${token}`]);
      expect(await sandbox.calls('POST /auth/refresh')).toHaveLength(refreshes);
    }
  });

  test('the list of sessions still tells which one is its own', async () => {
    await sandbox.signIn(BUYER);
    leave();
    const { data: sessions } = await authApi.listSessions();
    expect(sessions.filter(({ is_current }) => is_current)).toHaveLength(1);
  });

  test('a phone whose clock is wrong renews its tokens once, not for each call', async () => {
    // To such a clock each token seems to end as it comes.
    await sandbox.control('session', { email: BUYER, access_ttl_s: 20 });
    leave();
    for (const _ of 'abc') await browse();
    expect(await sandbox.calls('POST /auth/refresh')).toHaveLength(1);
    expect(onAuthFailure).not.toHaveBeenCalled();

    // A return renews them in any case, and the calls wait for that.
    await Promise.all([refreshSession(), browse()]);
    const [token] = await storedTokens();
    expect((await bearers()).at(-1)).toBe(`Bearer ${token}`);
  });

  test('a renewal whose answer is lost is asked for again before the call goes out', async () => {
    const [ended] = await storedTokens();
    await sandbox.control('answer', { path: '/auth/refresh', drop: true, times: 1, after: true });
    leave();
    expect(await browse()).toBe(200);
    const [token] = await storedTokens();
    expect(token).not.toBe(ended);
    expect(await bearers()).toEqual([`Bearer ${token}`]);
  });

  test('calls don’t wait for a renewal that a dead line has swallowed', async () => {
    const [ended] = await storedTokens();
    await sandbox.control('answer', { path: '/auth/refresh', hold: true, times: 1, after: true });
    leave();
    expect(await Promise.all([browse(), browse()])).toEqual([200, 200]);
    expect(await bearers()).toEqual([`Bearer ${ended}`, `Bearer ${ended}`]);
    await sandbox.control('release', {});
  });

  test('a call that waits for the renewal during a sign-out goes under nobody’s name', async () => {
    await sandbox.control('answer', { path: '/auth/refresh', hold: true, times: 1, after: true });
    leave();
    const call = browse();
    await untilSeen('POST /auth/refresh');
    const { access_token, refresh_token } = await sandbox.signIn(SELLER);
    await sandbox.control('release', {});
    expect(await call).toBe(200);
    expect(await bearers()).toEqual([undefined]);
    expect(await storedTokens()).toEqual([access_token, refresh_token]);
  });
});

test('what the app tells the server by itself leaves what was read as it is', async () => {
  const ask = jest.fn(async () => 'answer');
  const read = () => cachedRead('k', ask, { ttlMs: 60_000 });
  await read();
  await Promise.all([authApi.getWsTicket(), usersApi.updateLocale('en')]);
  await read();
  expect(ask).toHaveBeenCalledTimes(1);
  await usersApi.updateProfile({ bio: 'خطّاط' });
  await read();
  expect(ask).toHaveBeenCalledTimes(2);
});

describe('a network that fails', () => {
  const isOffline = () => useConnectivity.getState().offline;
  afterEach(async () => {
    await sandbox.control('down', { down: false });
    await api.get('/health');
  });

  test('is back once the server says anything at all', async () => {
    await sandbox.control('answer', { path: '/health', body: 'OK', times: 1 });
    markOffline();
    await until(async () => (await sandbox.calls('GET /health')).length === 1);
    await until(() => !isOffline());
    expect(await sandbox.calls('GET /health')).toHaveLength(1);
  });

  test('a read is sent again once; the second outcome counts', async () => {
    await sandbox.control('answer', { path: '/auth/me', status: 503, times: 1 });
    expect(await whoAmI()).toBe(BUYER);

    await sandbox.control('answer', { path: '/auth/me', status: 503 });
    expect(await statusOf(api.get('/auth/me'))).toBe(503);
    expect(await sandbox.calls('GET /auth/me')).toHaveLength(4);
    expect(isOffline()).toBe(false);
  });

  test.each([{ status: 503 }, { drop: true }])(
    'a write is never sent again, but may have been done, so that what was read before is void: %p',
    async (answer) => {
      const read = () => cachedRead('k', async () => 'answer', { ttlMs: 60_000 });
      await read();
      await sandbox.control('answer', { path: '/users/profile', ...answer });
      await usersApi.updateProfile({ bio: 'خطّاط' }).catch(() => {});
      expect(await sandbox.calls('PUT /users/profile')).toHaveLength(1);
      expect(isOffline()).toBe('drop' in answer);

      const readAgain = jest.fn(async () => 'newer answer');
      await cachedRead('k', readAgain, { ttlMs: 60_000 });
      expect(readAgain).toHaveBeenCalled();
    },
  );

  test('a read has its second chance also right after a write that got no answer', async () => {
    await sandbox.control('answer', { path: '/users/profile', drop: true, times: 1 });
    await usersApi.updateProfile({ bio: 'خطّاط' }).catch(() => {});
    await sandbox.control('answer', { path: '/auth/me', drop: true, times: 1 });
    expect(await whoAmI()).toBe(BUYER);
  });

  test.each([
    [29_999, 'ERR_NETWORK'],
    [30_000, 'ETIMEDOUT'],
  ])('a line that the phone calls dead after %i of 30000 ms: %s', async (passed, code) => {
    const clock = jest.spyOn(performance, 'now').mockReturnValue(0);
    const adapter = async (config: InternalAxiosRequestConfig) => {
      clock.mockReturnValue(passed);
      throw new AxiosError('Network Error', 'ERR_NETWORK', config);
    };
    await expect(api.post('/orders', {}, { adapter })).rejects.toMatchObject({ code });
    clock.mockRestore();
  });

  test('without answers the app is offline until the first probe gets through', async () => {
    const reconnected = jest.fn();
    const stop = onReconnect(reconnected);
    await sandbox.control('down', { down: true });
    expect(await statusOf(api.get('/auth/me'))).toBe('no answer');
    expect(await sandbox.calls('GET /auth/me')).toHaveLength(2);
    expect(isOffline()).toBe(true);

    await sandbox.control('down', { down: false });
    const online = new Promise<void>((resolve) => {
      const end = useConnectivity.subscribe(() => {
        end();
        resolve();
      });
    });
    notifyInAppReturn(0);
    await online;
    expect(isOffline()).toBe(false);
    expect(reconnected).toHaveBeenCalledTimes(1);
    stop();
  });

  test('it is so, too, when only the renewal of the session got no answer', async () => {
    await expireAccessToken();
    await sandbox.control('answer', { path: '/auth/refresh', drop: true, times: 1 });
    expect(await statusOf(api.get('/auth/me'))).toBe('no answer');
    expect(isOffline()).toBe(true);
    await until(() => !isOffline());
  });

  test('a call that its caller cancelled says nothing about the network', async () => {
    await sandbox.control('answer', { path: '/auth/me', hold: true });
    const cancel = new AbortController();
    const call = api.get('/auth/me', { signal: cancel.signal });
    await untilSeen('GET /auth/me');
    cancel.abort();
    await expect(call).rejects.toMatchObject({ code: 'ERR_CANCELED' });
    expect(isOffline()).toBe(false);
  });
});

describe('a good status on something else than an answer', () => {
  const PAGE = '<html><title>Gateway</title></html>';
  const login = () => authApi.login({ email: BUYER, password: sandbox.password });

  test.each<[string, string, string | object, () => Promise<unknown>]>([
    ['a page in place of a list', '/services/my', PAGE, () => api.get('/services/my')],
    ['nothing in place of a record', '/users/me/email-prefs', '', usersApi.getEmailPrefs],
    ['a page for a write', '/users/me/locale', PAGE, () => api.put('/users/me/locale', {})],
    ['a message without an id', '/messages/*', {}, () => messagesApi.sendMessage('c', 'Hi')],
    ['a request to support without one', '/messages/*', {}, () => messagesApi.contactSupport('Hi')],
    ['a sign-in without a token', '/auth/login', { page: 'Hotel Wi-Fi' }, login],
    ['a second step without its codes', '/auth/2fa/*', {}, () => authApi.enable2FA('123456')],
  ])('is none: %s', async (_name, path, body, call) => {
    await sandbox.control('answer', { path, body, status: 200 });
    const failure = await call().catch((cause: unknown) => cause);
    expect([errorAnswer(failure), mayBeDone(failure)]).toEqual([null, true]);
    expect(getApiError(failure)).toContain('No connection');
    expect(useConnectivity.getState().offline).toBe(false);
  });

  test.each([400, 401, 403, 404])(
    'a firewall’s page with status %i refuses nothing, and ends no session',
    async (status) => {
      const before = await storedTokens();
      await sandbox.control('answer', { path: '/*', status, body: PAGE });
      const failures = [whoAmI(), api.get('/services/my'), api.put('/users/me/locale', {})].map(
        (call) => call.catch((cause: unknown) => [errorAnswer(cause), mayBeDone(cause)]),
      );
      expect(await Promise.all(failures)).toEqual(Array(3).fill([null, true]));
      expect(await storedTokens()).toEqual(before);
      expect(onAuthFailure).not.toHaveBeenCalled();
      expect(await sandbox.calls('POST /auth/refresh')).toEqual([]);
      expect(await sandbox.calls('PUT /users/me/locale')).toHaveLength(1);
    },
  );

  test.each([413, 429])(
    'but a gateway that finds it too much, with status %i, refuses it',
    async (status) => {
      await sandbox.control('answer', { path: '/users/me/locale', status, body: PAGE });
      const failure = await api.put('/users/me/locale', {}).catch((cause: unknown) => cause);
      expect([errorAnswer(failure)?.status, mayBeDone(failure)]).toEqual([status, false]);
    },
  );

  test('but there may be no announcement', async () => {
    await sandbox.control('answer', { path: '/system/announcement', status: 204 });
    expect(await systemApi.getAnnouncement({ fresh: true })).toBeNull();
  });
});

test('times and amounts of a refusal read as those of any other answer', async () => {
  const body = { retry_at: '2027-01-01T10:00:00', amount_iqd: '25000.00' };
  await sandbox.control('answer', { path: '/auth/me', status: 409, body, times: 1 });
  const failure = await api.get('/auth/me').catch((refusal) => refusal);
  expect(errorAnswer(failure)?.body).toEqual({
    retry_at: '2027-01-01T10:00:00-00:00',
    amount_iqd: 25_000,
  });
});

test('what the server reads of a call', async () => {
  await api.get('/messages/presence', { params: { user_ids: ['a b', 'c'], left_out: undefined } });
  await api.post('/auth/verify-email-code', { code: '000000' }).catch(() => {});
  await api.post('/auth/login', { email: BUYER, password: 'wrong' }).catch(() => {});
  const [read] = await sandbox.calls('GET /messages/presence');
  const [confirm] = await sandbox.calls('POST /auth/verify-email-code');
  const [login] = (await sandbox.calls('POST /auth/login')).slice(-1);

  expect(read?.query).toEqual({ user_ids: ['a b', 'c'] });
  expect(read?.headers).toMatchObject({
    'x-client': 'nuvel-mobile',
    'x-app-version': expect.stringMatching(/^nuvel-android\/\d+\.\d+\.\d+$/),
    'x-app-features': 'deliverables',
    'x-locale': 'en',
    'user-agent': expect.stringMatching(/^ZuzevIzuvev\/\d+\.\d+\.\d+ \(Android\)$/),
    authorization: expect.stringMatching(/^Bearer ey/),
  });
  expect(confirm?.headers.authorization).toBe(read?.headers.authorization);
  expect(login?.headers.authorization).toBeUndefined();
});

import { testSandbox, until } from '@/core/api/testSandbox';
import type { NotificationPermission, PushMessage } from '@/device/push';
import { onForegroundBanner } from './bannerSlot';
import {
  enablePushNotifications,
  getPushPermissionState,
  registerForPush,
  unregisterFromPush,
} from './pushRegistration';

const mockPhone = {
  apiLevel: 35,
  allowed: true,
  answer: 'granted' as NotificationPermission,
  /** The phone's own page can keep notifications off although the app may show them. */
  blocked: false,
  playServices: true,
  settingsOpened: 0,
  tokensDeleted: 0,
  pushToken: async () => 'token-of-this-phone',
  messageListeners: new Set<(message: PushMessage) => void>(),
};
const wholePhone = { ...mockPhone };

jest.mock('@/device/distribution', () => ({
  distributionInfo: () => ({ gms: mockPhone.playServices ? 'present' : 'missing' }),
}));
jest.mock('@/device/openAddress', () => ({
  openAppSettings: async () => {
    mockPhone.settingsOpened += 1;
  },
}));
jest.mock('@/device/push', () => ({
  androidApiLevel: () => mockPhone.apiLevel,
  pushPermission: async () => (mockPhone.allowed && !mockPhone.blocked ? 'authorized' : 'denied'),
  checkNotificationPermission: async () => mockPhone.allowed,
  requestNotificationPermission: async () => {
    mockPhone.allowed = mockPhone.answer === 'granted';
    return mockPhone.answer;
  },
  pushToken: () => mockPhone.pushToken(),
  deletePushToken: async () => {
    mockPhone.tokensDeleted += 1;
  },
  onPushToken: () => () => {},
  onPushTap: () => () => {},
  onPushMessage: (listener: (message: PushMessage) => void) => {
    mockPhone.messageListeners.add(listener);
    return () => mockPhone.messageListeners.delete(listener);
  },
}));

const sandbox = testSandbox();
beforeEach(async () => {
  Object.assign(mockPhone, wholePhone);
  await unregisterFromPush();
  await sandbox.reset();
  await sandbox.signIn('buyer@nuvel.test');
});

/** What a person gets to see of a push that is sent now. */
async function shownAfterPush(email: string): Promise<string[]> {
  const shown: string[] = [];
  const stop = onForegroundBanner(({ title }) => shown.push(title));
  for (const listener of mockPhone.messageListeners) {
    listener({ title: `For ${email}`, data: { unread_count: '1' } });
  }
  stop();
  return shown;
}

const calls = async () =>
  (await sandbox.calls())
    .filter(({ path }) => path.startsWith('/push-tokens'))
    .map(({ method, body }) => (method === 'POST' ? (body as { token: string }).token : method));

test('signing up tells the server the token, and each push is heard once', async () => {
  await registerForPush();
  await registerForPush();
  expect(await sandbox.calls('POST /push-tokens')).toMatchObject([
    { status: 200, body: { platform: 'android', token: 'token-of-this-phone' } },
    { status: 200 },
  ]);
  expect(await shownAfterPush('buyer')).toEqual(['For buyer']);
});

test('pushes are heard before the token comes, and a late one is still sent', async () => {
  let come = (_token: string) => {};
  mockPhone.pushToken = () =>
    new Promise((resolve) => {
      come = resolve;
    });
  await registerForPush();
  expect(await shownAfterPush('buyer')).toEqual(['For buyer']);
  expect(await calls()).toEqual([]);
  come('late-token');
  await until(async () => (await calls()).length > 0);
  expect(await calls()).toEqual(['late-token']);
});

test.each([
  { case: 'Android 13, never asked', apiLevel: 35, allowed: false, registered: false },
  { case: 'before Android 13', apiLevel: 32, allowed: false, registered: true },
  { case: 'no Play services', apiLevel: 35, allowed: true, playServices: false, registered: false },
])('without asking, $case: registered $registered', async ({ registered, ...state }) => {
  Object.assign(mockPhone, state);
  await registerForPush();
  expect(await calls()).toHaveLength(registered ? 1 : 0);
});

test('a new sign-in while the last session still says goodbye keeps its pushes', async () => {
  await registerForPush();
  await sandbox.control('answer', {
    method: 'DELETE',
    path: '/push-tokens/*',
    delay_ms: 300,
    times: 1,
  });
  const [goodbye, sameGoodbye] = [unregisterFromPush(), unregisterFromPush()];
  await registerForPush();
  expect(await calls()).toEqual(['token-of-this-phone', 'DELETE', 'token-of-this-phone']);
  expect(await goodbye).toBe(await sameGoodbye);
  expect(await shownAfterPush('the next')).toHaveLength(1);
});

test('when the server can not be told of the goodbye, its token dies', async () => {
  await registerForPush();
  await unregisterFromPush();
  expect(mockPhone.tokensDeleted).toBe(0);
  await sandbox.control('answer', { method: 'DELETE', path: '/push-tokens/*', status: 401 });
  await unregisterFromPush();
  expect(mockPhone.tokensDeleted).toBe(1);
});

test('a sign-out ends a registration that is still under way', async () => {
  const registration = registerForPush();
  await Promise.all([unregisterFromPush(), registration]);
  expect(await calls()).toEqual(['DELETE']);
  expect(await shownAfterPush('nobody')).toEqual([]);
});

test.each([
  { case: 'allowed already', allowed: true, result: 'on' },
  { case: 'allowed now', allowed: false, result: 'on' },
  { case: 'refused', allowed: false, answer: 'denied', result: 'off' },
  { case: 'never asked again', allowed: false, answer: 'never_ask_again', result: 'settings' },
  { case: 'off on the phone’s own page', allowed: true, blocked: true, result: 'settings' },
  { case: 'off before Android 13', apiLevel: 32, allowed: false, result: 'settings' },
  { case: 'no Play services', playServices: false, result: 'unavailable' },
])('turning notifications on, $case: $result', async ({ result, ...state }) => {
  Object.assign(mockPhone, state);
  expect(await enablePushNotifications()).toBe(result);
  expect(mockPhone.settingsOpened).toBe(result === 'settings' ? 1 : 0);
  if (result === 'on') expect(await getPushPermissionState()).toBe('on');
});

import { useNavStore } from '@/core/navigation';
import type { PushedScreen } from '@/core/pushedScreens';
import { useAuthStore } from '@/core/session/authStore';
import { allKeys, getItem, removeItems, setItem } from '@/device/keyValue';
import {
  reloadForSavedLocale,
  restoreAfterLocaleReload,
  switchLocale,
  useLocaleSwitchStore,
} from './localeSwitch';

const mockRestart = jest.fn();
const mockCapture = jest.fn();
const mockUpdateLocale = jest.fn();
jest.mock('@/device/restart', () => ({ restartApp: () => mockRestart() }));
jest.mock('@/device/direction', () => ({ isRtl: true, setNextDirection: jest.fn() }));
jest.mock('@/core/crashReports', () => ({
  addCrashBreadcrumb: jest.fn(),
  captureCrashError: (error: Error) => mockCapture(error.message),
}));
jest.mock('@/core/api/usersApi', () => ({
  usersApi: { updateLocale: (locale: string) => mockUpdateLocale(locale) },
}));

const NOW = 1_800_000_000_000;

beforeEach(async () => {
  jest.spyOn(Date, 'now').mockReturnValue(NOW);
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  mockRestart.mockReset().mockResolvedValue(undefined);
  mockCapture.mockReset();
  mockUpdateLocale.mockReset().mockResolvedValue(undefined);
  await removeItems(await allKeys());
  useNavStore.getState().resetAll();
  useAuthStore.setState({
    authPromptVisible: false,
    deferredDeepLink: null,
    pendingDeepLink: null,
    isAuthenticated: false,
    user: null,
  });
  useLocaleSwitchStore.setState({ target: null, stalled: false });
});

test('a switch brings back the tab, its screens and the open sign-in form', async () => {
  const { setActiveTab, pushScreen, resetAll } = useNavStore.getState();
  const stack: PushedScreen[] = [
    { kind: 'service_detail', slug: 'logo' },
    { kind: 'freelancer_profile', username: 'zainab' },
  ];
  setActiveTab('browse');
  for (const entry of stack) pushScreen('browse', entry);
  // The form opens for a link that needs an account; another one comes while it is open.
  const order = { kind: 'order_detail', id: 'o1' } as const;
  const service = { kind: 'service_detail', slug: 'cards' } as const;
  useAuthStore.setState({ isLoading: false });
  useAuthStore.getState().setPendingDeepLink(order);
  useAuthStore.getState().setPendingDeepLink(service);

  expect(await switchLocale('en')).toBe(true);
  expect(mockRestart).toHaveBeenCalledTimes(1);
  expect(await getItem('nuvel.locale')).toBe('en');

  resetAll();
  useAuthStore.setState({
    authPromptVisible: false,
    deferredDeepLink: null,
    pendingDeepLink: null,
    isLoading: true,
  });
  expect(await restoreAfterLocaleReload()).toBe(true);
  expect(useNavStore.getState().activeTab).toBe('browse');
  expect(useNavStore.getState().stacks.browse).toEqual(stack);
  expect(useAuthStore.getState()).toMatchObject({
    authPromptVisible: true,
    deferredDeepLink: order,
    pendingDeepLink: service,
  });
  expect(await restoreAfterLocaleReload()).toBe(false);
});

test('a restart that can’t start leaves the choice stored and asks for one by hand', async () => {
  mockRestart.mockRejectedValue(new Error('no restart'));
  expect(await switchLocale('en')).toBe(false);
  expect(useLocaleSwitchStore.getState()).toMatchObject({ target: null, stalled: true });
  expect(await getItem('nuvel.locale')).toBe('en');
  expect(mockCapture).toHaveBeenCalledWith('no restart');
});

const SNAPSHOT = { at: NOW, tab: 'orders', stack: [{ kind: 'order' }], signIn: false };

test.each([
  ['two minutes old', { ...SNAPSHOT, at: NOW - 120_000 }, true],
  ['older', { ...SNAPSHOT, at: NOW - 120_001 }, false],
  ['of an unknown tab', { ...SNAPSHOT, tab: 'shop' }, false],
  ['with a nameless screen', { ...SNAPSHOT, stack: [{ kind: 'order' }, {}] }, false],
  ['with no screen at all', { ...SNAPSHOT, stack: [null] }, false],
  ['with a nameless link', { ...SNAPSHOT, links: [{}] }, false],
  ['that is not a record', null, false],
])('a snapshot %s', async (_which, snapshot, applied) => {
  await setItem('nuvel.locale_resume', JSON.stringify(snapshot));
  expect(await restoreAfterLocaleReload()).toBe(applied);
  expect(useNavStore.getState().activeTab).toBe(applied ? 'orders' : 'home');
  expect(await getItem('nuvel.locale_resume')).toBeNull();
});

test('of a stack from another version, only screens that this one can draw come back', async () => {
  const contract = { kind: 'contract_detail', id: 'c1' };
  const stack = [{ kind: 'quiz' }, { kind: 'order_detail' }, { kind: 'receipt', id: '' }, contract];
  await setItem('nuvel.locale_resume', JSON.stringify({ ...SNAPSHOT, stack }));
  expect(await restoreAfterLocaleReload()).toBe(true);
  expect(useNavStore.getState().stacks.orders).toEqual([contract]);
});

test.each([
  [15_000, []],
  [15_001, ['Slow language-switch restart']],
])('a restart of %d ms is reported only when slow', async (elapsed, reports) => {
  await setItem('nuvel.locale_resume', JSON.stringify(SNAPSHOT));
  await setItem('nuvel.locale_reload_at', String(NOW - elapsed));
  await restoreAfterLocaleReload();
  expect(mockCapture.mock.calls.flat()).toEqual(reports);
});

test.each([
  ['never', null, true],
  ['at an unreadable time', 'soon', true],
  ['30 s ago', String(NOW - 30_000), true],
  ['just now', String(NOW - 29_999), false],
])('the repair restarts an app that was restarted %s: %#', async (_when, at, restarts) => {
  if (at) await setItem('nuvel.locale_reload_at', at);
  expect(await reloadForSavedLocale(async () => {})).toBe(restarts);
  expect(mockRestart).toHaveBeenCalledTimes(restarts ? 1 : 0);
});

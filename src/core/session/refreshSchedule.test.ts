import { scheduleRefresh, stopRefreshSchedule } from './refreshSchedule';
import { refreshSession } from './tokenRefresh';
import { SECURE_KEYS, setSecureItem } from './tokenStore';

jest.mock('./tokenRefresh', () => ({ refreshSession: jest.fn(async () => undefined) }));
jest.mock('../live/wsClient', () => ({ reconnectWs: jest.fn() }));

const refresh = jest.mocked(refreshSession);

const tokenEndingIn = (seconds: number) =>
  `head.${btoa(JSON.stringify({ exp: Date.now() / 1000 + seconds }))}.signature`;

beforeEach(async () => {
  jest.useFakeTimers();
  refresh.mockReset();
  refresh.mockResolvedValue(undefined);
  await setSecureItem(SECURE_KEYS.REFRESH_TOKEN, 'stored');
});
afterEach(() => {
  stopRefreshSchedule();
  jest.useRealTimers();
});

test.each([
  ['ends soon', () => tokenEndingIn(200), 60],
  ['ends in an hour', () => tokenEndingIn(3600), 3300],
  ['has ended already, to a phone whose clock is ahead', () => tokenEndingIn(-900), 1500],
  ['does not say when it ends', () => 'opaque', 1500],
  ['lasts longer than a timer can', () => tokenEndingIn(40 * 86_400), (2 ** 31 - 1) / 1000],
])('a token that %s is replaced in time', async (_name, token, seconds) => {
  await setSecureItem(SECURE_KEYS.ACCESS_TOKEN, token());
  await scheduleRefresh();
  await jest.advanceTimersByTimeAsync((seconds - 1) * 1000);
  expect(refresh).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1100);
  expect(refresh).toHaveBeenCalledTimes(1);
});

test('two schedules asked for at once leave one timer, and a stopped one none', async () => {
  await setSecureItem(SECURE_KEYS.ACCESS_TOKEN, tokenEndingIn(200));
  await Promise.all([scheduleRefresh(), scheduleRefresh()]);
  expect(jest.getTimerCount()).toBe(1);

  const late = scheduleRefresh();
  stopRefreshSchedule();
  await late;
  expect(jest.getTimerCount()).toBe(0);
});

test('a failed refresh is tried once more after half a minute, then left to the next call', async () => {
  await setSecureItem(SECURE_KEYS.ACCESS_TOKEN, tokenEndingIn(200));
  refresh.mockRejectedValue(new Error('no answer'));
  await scheduleRefresh();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(refresh).toHaveBeenCalledTimes(1);
  await jest.advanceTimersByTimeAsync(30_000);
  expect(refresh).toHaveBeenCalledTimes(2);
  await jest.advanceTimersByTimeAsync(3_600_000);
  expect(refresh).toHaveBeenCalledTimes(2);
});

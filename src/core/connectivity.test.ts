import type { AppStateName } from '@/device/appState';
import { isAppInBackground, listenAppForeground, notifyInAppReturn } from './appForeground';
import {
  markOffline,
  markOnline,
  onReconnect,
  setConnectivityProbe,
  useConnectivity,
} from './connectivity';
import { noteResponse, registerOrdersBadgeRefresh } from './orders/ordersBadge';

let mockState: AppStateName = 'active';
const mockListeners = new Set<(state: AppStateName) => void>();
jest.mock('@/device/appState', () => ({
  appState: () => mockState,
  onAppState: (listener: (state: AppStateName) => void) => {
    mockListeners.add(listener);
    return () => mockListeners.delete(listener);
  },
}));

function appTurns(state: AppStateName) {
  mockState = state;
  for (const listener of [...mockListeners]) listener(state);
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('while offline the app asks less and less often, and at once when the person returns', async () => {
  const start = Date.now();
  const probes: number[] = [];
  setConnectivityProbe(async () => {
    probes.push(Date.now() - start);
    throw new Error('no answer');
  });
  markOffline();
  markOffline();
  await jest.advanceTimersByTimeAsync(52_000);
  expect(probes).toEqual([3000, 9000, 21_000, 36_000, 51_000]);

  appTurns('background');
  appTurns('active');
  expect(probes).toHaveLength(6);
  markOnline();
  await jest.advanceTimersByTimeAsync(60_000);
  appTurns('active');
  expect(probes).toHaveLength(6);
  expect(useConnectivity.getState().offline).toBe(false);
});

test('everybody hears once that the network is back, whoever fails on it', () => {
  const heard = jest.fn();
  const stops = [
    onReconnect(() => {
      throw new Error('broken listener');
    }),
    onReconnect(heard),
  ];
  markOnline();
  expect(heard).not.toHaveBeenCalled();
  markOffline();
  markOnline();
  markOnline();
  expect(heard).toHaveBeenCalledTimes(1);
  for (const stop of stops) stop();
});

test('a return tells how long the person was away, from the first moment on', () => {
  const heard = jest.fn();
  const stop = listenAppForeground(heard);
  appTurns('inactive');
  jest.advanceTimersByTime(1000);
  appTurns('background');
  expect(isAppInBackground()).toBe(true);
  jest.advanceTimersByTime(4000);
  appTurns('active');
  appTurns('active');
  notifyInAppReturn(700);
  stop();
  appTurns('active');
  notifyInAppReturn(1);
  expect(heard.mock.calls).toEqual([[5000], [0], [700]]);
});

test('a burst of order writes refreshes the badge once, after the last', () => {
  const older = jest.fn(async () => {});
  const refresh = jest.fn(async () => {});
  const unregisterOlder = registerOrdersBadgeRefresh(older);
  registerOrdersBadgeRefresh(refresh);
  unregisterOlder();

  for (const path of ['/services/orders', '/contracts/1/cancel', 'payments/escrow/fund?x=1']) {
    noteResponse('post', path);
    jest.advanceTimersByTime(300);
  }
  expect(refresh).not.toHaveBeenCalled();
  jest.advanceTimersByTime(100);
  expect(refresh).toHaveBeenCalledTimes(1);

  noteResponse('GET', '/services/orders');
  noteResponse('POST', '/services/ordersomething');
  noteResponse('POST', '/services/1/pause');
  jest.advanceTimersByTime(1000);
  expect(refresh).toHaveBeenCalledTimes(1);
  expect(older).not.toHaveBeenCalled();
});

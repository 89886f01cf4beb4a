import { act, renderHook } from '@testing-library/react-native';
import type { AppStateName } from '@/device/appState';
import { TabVisibleContext } from './tabPlace';
import { useNow } from './useNow';

const MINUTE_MS = 60_000;
const HALF_PAST = Date.parse('2027-03-01T12:30:00Z');

let mockState: AppStateName;
const mockListeners = new Set<(state: AppStateName) => void>();
jest.mock('@/device/appState', () => ({
  appState: () => mockState,
  onAppState: (listener: (state: AppStateName) => void) => {
    mockListeners.add(listener);
    return () => mockListeners.delete(listener);
  },
}));

beforeEach(() => {
  mockState = 'active';
  jest.useFakeTimers({ now: HALF_PAST + 20_000 });
});
afterEach(() => jest.useRealTimers());

const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const turn = (state: AppStateName) =>
  act(async () => {
    mockState = state;
    for (const listener of [...mockListeners]) listener(state);
  });

async function watch() {
  let shown = true;
  let drawings = 0;
  const hook = await renderHook(
    () => {
      drawings += 1;
      return (useNow() - HALF_PAST) / MINUTE_MS;
    },
    {
      wrapper: ({ children }) => (
        <TabVisibleContext.Provider value={shown}>{children}</TabVisibleContext.Provider>
      ),
    },
  );
  return {
    minutes: () => hook.result.current,
    drawings: () => drawings,
    unmount: hook.unmount,
    show: async (now: boolean) => {
      shown = now;
      await hook.rerender({});
    },
  };
}

test('a screen is drawn anew when the minute changes, and only then', async () => {
  const screen = await watch();
  await wait(39_000);
  expect([screen.minutes(), screen.drawings()]).toEqual([0, 1]);
  await wait(1000);
  expect([screen.minutes(), screen.drawings()]).toEqual([1, 2]);
  await screen.unmount();
  expect(mockListeners.size).toBe(0);
});

test('the clock rests while the app or the tab is hidden, and is right at once on return', async () => {
  const screen = await watch();
  await turn('background');
  await wait(5 * MINUTE_MS);
  expect([screen.minutes(), screen.drawings()]).toEqual([0, 1]);
  await turn('active');
  expect(screen.minutes()).toBe(5);

  await screen.show(false);
  const hidden = screen.drawings();
  await wait(5 * MINUTE_MS);
  expect([screen.minutes(), screen.drawings()]).toEqual([5, hidden]);
  await screen.show(true);
  expect(screen.minutes()).toBe(10);
});

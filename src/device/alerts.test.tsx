import { render } from '@testing-library/react-native';
import { Alert, type GestureResponderEvent } from 'react-native';
import { AlertHost, alert } from './alerts';
import type { AppStateName } from './appState';
import { doubleTapGuard } from './doubleTap';

let mockState: AppStateName = 'active';
const mockListeners = new Set<(state: AppStateName) => void>();
jest.mock('./appState', () => ({
  appState: () => mockState,
  onAppState: (listener: (state: AppStateName) => void) => {
    mockListeners.add(listener);
    return () => mockListeners.delete(listener);
  },
}));

function move(state: AppStateName): void {
  mockState = state;
  for (const listener of [...mockListeners]) listener(state);
}

const shown = jest.spyOn(Alert, 'alert').mockImplementation(() => {});
const titles = () => shown.mock.calls.map(([title]) => title);

/** Presses the only button of the alert that was put up as the given one. */
function press(index: number): void {
  shown.mock.calls[index]?.[2]?.[0]?.onPress?.();
}

beforeEach(async () => {
  jest.useFakeTimers({ now: 0 });
  shown.mockClear();
  mockState = 'active';
  await render(<AlertHost />);
});
afterEach(() => jest.useRealTimers());

// Android drops an alert that is asked for behind another app and never answers for it.
test('an alert from behind another app shows when the user is back, and the next one follows', () => {
  move('background');
  alert({ title: 'Payment received' });
  alert({ title: 'New message' });
  expect(titles()).toEqual([]);
  move('active');
  expect(titles()).toEqual(['Payment received']);
  press(0);
  expect(titles()).toEqual(['Payment received', 'New message']);
  press(1);
});

test('an alert that came as the app was leaving is put up again; its first copy has no say', () => {
  const onPress = jest.fn();
  const onDismiss = jest.fn();
  alert({ title: 'Continue at the bank', buttons: [{ text: 'OK', onPress }], onDismiss });
  move('background');
  move('active');
  expect(titles()).toHaveLength(2);
  // What Android reports of the first copy when the second takes its place.
  shown.mock.calls[0]?.[3]?.onDismiss?.();
  expect(onDismiss).not.toHaveBeenCalled();
  press(1);
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('an alert that the user has seen stays as it is while they look at another app', () => {
  alert({ title: 'Delete the draft?' });
  jest.advanceTimersByTime(5000);
  move('background');
  move('active');
  expect(titles()).toHaveLength(1);
  press(0);
});

test('a double tap asks its question once', () => {
  const tap = (timestamp: number) => {
    const event = { nativeEvent: { pageX: 50, pageY: 50, timestamp } } as GestureResponderEvent;
    if (!doubleTapGuard.onStartShouldSetResponderCapture?.(event)) alert({ title: 'Sign out?' });
    doubleTapGuard.onTouchEndCapture?.(event);
  };
  tap(1000);
  tap(1150);
  press(0);
  expect(titles()).toEqual(['Sign out?']);
});

import { act, renderHook } from '@testing-library/react-native';
import { doubleTapGuard } from '@/device/doubleTap';
import { useSingleRun } from './useSingleRun';

/** True when the touch does nothing. */
function touch(timestamp: number) {
  const event = { target: 'pay', nativeEvent: { pageX: 100, pageY: 200, timestamp } } as never;
  const isIgnored = doubleTapGuard.onStartShouldSetResponderCapture?.(event);
  doubleTapGuard.onTouchEndCapture?.(event);
  return isIgnored;
}

test('a button that says another price after a refusal is not pressed by the same double tap', async () => {
  const { result } = await renderHook(useSingleRun);
  const [, run] = result.current;
  expect(touch(1000)).toBe(false);
  await act(() => run(async () => {}));
  expect(touch(1200)).toBe(true);
  expect(touch(1700)).toBe(false);
});

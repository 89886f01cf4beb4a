import { doubleTapGuard } from './doubleTap';
import { hideKeyboard } from './keyboard';

jest.mock('./keyboard');

/** As Android does it: a touched field has the keyboard by the time the touch is over. */
function touch(target: string, timestamp: number) {
  const event = { target, nativeEvent: { pageX: 100, pageY: 200, timestamp } } as never;
  doubleTapGuard.onStartShouldSetResponderCapture?.(event);
  doubleTapGuard.onTouchEndCapture?.(event);
  if (target === 'a field') doubleTapGuard.onFocus?.(event);
}

test('who has missed a button may press it at once', () => {
  touch('the space beside it', 100);
  doubleTapGuard.onStartShouldSetResponder?.({} as never);
  touch('a field', 250);
  expect(hideKeyboard).not.toHaveBeenCalled();
});

test('only the second half of a double tap brings up no keyboard', () => {
  touch('the button that opens a form', 1000);
  touch('a field', 1150);
  expect(hideKeyboard).toHaveBeenCalledTimes(1);
  touch('a field', 2000);
  expect(hideKeyboard).toHaveBeenCalledTimes(1);
});

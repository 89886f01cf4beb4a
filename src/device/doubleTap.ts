import type { NativeTouchEvent, ViewProps } from 'react-native';
import { hideKeyboard } from './keyboard';
import { createTapRule } from './tapRule';

const rule = createTapRule();

/**
 * Call it when a press has given another meaning to what lies under the finger: its second half then
 * does nothing. Where another view lies there, that is so by itself.
 */
export const noteScreenChange = rule.noteScreenChange;

const touchOf = ({ pageX, pageY, timestamp }: NativeTouchEvent) => ({
  x: pageX,
  y: pageY,
  at: timestamp,
});

/** For the view around the whole app; it hears of touches in sheets, too, before anything else does. */
export const doubleTapGuard: ViewProps = {
  onStartShouldSetResponderCapture: ({ target, nativeEvent }) =>
    rule.begin({ ...touchOf(nativeEvent), on: target }),
  // Asked last of all: nothing that could be pressed lay there, and who missed may try again at once.
  onStartShouldSetResponder: () => {
    rule.forget();
    return false;
  },
  onTouchEndCapture: ({ nativeEvent }) => rule.end(touchOf(nativeEvent)),
  // A field takes the keyboard by itself.
  onFocus: ({ target }) => {
    if (rule.ignores(target)) hideKeyboard();
  },
};

import type { ViewProps } from 'react-native';
import { createTapRule } from './tapRule';

const rule = createTapRule();

/** Call it when a press may have put something else under the finger: its second half then does nothing. */
export const noteScreenChange = rule.noteScreenChange;

/** For the view around the whole app; it hears of touches in sheets, too, before anything else does. */
export const doubleTapGuard: ViewProps = {
  onStartShouldSetResponderCapture: ({ nativeEvent: { pageX, pageY, timestamp } }) =>
    rule.begin({ x: pageX, y: pageY, at: timestamp }),
  onTouchEndCapture: ({ nativeEvent }) => rule.end(nativeEvent.timestamp),
};

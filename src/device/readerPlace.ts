import {
  AccessibilityInfo,
  type HostInstance,
  type NativeSyntheticEvent,
  type ViewProps,
} from 'react-native';

/** By then a screen reader has noticed that what it read last is gone. */
const SETTLED_MS = 100;

let timer: ReturnType<typeof setTimeout> | undefined;

/** A screen reader reads this view or text, and goes on from there; of several the last one counts. */
export function moveReaderTo(place: HostInstance): void {
  clearTimeout(timer);
  timer = setTimeout(() => {
    timer = undefined;
    // React Native fails on what is gone by then.
    if (place.isConnected) AccessibilityInfo.sendAccessibilityEvent(place, 'focus');
  }, SETTLED_MS);
}

/** The same for a reader who has lost their place, unless something else calls for them. */
export function catchReaderAt(place: HostInstance): void {
  if (timer === undefined) moveReaderTo(place);
}

/** For a view: tells what a screen reader presses in it. Fingers give touches, never clicks. */
export function readerPresses(hear: (pressed: HostInstance) => void): ViewProps {
  const onClickCapture = ({ target }: NativeSyntheticEvent<unknown>) => {
    if (typeof target !== 'number') hear(target);
  };
  // The types leave it out.
  return { onClickCapture } as ViewProps;
}

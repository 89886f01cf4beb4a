import { type HostInstance, Keyboard, TextInput } from 'react-native';

/** Tells the keyboard's top edge on the screen each time it has appeared. */
export function onKeyboardShown(listener: (topOnScreen: number) => void): () => void {
  const subscription = Keyboard.addListener('keyboardDidShow', (event) =>
    listener(event.endCoordinates.screenY),
  );
  return () => subscription.remove();
}

export function onKeyboardHidden(listener: () => void): () => void {
  const subscription = Keyboard.addListener('keyboardDidHide', listener);
  return () => subscription.remove();
}

export function hideKeyboard(): void {
  Keyboard.dismiss();
}

/** The text field that has the focus. */
export function focusedField(): HostInstance | null {
  return TextInput.State.currentlyFocusedInput();
}

/** A window over the page has measures of its own, also where it was opened inside the page. */
function isInWindowOver(content: HostInstance, part: HostInstance): boolean {
  for (let at = part.parentElement; at && at !== content; at = at.parentElement) {
    if (at.tagName === 'RN:ModalHostView') return true;
  }
  return false;
}

/** Where a field, or another part, lies inside the scrolled content; null when it isn't there. */
export function measureInContent(
  part: HostInstance,
  content: HostInstance,
): Promise<{ top: number; height: number } | null> {
  return new Promise((resolve) => {
    if (isInWindowOver(content, part)) return resolve(null);
    part.measureLayout(
      content,
      (_left, top, _width, height) => resolve({ top, height }),
      () => resolve(null),
    );
  });
}

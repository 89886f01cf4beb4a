import type { HostInstance } from 'react-native';

// A browser moves the page above its keyboard and shows the focused field by itself.

export function onKeyboardShown(_listener: (topOnScreen: number) => void): () => void {
  return () => {};
}

export function onKeyboardHidden(_listener: () => void): () => void {
  return () => {};
}

export function hideKeyboard(): void {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
}

export function focusedField(): HostInstance | null {
  return null;
}

import type { HostInstance } from 'react-native';

// A browser moves the page above its keyboard and shows the focused field by itself.

export function onKeyboardShown(_listener: (topOnScreen: number) => void): () => void {
  return () => {};
}

export function onKeyboardHidden(_listener: () => void): () => void {
  return () => {};
}

export function hideKeyboard(): void {
  const field = document.activeElement;
  if (field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement) field.blur();
}

export function focusedField(): HostInstance | null {
  return null;
}

export async function measureInContent(
  part: HostInstance,
  content: HostInstance,
): Promise<{ top: number; height: number } | null> {
  const inner = part as unknown as HTMLElement;
  // The button that refreshes scrolls above the content.
  const scroller = (content as unknown as HTMLElement).parentElement;
  if (!scroller?.contains(inner)) return null;
  const { top, height } = inner.getBoundingClientRect();
  return { top: top - scroller.getBoundingClientRect().top + scroller.scrollTop, height };
}

/**
 * For a text or box that a screen reader tells as soon as it comes or changes. Android gets such a
 * box without its texts unless it is `accessible`; what can be pressed in it stays a stop of its own.
 * Another role, such as a heading's, stands after it.
 */
export const announced = {
  role: 'status',
  accessible: true,
  accessibilityLiveRegion: 'polite',
} as const;

/** What went wrong, or asks for an answer. */
export const announcedAlert = { ...announced, role: 'alert' } as const;

/** Stands after one of them while a screen reader is led there, which would else read it twice. */
export const ledTo = { accessibilityLiveRegion: 'none' } as const;

/** Interrupts what is being read. */
export const announcedAtOnce = {
  ...announcedAlert,
  accessibilityLiveRegion: 'assertive',
} as const;

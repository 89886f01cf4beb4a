/**
 * For a text or box that a screen reader tells as soon as it comes or changes. Android gets such a
 * box without its texts unless it is `accessible`; what can be pressed in it stays a stop of its own.
 */
export const announced = { accessible: true, accessibilityLiveRegion: 'polite' } as const;

/** Interrupts what is being read. */
export const announcedAtOnce = { accessible: true, accessibilityLiveRegion: 'assertive' } as const;

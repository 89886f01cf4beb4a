export const announced = { role: 'status', 'aria-live': 'polite' } as const;

export const announcedAlert = { ...announced, role: 'alert' } as const;

export const announcedAtOnce = { ...announcedAlert, 'aria-live': 'assertive' } as const;

/** A browser's reader is led nowhere. */
export const ledTo = {};

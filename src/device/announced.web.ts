export const announced = { 'aria-live': 'polite' } as const;

export const announcedAtOnce = { 'aria-live': 'assertive' } as const;

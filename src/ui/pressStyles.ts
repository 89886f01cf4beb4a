import type { Palette } from './palettes';

/** The pressed look of links and icons, which have no surface of their own. */
export const PRESSED_FX = { opacity: 0.6 } as const;

/** The pressed look of surfaces: rows, cards, tiles, chips. */
export const pressedSurface = (c: Palette) => ({ backgroundColor: c.neutral[300] });

/** The touch area of a text link. */
export const LINK_HIT = { minHeight: 44, justifyContent: 'center' } as const;

/** Around a link at the foot of a card: its touch area takes part of the card's edge. */
export const LINK_AT_FOOT = { marginBottom: -8 } as const;

/** The touch area of a button that shows only an icon; its height comes from its row. */
export const ICON_HIT = { minWidth: 44, alignItems: 'center', justifyContent: 'center' } as const;

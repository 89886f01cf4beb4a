import type { Palette } from './palettes';

/** Points on a 4-point grid. */
export const spacing = {
  px: 1,
  0: 0,
  1: 4,
  2: 8,
  3: 12,
  4: 16,
  5: 20,
  6: 24,
  8: 32,
  10: 40,
  12: 48,
  16: 64,
  20: 80,
  24: 96,
} as const;

/** Between the screen's edges and everything on a page. */
export const PAGE_SIDE = spacing[4];

export const radii = {
  none: 0,
  sm: 2,
  md: 6,
  lg: 8,
  xl: 12,
  '2xl': 16,
  /** A pill or a circle. */
  full: 9999,
} as const;

/** Faces of the app's typeface; a style picks its weight by naming the face. */
export const fonts = {
  arabicMobileRegular: 'ReadexPro-Regular',
  arabicMobileMedium: 'ReadexPro-Medium',
  arabicMobileSemiBold: 'ReadexPro-SemiBold',
} as const;

const LINE_HEIGHT = 1.6;

const face =
  (fontFamily: string) =>
  (fontSize: number, lineHeight = Math.round(fontSize * LINE_HEIGHT)) => ({
    fontFamily,
    fontSize,
    lineHeight,
  });

/**
 * Style fragments for the few texts that have no role in `text.ts`, such as what a widget draws to
 * its own measure: `...typeface.medium(15)`. Input fields take no line height.
 */
export const typeface = {
  regular: face(fonts.arabicMobileRegular),
  medium: face(fonts.arabicMobileMedium),
  semiBold: face(fonts.arabicMobileSemiBold),
};

/** For secrets, codes and web addresses that are read letter by letter. */
export const monoFont = 'monospace';

/** Style fragments: `...elevation.sm`. */
export const elevation = {
  none: { elevation: 0 },
  sm: { elevation: 1 },
  md: { elevation: 3 },
  lg: { elevation: 8 },
} as const;

/** What is set apart within a card or a sheet: a recap, a notice, somebody's words. */
export const insetBox = (c: Palette) => ({
  padding: spacing[3],
  borderRadius: radii.lg,
  backgroundColor: c.neutral[100],
});

/** The face of a card on a page: `...cardFace(c)`. */
export const cardFace = (c: Palette) => ({
  borderRadius: radii.xl,
  borderWidth: 1,
  borderColor: c.neutral[200],
  backgroundColor: c.neutral[0],
});

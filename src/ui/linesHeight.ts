import { PixelRatio } from 'react-native';

type DrawnText = { lineHeight?: number; paddingBottom?: unknown };

/** How high a text of so many lines stands, whatever it says; `style` as `useThemedStyles` gives it. */
export function linesHeight(
  { lineHeight = 0, paddingBottom }: DrawnText,
  lines: number,
  maxFontScale = Number.POSITIVE_INFINITY,
): number {
  const below = typeof paddingBottom === 'number' ? paddingBottom : 0;
  // The browser's styles are enlarged already; there the toolkit's scale is 1.
  return lines * lineHeight * Math.min(PixelRatio.getFontScale(), maxFontScale) + below;
}

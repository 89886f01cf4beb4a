import { PixelRatio, type TextStyle } from 'react-native';
import { fitToLetters } from './fontScaling';
import type { Palette } from './palettes';

/** In pixels; neither a few of them nor authored distances add up to whole ones. */
const OFF_EDGE = 0.382;
/** In the middle of a row that may wrap a text is placed by the sum of its margins alone. */
const OFF_EDGE_IN_SUM = 0.1;

/**
 * Android cuts a text at its padding, tails and all, when its box is a pixel higher or lower than
 * what it holds. Rounding errors make it so where a text begins at the very edge of a pixel: it
 * begins a little below.
 */
function offPixelEdge(style: TextStyle): TextStyle {
  const { fontSize, paddingBottom, marginBottom, marginVertical, margin } = style;
  const { marginTop = marginVertical ?? margin ?? 0 } = style;
  if (!fontSize || !paddingBottom) return style;
  if (typeof marginTop !== 'number' || typeof marginBottom !== 'number') return style;
  const pixel = 1 / PixelRatio.get();
  return {
    ...style,
    marginTop: marginTop + OFF_EDGE * pixel,
    marginBottom: marginBottom + (OFF_EDGE_IN_SUM - OFF_EDGE) * pixel,
  };
}

/** Named styles as this platform draws them. */
export function platformStyles<T extends object>(styles: T, _colors: Palette): T {
  const named = Object.entries<TextStyle>(fitToLetters(styles) as Record<string, TextStyle>);
  return Object.fromEntries(named.map(([name, style]) => [name, offPixelEdge(style)])) as T;
}

/** One style that keeps its authored font size. */
export function unscaledStyle<T extends object>(style: T, _colors: Palette): T {
  return offPixelEdge(style) as T;
}

import { fitToLetters } from './fontScaling';
import type { Palette } from './palettes';

/** Named styles as this platform draws them. */
export function platformStyles<T extends object>(styles: T, _colors: Palette): T {
  return fitToLetters(styles);
}

/** One style that keeps its authored font size. */
export function unscaledStyle<T extends object>(style: T, _colors: Palette): T {
  return style;
}

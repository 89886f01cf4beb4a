import { PixelRatio, type TextStyle } from 'react-native';
import { enlargedText, sizeDrawnIn } from '@/device/fontScale';

/** A text's style as `useThemedStyles` gives it. */
type DrawnText = { lineHeight?: number; paddingTop?: unknown; paddingBottom?: unknown };

// The browser's styles are enlarged already; there the toolkit's scale is 1.
const asDrawn = (size: number) => enlargedText(size, PixelRatio.getFontScale());

/**
 * For a text of several lines whose letters grow `most` times at most. `maxFontSizeMultiplier` alone
 * leaves the lines to grow on.
 */
export function limitedGrowth(style: TextStyle, most: number) {
  const { fontSize = 0, lineHeight = 0 } = style;
  const share = Math.min(1, (fontSize * most) / asDrawn(fontSize));
  const limited = sizeDrawnIn(asDrawn(lineHeight) * share, asDrawn);
  return { style: { ...style, lineHeight: limited }, maxFontSizeMultiplier: most };
}

/** How much height so many lines take among others, whatever they say. */
export function linesHeight({ lineHeight = 0 }: DrawnText, lines: number): number {
  return lines * asDrawn(lineHeight);
}

/** The height of a text's own box, with the room for its marks and tails. */
export function textBoxHeight(style: DrawnText, lines: number): number {
  const rooms = [style.paddingTop, style.paddingBottom].filter((room) => typeof room === 'number');
  return rooms.reduce((height, room) => height + room, linesHeight(style, lines));
}

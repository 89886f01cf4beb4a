import { PixelRatio } from 'react-native';
import { enlargedText } from '@/device/fontScale';

/** A text's style as `useThemedStyles` gives it. */
type DrawnText = { lineHeight?: number; paddingTop?: unknown; paddingBottom?: unknown };

/** How much height so many lines take among others, whatever they say. */
export function linesHeight({ lineHeight = 0 }: DrawnText, lines: number): number {
  // The browser's styles are enlarged already; there the toolkit's scale is 1.
  return lines * enlargedText(lineHeight, PixelRatio.getFontScale());
}

/** The height of a text's own box, with the room for its marks and tails. */
export function textBoxHeight(style: DrawnText, lines: number): number {
  const rooms = [style.paddingTop, style.paddingBottom].filter((room) => typeof room === 'number');
  return rooms.reduce((height, room) => height + room, linesHeight(style, lines));
}

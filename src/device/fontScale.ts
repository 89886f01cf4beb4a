import { PixelRatio } from 'react-native';

/** The phone's font size setting, 1 for normal. */
export function fontScale(): number {
  return PixelRatio.getFontScale();
}

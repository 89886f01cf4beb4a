import { type Ref, useState } from 'react';
import { type StyleProp, StyleSheet, Text, type TextProps, type TextStyle } from 'react-native';
import { enlargedText } from '@/device/fontScale';

export interface OneLineTextProps extends TextProps {
  ref?: Ref<Text>;
  children: string;
  style: StyleProp<TextStyle>;
  /** How far a text that does not fit shrinks before it is cut. */
  minScale: number;
  /** How far the system's font size enlarges it at most. */
  maxFontScale: number;
}

// In the app's faces, as parts of the letters' size.
const NARROW = /[fijlrtI.,:;·()'"\-[\]!|٠١٬٫،؛اأإآلرزىء]/;
const WIDE = /[mwMWDGHNOQ%@…سشصض]/;
const WITHOUT_WIDTH = /[\u064B-\u065F\u0670\u200E\u200F\u2060\u2066-\u2069]/g;

/** Rather too small: a text that is as wide as its box has all the room that it needs. */
function estimatedWidth(words: string, fontSize: number, maxFontScale: number): number {
  const units = [...words.replace(WITHOUT_WIDTH, '')].reduce((sum, letter) => {
    if (letter === ' ') return sum + 0.27;
    if (NARROW.test(letter)) return sum + 0.34;
    return sum + (WIDE.test(letter) ? 0.83 : 0.56);
  }, 0);
  return units * Math.min(enlargedText(fontSize), fontSize * maxFontScale);
}

/**
 * Android shrinks a text until it fits, down to nothing. One that would get smaller than it may is
 * drawn at its smallest size instead, and cut.
 */
export function OneLineText({ minScale, maxFontScale, style, ...text }: OneLineTextProps) {
  const [width, setWidth] = useState(Number.POSITIVE_INFINITY);
  const { fontSize = 14 } = StyleSheet.flatten(style);
  const leastWidth = minScale * estimatedWidth(text.children, fontSize, maxFontScale);
  const isCut = leastWidth > width;
  return (
    <Text
      {...text}
      style={[style, isCut && { fontSize: fontSize * minScale }]}
      numberOfLines={1}
      adjustsFontSizeToFit={minScale < 1 && !isCut}
      maxFontSizeMultiplier={maxFontScale}
      onLayout={({ nativeEvent: { layout } }) => {
        if (leastWidth > layout.width) setWidth(layout.width);
      }}
    />
  );
}

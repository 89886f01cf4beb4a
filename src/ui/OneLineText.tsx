import { type Ref, useState } from 'react';
import { type StyleProp, StyleSheet, Text, type TextProps, type TextStyle } from 'react-native';
import { enlargedText } from '@/device/fontScale';
import { estimatedTextWidth } from './estimatedTextWidth';

export interface OneLineTextProps extends TextProps {
  ref?: Ref<Text>;
  children: string;
  style: StyleProp<TextStyle>;
  /** How far a text that does not fit shrinks before it is cut. */
  minScale: number;
  /** How far the system's font size enlarges it at most. */
  maxFontScale: number;
}

/** The estimate is rather too wide. */
const ESTIMATE_SHARE = 0.92;

function estimatedWidth(words: string, fontSize: number, maxFontScale: number): number {
  const letters = Math.min(enlargedText(fontSize), fontSize * maxFontScale);
  return ESTIMATE_SHARE * estimatedTextWidth(words, letters);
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

import { type StyleProp, Text, type TextProps, type TextStyle } from 'react-native';

export interface OneLineTextProps extends TextProps {
  children: string;
  style: StyleProp<TextStyle>;
  /** How far a text that does not fit shrinks before it is cut. */
  minScale: number;
  /** How far the system's font size enlarges it at most. */
  maxFontScale: number;
}

export function OneLineText({ minScale, maxFontScale, ...text }: OneLineTextProps) {
  return (
    <Text
      {...text}
      numberOfLines={1}
      adjustsFontSizeToFit
      minimumFontScale={minScale}
      maxFontSizeMultiplier={maxFontScale}
    />
  );
}

import { type StyleProp, Text, type TextStyle } from 'react-native';

interface OneLineTextProps {
  children: string;
  style: StyleProp<TextStyle>;
  /** How far a text that does not fit shrinks before it is cut. */
  minScale: number;
  /** How far the system's font size enlarges it at most. */
  maxFontScale: number;
}

export function OneLineText({ children, style, minScale, maxFontScale }: OneLineTextProps) {
  return (
    <Text
      numberOfLines={1}
      adjustsFontSizeToFit
      minimumFontScale={minScale}
      maxFontSizeMultiplier={maxFontScale}
      style={style}
    >
      {children}
    </Text>
  );
}

import type { StyleProp, TextStyle } from 'react-native';
import { spokenRating } from '@/core/words';
import { IconText } from './IconText';
import { useColors } from './theme';

type StarTextProps = { children: string; size?: number; style: StyleProp<TextStyle> };

/** How somebody or something is rated, behind a golden star. */
export function StarText({ children, size, style }: StarTextProps) {
  return (
    <IconText
      icon="star"
      filled
      iconSize={size}
      iconColor={useColors().warning[500]}
      style={style}
      accessibilityLabel={spokenRating(children)}
    >
      {children}
    </IconText>
  );
}

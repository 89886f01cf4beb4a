import {
  type StyleProp,
  StyleSheet,
  Text,
  type TextProps,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { Icon, type IconName } from './Icon';

/** What places the whole row; everything else of a style is about the text. */
const LAYOUT_KEYS = new Set([
  'margin',
  'marginTop',
  'marginBottom',
  'marginLeft',
  'marginRight',
  'marginStart',
  'marginEnd',
  'marginHorizontal',
  'marginVertical',
  'alignSelf',
  'flex',
  'flexGrow',
  'flexShrink',
  'flexBasis',
  'width',
  'maxWidth',
  'minWidth',
]);
const DEFAULT_FONT_SIZE = 14;
const ICON_TO_TEXT = 1.15;

export function splitTextStyle(style: StyleProp<TextStyle>): { row: ViewStyle; text: TextStyle } {
  const entries = Object.entries(StyleSheet.flatten(style) ?? {});
  return {
    row: Object.fromEntries(entries.filter(([key]) => LAYOUT_KEYS.has(key))),
    text: Object.fromEntries(entries.filter(([key]) => !LAYOUT_KEYS.has(key))),
  };
}

type IconTextProps = TextProps & {
  icon?: IconName;
  trailingIcon?: IconName;
  iconSize?: number;
  filled?: boolean;
  gap?: number;
  iconColor?: string;
  containerStyle?: StyleProp<ViewStyle>;
};

/** A line of text with an icon before or after it. */
export function IconText({
  icon,
  trailingIcon,
  iconSize,
  filled,
  gap = 4,
  iconColor,
  containerStyle,
  style,
  ...textProps
}: IconTextProps) {
  const { row, text } = splitTextStyle(style);
  const look = {
    size: iconSize ?? Math.round((text.fontSize ?? DEFAULT_FONT_SIZE) * ICON_TO_TEXT),
    color: iconColor ?? (text.color as string | undefined),
    filled,
  };
  return (
    <View
      style={[
        { flexDirection: 'row', alignItems: 'center', gap, justifyContent: rowAlignment(text) },
        row,
        containerStyle,
      ]}
    >
      {icon && <Icon name={icon} {...look} />}
      <Text {...textProps} style={[text, shrinking]} />
      {trailingIcon && <Icon name={trailingIcon} {...look} />}
    </View>
  );
}

function rowAlignment({ textAlign }: TextStyle): ViewStyle['justifyContent'] {
  // The browser's themed styles name the sides "start" and "end".
  const side = textAlign as string | undefined;
  if (side === 'center') return 'center';
  return side === 'right' || side === 'end' ? 'flex-end' : 'flex-start';
}

const shrinking = { flexShrink: 1 };

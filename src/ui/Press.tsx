import { type Ref, useState } from 'react';
import {
  Pressable,
  type PressableProps,
  type StyleProp,
  Text,
  type TextProps,
  type View,
  type ViewStyle,
} from 'react-native';
import { noteScreenChange } from '@/device/doubleTap';
import type { Palette } from './palettes';
import { PRESSED_FX, pressedSurface } from './pressStyles';
import { useControlPlace } from './readingPlace';
import { useThemedStyles } from './theme';
import { fonts } from './tokens';

/**
 * Everything that can be pressed shows it in one of two ways. Both are a `Pressable` with that look
 * built in, and a button to a screen reader unless `role` says otherwise.
 *
 * - `PressSurface`: what has an area of its own (a row, a card, a tile) turns grey.
 * - `PressLink`: what is only words, an icon or a picture fades.
 *
 * `Button`, `IconButton`, `TextLink` and `Chip` come with theirs; a link within a sentence is an
 * `InlineLink`.
 */
type PressProps = Omit<PressableProps, 'style'> & { ref?: Ref<View>; style?: StyleProp<ViewStyle> };

/** What is chosen or unfolded by a double tap stays so: the second half would take it back. */
function pressOf({ onPress, ...press }: PressProps): PressableProps['onPress'] {
  const turns = press['aria-checked'] !== undefined || press['aria-expanded'] !== undefined;
  if (!onPress || !turns) return onPress;
  return (event) => {
    noteScreenChange();
    onPress(event);
  };
}

export function PressSurface({ style, ...press }: PressProps) {
  const styles = useThemedStyles(makeStyles);
  const ref = useControlPlace();
  return (
    <Pressable
      ref={ref}
      role="button"
      {...press}
      onPress={pressOf(press)}
      style={({ pressed }) => [style, pressed && styles.pressed]}
    />
  );
}

export function PressLink({ style, ...press }: PressProps) {
  const ref = useControlPlace();
  return (
    <Pressable
      ref={ref}
      role="button"
      {...press}
      onPress={pressOf(press)}
      style={({ pressed }) => [style, pressed && PRESSED_FX]}
    />
  );
}

/** A link within a sentence: goes inside a `Text`. */
export function InlineLink({ style, ...link }: TextProps) {
  const styles = useThemedStyles(makeStyles);
  const [pressed, setPressed] = useState(false);
  return (
    <Text
      role="link"
      {...link}
      // The browser does the same by its own style sheet.
      onPressIn={() => setPressed(true)}
      onPressOut={() => setPressed(false)}
      style={[styles.link, style, pressed && PRESSED_FX]}
    />
  );
}

const makeStyles = (c: Palette) => ({
  pressed: pressedSurface(c),
  link: {
    fontFamily: fonts.arabicMobileMedium,
    color: c.brand[600],
    textDecorationLine: 'underline',
  },
});

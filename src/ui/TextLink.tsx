import type { ReactNode } from 'react';
import { Pressable, type StyleProp, Text, type TextStyle } from 'react-native';
import type { Palette } from './palettes';
import { LINK_HIT, PRESSED_FX } from './pressStyles';
import { useThemedStyles } from './theme';
import { typeface } from './tokens';

interface TextLinkProps {
  /** Text, or pieces of text. */
  children: ReactNode;
  onPress?: () => void;
  role?: 'button' | 'link';
  disabled?: boolean;
  accessibilityLabel?: string;
  style?: StyleProp<TextStyle>;
  testID?: string;
}

/** A way on that is only words; unlike a button's caption, long ones take a second line. */
export function TextLink({
  children,
  onPress,
  role = 'link',
  disabled = false,
  accessibilityLabel,
  style,
  testID,
}: TextLinkProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <Pressable
      role={role}
      accessibilityLabel={accessibilityLabel}
      aria-disabled={disabled}
      disabled={disabled}
      hitSlop={8}
      onPress={onPress}
      testID={testID}
      style={({ pressed }) => [LINK_HIT, pressed && PRESSED_FX]}
    >
      <Text style={[styles.words, style, disabled && styles.disabled]}>{children}</Text>
    </Pressable>
  );
}

const makeStyles = (c: Palette) => ({
  words: { ...typeface.medium(14), color: c.brand[600], textAlign: 'center' },
  disabled: { color: c.neutral[400] },
});

import type { ReactNode } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';
import { PressLink } from './Press';
import type { Palette } from './palettes';
import { LINK_HIT } from './pressStyles';
import { Spinner } from './Spinner';
import { text } from './text';
import { useThemedStyles } from './theme';
import { fonts } from './tokens';

interface TextLinkProps {
  /** Text, or pieces of text. */
  children: ReactNode;
  onPress?: () => void;
  role?: 'button' | 'link';
  disabled?: boolean;
  /** A spinner stands in place of the words. */
  busy?: boolean;
  accessibilityLabel?: string;
  /** What the label leaves out of the words. */
  accessibilityHint?: string;
  /** Of what it folds and unfolds. */
  'aria-expanded'?: boolean;
  style?: StyleProp<TextStyle>;
  testID?: string;
}

/** A way on that is only words; unlike a button's caption, long ones take a second line. */
export function TextLink({
  children,
  onPress,
  role = 'link',
  disabled = false,
  busy = false,
  accessibilityLabel,
  accessibilityHint,
  'aria-expanded': isExpanded,
  style,
  testID,
}: TextLinkProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <PressLink
      role={role}
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      aria-disabled={disabled}
      aria-busy={busy}
      aria-expanded={isExpanded}
      disabled={disabled || busy}
      hitSlop={8}
      onPress={onPress}
      testID={testID}
      style={styles.touch}
    >
      {busy ? (
        <Spinner />
      ) : (
        <Text style={[styles.words, style, disabled && styles.disabled]}>{children}</Text>
      )}
    </PressLink>
  );
}

const makeStyles = (c: Palette) => ({
  // In a row it gives way, and its words take a second line.
  touch: { ...LINK_HIT, flexShrink: 1, maxWidth: '100%' },
  words: {
    ...text.label(c),
    fontFamily: fonts.arabicMobileMedium,
    color: c.brand[600],
    textAlign: 'center',
  },
  disabled: { color: c.neutral[400] },
});

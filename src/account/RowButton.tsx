import { Text } from 'react-native';
import { BusyLabel } from '@/ui/BusyLabel';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';

type RowButtonProps = {
  label: string;
  /** What a screen reader says: with the row's name. */
  spoken: string;
  onPress: () => void;
  busy?: boolean;
  disabled?: boolean;
  danger?: boolean;
};

/** What can be done with one row of a list. */
export function RowButton({
  label,
  spoken,
  onPress,
  busy = false,
  disabled = false,
  danger = false,
}: RowButtonProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const ink = danger ? colors.danger[700] : colors.neutral[800];
  const inactive = busy || disabled;
  return (
    <PressLink
      accessibilityLabel={spoken}
      aria-busy={busy}
      aria-disabled={inactive}
      disabled={inactive}
      onPress={onPress}
      style={[styles.button, danger && styles.danger, inactive && styles.inactive]}
    >
      <BusyLabel busy={busy} color={ink}>
        <Text style={[styles.label, { color: ink }]} maxFontSizeMultiplier={1.3}>
          {label}
        </Text>
      </BusyLabel>
    </PressLink>
  );
}

const makeStyles = (c: Palette) => ({
  button: {
    minHeight: 44,
    minWidth: 64,
    justifyContent: 'center',
    paddingHorizontal: spacing[3],
    borderWidth: 1,
    borderColor: c.neutral[300],
    borderRadius: radii.lg,
  },
  danger: { borderColor: c.danger[200], backgroundColor: c.danger[50] },
  inactive: { opacity: 0.5 },
  label: text.label(c),
});

import { Text } from 'react-native';
import { formatPercent } from '@/core/words';
import { BusyLabel } from '@/ui/BusyLabel';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';

type AddFileButtonProps = {
  label: string;
  disabled: boolean;
  onPress: () => void;
  busy?: boolean;
  progress?: number | null;
};

/** The way to a further picture or document of a form. */
export function AddFileButton({
  label,
  disabled,
  onPress,
  busy = false,
  progress = null,
}: AddFileButtonProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  return (
    <PressSurface
      accessibilityLabel={label}
      aria-busy={busy}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={[styles.add, disabled && !busy && styles.resting]}
    >
      <BusyLabel busy={busy} color={colors.brand[600]}>
        <Text style={styles.addLabel}>
          {/* Many fonts lack the wide plus sign. */}
          {busy ? progress !== null && formatPercent(progress) : label.replace('＋', '+')}
        </Text>
      </BusyLabel>
    </PressSurface>
  );
}

const makeStyles = (c: Palette) => ({
  add: {
    flexGrow: 1,
    flexBasis: 130,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing[2],
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: c.neutral[400],
    borderRadius: radii.lg,
  },
  resting: { opacity: 0.5 },
  addLabel: { ...text.label(c), color: c.brand[600], textAlign: 'center' },
});

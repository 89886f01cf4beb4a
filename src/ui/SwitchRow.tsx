import { Text, View } from 'react-native';
import { PressLink } from './Press';
import type { Palette } from './palettes';
import { ToggleTrack } from './Toggle';
import { text } from './text';
import { useThemedStyles } from './theme';
import { spacing } from './tokens';

type SwitchRowProps = {
  label: string;
  /** What a screen reader calls it, where that is not the label. */
  spoken?: string;
  detail?: string;
  value: boolean;
  onChange: (on: boolean) => void;
  disabled?: boolean;
};

/** An on-off switch with its words; a press on them turns it, too. */
export function SwitchRow({
  label,
  spoken = label,
  detail,
  value,
  onChange,
  disabled = false,
}: SwitchRowProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <PressLink
      role="switch"
      accessibilityLabel={spoken}
      accessibilityHint={detail}
      aria-checked={value}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={() => onChange(!value)}
      style={[styles.row, disabled && styles.disabled]}
    >
      <View style={styles.texts}>
        <Text style={styles.label}>{label}</Text>
        {detail ? <Text style={styles.detail}>{detail}</Text> : null}
      </View>
      <ToggleTrack value={value} />
    </PressLink>
  );
}

const makeStyles = (c: Palette) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    paddingVertical: spacing[3],
  },
  disabled: { opacity: 0.5 },
  texts: { flex: 1 },
  label: text.item(c),
  detail: text.note(c),
});

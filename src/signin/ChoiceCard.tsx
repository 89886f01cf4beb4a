import { Pressable, Text, View } from 'react-native';
import { textStart } from '@/core/words';
import { Icon, type IconName } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing, typeface } from '@/ui/tokens';

interface ChoiceCardProps {
  icon: IconName;
  title: string;
  body: string;
  onPress: () => void;
  disabled?: boolean;
  /** This answer was chosen and is being carried out. */
  busy?: boolean;
  testID?: string;
}

/** One of a few large answers to a question that fills the screen. */
export function ChoiceCard({
  icon,
  title,
  body,
  onPress,
  disabled = false,
  busy = false,
  testID,
}: ChoiceCardProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <Pressable
      role="button"
      accessibilityLabel={title}
      aria-disabled={disabled}
      aria-busy={busy}
      disabled={disabled}
      onPress={onPress}
      testID={testID}
      style={({ pressed }) => [styles.card, pressed && styles.pressed, disabled && styles.disabled]}
    >
      <View style={styles.icon} aria-hidden>
        <Icon name={icon} size={28} tone="brand" />
      </View>
      <View style={styles.words}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.body}>{body}</Text>
        {busy && <Text style={styles.body}>…</Text>}
      </View>
    </Pressable>
  );
}

const makeStyles = (c: Palette) => ({
  card: {
    flexDirection: 'row',
    gap: spacing[4],
    padding: spacing[5],
    borderRadius: radii['2xl'],
    borderWidth: 1.5,
    borderColor: c.neutral[200],
    backgroundColor: c.neutral[0],
  },
  pressed: { borderColor: c.brand[500], backgroundColor: c.brand[50] },
  disabled: { opacity: 0.6 },
  icon: {
    width: 52,
    height: 52,
    borderRadius: radii.xl,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.brand[50],
  },
  words: { flex: 1, gap: spacing[1] },
  title: { ...typeface.semiBold(17), color: c.neutral[900], textAlign: textStart },
  body: { ...typeface.regular(14), color: c.neutral[600], textAlign: textStart },
});

import { Text, View } from 'react-native';
import { Icon, type IconName } from '@/ui/Icon';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';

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
    <PressSurface
      accessibilityLabel={title}
      accessibilityHint={body}
      aria-disabled={disabled}
      aria-busy={busy}
      disabled={disabled}
      onPress={onPress}
      testID={testID}
      style={[styles.card, disabled && styles.disabled]}
    >
      <View style={styles.icon} aria-hidden>
        <Icon name={icon} size={28} tone="brand" />
      </View>
      <View style={styles.words}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.body}>{body}</Text>
        {busy && <Text style={styles.body}>…</Text>}
      </View>
    </PressSurface>
  );
}

const makeStyles = (c: Palette) => ({
  card: {
    flexDirection: 'row',
    gap: spacing[4],
    padding: spacing[5],
    borderRadius: radii.xl,
    borderWidth: 1.5,
    borderColor: c.neutral[200],
    backgroundColor: c.neutral[0],
  },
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
  title: text.heading(c),
  body: text.body(c),
});

import { Text, View } from 'react-native';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { spacing, typeface } from '@/ui/tokens';

type Props = { title: string; text: string; retryLabel: string; onRetry: () => void };

/** Stands in place of what could not be drawn. */
export function CrashNotice({ title, text, retryLabel, onRetry }: Props) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.notice}>
      <Text style={styles.title} accessibilityRole="header">
        {title}
      </Text>
      <Text style={styles.text}>{text}</Text>
      <Button label={retryLabel} fullWidth={false} onPress={onRetry} />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  notice: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing[4],
    padding: spacing[6],
  },
  title: { ...typeface.semiBold(18), color: c.neutral[900], textAlign: 'center' },
  text: { ...typeface.regular(14), color: c.neutral[600], textAlign: 'center' },
});

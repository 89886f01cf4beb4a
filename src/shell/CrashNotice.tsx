import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';

type Props = {
  title: string;
  text: string;
  retryLabel: string;
  onRetry: () => void;
  /** Where another look at the same thing may not help. */
  onBack?: () => void;
};

/** Stands in place of what could not be drawn. */
export function CrashNotice({ title, text, retryLabel, onRetry, onBack }: Props) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.notice}>
      <Text style={styles.title} accessibilityRole="header">
        {title}
      </Text>
      <Text style={styles.text}>{text}</Text>
      <Button label={retryLabel} fullWidth={false} onPress={onRetry} />
      {onBack && (
        <Button label={t('رجوع', 'Back')} variant="secondary" fullWidth={false} onPress={onBack} />
      )}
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
  title: { ...text.title(c), textAlign: 'center' },
  text: { ...text.body(c), textAlign: 'center' },
});

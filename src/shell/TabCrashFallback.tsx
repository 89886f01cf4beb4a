import { useEffect } from 'react';
import { Text, View } from 'react-native';
import { forgetLastKnown } from '@/core/live/lastKnown';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { fonts, spacing } from '@/ui/tokens';

type Props = { onRetry: () => void; onShown: () => void };

export function TabCrashFallback({ onRetry, onShown }: Props) {
  const styles = useThemedStyles(makeStyles);
  // biome-ignore lint/correctness/useExhaustiveDependencies: told once, when it has been drawn
  useEffect(() => {
    forgetLastKnown();
    onShown();
  }, []);
  return (
    <View style={styles.fallback}>
      <Text style={styles.title} accessibilityRole="header">
        {t('تعذّر عرض هذه الشاشة', 'This screen could not be shown')}
      </Text>
      <Text style={styles.text}>
        {t('جرّب مرة أخرى، أو انتقل إلى تبويب آخر.', 'Try again, or switch to another tab.')}
      </Text>
      <Button label={t('إعادة المحاولة', 'Try again')} fullWidth={false} onPress={onRetry} />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  fallback: {
    flex: 1,
    alignItems: 'center' as const,
    justifyContent: 'center' as const,
    gap: spacing[4],
    padding: spacing[6],
  },
  title: {
    fontFamily: fonts.arabicMobileSemiBold,
    fontSize: 18,
    color: c.neutral[900],
    textAlign: 'center' as const,
  },
  text: {
    fontFamily: fonts.arabicMobileRegular,
    fontSize: 14,
    color: c.neutral[600],
    textAlign: 'center' as const,
  },
});

import { Text, View } from 'react-native';
import { GatewayCheckoutSheet } from '@/checkout/GatewayCheckoutSheet';
import { CrashErrorBoundary } from '@/core/crashReports';
import { t } from '@/core/words';
import { AlertHost } from '@/device/alerts';
import { StatusBarStyle } from '@/device/SystemBars';
import { HomeSkeleton } from '@/home/HomeSkeleton';
import { ForegroundBanner } from '@/notifications/ForegroundBanner';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { useTheme, useThemedStyles } from '@/ui/theme';
import { fonts, spacing } from '@/ui/tokens';
import { LanguageSwitchOverlay } from './LanguageSwitchOverlay';
import { RootNavigator } from './RootNavigator';
import { TurnstileVerification } from './TurnstileVerification';

export function ThemedRoot({ isLoading }: { isLoading: boolean }) {
  const { hydrated, scheme } = useTheme();
  const styles = useThemedStyles(makeStyles);
  if (!hydrated) return null;
  return (
    <View style={styles.root}>
      <StatusBarStyle dark={scheme === 'dark'} />
      {isLoading ? (
        <HomeSkeleton />
      ) : (
        <CrashErrorBoundary fallback={(reset) => <CrashFallback onRetry={reset} />}>
          <RootNavigator />
          <TurnstileVerification />
          <GatewayCheckoutSheet />
          <ForegroundBanner />
        </CrashErrorBoundary>
      )}
      <LanguageSwitchOverlay />
      <AlertHost />
    </View>
  );
}

function CrashFallback({ onRetry }: { onRetry: () => void }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.fallback}>
      <Text style={styles.title} accessibilityRole="header">
        {t('حدث خطأ غير متوقع', 'An unexpected error occurred')}
      </Text>
      <Text style={styles.text}>
        {t(
          'حاول مرة أخرى. إذا تكرر الخطأ، أغلق التطبيق وأعد فتحه.',
          'Try again. If it keeps happening, close and reopen the app.',
        )}
      </Text>
      <Button label={t('حاول مرة أخرى', 'Try again')} fullWidth={false} onPress={onRetry} />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  root: { flex: 1, backgroundColor: c.neutral[50] },
  fallback: {
    flex: 1,
    alignItems: 'center' as const,
    justifyContent: 'center' as const,
    gap: spacing[4],
    padding: spacing[6],
  },
  title: {
    fontFamily: fonts.arabicMobileSemiBold,
    fontSize: 20,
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

import { View } from 'react-native';
import { GatewayCheckoutSheet } from '@/checkout/GatewayCheckoutSheet';
import { useGatewayCheckout } from '@/checkout/gatewayCheckout';
import { CrashErrorBoundary } from '@/core/crashReports';
import { TabVisibleContext } from '@/core/tabPlace';
import { t } from '@/core/words';
import { AlertHost } from '@/device/alerts';
import { usePageSize } from '@/device/pageSize';
import { StatusBarStyle } from '@/device/SystemBars';
import { HomeSkeleton } from '@/home/HomeSkeleton';
import { ForegroundBanner } from '@/notifications/ForegroundBanner';
import type { Palette } from '@/ui/palettes';
import { useTheme, useThemedStyles } from '@/ui/theme';
import { CrashNotice } from './CrashNotice';
import { LanguageSwitchOverlay } from './LanguageSwitchOverlay';
import { RootNavigator } from './RootNavigator';
import { TurnstileVerification } from './TurnstileVerification';

export function ThemedRoot({ isLoading }: { isLoading: boolean }) {
  const { hydrated, scheme } = useTheme();
  const styles = useThemedStyles(makeStyles);
  const { width: maxWidth } = usePageSize();
  if (!hydrated) return null;
  return (
    <View style={styles.root}>
      <StatusBarStyle dark={scheme === 'dark'} />
      <View style={[styles.page, { maxWidth }]}>
        {isLoading ? (
          <HomeSkeleton />
        ) : (
          <CrashErrorBoundary fallback={(reset) => <CrashFallback onRetry={reset} />}>
            <ScreensBelowPayment />
            <TurnstileVerification />
            <GatewayCheckoutSheet />
            <ForegroundBanner />
          </CrashErrorBoundary>
        )}
      </View>
      <LanguageSwitchOverlay />
      <AlertHost />
    </View>
  );
}

/** Nobody sees them while a payment page is open: what comes there meanwhile is not read yet. */
function ScreensBelowPayment() {
  const paying = useGatewayCheckout(({ url }) => url !== null);
  return (
    <TabVisibleContext value={!paying}>
      <RootNavigator />
    </TabVisibleContext>
  );
}

function CrashFallback({ onRetry }: { onRetry: () => void }) {
  return (
    <CrashNotice
      title={t('حدث خطأ غير متوقع', 'An unexpected error occurred')}
      text={t(
        'حاول مرة أخرى. إذا تكرر الخطأ، أغلق التطبيق وأعد فتحه.',
        'Try again. If it keeps happening, close and reopen the app.',
      )}
      retryLabel={t('حاول مرة أخرى', 'Try again')}
      onRetry={onRetry}
    />
  );
}

const makeStyles = (c: Palette) => ({
  root: { flex: 1, backgroundColor: c.neutral[50] },
  page: { flex: 1, width: '100%', alignSelf: 'center' },
});

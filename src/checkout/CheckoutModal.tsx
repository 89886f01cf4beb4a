import { useRef } from 'react';
import { ActivityIndicator, Text, View } from 'react-native';
import { isAr, t } from '@/core/words';
import { useInsets } from '@/device/insets';
import { SheetWindow } from '@/device/SheetWindow';
import { WebPage, type WebPageHandle } from '@/device/WebPage';
import { IconButton } from '@/ui/IconButton';
import { KeyboardAvoidingBody } from '@/ui/KeyboardAvoidingBody';
import type { Palette } from '@/ui/palettes';
import { ReadingPlace, useScreenTitle } from '@/ui/readingPlace';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { useKeyboardUp } from '@/ui/useKeyboardUp';
import { CheckoutFailurePanel } from './CheckoutFailurePanel';
import { CheckoutHints, HostBanner } from './CheckoutHints';
import type { CheckoutMeta } from './gatewayCheckout';
import { checkoutHeaderLine } from './gatewayPageRules';
import { LeaveCheckoutConfirm } from './LeaveCheckoutConfirm';
import { useCheckoutPage } from './useCheckoutPage';

interface CheckoutModalProps {
  initialUrl: string;
  meta?: CheckoutMeta | null;
}

/** The payment company's own page, inside the app. */
export function CheckoutModal({ initialUrl, meta = null }: CheckoutModalProps) {
  const styles = useThemedStyles(makeStyles);
  const insets = useInsets();
  const view = useRef<WebPageHandle>(null);
  const checkout = useCheckoutPage(initialUrl, view);
  const { page } = checkout;
  const isTyping = useKeyboardUp();
  return (
    <SheetWindow visible label={t('دفع آمن', 'Secure payment')} onClose={checkout.goBack}>
      <View style={[styles.window, { paddingTop: insets.top, paddingBottom: insets.bottom }]}>
        <View style={styles.content} aria-hidden={page.leaving || undefined}>
          <ReadingPlace covered={page.leaving}>
            <CheckoutHeader line={checkoutHeaderLine(meta, isAr)} onClose={checkout.askToLeave} />
            <HostBanner host={page.host} />
            {page.loading && page.progress < 1 && <ProgressBar progress={page.progress} />}
            {!page.failure && !isTyping && (
              <CheckoutHints
                host={page.host}
                slow={page.slow}
                onOpenInBrowser={checkout.openInBrowser}
              />
            )}
            <KeyboardAvoidingBody style={styles.content}>
              <View style={styles.content} aria-hidden={page.failure !== null || undefined}>
                <WebPage
                  key={page.build}
                  ref={view}
                  address={page.address}
                  foreignCookies
                  userAgentSuffix={`NuvelApp NuvelLang/${isAr ? 'ar' : 'en'}`}
                  accessibilityLabel={t('صفحة الدفع', 'Payment page')}
                  style={styles.content}
                  {...checkout.webEvents}
                />
              </View>
              {!page.opened && !page.slow && !page.failure && <OpeningSpinner />}
              {page.failure && (
                <CheckoutFailurePanel
                  failure={page.failure}
                  onOpenInBrowser={checkout.openInBrowser}
                  onTryAgain={checkout.tryAgain}
                />
              )}
            </KeyboardAvoidingBody>
          </ReadingPlace>
        </View>
        {page.leaving && (
          <LeaveCheckoutConfirm meta={meta} onStay={checkout.stay} onLeave={checkout.leave} />
        )}
      </View>
    </SheetWindow>
  );
}

function CheckoutHeader({ line, onClose }: { line: string | null; onClose: () => void }) {
  const styles = useThemedStyles(makeStyles);
  const title = useScreenTitle();
  return (
    <View style={styles.header}>
      <IconButton icon="close" label={t('إغلاق الدفع', 'Close payment')} onPress={onClose} />
      <View style={styles.titles}>
        <Text ref={title} style={styles.title} role="heading" aria-level={1} numberOfLines={1}>
          {t('دفع آمن', 'Secure payment')}
        </Text>
        {line && (
          <Text style={styles.line} numberOfLines={1}>
            {line}
          </Text>
        )}
      </View>
      <View style={styles.counterweight} />
    </View>
  );
}

const LEAST_PROGRESS = 0.05;

function ProgressBar({ progress }: { progress: number }) {
  const styles = useThemedStyles(makeStyles);
  const width = `${Math.max(LEAST_PROGRESS, progress) * 100}%` as const;
  return (
    <View style={styles.track} aria-hidden>
      <View style={[styles.progress, { width }]} />
    </View>
  );
}

function OpeningSpinner() {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  return (
    <View style={styles.opening} pointerEvents="none">
      <ActivityIndicator
        size="large"
        color={colors.brand[600]}
        accessibilityLabel={t('جارٍ تحميل صفحة الدفع', 'Loading the payment page')}
      />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  window: { flex: 1, backgroundColor: c.neutral[0] },
  content: { flex: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 56,
    paddingVertical: spacing[2],
    paddingHorizontal: spacing[2],
  },
  titles: { flex: 1, alignItems: 'center' },
  title: { ...text.heading(c), textAlign: 'center' },
  // Centred by the view around it: a cut Arabic line can be wider than its room, and would stick out on
  // both sides if it were centred by itself.
  line: text.note(c),
  counterweight: { width: 44 },
  track: { height: 3, backgroundColor: c.neutral[100] },
  progress: { height: 3, backgroundColor: c.brand[500] },
  opening: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.neutral[0],
  },
});

import { ScrollView, Text, View } from 'react-native';
import { t } from '@/core/words';
import { announcedAlert, ledTo } from '@/device/announced';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { useReadNext } from '@/ui/readingPlace';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import type { CheckoutFailure } from './useCheckoutPage';

interface CheckoutFailurePanelProps {
  failure: CheckoutFailure;
  onOpenInBrowser: () => void;
  onTryAgain: () => void;
}

/** Covers a payment page that doesn't load, or that would load without protection. */
export function CheckoutFailurePanel({
  failure,
  onOpenInBrowser,
  onTryAgain,
}: CheckoutFailurePanelProps) {
  const styles = useThemedStyles(makeStyles);
  const title = useReadNext<Text>();
  return (
    <ScrollView style={styles.panel} contentContainerStyle={styles.content}>
      <View style={styles.message}>
        <View style={styles.badge} aria-hidden>
          <Icon name="warning" size={32} tone="warning" />
        </View>
        <Text ref={title} style={styles.title} {...announcedAlert} {...ledTo}>
          {failure === 'blocked'
            ? t('صفحة غير آمنة', 'Page not secure')
            : t('تعذّر تحميل صفحة الدفع', "Couldn't load the payment page")}
        </Text>
        <Text style={styles.body}>
          {t(
            'افتح صفحة الدفع في المتصفح لإكمال الدفع، ثم عُد إلى نوفيل. إذا كنت قد دفعت بالفعل فسيتم تأكيد دفعك.',
            'Open the payment page in your browser to finish paying, then come back to Nuvel. If you already paid, it will still be confirmed.',
          )}
        </Text>
      </View>
      <View style={styles.buttons}>
        <Button label={t('فتح في المتصفح', 'Open in browser')} onPress={onOpenInBrowser} />
        <Button variant="secondary" label={t('إعادة المحاولة', 'Try again')} onPress={onTryAgain} />
      </View>
    </ScrollView>
  );
}

const makeStyles = (c: Palette) => ({
  panel: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    backgroundColor: c.neutral[0],
  },
  content: {
    flexGrow: 1,
    paddingVertical: spacing[6],
    paddingHorizontal: PAGE_SIDE,
  },
  // In the middle of what the buttons leave, which lie at the thumb.
  message: { flexGrow: 1, justifyContent: 'center' },
  badge: {
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    width: 72,
    height: 72,
    borderRadius: radii.full,
    backgroundColor: c.warning[100],
  },
  title: { marginTop: spacing[4], ...text.title(c), textAlign: 'center' },
  body: { marginTop: spacing[2], ...text.body(c), textAlign: 'center' },
  buttons: { marginTop: spacing[6], gap: spacing[3] },
});

import { Text, View } from 'react-native';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { OutcomePage } from '@/ui/pages/OutcomePage';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { monoFont, radii, spacing } from '@/ui/tokens';

const SHOWN_LINK_LENGTH = 64;

const shortened = (link: string) =>
  link.length > SHOWN_LINK_LENGTH ? `${link.slice(0, SHOWN_LINK_LENGTH - 3)}…` : link;

/** The app was opened by a link of its own that it can't place. */
export function LinkNotRecognisedScreen() {
  const styles = useThemedStyles(makeStyles);
  const link = useAuthStore(({ pendingDeepLink }) =>
    pendingDeepLink?.kind === 'unknown' ? pendingDeepLink.rawUrl : '',
  );
  return (
    <OutcomePage
      tone="neutral"
      title={t('الرابط غير معروف', 'Link not recognized')}
      message={t(
        'هذا الرابط لم يعد صالحاً أو لا يتوافق مع نسخة التطبيق الحالية. يمكنك العودة إلى الصفحة الرئيسية أو الاتصال بالدعم إذا استمرت المشكلة.',
        'This link may have expired or doesn’t match the current app version. Try the home screen, or contact support if the issue persists.',
      )}
      messageAtStart
    >
      <Button
        label={t('العودة إلى الرئيسية', 'Go to home')}
        onPress={() => useAuthStore.getState().clearPendingDeepLink()}
      />
      {link !== '' && (
        <View
          style={styles.panel}
          role="group"
          accessibilityLabel={t('الرابط الأصلي', 'Original link')}
        >
          <Text style={styles.panelLabel}>{t('الرابط الأصلي:', 'Original link:')}</Text>
          <Text style={styles.link} numberOfLines={2}>
            {shortened(link)}
          </Text>
        </View>
      )}
    </OutcomePage>
  );
}

const makeStyles = (c: Palette) => ({
  panel: {
    padding: spacing[3],
    gap: spacing[1],
    borderRadius: radii.lg,
    borderWidth: 1,
    borderColor: c.neutral[200],
    backgroundColor: c.neutral[50],
  },
  panelLabel: text.note(c),
  link: {
    fontFamily: monoFont,
    fontSize: 13,
    lineHeight: 20,
    color: c.neutral[800],
    writingDirection: 'ltr',
  },
});

import { Text, View } from 'react-native';
import { useConnectivity } from '@/core/connectivity';
import { useActiveMode } from '@/core/session/activeMode';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { announcedAlert } from '@/device/announced';
import { PressLink, PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { fonts, PAGE_SIDE, spacing } from '@/ui/tokens';
import { growingFrom } from '@/ui/wrappingRow';
import { useAccountAwaited } from './state/accountAwaited';
import { dismissModeNotice, useModeNotice } from './state/modeNotice';

export function OfflineBanner() {
  const styles = useThemedStyles(makeStyles);
  const offline = useConnectivity((state) => state.offline);
  const accountAwaited = useAccountAwaited();
  // The session's strip says it already, and what it means for the person.
  if (!offline || accountAwaited) return null;
  return (
    <View style={styles.warning} {...announcedAlert} testID="offline-banner">
      <Text numberOfLines={2} style={[styles.warningText, styles.centred]}>
        {t(
          'لا يوجد اتصال. سنحدّث الصفحة تلقائياً عند عودة الاتصال',
          "No connection. We'll refresh when you're back online",
        )}
      </Text>
    </View>
  );
}

/** How wide the session's words are in two lines; where less is left, the button goes below them. */
const TWO_LINES = 210;

export function SessionRestoreBanner() {
  const styles = useThemedStyles(makeStyles);
  const visible = useAccountAwaited();
  if (!visible) return null;
  const retry = t('إعادة المحاولة', 'Retry');
  return (
    <View style={[styles.warning, styles.row]} {...announcedAlert} testID="session-restore-banner">
      <Text
        // Two with letters of the usual size.
        numberOfLines={3}
        style={[styles.warningText, growingFrom(TWO_LINES)]}
      >
        {t(
          'تعذّر الاتصال بنوفيل. ما زلت مسجّل الدخول، وسنعيد المحاولة تلقائياً',
          "Couldn't reach Nuvel. You're still signed in; we'll retry automatically.",
        )}
      </Text>
      <PressLink
        accessibilityLabel={retry}
        testID="session-restore-retry"
        onPress={() => void useAuthStore.getState().initialize()}
        style={styles.retry}
      >
        <Text style={styles.retryText}>{retry}</Text>
      </PressLink>
    </View>
  );
}

export function ModeNoticeBanner() {
  const styles = useThemedStyles(makeStyles);
  const visible = useModeNotice((state) => state.visible);
  const [mode] = useActiveMode();
  // Meanwhile they may have gone back to buying, or signed out.
  if (!visible || mode !== 'freelancer') return null;
  return (
    <PressSurface
      {...announcedAlert}
      accessibilityHint={t('اضغط للإخفاء', 'Tap to dismiss')}
      testID="mode-notice-banner"
      onPress={dismissModeNotice}
      style={styles.notice}
    >
      <Text numberOfLines={3} style={styles.noticeText}>
        {t(
          'انتقلت إلى وضع البيع. يمكنك العودة إلى الشراء من صفحة حسابي',
          'Switched to Selling. You can switch back to Buying from your Profile.',
        )}
      </Text>
    </PressSurface>
  );
}

const makeStyles = (c: Palette) => {
  const strip = { paddingHorizontal: PAGE_SIDE, paddingVertical: spacing[2] };
  const line = text.note(c);
  return {
    warning: { ...strip, backgroundColor: c.warning[100] },
    warningText: { ...line, color: c.neutral[900] },
    centred: { textAlign: 'center' },
    row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing[3] },
    retry: {
      minHeight: 44,
      marginLeft: 'auto',
      justifyContent: 'center',
      paddingHorizontal: spacing[2],
    },
    retryText: { ...line, fontFamily: fonts.arabicMobileSemiBold, color: c.brand[600] },
    notice: {
      ...strip,
      minHeight: 44,
      justifyContent: 'center',
      backgroundColor: c.brand[50],
    },
    noticeText: { ...line, textAlign: 'center', color: c.brand[700] },
  };
};

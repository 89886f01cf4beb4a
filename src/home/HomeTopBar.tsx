import { View } from 'react-native';
import { useNavStore } from '@/core/navigation';
import { useAuthStore } from '@/core/session/authStore';
import { formatBadgeCount, t } from '@/core/words';
import { useUnreadStore } from '@/shell/state/unreadBadges';
import { IconBadge } from '@/ui/CountBadge';
import { IconButton } from '@/ui/IconButton';
import { OneLineText } from '@/ui/OneLineText';
import { PressSurface } from '@/ui/Press';
import { BrandWordmark } from '@/ui/pages/BrandWordmark';
import { useThemedStyles } from '@/ui/theme';
import { makeHomeStyles, WORDMARK_WIDTH } from './homeStyles';
import type { HomeViewer } from './homeViewer';

const SPOKEN_CAP = 999;

export function HomeTopBar({ viewer }: { viewer: HomeViewer }) {
  const home = useThemedStyles(makeHomeStyles);
  return (
    <View style={home.topBar}>
      <BrandWordmark width={WORDMARK_WIDTH} />
      <View style={home.topActions}>
        <IconButton
          icon="help"
          size={24}
          label={t('كيف يعمل نوفيل', 'How Nuvel works')}
          testID="home-how-it-works"
          onPress={() => useNavStore.getState().pushScreen('home', { kind: 'how_it_works' })}
        />
        {viewer.signedIn && <NotificationsBell />}
        {viewer.guest && <SignInPill />}
      </View>
    </View>
  );
}

function SignInPill() {
  const home = useThemedStyles(makeHomeStyles);
  return (
    <PressSurface
      testID="home-sign-in"
      onPress={() => useAuthStore.getState().requestSignIn()}
      style={home.signInPill}
    >
      <OneLineText style={home.signInText} minScale={0.6} maxFontScale={1.3}>
        {t('تسجيل الدخول', 'Sign in')}
      </OneLineText>
    </PressSurface>
  );
}

function NotificationsBell() {
  const unread = useUnreadStore((state) => state.notifications);
  const spoken = formatBadgeCount(unread, SPOKEN_CAP);
  return (
    <IconButton
      icon="bell"
      size={24}
      label={
        unread > 0
          ? t(`الإشعارات، ${spoken} غير مقروء`, `Notifications, ${spoken} unread`)
          : t('الإشعارات', 'Notifications')
      }
      testID="home-notifications"
      style={styles.bell}
      onPress={() => useNavStore.getState().pushScreen('home', { kind: 'notifications' })}
    >
      <IconBadge count={unread} ground="page" style={styles.badge} />
    </IconButton>
  );
}

const styles = {
  // The glyph, not its touch area, stands in line with the page's margin.
  bell: { marginRight: -10 },
  // Grows upwards with the letters, away from the bell.
  badge: { bottom: 24, right: 0 },
} as const;

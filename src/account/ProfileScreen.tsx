import { ScrollView, Text, View } from 'react-native';
import { TRADE_REGISTRATION, version } from '@/core/config';
import type { User } from '@/core/records/account';
import { defaultModeFor, isStaff, useActiveMode } from '@/core/session/activeMode';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { useInsets } from '@/device/insets';
import { useUnreadStore } from '@/shell/state/unreadBadges';
import { VerifyEmailCard } from '@/signin/VerifyEmailCard';
import { Button } from '@/ui/Button';
import { KeyboardAvoidingBody } from '@/ui/KeyboardAvoidingBody';
import type { Palette } from '@/ui/palettes';
import { useFieldsScroll } from '@/ui/revealFocusedField';
import { Sections } from '@/ui/Sections';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { AppearanceCard } from './AppearanceCard';
import { useHiringHistory } from './hiringHistory';
import { MenuGroup } from './MenuGroup';
import type { MenuItem } from './MenuRow';
import { ModeBlock } from './ModeBlock';
import { ProfileHeaderCard } from './ProfileHeaderCard';
import { openFromProfile, profileMenu } from './profileMenu';
import { useAccountEndings } from './useAccountEndings';

/** The profile tab itself: from here a person reaches all that is theirs. */
export function ProfileScreen() {
  const styles = useThemedStyles(makeStyles);
  const user = useAuthStore((state) => state.user);
  // For a moment after signing out.
  if (!user) return <View style={styles.screen} />;
  return <ProfileHub user={user} />;
}

const HELP: MenuItem[] = [
  {
    icon: 'help',
    label: t('المساعدة والقانوني', 'Help & legal'),
    onPress: () => openFromProfile({ kind: 'help_legal' }),
  },
];

function ProfileHub({ user }: { user: User }) {
  const styles = useThemedStyles(makeStyles);
  const { top } = useInsets();
  const unreadNotifications = useUnreadStore((state) => state.notifications);
  const [mode, setMode] = useActiveMode(defaultModeFor(user));
  const member = !isStaff(user);
  const history = useHiringHistory(member ? user.id : null, mode === 'client');
  const endings = useAccountEndings();
  const scroll = useFieldsScroll();

  return (
    <KeyboardAvoidingBody style={[styles.screen, { marginTop: top }]} testID="profile-hub">
      <ScrollView
        {...scroll}
        contentContainerStyle={styles.content}
        keyboardShouldPersistTaps="handled"
      >
        <Sections name="profile" drawn={user}>
          <ProfileHeaderCard user={user} />
          <VerifyEmailCard testIDPrefix="profile-verify" />
          {member && <ModeBlock user={user} mode={mode} onChange={(next) => void setMode(next)} />}
          {profileMenu(user, { mode, unreadNotifications, ...history }).map((section) => (
            <MenuGroup key={section.title} {...section} />
          ))}
          <AppearanceCard />
          <MenuGroup items={HELP} />
          <Button
            variant="secondary"
            label={
              endings.signingOut ? t('جارٍ الخروج…', 'Signing out…') : t('تسجيل الخروج', 'Sign out')
            }
            loading={endings.signingOut}
            onPress={endings.confirmLogout}
            testID="sign-out"
          />
          {member && (
            <Button
              variant="dangerOutline"
              label={t('إغلاق الحساب', 'Close account')}
              loading={endings.deactivating}
              onPress={endings.handleCloseAccount}
              testID="close-account"
            />
          )}
          <Footer />
        </Sections>
      </ScrollView>
    </KeyboardAvoidingBody>
  );
}

function Footer() {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.footer}>
      <Text style={styles.product}>{t('نوفيل', 'Nuvel')}</Text>
      <Text style={styles.small}>{t(`الإصدار ${version}`, `Version ${version}`)}</Text>
      <Text style={styles.small}>{t(TRADE_REGISTRATION.ar, TRADE_REGISTRATION.en)}</Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  content: { gap: spacing[5], padding: PAGE_SIDE, paddingBottom: spacing[8] },
  footer: { alignItems: 'center', gap: 2 },
  product: text.label(c),
  small: { ...text.caption(c), textAlign: 'center' },
});

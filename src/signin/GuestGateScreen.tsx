import { ActivityIndicator, ScrollView, Text, View } from 'react-native';
import { useAuthStore } from '@/core/session/authStore';
import { askToSignOut, RECONNECTING } from '@/core/session/awaitedAccount';
import { t } from '@/core/words';
import { useInsets } from '@/device/insets';
import { Button } from '@/ui/Button';
import { Icon, type IconName } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';

type GatedTab = 'orders' | 'inbox' | 'profile';

const INVITATIONS: Record<GatedTab, { icon: IconName; title: string; line: string }> = {
  orders: {
    icon: 'orders',
    title: t('طلباتك في مكان واحد', 'Your orders in one place'),
    line: t(
      'سجّل الدخول لمتابعة طلباتك وتسليماتها وطلبات التعديل.',
      'Sign in to track your orders, deliveries and revisions.',
    ),
  },
  inbox: {
    icon: 'inbox',
    title: t('راسل البائعين مباشرة', 'Message sellers directly'),
    line: t(
      'سجّل الدخول لبدء محادثة مع أي بائع أو لمتابعة رسائلك.',
      'Sign in to start a conversation with any seller or catch up on your messages.',
    ),
  },
  profile: {
    icon: 'profile',
    title: t('حسابك على نوفيل', 'Your Nuvel account'),
    line: t(
      'أنشئ حساباً مجانياً لتطلب الخدمات، أو ابدأ البيع واكسب بالدينار العراقي.',
      'Create a free account to order services, or start selling and earn in Iraqi dinars.',
    ),
  },
};

/** Stands in a tab that needs an account; after signing in, the tab itself is there. */
export function GuestGateScreen({ tab }: { tab: GatedTab }) {
  const bootstrapFailed = useAuthStore((state) => state.bootstrapFailed);
  return bootstrapFailed ? <Reconnecting tab={tab} /> : <Invitation tab={tab} />;
}

function Invitation({ tab }: { tab: GatedTab }) {
  const styles = useThemedStyles(makeStyles);
  const { top } = useInsets();
  const requestSignIn = useAuthStore((state) => state.requestSignIn);
  const { icon, title, line } = INVITATIONS[tab];
  return (
    <ScrollView
      contentContainerStyle={[styles.gate, { paddingTop: top }]}
      testID={`guest-gate-${tab}`}
    >
      <View style={styles.tile} aria-hidden>
        <Icon name={icon} size={36} strokeWidth={1.75} tone="brand" />
      </View>
      <Text style={styles.title} role="heading" aria-level={1}>
        {title}
      </Text>
      <Text style={styles.line}>{line}</Text>
      <View style={styles.actions}>
        <Button
          label={t('تسجيل الدخول', 'Sign in')}
          onPress={() => requestSignIn()}
          testID="guest-sign-in"
        />
        <Button
          variant="secondary"
          label={t('إنشاء حساب جديد', 'Create an account')}
          onPress={() => requestSignIn({ register: true })}
          testID="guest-create-account"
        />
      </View>
    </ScrollView>
  );
}

/** For a person who is still signed in on this phone and must not be asked to do it again. */
function Reconnecting({ tab }: { tab: GatedTab }) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const { top } = useInsets();
  const initialize = useAuthStore((state) => state.initialize);
  const logout = useAuthStore((state) => state.logout);
  return (
    <ScrollView
      contentContainerStyle={[styles.gate, { paddingTop: top }]}
      testID={`guest-gate-reconnecting-${tab}`}
    >
      <ActivityIndicator size="large" color={colors.brand[600]} />
      <Text style={styles.title} role="heading" aria-level={1}>
        {RECONNECTING.title}
      </Text>
      <Text style={styles.line}>{RECONNECTING.message}</Text>
      <View style={styles.actions}>
        <Button
          variant="secondary"
          label={t('إعادة المحاولة', 'Retry')}
          onPress={() => void initialize()}
          testID="guest-gate-retry"
        />
        <Button
          variant="ghost"
          fullWidth
          label={t('تسجيل الخروج', 'Sign out')}
          onPress={() => askToSignOut(logout)}
        />
      </View>
    </ScrollView>
  );
}

const makeStyles = (c: Palette) => ({
  // In the middle, and scrolled where it is too high.
  gate: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: PAGE_SIDE,
    paddingBottom: spacing[4],
  },
  tile: {
    width: 80,
    height: 80,
    borderRadius: radii.full,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.brand[50],
  },
  title: {
    ...text.title(c),
    marginTop: spacing[5],
    textAlign: 'center',
  },
  line: {
    ...text.body(c),
    marginTop: spacing[2],
    maxWidth: 320,
    textAlign: 'center',
  },
  actions: { alignSelf: 'stretch', marginTop: spacing[8], gap: spacing[3] },
});

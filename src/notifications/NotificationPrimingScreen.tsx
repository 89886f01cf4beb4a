import { useEffect, useRef } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { useAuthStore } from '@/core/session/authStore';
import { withTimeout } from '@/core/timeout';
import { t } from '@/core/words';
import { useInsets } from '@/device/insets';
import { Button } from '@/ui/Button';
import { Icon, type IconName } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { ScreenTitle } from '@/ui/ScreenTitle';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { elevation, PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { useSingleRun } from '@/ui/useSingleRun';
import { registerForPush } from './pushRegistration';

/** A permission dialog that is left open holds nobody longer than this. */
const PRIMING_ENABLE_TIMEOUT_MS = 20_000;

function usePriming() {
  const [enabling, run] = useSingleRun();
  const answered = useRef(false);
  // A late registration must not answer for the next person, who may be asked on this phone.
  useEffect(() => {
    answered.current = false;
    return () => {
      answered.current = true;
    };
  }, []);

  const dismiss = (seen: boolean) => {
    if (answered.current) return;
    answered.current = true;
    useAuthStore.getState().dismissNotificationPriming(seen);
  };
  const enable = () =>
    run(async () => {
      const registered = registerForPush({ requestPermission: true });
      await withTimeout(registered, PRIMING_ENABLE_TIMEOUT_MS).catch(() => {});
      dismiss(true);
    });
  return { enabling, enable, decline: () => dismiss(false) };
}

/** Says what notifications are good for, before the phone asks whether they are allowed. */
export function NotificationPrimingScreen() {
  const styles = useThemedStyles(makeStyles);
  const insets = useInsets();
  const { enabling, enable, decline } = usePriming();
  return (
    <View style={[styles.screen, { paddingTop: insets.top, paddingBottom: insets.bottom }]}>
      <ScrollView style={styles.scroll} contentContainerStyle={styles.content}>
        <View style={styles.emblem} aria-hidden>
          <View style={[styles.glow, styles.farGlow]} />
          <View style={[styles.glow, styles.nearGlow]} />
          <View style={styles.circle}>
            <Icon name="bell" size={36} strokeWidth={1.75} tone="inverse" />
          </View>
        </View>
        <ScreenTitle style={styles.title}>{t('ابقَ على اطّلاع', 'Stay in the loop')}</ScreenTitle>
        <Text style={styles.text}>
          {t(
            'فعّل الإشعارات لتصلك رسائل المشترين، تحديثات الطلبات، والعروض الجديدة فور حدوثها.',
            'Turn on notifications so you never miss a new message, order update, or offer the moment it happens.',
          )}
        </Text>
        <View style={styles.benefits}>
          <BenefitRow
            icon="message"
            text={t('رسائل جديدة من المشترين والبائعين', 'New messages from buyers and sellers')}
          />
          <BenefitRow
            icon="package"
            text={t('تحديثات فورية على حالة طلباتك', 'Real-time updates on your orders')}
          />
          <BenefitRow
            icon="earnings"
            text={t(
              'إشعار عند استلام دفعة أو عرض جديد',
              'Alerts when you get paid or receive an offer',
            )}
          />
        </View>
      </ScrollView>
      <View style={styles.actions}>
        <Button
          label={t('تفعيل الإشعارات', 'Enable notifications')}
          loading={enabling}
          onPress={() => void enable()}
          testID="priming-enable"
        />
        <Button
          variant="ghost"
          fullWidth
          label={t('ليس الآن', 'Not now')}
          onPress={decline}
          testID="priming-not-now"
        />
      </View>
    </View>
  );
}

function BenefitRow({ icon, text }: { icon: IconName; text: string }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.benefit}>
      <View style={styles.tile} aria-hidden>
        <Icon name={icon} size={20} strokeWidth={1.75} tone="brand" />
      </View>
      <Text style={styles.benefitText}>{text}</Text>
    </View>
  );
}

const CIRCLE = 88;
const NEAR_GLOW = 120;
const FAR_GLOW = 160;

const round = (size: number) => ({ width: size, height: size, borderRadius: size / 2 });

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  scroll: { flex: 1 },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: PAGE_SIDE,
    // All of the Arabic text fits on a small phone.
    paddingVertical: spacing[4],
  },
  emblem: { ...round(FAR_GLOW), alignItems: 'center', justifyContent: 'center' },
  // The brand's own colour, thinned: it glows on the light and on the dark ground.
  glow: { position: 'absolute', backgroundColor: c.fill.brand },
  farGlow: { ...round(FAR_GLOW), opacity: 0.06 },
  nearGlow: { ...round(NEAR_GLOW), opacity: 0.1 },
  circle: {
    ...round(CIRCLE),
    ...elevation.md,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.fill.brand,
  },
  title: {
    ...text.display(c),
    marginTop: spacing[6],
    textAlign: 'center',
  },
  text: {
    ...text.body(c),
    marginTop: spacing[2],
    maxWidth: 340,
    textAlign: 'center',
  },
  benefits: { alignSelf: 'stretch', gap: spacing[4], marginTop: spacing[6] },
  benefit: { flexDirection: 'row', alignItems: 'center', gap: spacing[4] },
  tile: {
    width: 44,
    height: 44,
    borderRadius: radii.xl,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.brand[100],
  },
  benefitText: { ...text.item(c), flex: 1 },
  actions: {
    gap: spacing[1],
    paddingHorizontal: PAGE_SIDE,
    paddingTop: spacing[3],
    paddingBottom: spacing[4],
  },
});

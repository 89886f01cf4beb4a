import { Text, View } from 'react-native';
import { openOn } from '@/core/openScreen';
import { useEffectiveRole } from '@/core/session/activeMode';
import { useAuthStore } from '@/core/session/authStore';
import { formatCount, t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { getMissingProfileItems, PROFILE_ITEMS, type ProfileItemKey } from './profileItems';

const COMPLETE = 100;

/** Shows a seller how far their public profile is and what is still missing. */
export function ProfileCompletenessBanner() {
  const styles = useThemedStyles(makeStyles);
  const user = useAuthStore((state) => state.user);
  const signedIn = useAuthStore((state) => state.isAuthenticated);
  const role = useEffectiveRole(user, signedIn);
  const score = user?.profile_completeness;
  if (!signedIn || !user || role !== 'freelancer') return null;
  if (typeof score !== 'number' || score >= COMPLETE) return null;
  return (
    <View
      style={styles.card}
      role="group"
      accessibilityLabel={t(
        `أكمل ملفك الشخصي: ${formatCount(score)} بالمئة`,
        `Complete your profile: ${score} percent`,
      )}
      testID="home-profile-completeness"
    >
      <View style={styles.header}>
        <Text style={styles.title}>{t('أكمل ملفك الشخصي', 'Complete your profile')}</Text>
        <Text style={styles.score}>
          {score}
          <Text style={styles.percent}>%</Text>
        </Text>
      </View>
      <View style={styles.track} aria-hidden>
        <View style={[styles.progress, { width: `${Math.max(0, score)}%` }]} />
      </View>
      <Text style={styles.note}>
        {t(
          'النسبة تقيس اكتمال بيانات الملف فقط، ولا تعني وجود طلب مدفوع.',
          'This percentage measures profile setup only; it does not mean an order was paid.',
        )}
      </Text>
      <Text style={styles.subheading}>
        {t('المتبقي لرفع النسبة:', 'Still needed to raise the score:')}
      </Text>
      <View>
        {getMissingProfileItems(user).map((key) => (
          <MissingItem key={key} item={key} />
        ))}
      </View>
    </View>
  );
}

function MissingItem({ item }: { item: ProfileItemKey }) {
  const styles = useThemedStyles(makeStyles);
  const { label, screen } = PROFILE_ITEMS[item];
  return (
    <PressLink
      accessibilityLabel={label}
      testID={`home-profile-${item}`}
      onPress={() => openOn('profile', screen)}
      style={styles.item}
    >
      <View style={styles.dot} />
      <Text style={styles.itemText}>{label}</Text>
      <Icon name="chevron-forward" size={18} tone="subtle" />
    </PressLink>
  );
}

const makeStyles = (c: Palette) => ({
  card: {
    ...cardFace(c),
    marginTop: spacing[4],
    marginHorizontal: PAGE_SIDE,
    padding: spacing[4],
    paddingBottom: spacing[2],
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing[3],
  },
  title: { ...text.heading(c), flexShrink: 1 },
  score: {
    ...text.title(c),
    color: c.brand[600],
    // In both languages the sign follows the number.
    writingDirection: 'ltr',
  },
  percent: { ...text.note(c), color: c.brand[600] },
  track: {
    height: 8,
    marginVertical: spacing[2],
    overflow: 'hidden',
    borderRadius: radii.full,
    backgroundColor: c.neutral[200],
  },
  progress: { height: '100%', borderRadius: radii.full, backgroundColor: c.brand[500] },
  note: text.caption(c),
  subheading: { ...text.note(c), marginTop: spacing[3] },
  item: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: spacing[3] },
  dot: {
    width: 10,
    height: 10,
    borderRadius: radii.full,
    borderWidth: 2,
    borderColor: c.warning[500],
    backgroundColor: c.warning[50],
  },
  itemText: { ...text.body(c), flex: 1 },
});

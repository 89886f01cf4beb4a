import { Text, View } from 'react-native';
import { bidiIsolate, t } from '@/core/words';
import { limitedGrowth } from '@/ui/linesHeight';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { makeHomeStyles } from './homeStyles';
import type { HomeViewer } from './homeViewer';

const SUBTITLE_MAX_SCALE = 1.5;
const GUEST_GREETING = t('أهلاً بك في نوفيل', 'Welcome to Nuvel');
const GUEST_SUBTITLE = t(
  'اطلب خدمات من بائعين عراقيين، بالدينار العراقي.',
  'Order services from Iraqi sellers, priced in IQD.',
);

export function HomeGreeting({ viewer }: { viewer: HomeViewer }) {
  const home = useThemedStyles(makeHomeStyles);
  const name = bidiIsolate(viewer.firstName);
  const subtitle = subtitleFor(viewer);
  if (!viewer.signedIn && !viewer.guest) return <GreetingOutline />;
  return (
    <View style={home.greeting}>
      <Text style={home.greetingTitle} role="heading" aria-level={1} maxFontSizeMultiplier={1.3}>
        {viewer.signedIn ? t(`أهلاً، ${name}`, `Hi, ${name}`) : GUEST_GREETING}
      </Text>
      {subtitle && (
        <Text {...limitedGrowth(home.greetingSubtitle, SUBTITLE_MAX_SCALE)}>{subtitle}</Text>
      )}
    </View>
  );
}

/** Keeps the greeting's room while it is not known yet who is to be greeted. */
export function GreetingOutline() {
  const home = useThemedStyles(makeHomeStyles);
  const styles = useThemedStyles(makeStyles);
  const subtitle = limitedGrowth(home.greetingSubtitle, SUBTITLE_MAX_SCALE);
  return (
    <View
      style={[home.greeting, styles.greeting]}
      aria-hidden
      importantForAccessibility="no-hide-descendants"
    >
      <Text style={[home.greetingTitle, styles.block]} maxFontSizeMultiplier={1.3}>
        {GUEST_GREETING}
      </Text>
      <Text {...subtitle} style={[subtitle.style, styles.block, styles.subtitle]}>
        {GUEST_SUBTITLE}
      </Text>
    </View>
  );
}

function subtitleFor({ signedIn, staff, sellerHome }: HomeViewer): string | null {
  if (staff) return null;
  if (sellerHome) {
    return t(
      'ما ينتظرك اليوم: طلباتك وتعديلاتك وأرباحك.',
      'What needs you today: orders, edits and earnings.',
    );
  }
  if (!signedIn) return GUEST_SUBTITLE;
  return t('ابحث عن بائعين عراقيين لما تحتاجه.', 'Find Iraqi sellers for what you need.');
}

const makeStyles = (c: Palette) => ({
  greeting: { alignItems: 'flex-start', gap: spacing[2] },
  block: {
    marginBottom: 0,
    paddingBottom: 0,
    overflow: 'hidden',
    borderRadius: radii.lg,
    backgroundColor: c.neutral[200],
    color: 'transparent',
  },
  subtitle: { marginTop: 0 },
});

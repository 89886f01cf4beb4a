import { View } from 'react-native';
import { t } from '@/core/words';
import { useInsets } from '@/device/insets';
import { RailPlaceholderRow } from '@/discover/cards/RailServiceCard';
import { OneLineText } from '@/ui/OneLineText';
import { BrandWordmark } from '@/ui/pages/BrandWordmark';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { CategoryQuickAccessPlaceholder } from './CategoryQuickAccess';
import { GreetingOutline } from './HomeGreeting';
import { makeHomeStyles, WORDMARK_WIDTH } from './homeStyles';
import { RoomOutline } from './KeptRoom';
import { roomOf } from './keptRooms';

/** The home page's outline, while it is not known yet who is signed in. */
export function HomeSkeleton() {
  const home = useThemedStyles(makeHomeStyles);
  const styles = useThemedStyles(makeStyles);
  const insets = useInsets();
  return (
    <View
      style={[home.screen, styles.screen, { paddingTop: insets.top }]}
      aria-label={t('جارٍ التحميل', 'Loading')}
      aria-busy
      testID="home-skeleton"
    >
      <View aria-hidden importantForAccessibility="no-hide-descendants">
        <View style={home.topBar}>
          <BrandWordmark width={WORDMARK_WIDTH} />
          <View style={[home.signInPill, styles.ghost]}>
            <OneLineText
              style={[home.signInText, styles.ghostText]}
              minScale={0.6}
              maxFontScale={1.3}
            >
              {t('تسجيل الدخول', 'Sign in')}
            </OneLineText>
          </View>
        </View>
        <RoomOutline height={roomOf('top')} />
      </View>
      <MarketOutline />
    </View>
  );
}

/** All below the top bar, as buyers and guests see it. */
export function MarketOutline() {
  const home = useThemedStyles(makeHomeStyles);
  return (
    <>
      <GreetingOutline />
      <View style={home.searchPill} aria-hidden importantForAccessibility="no-hide-descendants" />
      <CategoryQuickAccessPlaceholder />
      <RailOutline />
    </>
  );
}

export function RailOutline() {
  const styles = useThemedStyles(makeStyles);
  return (
    <>
      <View style={styles.railHeader}>
        <View style={styles.railTitle} />
      </View>
      <View style={styles.rail}>
        <RailPlaceholderRow />
      </View>
    </>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { overflow: 'hidden' },
  ghost: { backgroundColor: c.neutral[200] },
  ghostText: { color: 'transparent' },
  railHeader: {
    marginTop: spacing[4],
    marginBottom: spacing[3],
    paddingHorizontal: PAGE_SIDE,
  },
  railTitle: {
    width: '40%',
    height: 16,
    borderRadius: radii.md,
    backgroundColor: c.neutral[200],
  },
  rail: { overflow: 'hidden', paddingHorizontal: PAGE_SIDE },
});

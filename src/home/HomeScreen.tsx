import { useEffect } from 'react';
import { ScrollView, View } from 'react-native';
import { defaultModeFor, useActiveMode } from '@/core/session/activeMode';
import { useAuthStore } from '@/core/session/authStore';
import { useInsets } from '@/device/insets';
import { PullToRefresh } from '@/device/PullToRefresh';
import { useAccountAwaited } from '@/shell/state/accountAwaited';
import { markHomeDrawn } from '@/shell/state/homeDrawn';
import { VerifyEmailCard } from '@/signin/VerifyEmailCard';
import { BelowFold } from '@/ui/BelowFold';
import { SectionErrorBoundary } from '@/ui/SectionErrorBoundary';
import { useColors, useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { CategoryQuickAccess } from './CategoryQuickAccess';
import { FeaturedServicesRail } from './FeaturedServicesRail';
import { GuestTrustRow } from './GuestTrustRow';
import { HomeFoot, PostProjectButton } from './HomeActions';
import { HomeGreeting } from './HomeGreeting';
import { HomeTopBar } from './HomeTopBar';
import { makeHomeStyles } from './homeStyles';
import { homeViewer } from './homeViewer';
import { ProfileCompletenessBanner } from './ProfileCompletenessBanner';
import { SearchPill } from './SearchPill';
import { SellerTodayPanel } from './SellerTodayPanel';
import { SystemBanner } from './SystemBanner';
import { TrendingServicesRail } from './TrendingServicesRail';
import { useHomeReload } from './useHomeReload';

export function HomeScreen() {
  const home = useThemedStyles(makeHomeStyles);
  const colors = useColors();
  const insets = useInsets();
  const user = useAuthStore((state) => state.user);
  const signedIn = useAuthStore((state) => state.isAuthenticated);
  const [mode] = useActiveMode(defaultModeFor(user));
  const viewer = homeViewer(user, signedIn, mode, useAccountAwaited());
  const { refreshKey, pulls, refreshing, pull } = useHomeReload();
  const buyerSide = !viewer.sellerHome;

  // Work that the first screen does not need begins now.
  useEffect(markHomeDrawn, []);

  return (
    <ScrollView
      style={[home.screen, { marginTop: insets.top }]}
      contentContainerStyle={content}
      refreshControl={
        <PullToRefresh
          refreshing={refreshing}
          onRefresh={pull}
          colors={[colors.brand[500]]}
          tintColor={colors.brand[500]}
          progressBackgroundColor={colors.neutral[0]}
        />
      }
    >
      <HomeTopBar viewer={viewer} />
      <SystemBanner refreshKey={refreshKey} />
      {signedIn && (
        <View style={card}>
          <VerifyEmailCard testIDPrefix="home-verify" />
        </View>
      )}
      <HomeGreeting viewer={viewer} />
      {viewer.sellerHome && <SellerTodayPanel key={`seller-${pulls}`} />}
      {buyerSide && (
        <>
          <SearchPill />
          {viewer.guest && <GuestTrustRow />}
          <SectionErrorBoundary name="home-category-rail" key={`categories-${pulls}`}>
            <CategoryQuickAccess />
          </SectionErrorBoundary>
          {!viewer.staff && <PostProjectButton />}
          <SectionErrorBoundary name="home-featured-rail" key={`featured-${pulls}`}>
            <FeaturedServicesRail />
          </SectionErrorBoundary>
        </>
      )}
      <BelowFold>
        <ProfileCompletenessBanner />
        {buyerSide && (
          <>
            <SectionErrorBoundary name="home-trending-rail" key={`trending-${pulls}`}>
              <TrendingServicesRail />
            </SectionErrorBoundary>
            <HomeFoot viewer={viewer} mode={mode} />
          </>
        )}
      </BelowFold>
    </ScrollView>
  );
}

const content = { paddingBottom: spacing[10] };
const card = { marginHorizontal: spacing[4] };

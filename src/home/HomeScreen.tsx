import { useEffect } from 'react';
import { ScrollView, View } from 'react-native';
import { type ActiveMode, defaultModeFor, useActiveMode } from '@/core/session/activeMode';
import { useAuthStore } from '@/core/session/authStore';
import { useInsets } from '@/device/insets';
import { PullToRefresh } from '@/device/PullToRefresh';
import { useAccountAwaited } from '@/shell/state/accountAwaited';
import { markHomeDrawn } from '@/shell/state/homeDrawn';
import { VerifyEmailCard } from '@/signin/VerifyEmailCard';
import { BelowFold } from '@/ui/BelowFold';
import { KeyboardAvoidingBody } from '@/ui/KeyboardAvoidingBody';
import { useFieldsScroll } from '@/ui/revealFocusedField';
import { SectionErrorBoundary } from '@/ui/SectionErrorBoundary';
import { SlidingBlocks } from '@/ui/SlidingBlocks';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { ActiveOrdersStrip } from './ActiveOrdersStrip';
import { CategoryQuickAccess } from './CategoryQuickAccess';
import { FeaturedServicesRail } from './FeaturedServicesRail';
import { FollowUsCard } from './FollowUsCard';
import { GuestTrustRow } from './GuestTrustRow';
import { BelowCategories, BelowFeatured, HeldPage, HeldSellerDay } from './HeldHome';
import { HomeFoot, PostProjectButton } from './HomeActions';
import { HomeGreeting } from './HomeGreeting';
import { HomeTopBar } from './HomeTopBar';
import { makeHomeStyles } from './homeStyles';
import { type HomeViewer, homeViewer } from './homeViewer';
import { keepRoom } from './keptRooms';
import { ProfileCompletenessBanner } from './ProfileCompletenessBanner';
import { RefundActionBanner } from './RefundActionBanner';
import { SearchPill } from './SearchPill';
import { SellerTodayPanel } from './SellerTodayPanel';
import { ServicesNeedingEditsCard } from './ServicesNeedingEditsCard';
import { SystemBanner } from './SystemBanner';
import { TrendingServicesRail } from './TrendingServicesRail';
import { UnpaidOrdersCard } from './UnpaidOrdersCard';
import { useHomeReload } from './useHomeReload';

export function HomeScreen() {
  const home = useThemedStyles(makeHomeStyles);
  const insets = useInsets();
  const user = useAuthStore((state) => state.user);
  const signedIn = useAuthStore((state) => state.isAuthenticated);
  const [mode] = useActiveMode(defaultModeFor(user));
  const viewer = homeViewer(user, signedIn, mode, useAccountAwaited());
  const { pulls, refreshing, pull } = useHomeReload();
  const scroll = useFieldsScroll();
  const page = `home:${user?.id}:${viewer.sellerHome}`;

  // Work that the first screen does not need begins now.
  useEffect(markHomeDrawn, []);

  const underTopBar = (
    <SlidingBlocks scrollerTop={insets.top}>
      <View onLayout={({ nativeEvent }) => keepRoom('top', nativeEvent.layout.height)}>
        <SlidingBlocks>
          <SystemBanner />
          {signedIn && <OwnAffairs viewer={viewer} />}
        </SlidingBlocks>
      </View>
      <HomeGreeting viewer={viewer} />
      {viewer.sellerHome ? <SellerPart /> : <Market viewer={viewer} mode={mode} pulls={pulls} />}
    </SlidingBlocks>
  );
  return (
    <KeyboardAvoidingBody style={[home.screen, { marginTop: insets.top }]}>
      <ScrollView
        {...scroll}
        // Cards above what somebody reads may come late. Android sees the blocks of the page as the
        // scroller's own: nothing is drawn around them.
        maintainVisibleContentPosition={{ minIndexForVisible: 0 }}
        contentContainerStyle={content}
        keyboardShouldPersistTaps="handled"
        refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={pull} />}
      >
        <HomeTopBar viewer={viewer} />
        {signedIn && !viewer.staff ? (
          <HeldPage key={page} sellerHome={viewer.sellerHome}>
            {underTopBar}
          </HeldPage>
        ) : (
          underTopBar
        )}
      </ScrollView>
    </KeyboardAvoidingBody>
  );
}

function SellerPart() {
  return (
    <HeldSellerDay>
      <SellerTodayPanel />
      <BelowFold>
        <Invitations />
      </BelowFold>
    </HeldSellerDay>
  );
}

type MarketProps = { viewer: HomeViewer; mode: ActiveMode; pulls: number };

function Market({ viewer, mode, pulls }: MarketProps) {
  return (
    <>
      <SearchPill />
      {viewer.guest && <GuestTrustRow />}
      <SectionErrorBoundary name="home-category-rail" key={`categories-${pulls}`}>
        <CategoryQuickAccess />
      </SectionErrorBoundary>
      <BelowCategories>
        {!viewer.staff && <PostProjectButton />}
        <SectionErrorBoundary name="home-featured-rail" key={`featured-${pulls}`}>
          <FeaturedServicesRail />
        </SectionErrorBoundary>
        <BelowFeatured>
          <BelowFold>
            <SlidingBlocks>
              {viewer.signedIn && !viewer.staff && <ActiveOrdersStrip isSellingMode={false} />}
              <Invitations />
              <SectionErrorBoundary name="home-trending-rail" key={`trending-${pulls}`}>
                <TrendingServicesRail />
              </SectionErrorBoundary>
              <HomeFoot viewer={viewer} mode={mode} />
            </SlidingBlocks>
          </BelowFold>
        </BelowFeatured>
      </BelowCategories>
    </>
  );
}

/** Each decides by itself whether it has something to say. */
function Invitations() {
  return (
    <>
      <ProfileCompletenessBanner />
      <SectionErrorBoundary name="home-follow-us">
        <FollowUsCard />
      </SectionErrorBoundary>
    </>
  );
}

/** What waits for the signed-in person's next step, before all else. */
function OwnAffairs({ viewer }: { viewer: HomeViewer }) {
  return (
    <SlidingBlocks>
      <RefundActionBanner />
      <VerifyEmailCard testIDPrefix="home-verify" style={card} />
      {!viewer.staff && !viewer.sellerHome && <ServicesNeedingEditsCard />}
      {!viewer.staff && <UnpaidOrdersCard />}
    </SlidingBlocks>
  );
}

const content = { paddingBottom: spacing[10] };
const card = { marginHorizontal: PAGE_SIDE, marginBottom: spacing[4] };

import { useEffect, useState } from 'react';
import { ScrollView, type ScrollViewProps, View } from 'react-native';
import { type ActiveMode, defaultModeFor, useActiveMode } from '@/core/session/activeMode';
import { useAuthStore } from '@/core/session/authStore';
import { useTabVisible } from '@/core/tabPlace';
import { useInsets } from '@/device/insets';
import { PullToRefresh } from '@/device/PullToRefresh';
import { useAccountAwaited } from '@/shell/state/accountAwaited';
import { markHomeDrawn } from '@/shell/state/homeDrawn';
import { VerifyEmailCard } from '@/signin/VerifyEmailCard';
import { BelowFold } from '@/ui/BelowFold';
import { KeyboardAvoidingBody } from '@/ui/KeyboardAvoidingBody';
import { useFieldsScroll } from '@/ui/revealFocusedField';
import { SectionErrorBoundary } from '@/ui/SectionErrorBoundary';
import { OpenBlock, SlidingBlocks } from '@/ui/SlidingBlocks';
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
  const page = `home:${user?.id}:${viewer.sellerHome}`;

  // Work that the first screen does not need begins now.
  useEffect(markHomeDrawn, []);

  const underTopBar = (
    <SlidingBlocks scrollerTop={insets.top}>
      <OpenBlock>
        <View onLayout={({ nativeEvent }) => keepRoom('top', nativeEvent.layout.height)}>
          <SlidingBlocks>
            <SystemBanner />
            <OpenBlock>{signedIn && <OwnAffairs viewer={viewer} />}</OpenBlock>
          </SlidingBlocks>
        </View>
      </OpenBlock>
      <HomeGreeting viewer={viewer} />
      <OpenBlock>
        {viewer.sellerHome ? <SellerPart /> : <Market viewer={viewer} mode={mode} pulls={pulls} />}
      </OpenBlock>
    </SlidingBlocks>
  );
  return (
    <KeyboardAvoidingBody style={[home.screen, { marginTop: insets.top }]}>
      <PageScroller
        // Another person's page, or that of the other side, begins at its top.
        key={page}
        refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={pull} />}
      >
        <HomeTopBar viewer={viewer} />
        {signedIn && !viewer.staff ? (
          <HeldPage sellerHome={viewer.sellerHome}>{underTopBar}</HeldPage>
        ) : (
          underTopBar
        )}
      </PageScroller>
    </KeyboardAvoidingBody>
  );
}

/** Cards above what somebody reads may come late: they keep their place. */
function PageScroller(page: Pick<ScrollViewProps, 'refreshControl' | 'children'>) {
  const scroll = useFieldsScroll();
  const visible = useTabVisible();
  // Behind another tab all blocks still lie at the top: Android would keep the place of the last one.
  const [isSeen, setSeen] = useState(false);
  useEffect(() => {
    if (visible) setSeen(true);
  }, [visible]);
  return (
    <ScrollView
      {...scroll}
      {...page}
      maintainVisibleContentPosition={isSeen ? KEPT_PLACE : undefined}
      contentContainerStyle={content}
      keyboardShouldPersistTaps="handled"
    />
  );
}

function SellerPart() {
  return (
    <HeldSellerDay>
      <SlidingBlocks>
        <OpenBlock>
          <SellerTodayPanel />
        </OpenBlock>
        <OpenBlock>
          <BelowFold>
            <Invitations />
          </BelowFold>
        </OpenBlock>
      </SlidingBlocks>
    </HeldSellerDay>
  );
}

type MarketProps = { viewer: HomeViewer; mode: ActiveMode; pulls: number };

function Market({ viewer, mode, pulls }: MarketProps) {
  return (
    <SlidingBlocks>
      <SearchPill />
      {viewer.guest && <GuestTrustRow />}
      <SectionErrorBoundary name="home-category-rail" key={`categories-${pulls}`}>
        <CategoryQuickAccess />
      </SectionErrorBoundary>
      <OpenBlock>
        <BelowCategories>
          <SlidingBlocks>
            {!viewer.staff && <PostProjectButton />}
            <SectionErrorBoundary name="home-featured-rail" key={`featured-${pulls}`}>
              <FeaturedServicesRail />
            </SectionErrorBoundary>
            <OpenBlock>
              <BelowFeatured>
                <BelowFold>
                  <BelowRails viewer={viewer} mode={mode} pulls={pulls} />
                </BelowFold>
              </BelowFeatured>
            </OpenBlock>
          </SlidingBlocks>
        </BelowCategories>
      </OpenBlock>
    </SlidingBlocks>
  );
}

function BelowRails({ viewer, mode, pulls }: MarketProps) {
  return (
    <SlidingBlocks>
      {viewer.signedIn && !viewer.staff && <ActiveOrdersStrip isSellingMode={false} />}
      <OpenBlock>
        <Invitations />
      </OpenBlock>
      <SectionErrorBoundary name="home-trending-rail" key={`trending-${pulls}`}>
        <TrendingServicesRail />
      </SectionErrorBoundary>
      <HomeFoot viewer={viewer} mode={mode} />
    </SlidingBlocks>
  );
}

/** Each decides by itself whether it has something to say. */
function Invitations() {
  return (
    <SlidingBlocks>
      <ProfileCompletenessBanner />
      <SectionErrorBoundary name="home-follow-us">
        <FollowUsCard />
      </SectionErrorBoundary>
    </SlidingBlocks>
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

/** Android sees the blocks of the page as the scroller's own: nothing is drawn around them. */
const KEPT_PLACE = { minIndexForVisible: 0 };
const content = { paddingBottom: spacing[10] };
const card = { marginHorizontal: PAGE_SIDE, marginBottom: spacing[4] };

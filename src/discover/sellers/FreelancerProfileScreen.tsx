import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useLivePresence } from '@/core/live/presence';
import { openConversation, useOpenScreen } from '@/core/openScreen';
import { useAuthStore, whenSignedIn } from '@/core/session/authStore';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { Button } from '@/ui/Button';
import { EmptyState } from '@/ui/EmptyState';
import type { Palette } from '@/ui/palettes';
import { safeDisplayName } from '@/ui/people/names';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { SectionErrorBoundary } from '@/ui/SectionErrorBoundary';
import { Sections } from '@/ui/Sections';
import { Spinner } from '@/ui/Spinner';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { FavoriteButton } from '../favorites/FavoriteButton';
import { useFavoritesIndex } from '../favorites/favoritesStore';
import { MESSAGE_BUYER, MESSAGE_SELLER } from '../firstContact/firstMessage';
import { PreOrderDmModal } from '../firstContact/PreOrderDmModal';
import { ModerationMenu } from '../moderation/ModerationMenu';
import { PublicReviewsSection } from '../reviews/PublicReviewsSection';
import { FreelancerServicesRail } from '../service/FreelancerServicesRail';
import { TrustRow } from '../service/TrustRow';
import { PortfolioCarousel } from './PortfolioCarousel';
import { BioSection, ExperienceRow, LocationSection, SkillsSection } from './ProfileFacts';
import { ProfileHeader } from './ProfileHeader';
import { onlyBuys } from './profileTexts';
import { type SellerPage, useSellerProfile } from './useSellerProfile';

const KEPT_PLACE = { minIndexForVisible: 0 };

/** The public page of one person, seller or buyer. */
export function FreelancerProfileScreen({ username }: { username: string }) {
  const styles = useThemedStyles(makeStyles);
  const leave = useBackNavigation();
  const signedIn = useAuthStore((state) => state.isAuthenticated);
  const viewerId = useAuthStore((state) => state.user?.id);
  const [writing, setWriting] = useState(false);
  const { page, loading, error, refreshing, refreshes, reload, refresh } =
    useSellerProfile(username);
  const profile = page?.profile;
  const name = profile ? safeDisplayName(profile) : '';

  useFavoritesIndex('freelancer');

  const message = () => whenSignedIn(() => setWriting(true));

  return (
    <View style={styles.screen}>
      <ScreenHeader
        onBack={leave}
        trailing={
          profile && (
            <>
              <FavoriteButton
                targetType="freelancer"
                targetId={profile.id}
                ownerUserId={profile.id}
              />
              <ModerationMenu targetUser={{ id: profile.id, name }} onBlocked={leave} />
            </>
          )
        }
      />
      {loading ? (
        <Spinner fillsPage />
      ) : !page ? (
        <EmptyState
          tone="error"
          icon="alert"
          title={t('تعذّر تحميل الملف', 'Could not load profile')}
          body={error ?? t('غير متوفّر', 'Unavailable')}
          action={{ label: t('إعادة المحاولة', 'Retry'), onPress: reload }}
        />
      ) : (
        <ScrollView
          refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={refresh} />}
          // The services above may come late: what is read below them stays.
          maintainVisibleContentPosition={KEPT_PLACE}
          contentContainerStyle={styles.content}
        >
          <ProfileContent page={page} name={name} refreshes={refreshes} onMessage={message} />
        </ScrollView>
      )}
      {profile && signedIn && viewerId !== profile.id && (
        <PreOrderDmModal
          visible={writing}
          freelancerId={profile.id}
          freelancerName={name}
          recipientBuys={onlyBuys(profile)}
          onClose={() => setWriting(false)}
          onSent={(conversationId) => {
            setWriting(false);
            openConversation(conversationId);
          }}
        />
      )}
    </View>
  );
}

type ProfileContentProps = {
  page: SellerPage;
  name: string;
  refreshes: number;
  onMessage: () => void;
};

function ProfileContent({
  page: { profile, portfolio },
  name,
  refreshes,
  onMessage,
}: ProfileContentProps) {
  const viewer = useAuthStore((state) => state.user);
  const presence = useLivePresence([profile.id])[profile.id] ?? {
    online: profile.is_online,
    lastSeenAt: profile.last_seen_at ?? null,
  };
  const openScreen = useOpenScreen();
  const openService = (slug: string) =>
    openScreen({ kind: 'service_detail', slug, source: 'profile' });
  return (
    <Sections name="seller" drawn={profile}>
      <ProfileHeader
        profile={profile}
        name={name}
        presence={presence}
        own={viewer?.username === profile.username}
      />
      {viewer?.id !== profile.id && (
        <Button
          label={onlyBuys(profile) ? MESSAGE_BUYER : MESSAGE_SELLER}
          icon="message"
          onPress={onMessage}
        />
      )}
      <TrustRow profile={profile} />
      <SectionErrorBoundary key={`services ${refreshes}`} name="freelancer-services-rail">
        <FreelancerServicesRail freelancerId={profile.id} onPressService={openService} />
      </SectionErrorBoundary>
      <BioSection title={profile.title} bio={profile.bio} />
      <ExperienceRow level={profile.experience_level} />
      <SkillsSection skills={profile.skills} />
      <LocationSection city={profile.city} country={profile.country} />
      {portfolio.length > 0 && (
        <SectionErrorBoundary name="portfolio-carousel">
          <PortfolioCarousel items={portfolio} onOrderService={openService} />
        </SectionErrorBoundary>
      )}
      <PublicReviewsSection
        key={`reviews ${refreshes}`}
        source={{ kind: 'user', userId: profile.id }}
        title={t('التقييمات', 'Reviews')}
        roleCounts={{ seller: profile.total_reviews, buyer: profile.buyer_total_reviews ?? 0 }}
      />
    </Sections>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  content: { gap: spacing[5], padding: PAGE_SIDE, paddingBottom: spacing[8] },
});

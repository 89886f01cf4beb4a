import { View } from 'react-native';
import type { Review } from '@/core/records/people';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { EmptyState } from '@/ui/EmptyState';
import { FormList } from '@/ui/FormBody';
import { LoadError } from '@/ui/LoadError';
import { steadyScroll } from '@/ui/lists/SteadyScroll';
import { MoreFooter } from '@/ui/MoreFooter';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { Spinner } from '@/ui/Spinner';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { RatingSummary } from './reviews/RatingSummary';
import { REPLY_FOOT } from './reviews/ReplyEditor';
import { ReviewCard } from './reviews/ReviewCard';
import { useMyReviews } from './reviews/useMyReviews';

/** What others say about the person, and their public answers. */
export function MyReviewsScreen() {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.screen}>
      <ScreenHeader title={t('تقييماتي', 'My reviews')} onBack={useBackNavigation()} />
      <Body />
    </View>
  );
}

function Body() {
  const styles = useThemedStyles(makeStyles);
  const reviews = useMyReviews();
  const { rows, stats } = reviews;
  if (rows.length > 0) {
    return (
      <FormList<Review>
        revealMargin={REPLY_FOOT}
        data={rows}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => <ReviewCard review={item} replies={reviews} />}
        ListHeaderComponent={stats?.total_reviews ? <RatingSummary stats={stats} /> : null}
        ListFooterComponent={
          <MoreFooter
            loading={reviews.loadingMore}
            failed={reviews.moreFailed}
            onRetry={reviews.retryMore}
          />
        }
        contentContainerStyle={styles.list}
        refreshControl={
          <PullToRefresh refreshing={reviews.refreshing} onRefresh={reviews.refresh} />
        }
        onEndReached={reviews.loadMore}
        onEndReachedThreshold={0.5}
        initialNumToRender={3}
        maxToRenderPerBatch={2}
        renderScrollComponent={steadyScroll}
      />
    );
  }
  if (reviews.loading) return <Spinner fillsPage />;
  if (reviews.error !== null) {
    return (
      <View style={styles.failed}>
        <LoadError message={reviews.error} onRetry={reviews.reload} />
      </View>
    );
  }
  return (
    <EmptyState
      icon="reviews"
      title={t('لا توجد تقييمات بعد', 'No reviews yet')}
      body={t(
        'تصلك التقييمات بعد إكمال الطلبات والعقود.',
        'Reviews arrive after you complete orders and contracts.',
      )}
    />
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  list: { gap: spacing[3], padding: PAGE_SIDE },
  failed: { flex: 1, justifyContent: 'center', padding: PAGE_SIDE },
});

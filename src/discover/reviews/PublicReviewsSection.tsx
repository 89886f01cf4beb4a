import { useState } from 'react';
import { Text, View } from 'react-native';
import type { ReviewRole } from '@/core/api/reviewsApi';
import { formatCount, t } from '@/core/words';
import { Chip } from '@/ui/Chip';
import type { Palette } from '@/ui/palettes';
import { SectionHeader } from '@/ui/SectionHeader';
import { Spinner } from '@/ui/Spinner';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { ReviewRow } from './ReviewRow';
import {
  firstRole,
  type ReviewsSource,
  type RoleCounts,
  usePublicReviews,
} from './usePublicReviews';

type PublicReviewsSectionProps = {
  source: ReviewsSource;
  title: string;
  /** What the caller already knows, shown until the first answer. */
  knownTotal?: number;
  /** Splits a person's reviews by the role in which they were received. */
  roleCounts?: RoleCounts;
};

export function PublicReviewsSection({
  source,
  title,
  knownTotal,
  roleCounts,
}: PublicReviewsSectionProps) {
  const styles = useThemedStyles(makeStyles);
  const [role, setRole] = useState(() => firstRole(roleCounts));
  /** How many were there when more were asked for. */
  const [read, setRead] = useState<number | null>(null);
  const counts = source.kind === 'user' ? roleCounts : undefined;
  const reviews = usePublicReviews(
    counts && source.kind === 'user' ? { ...source, role } : source,
    counts ? counts[role] : knownTotal,
  );
  const show = (chosen: ReviewRole) => {
    setRead(null);
    setRole(chosen);
  };
  const showMore = () => {
    setRead(reviews.rows.length);
    reviews.loadNext();
  };
  const asBuyer = source.kind === 'user' && (counts ? role : source.role) === 'buyer';
  const replyLabel = asBuyer ? t('الردّ', 'Reply') : t('ردّ البائع', "Seller's reply");
  return (
    <View>
      <SectionHeader
        title={reviews.total > 0 ? `${title} (${formatCount(reviews.total)})` : title}
      />
      {counts && counts.seller > 0 && counts.buyer > 0 && (
        <View style={styles.tabs} role="tablist">
          <Chip
            label={t(
              `كبائع (${formatCount(counts.seller)})`,
              `As seller (${formatCount(counts.seller)})`,
            )}
            active={role === 'seller'}
            onPress={() => show('seller')}
          />
          <Chip
            label={t(
              `كمشترٍ (${formatCount(counts.buyer)})`,
              `As buyer (${formatCount(counts.buyer)})`,
            )}
            active={role === 'buyer'}
            onPress={() => show('buyer')}
          />
        </View>
      )}
      <View style={styles.rows}>
        {reviews.rows.map((review, index) => (
          <ReviewRow
            key={review.id}
            review={review}
            replyLabel={replyLabel}
            isNext={index === read}
          />
        ))}
      </View>
      <ReviewsFooter reviews={reviews} onMore={showMore} />
    </View>
  );
}

type FooterProps = { reviews: ReturnType<typeof usePublicReviews>; onMore: () => void };

function ReviewsFooter({ reviews, onMore }: FooterProps) {
  const styles = useThemedStyles(makeStyles);
  const { loading, failed, knownEmpty, rows, hasMore } = reviews;
  if (loading && rows.length === 0 && !knownEmpty) return <Spinner />;
  if (rows.length === 0 && (knownEmpty || !failed)) {
    return <Text style={styles.none}>{t('لا توجد تقييمات بعد.', 'No reviews yet.')}</Text>;
  }
  if (!failed && !hasMore) return null;
  const label = failed
    ? t('تعذّر تحميل التقييمات. أعد المحاولة', "Couldn't load reviews. Try again")
    : t('عرض المزيد', 'Show more');
  return (
    // Stays while it loads, and a screen reader on it.
    <View style={!loading && styles.link}>
      <TextLink role="button" busy={loading} accessibilityLabel={label} onPress={onMore}>
        {label}
      </TextLink>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  tabs: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2], marginTop: spacing[3] },
  rows: { marginTop: spacing[3] },
  none: text.body(c),
  link: { borderTopWidth: 1, borderColor: c.neutral[200] },
});

import { Text, View } from 'react-native';
import type { ReviewStats } from '@/core/api/reviewsApi';
import { AR_UNITS, counted, formatCount, formatRating, t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { StarRow } from '@/ui/people/StarRow';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { cardFace, radii, spacing } from '@/ui/tokens';
import { type StarShare, starShares } from './reviewTexts';

/** What all reviews together say. */
export function RatingSummary({ stats }: { stats: ReviewStats }) {
  const styles = useThemedStyles(makeStyles);
  const { average_rating, total_reviews, rating_distribution } = stats;
  return (
    <View style={styles.card}>
      <View style={styles.average}>
        <Text style={styles.number}>{formatRating(average_rating)}</Text>
        <StarRow rating={average_rating} />
        <Text style={styles.total}>{counted(total_reviews, AR_UNITS.review, 'review')}</Text>
      </View>
      <View style={styles.bars}>
        {starShares(rating_distribution, total_reviews).map((share) => (
          <ShareBar key={share.star} {...share} />
        ))}
      </View>
    </View>
  );
}

function ShareBar({ star, count, percent }: StarShare) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const label = t(
    `${formatCount(star)} من ${formatCount(5)}: ${formatCount(count)}`,
    `${star} out of 5: ${formatCount(count)}`,
  );
  return (
    <View style={styles.bar} accessible accessibilityLabel={label}>
      <Text style={styles.star} maxFontSizeMultiplier={1.3}>
        {formatCount(star)}
      </Text>
      <Icon name="star" size={12} filled color={colors.warning[500]} />
      <View style={styles.track}>
        <View style={[styles.fill, { width: `${percent}%` }]} />
      </View>
      <Text style={styles.count} maxFontSizeMultiplier={1.3}>
        {formatCount(count)}
      </Text>
    </View>
  );
}

const TRACK_HEIGHT = 6;

const makeStyles = (c: Palette) => ({
  card: {
    ...cardFace(c),
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[5],
    padding: spacing[4],
  },
  average: { alignItems: 'center', gap: spacing[1] },
  number: text.display(c),
  total: text.caption(c),
  bars: { flex: 1 },
  bar: { flexDirection: 'row', alignItems: 'center', gap: spacing[1] },
  star: { ...text.caption(c), minWidth: 10, textAlign: 'center' },
  track: {
    flex: 1,
    height: TRACK_HEIGHT,
    marginHorizontal: spacing[1],
    borderRadius: radii.full,
    overflow: 'hidden',
    backgroundColor: c.neutral[200],
  },
  fill: { height: TRACK_HEIGHT, borderRadius: radii.full, backgroundColor: c.warning[500] },
  count: { ...text.caption(c), minWidth: 22 },
});

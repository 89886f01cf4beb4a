import { Text, View } from 'react-native';
import { dateFormat } from '@/core/dates';
import type { Review } from '@/core/records/people';
import { contentAlign, formatCount, t } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { safeDisplayName } from '@/ui/people/names';
import { StarRow } from '@/ui/people/StarRow';
import { useReadNext } from '@/ui/readingPlace';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';

const MOST_STARS = 5;

const reviewDate = dateFormat({ day: 'numeric', month: 'long', year: 'numeric' }, 'en-GB');

type ReviewRowProps = {
  review: Review;
  /** Who answers below the review. */
  replyLabel: string;
  /** The first of those that were asked for: a screen reader goes on here. */
  isNext: boolean;
};

export function ReviewRow({ review, replyLabel, isNext }: ReviewRowProps) {
  const name = useReadNext<Text>(isNext);
  const styles = useThemedStyles(makeStyles);
  const { rating, comment, reviewee_response: reply } = review;
  return (
    <View style={styles.row}>
      <View style={styles.heading}>
        <Text ref={name} style={styles.name} numberOfLines={1}>
          {safeDisplayName(review.reviewer)}
        </Text>
        <StarRow
          rating={rating}
          size={13}
          label={t(
            `${formatCount(rating)} من ${formatCount(MOST_STARS)}`,
            `${formatCount(rating)} out of ${MOST_STARS}`,
          )}
        />
      </View>
      {comment ? (
        <Text style={[styles.comment, { textAlign: contentAlign(comment) }]}>{comment}</Text>
      ) : null}
      <Text style={styles.date}>{reviewDate(review.created_at)}</Text>
      {reply ? (
        <View style={styles.reply}>
          <Text style={styles.replyLabel}>{replyLabel}</Text>
          <Text style={[styles.comment, { textAlign: contentAlign(reply) }]}>{reply}</Text>
        </View>
      ) : null}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  row: {
    gap: spacing[1],
    paddingVertical: spacing[4],
    borderTopWidth: 1,
    borderColor: c.neutral[200],
  },
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing[3],
  },
  name: { ...text.label(c), flexShrink: 1 },
  comment: text.body(c),
  date: text.caption(c),
  reply: {
    marginTop: spacing[2],
    paddingVertical: spacing[2],
    paddingHorizontal: spacing[3],
    backgroundColor: c.neutral[100],
    borderLeftWidth: 3,
    borderLeftColor: c.brand[500],
    borderRadius: radii.md,
  },
  replyLabel: text.caption(c),
});

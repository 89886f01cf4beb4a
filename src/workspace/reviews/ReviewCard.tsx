import { Text, View } from 'react-native';
import { isResponseLocked } from '@/core/api/reviewsApi';
import type { Review } from '@/core/records/people';
import { useNow } from '@/core/useNow';
import { contentAlign, formatCount, t } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { StarRow } from '@/ui/people/StarRow';
import { LINK_AT_FOOT } from '@/ui/pressStyles';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, radii, spacing } from '@/ui/tokens';
import { ReplyEditor } from './ReplyEditor';
import { dateLine, reviewerName } from './reviewTexts';
import type { useMyReviews } from './useMyReviews';

type ReviewCardProps = {
  review: Review;
  replies: Pick<
    ReturnType<typeof useMyReviews>,
    'replyingTo' | 'posting' | 'openReply' | 'closeReply' | 'post'
  >;
};

/** A review that the person received, and their answer to it. */
export function ReviewCard({ review, replies }: ReviewCardProps) {
  const styles = useThemedStyles(makeStyles);
  const { rating, comment, contract, reviewee_response: reply } = review;
  const isOpen = replies.replyingTo === review.id;
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <View style={styles.names}>
          <Text style={styles.name} numberOfLines={1}>
            {reviewerName(review)}
          </Text>
          <Text style={styles.about} numberOfLines={1}>
            {contract?.title || t('طلب خدمة', 'Service order')}
          </Text>
        </View>
        <View style={styles.stars}>
          <StarRow
            rating={rating}
            label={t(`${formatCount(rating)} من ٥`, `${formatCount(rating)} out of 5`)}
          />
        </View>
      </View>
      {comment ? (
        <Text style={[styles.comment, { textAlign: contentAlign(comment) }]}>{comment}</Text>
      ) : null}
      <Text style={styles.date}>{dateLine(review)}</Text>
      {reply && !isOpen ? (
        <View style={styles.reply}>
          <Text style={styles.replyLabel}>{t('ردّك', 'Your reply')}</Text>
          <Text style={[styles.comment, { textAlign: contentAlign(reply) }]}>{reply}</Text>
        </View>
      ) : null}
      {isOpen ? (
        <ReplyEditor
          reviewId={review.id}
          reply={reply}
          posting={replies.posting.has(review.id)}
          onCancel={replies.closeReply}
          onPost={(response, onPosted) => void replies.post(review.id, response, onPosted)}
        />
      ) : (
        <ReplyEntry
          review={review}
          disabled={replies.replyingTo !== null}
          onPress={() => replies.openReply(review.id)}
        />
      )}
    </View>
  );
}

type ReplyEntryProps = { review: Review; disabled: boolean; onPress: () => void };

function ReplyEntry({ review, disabled, onPress }: ReplyEntryProps) {
  const styles = useThemedStyles(makeStyles);
  if (isResponseLocked(review, useNow())) {
    return (
      <Text style={styles.date}>
        {t('انتهت مدة تعديل الرد (٤٨ ساعة)', 'Replies can no longer be edited after 48 hours')}
      </Text>
    );
  }
  return (
    <View style={styles.entry}>
      <TextLink
        role="button"
        accessibilityHint={reviewerName(review)}
        disabled={disabled}
        onPress={onPress}
      >
        {review.reviewee_response
          ? t('تعديل ردّك', 'Edit your reply')
          : t('الرد على التقييم', 'Reply to this review')}
      </TextLink>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), gap: spacing[2], padding: spacing[4] },
  head: { flexDirection: 'row', gap: spacing[3] },
  names: { flex: 1 },
  name: text.item(c),
  about: text.note(c),
  stars: { paddingTop: spacing[1] },
  comment: text.body(c),
  date: text.caption(c),
  reply: {
    marginTop: spacing[1],
    paddingVertical: spacing[2],
    paddingHorizontal: spacing[3],
    borderStartWidth: 3,
    borderStartColor: c.brand[500],
    borderRadius: radii.md,
    backgroundColor: c.neutral[100],
  },
  replyLabel: text.caption(c),
  entry: { flexDirection: 'row', ...LINK_AT_FOOT },
});

import { Text, View } from 'react-native';
import type { Review } from '@/core/records/people';
import { useAuthStore } from '@/core/session/authStore';
import { useNowAround } from '@/core/useNow';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { useContractReviews } from './contractRead';

type ContractReviewCardProps = { contractId: string; buying: boolean; onReview: () => void };

/** Once the contract is complete, each of the two judges the other. */
export function ContractReviewCard({ contractId, buying, onReview }: ContractReviewCardProps) {
  const styles = useThemedStyles(makeStyles);
  const userId = useAuthStore((state) => state.user?.id);
  const reviews = useContractReviews(contractId);
  const own = reviews?.find(({ reviewer }) => reviewer?.id === userId);
  const now = useNowAround(own?.visible_at);
  if (!reviews) return null;
  return (
    <View style={styles.card}>
      <Text style={styles.words}>{own ? sentWords(own, now) : question(buying)}</Text>
      {!own && <Button label={t('اترك تقييماً', 'Leave a review')} onPress={onReview} />}
    </View>
  );
}

const sentWords = ({ visible_at: from }: Pick<Review, 'visible_at'>, now: number) =>
  from && Date.parse(from) > now
    ? t(
        'أرسلت تقييمك. يظهر للجميع عندما يقيّم الطرف الآخر أو بعد ٧ أيام.',
        'Your review is in. It goes public once the other party reviews too, or after 7 days.',
      )
    : t('أرسلت تقييمك لهذا العقد. شكراً لك.', 'You reviewed this contract. Thank you.');

const question = (buying: boolean) =>
  buying
    ? t(
        'اكتمل العقد. كيف كانت تجربتك مع البائع؟',
        'The contract is complete. How was working with the seller?',
      )
    : t(
        'اكتمل العقد. كيف كانت تجربتك مع المشتري؟',
        'The contract is complete. How was working with the buyer?',
      );

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), gap: spacing[3], padding: spacing[4] },
  words: text.body(c),
});

import { memo } from 'react';
import { Text, View } from 'react-native';
import type { Proposal } from '@/core/records/projects';
import {
  bidiIsolate,
  contentAlign,
  formatCount,
  formatRating,
  isAr,
  spokenList,
  spokenRating,
  t,
} from '@/core/words';
import { CardActionBar } from '@/ui/CardActionBar';
import { formatIqd } from '@/ui/money';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { StatusPill } from '@/ui/StatusPill';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { personName } from '../personName';
import { OfferTerms } from './OfferTerms';
import { closenessLine, projectsDone, receivedStatus } from './receivedTexts';
import { SellerHead } from './SellerHead';

/** What most of them take, with letters of the usual size. */
export const RECEIVED_CARD_HEIGHT = 216;

type ReceivedCardProps = {
  proposal: Proposal;
  shortlisting: boolean;
  onReview: (proposal: Proposal) => void;
  onShortlist: (proposal: Proposal) => void;
};

/** A seller's offer among the others; unchanged ones are not drawn again. */
export const ReceivedCard = memo(function ReceivedCard({
  proposal,
  shortlisting,
  onReview,
  onShortlist,
}: ReceivedCardProps) {
  const styles = useThemedStyles(makeStyles);
  const { freelancer, cover_letter: letter } = proposal;
  const status = receivedStatus(proposal.status);
  const closeness = closenessLine(proposal);
  const review = () => onReview(proposal);
  return (
    <View style={styles.card}>
      <PressSurface
        accessibilityLabel={personName(freelancer)}
        accessibilityHint={spokenList([
          status.label,
          formatIqd(proposal.bid_amount, isAr),
          proposal.estimated_duration,
          freelancer.avg_rating > 0 && spokenRating(formatRating(freelancer.avg_rating)),
          projectsDone(freelancer.jobs_completed),
          closeness,
        ])}
        onPress={review}
        style={styles.touch}
      >
        <SellerHead seller={freelancer}>
          <StatusPill {...status} />
        </SellerHead>
        {closeness ? <Text style={styles.closeness}>{closeness}</Text> : null}
        {letter ? (
          <Text style={[styles.letter, { textAlign: contentAlign(letter) }]} numberOfLines={2}>
            {letter}
          </Text>
        ) : null}
        {proposal.screening_answers?.map((answer, index) => (
          <Text
            key={index}
            style={[styles.answer, { textAlign: contentAlign(answer) }]}
            numberOfLines={2}
          >
            {`${t('إجابة', 'Answer')} ${formatCount(index + 1)}: ${bidiIsolate(answer)}`}
          </Text>
        ))}
        <OfferTerms offer={proposal} />
      </PressSurface>
      <View style={styles.actions}>
        <CardActionBar
          about={personName(freelancer)}
          busy={shortlisting}
          primary={{ label: t('مراجعة', 'Review'), icon: 'eye', onPress: review }}
          secondary={
            proposal.status === 'pending'
              ? {
                  label: t('ترشيح', 'Shortlist'),
                  icon: 'star',
                  onPress: () => onShortlist(proposal),
                }
              : undefined
          }
        />
      </View>
    </View>
  );
});

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), overflow: 'hidden' },
  touch: { gap: spacing[2], padding: spacing[4] },
  closeness: { ...text.note(c), color: c.brand[700] },
  letter: text.body(c),
  answer: { ...text.body(c), color: c.neutral[600] },
  actions: { paddingHorizontal: spacing[4], paddingBottom: spacing[4] },
});

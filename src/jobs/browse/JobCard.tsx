import { memo } from 'react';
import { Text, View } from 'react-native';
import type { Job, ProposalStatus } from '@/core/records/projects';
import { useAuthStore } from '@/core/session/authStore';
import { useNow } from '@/core/useNow';
import { contentAlign, formatRating, spokenList, spokenRating, t } from '@/core/words';
import { FavoriteButton } from '@/discover/favorites/FavoriteButton';
import { FactsRow } from '@/ui/FactsRow';
import { formatJobBudget } from '@/ui/jobLabels';
import { formatRelativeDate } from '@/ui/lists/relativeDate';
import { wholeAmounts } from '@/ui/money';
import { Pill } from '@/ui/Pill';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { StarText } from '@/ui/StarText';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { JobPills, jobPillLabels } from '../JobPills';
import { proposalsCounted } from '../jobTexts';
import { appliedLine } from '../ownProposalTexts';
import { personName } from '../personName';

type JobCardProps = { job: Job; onPress: (job: Job) => void };

/** An open project in the list; unchanged ones are not drawn again. */
export const JobCard = memo(function JobCard({ job, onPress }: JobCardProps) {
  const styles = useThemedStyles(makeStyles);
  const userId = useAuthStore((state) => state.user?.id);
  const now = useNow();
  const { title, excerpt, client, my_proposal: own } = job;
  const isOwn = !!client && client.id === userId;
  const budget = formatJobBudget(job);
  const applied = own && appliedOnCard(own.status);
  const buyer = personName(client);
  const rating = client?.avg_rating ? formatRating(client.avg_rating) : null;
  const postedAt = job.published_at ?? job.created_at;
  const proposals = proposalsCounted(job.proposal_count);
  return (
    <View>
      <PressSurface
        accessibilityLabel={title}
        accessibilityHint={spokenList([
          budget,
          ...jobPillLabels(job),
          applied,
          formatRelativeDate(postedAt, now, true),
          proposals,
          buyer,
          rating && spokenRating(rating),
          excerpt,
        ])}
        onPress={() => onPress(job)}
        style={styles.card}
      >
        <Text
          style={[styles.title, { textAlign: contentAlign(title) }, !isOwn && styles.besideHeart]}
          numberOfLines={2}
        >
          {title}
        </Text>
        {excerpt ? (
          <Text style={[styles.excerpt, { textAlign: contentAlign(excerpt) }]} numberOfLines={2}>
            {excerpt}
          </Text>
        ) : null}
        <Text style={styles.budget}>{wholeAmounts(budget)}</Text>
        <JobPills job={job} />
        <View style={styles.foot}>
          <Buyer name={buyer} rating={rating} />
          {applied && (
            <Pill label={applied} tone={own?.status === 'withdrawn' ? 'neutral' : 'success'} />
          )}
          <FactsRow facts={[formatRelativeDate(postedAt, now), proposals]} style={styles.fact} />
        </View>
      </PressSurface>
      <View style={styles.heart}>
        <FavoriteButton targetType="job" targetId={job.id} ownerUserId={client?.id} name={title} />
      </View>
    </View>
  );
});

function appliedOnCard(status: ProposalStatus): string {
  return status === 'withdrawn' ? t('تم سحب عرض السعر', 'Proposal withdrawn') : appliedLine(status);
}

function Buyer({ name, rating }: { name: string; rating: string | null }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.buyer}>
      <Text style={styles.name} numberOfLines={1}>
        {name}
      </Text>
      {rating && (
        <StarText size={13} style={styles.fact}>
          {rating}
        </StarText>
      )}
    </View>
  );
}

/** What most of them take, with letters of the usual size. */
export const JOB_CARD_HEIGHT = 284;

const HEART_ROOM = 40;

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), gap: spacing[2], padding: spacing[4] },
  title: text.item(c),
  // The heart lies over the card's corner.
  besideHeart: { marginEnd: HEART_ROOM },
  excerpt: { ...text.body(c), color: c.neutral[600] },
  budget: text.heading(c),
  foot: {
    gap: spacing[1],
    marginTop: spacing[1],
    paddingTop: spacing[2],
    borderTopWidth: 1,
    borderTopColor: c.neutral[200],
  },
  buyer: { flexDirection: 'row', alignItems: 'center', gap: spacing[2] },
  name: { ...text.note(c), flexShrink: 1, color: c.neutral[800] },
  fact: text.caption(c),
  heart: { position: 'absolute', top: spacing[3], end: spacing[3] },
});

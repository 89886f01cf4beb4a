import { useState } from 'react';
import { View } from 'react-native';
import type { Proposal } from '@/core/records/projects';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { EmptyState } from '@/ui/EmptyState';
import { useHold } from '@/ui/HeldBack';
import { LoadError } from '@/ui/LoadError';
import { CardList, CardSkeletons } from '@/ui/lists/CardList';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { SkeletonList } from '@/ui/Skeleton';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { useStable } from '@/ui/useStable';
import { ProposalReviewModal } from './received/ProposalReviewModal';
import { ProposalsHead } from './received/ProposalsHead';
import { RECEIVED_CARD_HEIGHT, ReceivedCard } from './received/ReceivedCard';
import { noProposals } from './received/receivedTexts';
import { type JobProposals, useJobProposals } from './received/useJobProposals';

/** What sellers offer on a project, for its buyer. */
export function JobProposalsScreen({ jobId }: { jobId: string }) {
  const styles = useThemedStyles(makeStyles);
  const goBack = useBackNavigation();
  const proposals = useJobProposals(jobId);
  const { rows, shortlisting } = proposals;
  const [reviewed, setReviewed] = useState<Proposal | null>(null);
  const review = useStable(setReviewed);
  const shortlist = useStable(proposals.shortlist);
  const held = useHold(proposals.headKnown && !proposals.loading);
  return (
    <View style={styles.screen}>
      <ScreenHeader title={t('عروض الأسعار', 'Proposals')} onBack={goBack} />
      {held ? (
        <CardSkeletons variant="texts" height={RECEIVED_CARD_HEIGHT} count={3} />
      ) : (
        <CardList
          rows={rows}
          list={proposals}
          cardHeight={RECEIVED_CARD_HEIGHT}
          head={<ProposalsHead jobId={jobId} proposals={proposals} />}
          empty={<NoRows proposals={proposals} />}
          renderCard={(proposal) => (
            <ReceivedCard
              proposal={proposal}
              shortlisting={shortlisting.has(proposal.id)}
              onReview={review}
              onShortlist={shortlist}
            />
          )}
        />
      )}
      {reviewed && (
        <ProposalReviewModal
          proposal={reviewed}
          onClose={() => setReviewed(null)}
          onResolved={proposals.noteResolved}
        />
      )}
    </View>
  );
}

function NoRows({ proposals }: { proposals: JobProposals }) {
  const styles = useThemedStyles(makeStyles);
  const { loading, error, reload, job } = proposals;
  if (loading)
    return (
      <SkeletonList
        variant="texts"
        frame={styles.skeleton}
        height={RECEIVED_CARD_HEIGHT * fontScale()}
        count={3}
      />
    );
  if (error !== null) return <LoadError message={error} onRetry={reload} />;
  return <EmptyState compact icon="proposals" {...noProposals(job?.status)} />;
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  skeleton: { ...cardFace(c), marginBottom: spacing[3], padding: spacing[4] },
});

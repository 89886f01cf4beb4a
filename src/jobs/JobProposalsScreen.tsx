import { useState } from 'react';
import { FlatList, View } from 'react-native';
import type { Proposal } from '@/core/records/projects';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { EmptyState } from '@/ui/EmptyState';
import { LoadError } from '@/ui/LoadError';
import { MoreFooter } from '@/ui/MoreFooter';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { SkeletonList } from '@/ui/Skeleton';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, PAGE_SIDE, spacing } from '@/ui/tokens';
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
  return (
    <View style={styles.screen}>
      <ScreenHeader title={t('عروض الأسعار', 'Proposals')} onBack={goBack} />
      <FlatList
        data={rows}
        keyExtractor={keyOf}
        renderItem={({ item }) => (
          <View style={styles.row}>
            <ReceivedCard
              proposal={item}
              shortlisting={shortlisting.has(item.id)}
              onReview={review}
              onShortlist={shortlist}
            />
          </View>
        )}
        ListHeaderComponent={<ProposalsHead jobId={jobId} proposals={proposals} />}
        ListEmptyComponent={<NoRows proposals={proposals} />}
        contentContainerStyle={styles.rows}
        refreshControl={
          <PullToRefresh refreshing={proposals.refreshing} onRefresh={proposals.refresh} />
        }
        onEndReached={proposals.loadMore}
        onEndReachedThreshold={0.5}
        ListFooterComponent={
          <MoreFooter
            loading={proposals.loadingMore}
            failed={proposals.moreFailed}
            onRetry={proposals.retryMore}
          />
        }
        initialNumToRender={3}
        maxToRenderPerBatch={6}
        windowSize={7}
        removeClippedSubviews
      />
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
        height={RECEIVED_CARD_HEIGHT}
        count={3}
      />
    );
  if (error !== null) return <LoadError message={error} onRetry={reload} />;
  return <EmptyState compact icon="proposals" {...noProposals(job?.status)} />;
}

const keyOf = ({ id }: Proposal) => id;

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  rows: { paddingHorizontal: PAGE_SIDE, paddingVertical: spacing[3] },
  row: { paddingBottom: spacing[3] },
  skeleton: { ...cardFace(c), marginBottom: spacing[3], padding: spacing[4] },
});

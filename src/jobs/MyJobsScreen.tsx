import { useEffect, useState } from 'react';
import { FlatList, View } from 'react-native';
import { useOpenScreen } from '@/core/openScreen';
import type { Job } from '@/core/records/projects';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { LimitsUsage } from '@/listing/limits/LimitsUsage';
import { EmptyState } from '@/ui/EmptyState';
import { useListSnapshot } from '@/ui/lists/useListSnapshot';
import { MoreFooter } from '@/ui/MoreFooter';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { SkeletonList } from '@/ui/Skeleton';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, PAGE_SIDE, spacing } from '@/ui/tokens';
import { useStable } from '@/ui/useStable';
import { awaitingPaymentContractId } from './awaitingPayment';
import { CloseProjectSheet } from './CloseProjectSheet';
import { MY_JOB_CARD_HEIGHT, MyJobCard } from './posted/MyJobCard';
import type { MyJobAction } from './posted/myJobActions';
import { useMyJobList } from './posted/useMyJobList';

/** The projects that the person posted. */
export function MyJobsScreen() {
  const styles = useThemedStyles(makeStyles);
  const goBack = useBackNavigation();
  const list = useMyJobList();
  return (
    <View style={styles.screen}>
      <ScreenHeader title={t('مشاريعي', 'My projects')} onBack={goBack} />
      <Body list={list} />
    </View>
  );
}

type MyJobList = ReturnType<typeof useMyJobList>;

function Body({ list }: { list: MyJobList }) {
  const styles = useThemedStyles(makeStyles);
  const openScreen = useOpenScreen();
  if (list.rows.length > 0) return <Rows list={list} />;
  if (list.loading) {
    return (
      <View style={styles.loading}>
        <SkeletonList
          variant="texts"
          frame={styles.skeleton}
          height={MY_JOB_CARD_HEIGHT}
          count={4}
        />
      </View>
    );
  }
  if (list.error !== null) {
    return (
      <EmptyState
        tone="error"
        icon="alert"
        title={t('تعذّر تحميل المشاريع', 'Could not load your projects')}
        body={list.error}
        action={{ label: t('إعادة المحاولة', 'Try again'), onPress: list.reload }}
      />
    );
  }
  return (
    <EmptyState
      icon="projects"
      title={t('لا توجد مشاريع بعد', 'No projects yet')}
      body={t(
        'انشر مشروعك الأول لتلقّي عروض الأسعار.',
        'Post your first project to receive proposals.',
      )}
      action={{
        label: t('انشر مشروعاً', 'Post a project'),
        onPress: () => openScreen({ kind: 'post_job' }),
      }}
      refreshControl={<PullToRefresh refreshing={list.refreshing} onRefresh={list.refresh} />}
    />
  );
}

function Rows({ list }: { list: MyJobList }) {
  const styles = useThemedStyles(makeStyles);
  const openScreen = useOpenScreen();
  const { listRef, onScroll, onContentSizeChange, keep } = useListSnapshot('my-jobs');
  useEffect(() => keep({}));
  const [closing, setClosing] = useState<Job | null>(null);

  const open = useStable(({ id }: Job) => openScreen({ kind: 'job_proposals', jobId: id }));
  const act = useStable(({ action, job }: { action: MyJobAction; job: Job }) => {
    const contractId = awaitingPaymentContractId(job);
    if (action === 'pay' && contractId) openScreen({ kind: 'contract_detail', id: contractId });
    if (action === 'edit') openScreen({ kind: 'edit_job', id: job.id });
    if (action === 'close') setClosing(job);
    if (action === 'delete') list.askToRemove(job);
  });
  return (
    <>
      <FlatList
        ref={listRef}
        data={list.rows}
        keyExtractor={keyOf}
        renderItem={({ item }) => (
          <View style={styles.row}>
            <MyJobCard
              job={item}
              deleting={list.deleting.has(item.id)}
              onOpen={open}
              onAction={act}
            />
          </View>
        )}
        ListHeaderComponent={
          <View style={styles.row}>
            <LimitsUsage
              kind="projects"
              refreshKey={list.rows.map(({ status }) => status).join(',')}
            />
          </View>
        }
        contentContainerStyle={styles.rows}
        refreshControl={<PullToRefresh refreshing={list.refreshing} onRefresh={list.refresh} />}
        onScroll={onScroll}
        scrollEventThrottle={100}
        onContentSizeChange={onContentSizeChange}
        onEndReached={list.loadMore}
        onEndReachedThreshold={0.5}
        ListFooterComponent={
          <MoreFooter
            loading={list.loadingMore}
            failed={list.moreFailed}
            onRetry={list.retryMore}
          />
        }
        initialNumToRender={6}
        maxToRenderPerBatch={6}
        windowSize={7}
        removeClippedSubviews
      />
      {closing && (
        <CloseProjectSheet
          jobId={closing.id}
          proposalCount={closing.proposal_count}
          onClosed={() => setClosing(null)}
          onDismiss={() => setClosing(null)}
        />
      )}
    </>
  );
}

const keyOf = ({ id }: Job) => id;

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  loading: {
    flex: 1,
    overflow: 'hidden',
    paddingHorizontal: PAGE_SIDE,
    paddingVertical: spacing[3],
  },
  skeleton: { ...cardFace(c), marginBottom: spacing[3], padding: spacing[4] },
  rows: { paddingHorizontal: PAGE_SIDE, paddingVertical: spacing[3] },
  row: { paddingBottom: spacing[3] },
});

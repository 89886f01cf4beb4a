import { useState } from 'react';
import { View } from 'react-native';
import { useOpenScreen } from '@/core/openScreen';
import type { Job } from '@/core/records/projects';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { LimitsUsage } from '@/listing/limits/LimitsUsage';
import { EmptyState } from '@/ui/EmptyState';
import { CardList, CardSkeletons } from '@/ui/lists/CardList';
import { PageError } from '@/ui/PageError';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { tellDone } from '@/ui/tellDone';
import { useThemedStyles } from '@/ui/theme';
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
  const openScreen = useOpenScreen();
  if (list.rows.length > 0) return <Rows list={list} />;
  if (list.loading) {
    return (
      <CardSkeletons
        variant="texts"
        height={MY_JOB_CARD_HEIGHT}
        count={4}
        head={<LimitsUsage kind="projects" />}
      />
    );
  }
  if (list.error !== null) {
    return (
      <PageError
        title={t('تعذّر تحميل المشاريع', 'Could not load your projects')}
        error={list.error}
        onRetry={list.reload}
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
  const openScreen = useOpenScreen();
  const [closing, setClosing] = useState<Job | null>(null);

  const open = useStable(({ id, status, can_edit }: Job) =>
    openScreen(
      status === 'draft' && can_edit
        ? { kind: 'edit_job', id }
        : { kind: 'job_proposals', jobId: id },
    ),
  );
  const act = useStable(({ action, job }: { action: MyJobAction; job: Job }) => {
    const contractId = awaitingPaymentContractId(job);
    if (action === 'pay' && contractId) openScreen({ kind: 'contract_detail', id: contractId });
    if (action === 'edit') openScreen({ kind: 'edit_job', id: job.id });
    if (action === 'close') setClosing(job);
    if (action === 'delete') list.askToRemove(job);
  });
  return (
    <>
      <CardList
        rows={list.rows}
        list={list}
        cardHeight={MY_JOB_CARD_HEIGHT}
        head={
          <LimitsUsage
            kind="projects"
            refreshKey={list.rows.map(({ status }) => status).join(',')}
          />
        }
        renderCard={(job) => (
          <MyJobCard job={job} deleting={list.deleting.has(job.id)} onOpen={open} onAction={act} />
        )}
      />
      {closing && (
        <CloseProjectSheet
          jobId={closing.id}
          proposalCount={closing.proposal_count}
          onClosed={() => {
            setClosing(null);
            tellDone();
          }}
          onDismiss={() => setClosing(null)}
        />
      )}
    </>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
});

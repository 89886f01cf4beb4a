import { View } from 'react-native';
import { useOpenScreen } from '@/core/openScreen';
import type { ProposalStatus } from '@/core/records/projects';
import { useBackNavigation } from '@/core/tabPlace';
import { isAr, t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { ChipRail } from '@/ui/ChipRail';
import { EmptyState } from '@/ui/EmptyState';
import { CardSkeletons } from '@/ui/lists/CardList';
import { PageError } from '@/ui/PageError';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { proposalStatusLabel } from '@/ui/statusLabels';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { PROPOSAL_STATUSES } from './bidding/myProposals';
import { PROPOSAL_CARD_HEIGHT } from './bidding/ProposalCard';
import { ProposalRows } from './bidding/ProposalRows';
import { type MyProposals, useMyProposals } from './bidding/useMyProposals';

/** What the person has offered to do for others, and what became of it. */
export function MyProposalsScreen() {
  const styles = useThemedStyles(makeStyles);
  const goBack = useBackNavigation();
  const list = useMyProposals();
  return (
    <View style={styles.screen}>
      <ScreenHeader title={t('عروض أسعاري', 'My proposals')} onBack={goBack} />
      <View style={styles.filters}>
        <StatusChips status={list.status} onChoose={list.setStatus} />
      </View>
      <View style={styles.body}>
        <Body key={list.status} list={list} />
      </View>
    </View>
  );
}

type StatusChipsProps = {
  status: ProposalStatus | null;
  onChoose: (status: ProposalStatus | null) => void;
};

function StatusChips({ status, onChoose }: StatusChipsProps) {
  return (
    <ChipRail
      label={t('الحالة', 'Status')}
      chips={PROPOSAL_STATUSES.map((one) => ({
        id: one,
        label: proposalStatusLabel(one, isAr),
        onPress: () => onChoose(one),
      }))}
      chosen={status}
      allLabel={t('الكل', 'All')}
      onAll={() => onChoose(null)}
    />
  );
}

function Body({ list }: { list: MyProposals }) {
  const openScreen = useOpenScreen();
  const refreshControl = <PullToRefresh refreshing={list.refreshing} onRefresh={list.refresh} />;
  if (list.loading) {
    return <CardSkeletons variant="texts" height={PROPOSAL_CARD_HEIGHT} count={4} />;
  }
  if (list.rows.length > 0) return <ProposalRows list={list} />;
  if (list.error !== null) {
    return (
      <PageError
        title={t('تعذّر تحميل عروضك', 'Could not load your proposals')}
        error={list.error}
        onRetry={list.reload}
      />
    );
  }
  if (list.status !== null) {
    return (
      <EmptyState
        icon="proposals"
        title={t('لا توجد عروض بهذه الحالة', 'No proposals with this status')}
        action={{ label: t('عرض الكل', 'Show all'), onPress: () => list.setStatus(null) }}
        refreshControl={refreshControl}
      />
    );
  }
  return (
    <EmptyState
      icon="proposals"
      title={t('لا توجد عروض أسعار بعد', 'No proposals yet')}
      body={t(
        'تصفّح المشاريع وقدّم عرض سعرك الأول.',
        'Browse projects and send your first proposal.',
      )}
      action={{
        label: t('تصفّح المشاريع', 'Browse projects'),
        onPress: () => openScreen({ kind: 'job_list' }),
      }}
      refreshControl={refreshControl}
    />
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  filters: {
    paddingVertical: spacing[1],
    backgroundColor: c.neutral[0],
    borderBottomWidth: 1,
    borderBottomColor: c.neutral[200],
  },
  body: { flex: 1 },
});

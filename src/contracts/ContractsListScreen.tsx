import { useState } from 'react';
import { View } from 'react-native';
import type { ContractFilter } from '@/core/api/contractsApi';
import { useOpenScreen } from '@/core/openScreen';
import type { Contract } from '@/core/records/projects';
import { useBackNavigation } from '@/core/tabPlace';
import { isAr, t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { ChipRail } from '@/ui/ChipRail';
import { EmptyState } from '@/ui/EmptyState';
import { CardList, CardSkeletons } from '@/ui/lists/CardList';
import { OutdatedStrip } from '@/ui/lists/OutdatedStrip';
import { PageError } from '@/ui/PageError';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { contractStatusLabel } from '@/ui/statusLabels';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { CONTRACT_ROW_HEIGHT, ContractRow } from './ContractRow';
import { CONTRACT_FILTERS, useContractList } from './useContractList';

/** The person's project contracts, bought and sold. */
export function ContractsListScreen() {
  const styles = useThemedStyles(makeStyles);
  const goBack = useBackNavigation();
  const [status, choose] = useState<ContractFilter | null>(null);
  return (
    <View style={styles.screen}>
      <ScreenHeader title={t('العقود', 'Contracts')} onBack={goBack} />
      <View style={styles.chips}>
        <ChipRail
          label={t('حالة العقد', 'Contract status')}
          allLabel={t('الكل', 'All')}
          chips={CONTRACT_FILTERS.map((id) => ({
            id,
            label: contractStatusLabel(id, isAr),
            onPress: () => choose(id),
          }))}
          chosen={status}
          onAll={() => choose(null)}
        />
      </View>
      <ContractList key={status} status={status} />
    </View>
  );
}

/** The contracts of one chip, or what stands in their place. */
function ContractList({ status }: { status: ContractFilter | null }) {
  const openScreen = useOpenScreen();
  const list = useContractList(status);
  const open = ({ id }: Contract) => openScreen({ kind: 'contract_detail', id });
  if (list.rows.length > 0) {
    return (
      <>
        {list.outdated && (
          <OutdatedStrip
            message={t(
              'تعذّر تحديث العقود. قد تكون القائمة قديمة.',
              "Couldn't refresh your contracts. The list may be out of date.",
            )}
            refreshing={list.refreshing}
            onRetry={list.refresh}
          />
        )}
        <CardList
          rows={list.rows}
          list={list}
          cardHeight={CONTRACT_ROW_HEIGHT}
          renderCard={(contract) => <ContractRow contract={contract} onPress={open} />}
        />
      </>
    );
  }
  if (list.loading) return <CardSkeletons variant="texts" height={CONTRACT_ROW_HEIGHT} />;
  if (list.error !== null) {
    return (
      <PageError
        title={t('تعذّر تحميل العقود', 'Could not load contracts')}
        error={list.error}
        onRetry={list.reload}
      />
    );
  }
  return (
    <EmptyState
      icon="contracts"
      title={t('لا توجد عقود بعد', 'No contracts yet')}
      body={t(
        'يُنشأ العقد تلقائياً عندما يُقبل عرض سعر على مشروع.',
        'A contract is created automatically when a proposal on a project is accepted.',
      )}
      refreshControl={<PullToRefresh refreshing={list.refreshing} onRefresh={list.refresh} />}
    />
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  chips: {
    paddingVertical: spacing[2],
    borderBottomWidth: 1,
    borderBottomColor: c.neutral[200],
    backgroundColor: c.neutral[0],
  },
});

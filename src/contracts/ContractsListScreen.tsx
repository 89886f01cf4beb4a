import { useEffect, useState } from 'react';
import { FlatList, View } from 'react-native';
import type { ContractFilter } from '@/core/api/contractsApi';
import { useOpenScreen } from '@/core/openScreen';
import type { Contract } from '@/core/records/projects';
import { useBackNavigation } from '@/core/tabPlace';
import { isAr, t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { ChipRail } from '@/ui/ChipRail';
import { EmptyState } from '@/ui/EmptyState';
import { OutdatedStrip } from '@/ui/lists/OutdatedStrip';
import { createRowPlaces, type RowPlaces } from '@/ui/lists/rowPlaces';
import { useListSnapshot } from '@/ui/lists/useListSnapshot';
import { MoreFooter } from '@/ui/MoreFooter';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { SkeletonList } from '@/ui/Skeleton';
import { contractStatusLabel } from '@/ui/statusLabels';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, PAGE_SIDE, spacing } from '@/ui/tokens';
import { CONTRACT_ROW_HEIGHT, ContractRow } from './ContractRow';
import { CONTRACT_FILTERS, useContractList } from './useContractList';

/** What was left when a contract was opened. Its rows are remembered by themselves. */
type LeftList = { status: ContractFilter | null; heights: Map<string, number> };

/** The person's project contracts, bought and sold. */
export function ContractsListScreen() {
  const styles = useThemedStyles(makeStyles);
  const goBack = useBackNavigation();
  const place = useListSnapshot<LeftList>('contracts');
  const [status, setStatus] = useState(place.restored?.status ?? null);
  const [places] = useState(() =>
    createRowPlaces(CONTRACT_ROW_HEIGHT + spacing[3], place.restored?.heights),
  );
  const { keep } = place;
  useEffect(() => keep({ status, heights: places.heights }), [keep, status, places]);

  const choose = (next: ContractFilter | null) => {
    if (next === status) return;
    place.startOver();
    setStatus(next);
  };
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
      <ContractList key={status} status={status} place={place} places={places} />
    </View>
  );
}

type ContractListProps = {
  status: ContractFilter | null;
  place: ReturnType<typeof useListSnapshot>;
  places: RowPlaces;
};

/** The contracts of one chip, or what stands in their place. */
function ContractList({ status, ...where }: ContractListProps) {
  const styles = useThemedStyles(makeStyles);
  const list = useContractList(status);
  const refreshControl = <PullToRefresh refreshing={list.refreshing} onRefresh={list.refresh} />;
  if (list.rows.length > 0) {
    return (
      <>
        {list.outdated && (
          <OutdatedStrip
            message={t(
              'تعذّر تحديث العقود. قد تكون القائمة قديمة.',
              "Couldn't refresh your contracts. The list may be out of date.",
            )}
            onRetry={list.refresh}
          />
        )}
        <Rows {...where} list={list} refreshControl={refreshControl} />
      </>
    );
  }
  if (list.loading) {
    return (
      <View style={styles.rows}>
        <SkeletonList frame={styles.skeleton} height={CONTRACT_ROW_HEIGHT} />
      </View>
    );
  }
  if (list.error !== null) {
    return (
      <EmptyState
        tone="error"
        icon="alert"
        title={t('تعذّر تحميل العقود', 'Could not load contracts')}
        body={list.error}
        action={{ label: t('إعادة المحاولة', 'Try again'), onPress: list.reload }}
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
      refreshControl={refreshControl}
    />
  );
}

type RowsProps = Omit<ContractListProps, 'status'> & {
  list: ReturnType<typeof useContractList>;
  refreshControl: React.JSX.Element;
};

function Rows({ place, places, list, refreshControl }: RowsProps) {
  const styles = useThemedStyles(makeStyles);
  const openScreen = useOpenScreen();
  const [open] = useState(
    () =>
      ({ id }: Contract) =>
        openScreen({ kind: 'contract_detail', id }),
  );
  const { listRef, onScroll, onContentSizeChange } = place;
  const { rows } = list;
  const [firstRow] = useState(() => places.indexAt(rows, place.startOffset()));
  return (
    <FlatList
      ref={listRef}
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item }) => (
        <View
          style={styles.row}
          onLayout={({ nativeEvent }) => places.note(item.id, nativeEvent.layout.height)}
        >
          <ContractRow contract={item} onPress={open} />
        </View>
      )}
      getItemLayout={places.getItemLayout}
      initialScrollIndex={firstRow}
      contentContainerStyle={styles.rows}
      refreshControl={refreshControl}
      onScroll={onScroll}
      scrollEventThrottle={100}
      onContentSizeChange={onContentSizeChange}
      onEndReached={list.loadMore}
      onEndReachedThreshold={0.5}
      ListFooterComponent={
        <MoreFooter loading={list.loadingMore} failed={list.moreFailed} onRetry={list.retryMore} />
      }
      initialNumToRender={8}
      maxToRenderPerBatch={8}
      windowSize={7}
      removeClippedSubviews
    />
  );
}

const keyOf = ({ id }: Contract) => id;

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  chips: {
    paddingVertical: spacing[2],
    borderBottomWidth: 1,
    borderBottomColor: c.neutral[200],
    backgroundColor: c.neutral[0],
  },
  row: { paddingBottom: spacing[3] },
  skeleton: { ...cardFace(c), marginBottom: spacing[3], padding: spacing[4] },
  rows: { paddingHorizontal: PAGE_SIDE, paddingVertical: spacing[3] },
});

import { type ReactElement, useEffect, useState } from 'react';
import { FlatList, View } from 'react-native';
import { useOpenScreen } from '@/core/openScreen';
import type { Service } from '@/core/records/services';
import { LimitsUsage } from '@/listing/limits/LimitsUsage';
import { createRowPlaces } from '@/ui/lists/rowPlaces';
import { useListSnapshot } from '@/ui/lists/useListSnapshot';
import { MoreFooter } from '@/ui/MoreFooter';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { InReviewBox } from './InReviewBox';
import { ServiceRow } from './ServiceRow';
import { isPublished } from './serviceRowRules';
import type { useMyServices } from './useMyServices';
import { useServiceActions } from './useServiceActions';

/** Of a live service without notes. */
const USUAL_ROW_HEIGHT = 300;

type MyServicesListProps = {
  list: ReturnType<typeof useMyServices>;
  refreshControl: ReactElement<{ refreshing: boolean }>;
};

export function MyServicesList({ list, refreshControl }: MyServicesListProps) {
  const { rows, promotions } = list;
  const { busy, actions } = useRowActions(list);
  const { listRef, onScroll, onContentSizeChange, keep, ...place } = useListSnapshot<{
    heights: Map<string, number>;
  }>('my-services');
  const [places] = useState(() => createRowPlaces(USUAL_ROW_HEIGHT, place.restored?.heights));
  const [firstRow] = useState(() => places.indexAt(rows, place.startOffset()));
  useEffect(() => keep({ heights: places.heights }), [keep, places]);
  return (
    <FlatList
      ref={listRef}
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item }) => (
        <View
          style={row}
          onLayout={({ nativeEvent }) => places.note(item.id, nativeEvent.layout.height)}
        >
          <ServiceRow
            service={item}
            promotions={promotions.get(item.id)}
            actionInFlight={busy.has(item.id)}
            actions={actions}
          />
        </View>
      )}
      getItemLayout={places.getItemLayout}
      initialScrollIndex={firstRow}
      ListHeaderComponent={<ListHead rows={rows} statuses={list.statuses} />}
      ListFooterComponent={
        <MoreFooter loading={list.loadingMore} failed={list.moreFailed} onRetry={list.retryMore} />
      }
      contentContainerStyle={content}
      refreshControl={refreshControl}
      onScroll={onScroll}
      scrollEventThrottle={100}
      onContentSizeChange={onContentSizeChange}
      onEndReached={list.loadMore}
      onEndReachedThreshold={0.5}
      initialNumToRender={6}
      maxToRenderPerBatch={6}
      windowSize={7}
      removeClippedSubviews
    />
  );
}

function useRowActions(list: MyServicesListProps['list']) {
  const openScreen = useOpenScreen();
  const { busy, ...steps } = useServiceActions(list.write);
  const edit = ({ id }: Service) => openScreen({ kind: 'edit_service', id });
  const actions = {
    ...steps,
    edit,
    open: (service: Service) =>
      isPublished(service)
        ? openScreen({ kind: 'service_detail', slug: service.slug })
        : edit(service),
    createNew: () => openScreen({ kind: 'create_service' }),
    analytics: ({ id }: Service) => openScreen({ kind: 'service_analytics', id }),
  };
  return { busy, actions };
}

function ListHead({ rows, statuses }: { rows: readonly Service[]; statuses: string }) {
  const inReview = rows.filter(({ status }) => status === 'pending_review').length;
  return (
    <>
      <LimitsUsage kind="services" refreshKey={statuses} />
      {inReview > 0 && <InReviewBox count={inReview} />}
    </>
  );
}

const keyOf = ({ id }: Service) => id;

const content = { paddingHorizontal: PAGE_SIDE, paddingVertical: spacing[3] };
const row = { paddingBottom: spacing[3] };

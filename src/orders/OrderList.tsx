import { type ReactElement, useState } from 'react';
import { FlatList, View } from 'react-native';
import { paidSiblingOf } from '@/checkout/unpaidOrderRules';
import { useNavStore } from '@/core/navigation';
import type { OrderSide } from '@/core/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import { useNow } from '@/core/useNow';
import { t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { rememberOrder } from '@/order-actions/orderRead';
import { EmptyState } from '@/ui/EmptyState';
import { OutdatedStrip } from '@/ui/lists/OutdatedStrip';
import { formatRelativeDate } from '@/ui/lists/relativeDate';
import type { RowPlaces } from '@/ui/lists/rowPlaces';
import type { useListSnapshot } from '@/ui/lists/useListSnapshot';
import { MoreFooter } from '@/ui/MoreFooter';
import type { Palette } from '@/ui/palettes';
import { SkeletonList } from '@/ui/Skeleton';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, PAGE_SIDE, spacing } from '@/ui/tokens';
import { ORDER_ROW_HEIGHT, OrderRow } from './OrderRow';
import { sortOrders } from './orderListRules';
import { useOrderList } from './useOrderList';

type OrderListProps = {
  side: OrderSide;
  place: ReturnType<typeof useListSnapshot>;
  places: RowPlaces;
  /** Stands above the orders, and above what stands in their place. */
  head: ReactElement;
};

/** One side of the person's orders, or what stands in their place. */
export function OrderList({ head, ...where }: OrderListProps) {
  const styles = useThemedStyles(makeStyles);
  const list = useOrderList(where.side);
  const refreshControl = <PullToRefresh refreshing={list.refreshing} onRefresh={list.refresh} />;
  if (list.rows.length > 0) {
    return (
      <>
        {list.outdated && (
          <OutdatedStrip
            message={t(
              'تعذّر تحديث الطلبات. قد تكون القائمة قديمة.',
              "Couldn't refresh your orders. The list may be out of date.",
            )}
            onRetry={list.refresh}
          />
        )}
        <Rows {...where} head={head} list={list} refreshControl={refreshControl} />
      </>
    );
  }
  return (
    <View style={styles.instead}>
      <View style={styles.rows}>
        <View style={styles.row}>{head}</View>
        {list.loading && <SkeletonList frame={styles.skeleton} height={ORDER_ROW_HEIGHT} />}
      </View>
      {!list.loading &&
        (list.error === null ? (
          <NoOrders side={where.side} refreshControl={refreshControl} />
        ) : (
          <EmptyState
            tone="error"
            icon="alert"
            title={t('تعذّر تحميل الطلبات', 'Could not load orders')}
            body={list.error}
            action={{ label: t('إعادة المحاولة', 'Try again'), onPress: list.reload }}
          />
        ))}
    </View>
  );
}

type NoOrdersProps = { side: OrderSide; refreshControl: React.JSX.Element };

function NoOrders({ side, refreshControl }: NoOrdersProps) {
  if (side === 'selling') {
    return (
      <EmptyState
        icon="package"
        title={t('لا توجد مبيعات بعد', 'No sales yet')}
        body={t(
          'ستظهر هنا الطلبات التي يقدّمها المشترون على خدماتك.',
          'Orders buyers place on your services will appear here.',
        )}
        refreshControl={refreshControl}
      />
    );
  }
  return (
    <EmptyState
      icon="package"
      title={t('لا توجد مشتريات بعد', 'No purchases yet')}
      body={t('تصفّح الخدمات وقدّم طلبك الأوّل.', 'Browse services and place your first order.')}
      action={{
        label: t('تصفّح الخدمات', 'Browse services'),
        onPress: () => useNavStore.getState().setActiveTab('browse'),
      }}
      refreshControl={refreshControl}
    />
  );
}

type RowsProps = OrderListProps & {
  list: ReturnType<typeof useOrderList>;
  refreshControl: React.JSX.Element;
};

function Rows({ side, place, places, head, list, refreshControl }: RowsProps) {
  const styles = useThemedStyles(makeStyles);
  const now = useNow();
  const { listRef, onScroll, onContentSizeChange } = place;
  const { rows } = list;
  const sorted = sortOrders(rows, side);
  const [firstRow] = useState(() => places.indexAt(sorted, place.startOffset()));
  const siblingRef = (order: ServiceOrder) =>
    side === 'buying' ? (paidSiblingOf(order, rows)?.public_ref ?? null) : null;
  return (
    <FlatList
      ref={listRef}
      data={sorted}
      keyExtractor={keyOf}
      renderItem={({ item }) => (
        <View
          style={styles.row}
          onLayout={({ nativeEvent }) => places.note(item.id, nativeEvent.layout.height)}
        >
          <OrderRow
            order={item}
            side={side}
            placed={formatRelativeDate(item.created_at, now)}
            onPress={openRow}
            paidSiblingRef={siblingRef(item)}
          />
        </View>
      )}
      getItemLayout={places.getItemLayout}
      initialScrollIndex={firstRow}
      ListHeaderComponent={<View style={styles.row}>{head}</View>}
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

const keyOf = ({ id }: ServiceOrder) => id;

function openRow(order: ServiceOrder): void {
  rememberOrder(order);
  useNavStore.getState().pushScreen('orders', { kind: 'order_detail', id: order.id });
}

const makeStyles = (c: Palette) => ({
  instead: { flex: 1 },
  row: { paddingBottom: spacing[3] },
  skeleton: { ...cardFace(c), marginBottom: spacing[3], padding: spacing[4] },
  rows: { paddingHorizontal: PAGE_SIDE, paddingVertical: spacing[3] },
});

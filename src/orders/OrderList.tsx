import type { ReactElement } from 'react';
import { View } from 'react-native';
import { paidSiblingOf } from '@/checkout/unpaidOrderRules';
import { useNavStore } from '@/core/navigation';
import { openBrowse } from '@/core/openScreen';
import { isOverdue } from '@/core/orders/orderLife';
import { type OrderSide, sortOrders } from '@/core/orders/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import { useNow } from '@/core/useNow';
import { t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { rememberOrder } from '@/order-actions/orderRead';
import { EmptyState } from '@/ui/EmptyState';
import { CardList, type CardPlace, CardSkeletons } from '@/ui/lists/CardList';
import { OutdatedStrip } from '@/ui/lists/OutdatedStrip';
import { formatRelativeDate } from '@/ui/lists/relativeDate';
import { PageError } from '@/ui/PageError';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { ORDER_ROW_HEIGHT, OrderRow } from './OrderRow';
import { dueLine } from './orderListRules';
import { useOrderList } from './useOrderList';

type OrderListProps = {
  side: OrderSide;
  place: CardPlace;
  /** Stands above the orders, and above what stands in their place. */
  head: ReactElement;
};

/** One side of the person's orders, or what stands in their place. */
export function OrderList({ side, place, head }: OrderListProps) {
  const list = useOrderList(side);
  if (list.rows.length > 0) {
    return (
      <>
        {list.outdated && (
          <OutdatedStrip
            message={t(
              'تعذّر تحديث الطلبات. قد تكون القائمة قديمة.',
              "Couldn't refresh your orders. The list may be out of date.",
            )}
            refreshing={list.refreshing}
            onRetry={list.refresh}
          />
        )}
        <Rows side={side} place={place} head={head} list={list} />
      </>
    );
  }
  if (list.loading) return <CardSkeletons head={head} height={ORDER_ROW_HEIGHT} />;
  return (
    <View style={styles.instead}>
      <View style={styles.head}>{head}</View>
      {list.error === null ? (
        <NoOrders
          side={side}
          refreshControl={<PullToRefresh refreshing={list.refreshing} onRefresh={list.refresh} />}
        />
      ) : (
        <PageError
          title={t('تعذّر تحميل الطلبات', 'Could not load orders')}
          error={list.error}
          onRetry={list.reload}
        />
      )}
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
        onPress: () => openBrowse(),
      }}
      refreshControl={refreshControl}
    />
  );
}

type RowsProps = OrderListProps & { list: ReturnType<typeof useOrderList> };

function Rows({ side, place, head, list }: RowsProps) {
  const now = useNow();
  const { rows } = list;
  const siblingRef = (order: ServiceOrder) =>
    side === 'buying' ? (paidSiblingOf(order, rows)?.public_ref ?? null) : null;
  return (
    <CardList
      rows={sortOrders(rows, side)}
      list={list}
      cardHeight={ORDER_ROW_HEIGHT}
      place={place}
      head={head}
      renderCard={(order) => {
        const due = dueLine(order, now);
        return (
          <OrderRow
            order={order}
            side={side}
            date={due ?? formatRelativeDate(order.created_at, now)}
            dateSpoken={due ?? formatRelativeDate(order.created_at, now, true)}
            isLate={isOverdue(order, now)}
            onPress={openRow}
            paidSiblingRef={siblingRef(order)}
          />
        );
      }}
    />
  );
}

function openRow(order: ServiceOrder): void {
  rememberOrder(order);
  useNavStore.getState().pushScreen('orders', { kind: 'order_detail', id: order.id });
}

const styles = {
  instead: { flex: 1 },
  head: { paddingHorizontal: PAGE_SIDE, paddingTop: spacing[3] },
} as const;

import { Text, View } from 'react-native';
import { openOrderDetail, openTab } from '@/core/openScreen';
import { isOverdue } from '@/core/orders/orderLife';
import { isOrderToDeliver } from '@/core/orders/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import { useNow } from '@/core/useNow';
import { contentAlign, spokenList, t } from '@/core/words';
import { dueLine, standing } from '@/orders/orderListRules';
import { Icon } from '@/ui/Icon';
import { IconText } from '@/ui/IconText';
import { Pill } from '@/ui/Pill';
import { PressLink, PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { LINK_HIT } from '@/ui/pressStyles';
import { ServiceThumb } from '@/ui/ServiceThumb';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { KeptRoom } from './KeptRoom';
import { useActiveOrders, useHomeSummary } from './ownAffairs';

const MOST_ROWS = 3;

type ActiveOrdersStripProps = {
  isSellingMode: boolean;
  /** Only what the seller still has to work on. */
  toDeliverOnly?: boolean;
};

/** The first of the person's orders that are under way, without those that the page asks to pay. */
export function ActiveOrdersStrip({
  isSellingMode,
  toDeliverOnly = false,
}: ActiveOrdersStripProps) {
  const { value = [], settled } = useActiveOrders(isSellingMode);
  const summary = useHomeSummary();
  const askedToPay = new Set(summary.value?.unpaid_orders?.map(({ id }) => id));
  const orders = value.filter(
    (order) => !askedToPay.has(order.id) && (!toDeliverOnly || isOrderToDeliver(order)),
  );
  return (
    <KeptRoom name={isSellingMode ? 'deliver' : 'orders'} known={settled && summary.settled}>
      {orders.length > 0 && (
        <OrderRows
          title={
            toDeliverOnly
              ? t('طلبات للتسليم', 'Orders to deliver')
              : t('طلباتك النشطة', 'Your active orders')
          }
          orders={orders.slice(0, MOST_ROWS)}
          amongRails={!isSellingMode}
        />
      )}
    </KeptRoom>
  );
}

type OrderRowsProps = { title: string; orders: ServiceOrder[]; amongRails: boolean };

function OrderRows({ title, orders, amongRails }: OrderRowsProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={[styles.section, amongRails && styles.amongRails]} testID="home-active-orders">
      <View style={styles.head}>
        <Text style={styles.heading} role="heading" aria-level={2}>
          {title}
        </Text>
        <PressLink
          role="link"
          accessibilityLabel={t('عرض كل الطلبات', 'View all orders')}
          hitSlop={8}
          onPress={() => openTab('orders')}
          style={LINK_HIT}
        >
          <IconText style={styles.link} trailingIcon="arrow-forward">
            {t('عرض الكل', 'View all')}
          </IconText>
        </PressLink>
      </View>
      <View style={styles.rows}>
        {orders.map((order, index) => (
          <View key={order.id} style={index > 0 && styles.next}>
            <ActiveOrderRow order={order} onPress={() => openOrderDetail(order.id)} />
          </View>
        ))}
      </View>
    </View>
  );
}

type ActiveOrderRowProps = { order: ServiceOrder; onPress: () => void };

export function ActiveOrderRow({ order, onPress }: ActiveOrderRowProps) {
  const styles = useThemedStyles(makeStyles);
  const now = useNow();
  const title = order.service?.title || t('خدمة محذوفة', 'Deleted service');
  const due = dueLine(order, now);
  const state = standing(order.status);
  return (
    <PressSurface
      accessibilityLabel={spokenList([title, order.public_ref])}
      accessibilityHint={spokenList([state.label, due])}
      onPress={onPress}
      style={styles.row}
    >
      <ServiceThumb
        path={order.service?.thumbnail_url}
        style={styles.cover}
        placeholder={
          <View style={[styles.cover, styles.noCover]}>
            <Icon name="sparkles" size={20} tone="faint" />
          </View>
        }
      />
      <View style={styles.texts}>
        <Text style={[styles.title, { textAlign: contentAlign(title) }]} numberOfLines={2}>
          {title}
        </Text>
        <View style={styles.facts}>
          <Pill {...state} />
          {order.public_ref && (
            <Text style={styles.fact} numberOfLines={1}>
              {order.public_ref}
            </Text>
          )}
          {due && <Text style={[styles.fact, isOverdue(order, now) && styles.late]}>{due}</Text>}
        </View>
      </View>
      <Icon name="chevron-forward" size={18} tone="subtle" />
    </PressSurface>
  );
}

const COVER = 48;

const makeStyles = (c: Palette) => ({
  section: { marginHorizontal: PAGE_SIDE, marginBottom: spacing[4] },
  amongRails: { marginTop: spacing[6], marginBottom: 0 },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: spacing[3],
    marginBottom: spacing[1],
  },
  heading: { ...text.heading(c), flexShrink: 1 },
  link: { ...text.label(c), color: c.brand[600] },
  rows: { ...cardFace(c), overflow: 'hidden' },
  next: { borderTopWidth: 1, borderTopColor: c.neutral[200] },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing[3], padding: spacing[3] },
  cover: { width: COVER, height: COVER, borderRadius: radii.lg },
  noCover: { alignItems: 'center', justifyContent: 'center', backgroundColor: c.neutral[100] },
  texts: { flex: 1, gap: spacing[1] },
  title: text.item(c),
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing[2] },
  fact: { ...text.caption(c), flexShrink: 1 },
  late: { color: c.danger[700] },
});

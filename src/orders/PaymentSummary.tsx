import { View } from 'react-native';
import type { OrderSide } from '@/core/orders/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import { AR_UNITS, counted, isAr, t } from '@/core/words';
import { formatIqd } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { FactRow, OrderSection } from './OrderSection';
import { revisionsLeftValue } from './revisionRules';
import { SellerOrderMoney } from './SellerOrderMoney';

type PaymentSummaryProps = {
  order: ServiceOrder;
  side: OrderSide | null;
  unpaid: boolean;
  /** A dispute gave each side a share. */
  split: boolean;
};

export function PaymentSummary({ order, side, unpaid, split }: PaymentSummaryProps) {
  const isPrice = order.status === 'pending' || order.status === 'cancelled';
  return (
    <OrderSection title={t('ملخّص الدفع', 'Payment summary')}>
      <FactRow
        label={isPrice ? t('السعر', 'Price') : t('المبلغ المدفوع', 'Amount paid')}
        value={formatIqd(order.price_paid, isAr)}
        tone="strong"
      />
      {side === 'selling' && <SellerOrderMoney order={order} split={split} />}
      {!unpaid && <OrderWorkFacts order={order} />}
    </OrderSection>
  );
}

function OrderWorkFacts({ order }: { order: ServiceOrder }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.work}>
      <FactRow
        testID="order-detail-work-facts"
        label={t('مدّة التسليم', 'Delivery time')}
        value={counted(order.delivery_days, AR_UNITS.day, 'day')}
      />
      <FactRow
        label={t('تعديلات متبقّية', 'Revisions left')}
        value={revisionsLeftValue(order.revisions_remaining)}
      />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  work: {
    gap: spacing[2],
    marginTop: spacing[1],
    paddingTop: spacing[3],
    borderTopWidth: 1,
    borderTopColor: c.neutral[200],
  },
});

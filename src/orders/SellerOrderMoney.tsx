import { Text, View } from 'react-native';
import type { ServiceOrder } from '@/core/records/orders';
import { formatPercent, isAr, t } from '@/core/words';
import { formatIqd, formatSignedIqd, PLATFORM_FEE_PERCENT, wholeAmounts } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { sellerEscrowState, sellerEscrowText, sellerOrderMoney } from './escrowRules';
import { FactRow } from './OrderSection';

type SellerOrderMoneyProps = {
  order: Pick<ServiceOrder, 'price_paid' | 'status' | 'completed_at' | 'frozen_at'>;
  /** A dispute gave each side a share, of which only the server knows the amount. */
  split: boolean;
};

/** What the seller gets of the price, and where the money is. */
export function SellerOrderMoney({ order, split }: SellerOrderMoneyProps) {
  const styles = useThemedStyles(makeStyles);
  const { fee, net } = sellerOrderMoney(order.price_paid);
  const state = sellerEscrowState(order.status);
  const percent = formatPercent(PLATFORM_FEE_PERCENT);
  const facts = {
    completedAt: order.completed_at,
    underReview: Boolean(order.frozen_at),
    split,
  };
  return (
    <View style={styles.money} testID="order-detail-seller-money">
      {state !== 'cancelled' && !split && (
        <>
          <FactRow
            label={t(`عمولة المنصة (${percent})`, `Platform fee (${percent})`)}
            value={formatSignedIqd('-', fee, isAr)}
          />
          <FactRow label={t('تستلم', 'You receive')} value={formatIqd(net, isAr)} tone="success" />
        </>
      )}
      <Text style={styles.escrow} testID="order-detail-seller-escrow">
        {wholeAmounts(sellerEscrowText(state, isAr, facts))}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  money: { gap: spacing[2] },
  escrow: text.note(c),
});

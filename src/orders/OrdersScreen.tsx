import { useEffect } from 'react';
import { Text, View } from 'react-native';
import { useNavStore } from '@/core/navigation';
import type { OrderSide } from '@/core/orders/orderStatus';
import type { ActiveMode } from '@/core/session/activeMode';
import { t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { useListSnapshot } from '@/ui/lists/useListSnapshot';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { Segments } from '@/ui/Segments';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, PAGE_SIDE, spacing } from '@/ui/tokens';
import { OrderList } from './OrderList';
import { useOrderSide, useOrdersMode } from './useOrderList';

/** What was left when an order was opened. Its rows are remembered by themselves. */
type LeftList = { mode: ActiveMode; side: OrderSide };

/** The person's orders: what they bought, and what they sold. */
export function OrdersScreen() {
  const styles = useThemedStyles(makeStyles);
  const { mode, hasSales } = useOrdersMode();
  const place = useListSnapshot<LeftList>('orders', (left) => left.mode === mode);
  const [side, chooseSide] = useOrderSide(place.restored, mode);
  useEffect(() => place.keep({ mode, side }));

  return (
    <View style={styles.screen}>
      <ScreenHeader title={t('طلباتي', 'My orders')} />
      {hasSales && (
        <View style={styles.sides}>
          <Segments
            kind="tab"
            label={t('طلباتي', 'My orders')}
            segments={[
              { value: 'buying', label: t('مشترياتي', 'Purchases') },
              { value: 'selling', label: t('مبيعاتي', 'Sales') },
            ]}
            selected={side}
            onSelect={(next) => {
              place.startOver();
              chooseSide(next);
            }}
          />
        </View>
      )}
      <OrderList key={side} side={side} place={place} head={<ContractsEntry />} />
    </View>
  );
}

function ContractsEntry() {
  const styles = useThemedStyles(makeStyles);
  return (
    <PressSurface
      style={styles.contracts}
      onPress={() => useNavStore.getState().pushScreen('orders', { kind: 'contracts' })}
    >
      <Icon name="contracts" size={22} tone="muted" />
      <View style={styles.contractTexts}>
        <Text style={styles.contractTitle}>{t('عقود المشاريع', 'Project contracts')}</Text>
        <Text style={styles.contractNote}>
          {t('العمل الذي اتُّفق عليه عبر مشروع', 'Work agreed through a project')}
        </Text>
      </View>
      <Icon name="chevron-forward" size={20} tone="subtle" />
    </PressSurface>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  sides: {
    paddingHorizontal: PAGE_SIDE,
    paddingVertical: spacing[3],
    backgroundColor: c.neutral[0],
    borderBottomWidth: 1,
    borderBottomColor: c.neutral[200],
  },
  contracts: {
    ...cardFace(c),
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    minHeight: 44,
    marginBottom: spacing[3],
    paddingVertical: spacing[2],
    paddingHorizontal: spacing[4],
  },
  contractTexts: { flex: 1 },
  contractTitle: text.item(c),
  contractNote: text.note(c),
});

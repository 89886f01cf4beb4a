import { useState } from 'react';
import { View } from 'react-native';
import type { OrderSide } from '@/core/orders/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import type { IconName } from '@/ui/Icon';
import { OptionsSheet } from '@/ui/OptionsSheet';
import { spacing } from '@/ui/tokens';
import { type OrderOptionId, type OrderOptionRow, orderOptionRows } from './orderActionRules';
import type { OrderActions } from './useOrderActions';
import type { OrderPage } from './useOrderPage';

const OPTION_ICONS: Record<OrderOptionId, IconName> = {
  revision: 'revision',
  tip: 'gift',
  dispute: 'dispute',
  cancel_pending: 'close',
  late_cancel: 'close',
  self_cancel: 'close',
  request_cancel: 'handshake',
};

type MoreOptionsProps = {
  order: ServiceOrder;
  side: OrderSide | null;
  page: OrderPage;
  actions: OrderActions;
};

/** All that can be done with an order besides its main action. */
export function MoreOptions({ order, side, page, actions }: MoreOptionsProps) {
  const [open, setOpen] = useState(false);
  const rows = orderOptionRows({ ...page, ...actions, order, side });
  if (rows.length === 0) return null;
  const asOption = ({ id, reason, ...row }: OrderOptionRow) => ({
    ...row,
    key: id,
    icon: OPTION_ICONS[id],
    reason: reason ?? undefined,
    onPress: () => actions.chooseOption(id),
  });
  const title = t('خيارات أخرى', 'More options');
  return (
    <>
      <View style={atCardFoot}>
        <Button
          label={title}
          variant="ghost"
          size="sm"
          fullWidth
          loading={actions.cancellingUnpaid}
          onPress={() => setOpen(true)}
          testID="order-detail-more-options"
        />
      </View>
      <OptionsSheet
        visible={open}
        onClose={() => setOpen(false)}
        title={title}
        rows={rows.map(asOption)}
        testID="order-options-sheet"
      />
    </>
  );
}

/** A button without a face brings air of its own. */
const atCardFoot = { marginBottom: -spacing[2] };

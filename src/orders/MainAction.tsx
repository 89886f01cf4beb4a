import { useWindowDimensions, View } from 'react-native';
import { UNPAID_COPY } from '@/checkout/unpaidOrderTexts';
import { isPayableUnpaid, type OrderSide } from '@/core/orders/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import { say, t } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { Button, type ButtonProps } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { type OrderMainAction, orderCancelPanel } from './orderActionRules';
import { PaymentWaitNotice } from './PaymentWaitNotice';
import type { OrderActions } from './useOrderActions';

type MainActionProps = {
  order: ServiceOrder;
  side: OrderSide | null;
  main: OrderMainAction | null;
  actions: OrderActions;
};

/** The page's one main button, if there is something to do, and why it can't be pressed for a while. */
export function MainAction(props: MainActionProps) {
  const button = mainButton(props);
  const { paymentWait, endPaymentWait } = props.actions;
  return (
    <>
      {paymentWait && <PaymentWaitNotice retryAt={paymentWait} onDone={endPaymentWait} />}
      {button && <Button {...button} />}
    </>
  );
}

/** What the order's head and the words before the button take, at the usual size of letters. */
const ROOM_ABOVE = 860;

/** On a small phone, or with large letters, the button stays in sight at the foot of the page. */
export function useMainActionAtFoot(
  order: ServiceOrder,
  side: OrderSide | null,
  main: OrderMainAction | null,
): boolean {
  const isShort = useWindowDimensions().height / fontScale() < ROOM_ABOVE;
  const panel = orderCancelPanel(order, side);
  return isShort && main !== 'tip' && panel !== 'incoming';
}

export function MainActionBar(props: MainActionProps) {
  const styles = useThemedStyles(makeStyles);
  if (!mainButton(props) && !props.actions.paymentWait) return null;
  return (
    <View style={styles.bar}>
      <MainAction {...props} />
    </View>
  );
}

function mainButton({ order, side, main, actions }: MainActionProps): ButtonProps | null {
  switch (main) {
    case 'pending_payment':
      if (!isPayableUnpaid(order)) return null;
      return {
        testID: 'order-detail-retry-payment',
        label: say(UNPAID_COPY.pay),
        disabled: actions.cancellingUnpaid || actions.paymentWait !== null,
        loading: actions.retryingPayment,
        onPress: () => void actions.pay(),
      };
    case 'accept':
      return {
        testID: 'order-detail-accept',
        label: t('قبول التسليم وتسليم المبلغ للبائع', 'Accept delivery & release payment'),
        loading: actions.accepting,
        onPress: () => void actions.accept(),
      };
    case 'requirements':
      return {
        testID: 'order-detail-submit-requirements',
        label: t('إرسال متطلبات الطلب', 'Submit order requirements'),
        onPress: () => actions.openSheet('requirements'),
      };
    case 'delivery':
      return {
        testID: 'order-detail-submit-delivery',
        label:
          order.status === 'revision_requested'
            ? t('تسليم التعديل', 'Deliver revision')
            : t('تسليم الطلب', 'Submit delivery'),
        onPress: () => actions.openSheet('delivery'),
      };
    case 'review':
      return {
        testID: 'order-detail-leave-review',
        label:
          side === 'buying'
            ? t('قيّم البائع', 'Rate the seller')
            : t('قيّم المشتري', 'Rate the buyer'),
        onPress: () => actions.openSheet('review'),
      };
    case 'tip':
      // A thank-you is offered, not asked for.
      return {
        testID: 'order-detail-tip',
        label: t('أرسل إكرامية', 'Send a tip'),
        icon: 'gift',
        variant: 'ghost',
        onPress: () => actions.openSheet('tip'),
      };
    case null:
      return null;
  }
}

const makeStyles = (c: Palette) => ({
  bar: {
    gap: spacing[2],
    paddingVertical: spacing[2],
    paddingHorizontal: PAGE_SIDE,
    borderTopWidth: 1,
    borderTopColor: c.neutral[200],
    backgroundColor: c.neutral[0],
  },
});

import { useState } from 'react';
import { Text, View } from 'react-native';
import type { OrderSide } from '@/core/orders/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import { bidiIsolate, contentAlign, t } from '@/core/words';
import { cancelDeadlineLine } from '@/order-actions/orderSteps';
import { keptFeeNote } from '@/order-actions/refundFee';
import { Button } from '@/ui/Button';
import { ButtonRow } from '@/ui/ButtonRow';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import type { OrderActions } from './useOrderActions';

type CancellationAnswerProps = {
  order: ServiceOrder;
  side: OrderSide | null;
  actions: OrderActions;
  counterpartyName: string;
};

/** The other party wants to cancel: nothing else matters until that is answered. */
export function CancellationAnswer({
  order,
  side,
  actions,
  counterpartyName,
}: CancellationAnswerProps) {
  const styles = useThemedStyles(makeStyles);
  const reason = order.cancellation_request_reason;
  const busy = actions.decidingCancellation;
  const [accepting, setAccepting] = useState(true);
  const answer = (accepts: boolean) => {
    setAccepting(accepts);
    void actions.answerCancellation(accepts);
  };
  const name = bidiIsolate(counterpartyName);
  const fee = keptFeeNote(order.cancellation_requested_by === 'client');
  return (
    <View style={styles.block} testID="order-detail-cancel-takeover">
      <Text style={styles.lead}>
        {t(`${name} طلب إلغاء هذا الطلب:`, `${name} requested to cancel this order:`)}
      </Text>
      {reason ? (
        <View style={styles.quote}>
          <Text style={[styles.body, { textAlign: contentAlign(reason) }]}>{reason}</Text>
        </View>
      ) : null}
      <Text style={styles.body}>
        {t(
          `القبول سيُلغي الطلب ويعيد المبلغ إلى المشتري${fee}.`,
          `Accepting cancels the order and refunds the buyer${fee}.`,
        )}
      </Text>
      <Deadline order={order} side={side} />
      <ButtonRow
        buttons={[
          {
            label: t('رفض', 'Decline'),
            variant: 'secondary',
            size: 'sm',
            disabled: busy,
            loading: busy && !accepting,
            onPress: () => answer(false),
            testID: 'order-detail-decline-cancel',
          },
          {
            label: t('قبول الإلغاء', 'Accept cancellation'),
            variant: 'dangerOutline',
            size: 'sm',
            disabled: busy,
            loading: busy && accepting,
            onPress: () => answer(true),
            testID: 'order-detail-accept-cancel',
          },
        ]}
      />
    </View>
  );
}

type OwnCancellationRequestProps = Pick<CancellationAnswerProps, 'order' | 'side' | 'actions'>;

/** The viewer asked to cancel, and waits. */
export function OwnCancellationRequest({ order, side, actions }: OwnCancellationRequestProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.mine}>
      <Text style={styles.body}>
        {t(
          'لقد طلبت إلغاء هذا الطلب. بانتظار رد الطرف الآخر.',
          'You requested to cancel this order. Waiting for the other party to respond.',
        )}
      </Text>
      <Deadline order={order} side={side} />
      <Button
        label={t('سحب طلب الإلغاء', 'Withdraw request')}
        variant="secondary"
        size="sm"
        fullWidth={false}
        loading={actions.decidingCancellation}
        onPress={() => void actions.withdrawCancellation()}
        testID="order-detail-withdraw-cancel"
      />
    </View>
  );
}

function Deadline({ order, side }: Pick<CancellationAnswerProps, 'order' | 'side'>) {
  const styles = useThemedStyles(makeStyles);
  const line = cancelDeadlineLine(order, side);
  return line && <Text style={styles.body}>{line}</Text>;
}

const makeStyles = (c: Palette) => ({
  block: { gap: spacing[3] },
  lead: text.item(c),
  body: text.body(c),
  quote: {
    paddingVertical: spacing[2],
    paddingHorizontal: spacing[3],
    borderRadius: radii.lg,
    backgroundColor: c.neutral[100],
  },
  mine: {
    alignItems: 'flex-start',
    gap: spacing[2],
    padding: spacing[3],
    borderRadius: radii.lg,
    backgroundColor: c.warning[50],
  },
});

import { useState } from 'react';
import { Text, View } from 'react-native';
import { useUnconfirmedPayments } from '@/checkout/begunPayments';
import { resumeUnpaidOrder } from '@/checkout/unpaidOrders';
import { UNPAID_COPY, unpaidPayLine } from '@/checkout/unpaidOrderTexts';
import { methodFor } from '@/checkout/useCheckoutCapabilities';
import { openOrderDetail } from '@/core/openScreen';
import type { UnpaidOrder } from '@/core/records/account';
import { bidiIsolate, contentAlign, isAr, say, spokenList } from '@/core/words';
import { orderRef } from '@/orders/orderTexts';
import { Button } from '@/ui/Button';
import { FactsRow } from '@/ui/FactsRow';
import { Icon } from '@/ui/Icon';
import { formatIqd } from '@/ui/money';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { useSingleRun } from '@/ui/useSingleRun';
import { KeptRoom } from './KeptRoom';
import { NoticeCard, NoticeRow } from './NoticeCard';
import { useHomeSummary } from './ownAffairs';

/** Orders that were placed but never paid, each with the way to pay it. */
export function UnpaidOrdersCard() {
  const { value: summary, settled } = useHomeSummary();
  const [starting, run] = useSingleRun();
  const [paying, setPaying] = useState<string | null>(null);
  const orders = summary?.unpaid_orders ?? [];
  const isConfirming = useUnconfirmedPayments();
  const confirming = orders.filter(({ id }) => isConfirming(id)).length;
  const waiting = (summary?.buying?.awaiting_payment ?? orders.length) - confirming;
  const unpaidTitle = waiting > 1 ? UNPAID_COPY.homeTitleMany : UNPAID_COPY.homeTitle;

  const pay = ({ id, provider, amount_iqd: amount, public_ref: publicRef }: UnpaidOrder) =>
    run(() => {
      setPaying(id);
      return resumeUnpaidOrder(id, methodFor(provider), { amount, publicRef });
    });

  return (
    <KeptRoom name="unpaid" known={settled}>
      {orders.length > 0 && (
        <NoticeCard
          icon="payout"
          title={say(waiting > 0 ? unpaidTitle : UNPAID_COPY.confirming)}
          testID="home-unpaid"
        >
          {orders.map((order) => (
            <UnpaidRow
              key={order.id}
              order={order}
              confirming={isConfirming(order.id)}
              paying={starting && paying === order.id}
              disabled={starting}
              onPay={() => void pay(order)}
            />
          ))}
        </NoticeCard>
      )}
    </KeptRoom>
  );
}

type UnpaidRowProps = {
  order: UnpaidOrder;
  /** Its buyer has paid. */
  confirming: boolean;
  paying: boolean;
  disabled: boolean;
  onPay: () => void;
};

function UnpaidRow({ order, confirming, paying, disabled, onPay }: UnpaidRowProps) {
  const styles = useThemedStyles(makeStyles);
  const { id, service_title: title, amount_iqd, provider } = order;
  const payLine = unpaidPayLine(formatIqd(amount_iqd, isAr), provider, isAr);
  const facts = [bidiIsolate(orderRef(order)), payLine];
  return (
    <NoticeRow>
      <PressSurface
        accessibilityLabel={title}
        accessibilityHint={spokenList(facts)}
        onPress={() => openOrderDetail(id)}
        style={styles.order}
      >
        <View style={styles.head}>
          <Text style={[styles.title, { textAlign: contentAlign(title) }]} numberOfLines={2}>
            {title}
          </Text>
          <Icon name="chevron-forward" size={18} tone="subtle" />
        </View>
        <FactsRow facts={facts} style={styles.facts} />
      </PressSurface>
      <View style={styles.action}>
        {confirming ? (
          <Text style={styles.facts}>{say(UNPAID_COPY.noNeedToPay)}</Text>
        ) : (
          <Button
            label={say(UNPAID_COPY.pay)}
            accessibilityHint={title}
            size="sm"
            loading={paying}
            disabled={disabled}
            onPress={onPay}
          />
        )}
      </View>
    </NoticeRow>
  );
}

const makeStyles = (c: Palette) => ({
  order: {
    minHeight: 44,
    paddingTop: spacing[3],
    paddingBottom: spacing[2],
    paddingHorizontal: spacing[3],
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing[2] },
  title: { ...text.item(c), flex: 1 },
  facts: text.note(c),
  action: { paddingHorizontal: spacing[3], paddingBottom: spacing[3] },
});

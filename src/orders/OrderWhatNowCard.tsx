import type { ReactNode, Ref } from 'react';
import { Text, View } from 'react-native';
import { ExitReasonPrompt } from '@/checkout/ExitReasonPrompt';
import { asksExitReason } from '@/checkout/exitReason';
import { UNPAID_COPY, unpaidPayLine } from '@/checkout/unpaidOrderTexts';
import { payByLine } from '@/checkout/walletCheckTexts';
import { isPayableUnpaid, type OrderSide } from '@/core/orders/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import { useNow } from '@/core/useNow';
import { isAr, say, t } from '@/core/words';
import { escrowNote } from '@/order-actions/orderSteps';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { formatIqd, wholeAmounts } from '@/ui/money';
import { Pill } from '@/ui/Pill';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, radii, spacing } from '@/ui/tokens';
import { CancellationAnswer, OwnCancellationRequest } from './CancellationPanel';
import { orderPaymentState } from './cancellationWords';
import { MainAction, useMainActionAtFoot } from './MainAction';
import { MoreOptions } from './MoreOptions';
import { OrderStatusPill } from './OrderStatusPill';
import { orderCancelPanel } from './orderActionRules';
import { type OrderPart, orderNextStep } from './orderNextStep';
import type { OrderActions } from './useOrderActions';
import type { OrderPage } from './useOrderPage';

type WhatNowProps = {
  order: ServiceOrder;
  side: OrderSide | null;
  page: OrderPage;
  actions: OrderActions;
  /** Of the other party. */
  counterpartyName: string;
  /** Leads down the page. */
  leadTo: (part: OrderPart) => void;
  /** The card itself, for the page to lead to. */
  place: Ref<View>;
  /** How an order that is over has ended. */
  children?: ReactNode;
};

/** Where the order stands, what comes next, and the one thing to do about it. */
export function OrderWhatNowCard({ place, ...props }: WhatNowProps) {
  const styles = useThemedStyles(makeStyles);
  const { order, side, page, actions } = props;
  const { main } = page;
  const atFoot = useMainActionAtFoot(order, side, main);
  const now = useNow();
  const panel = orderCancelPanel(order, side);
  const next = orderNextStep(order, side, page, now);
  const escrow = escrowNote(order, side);
  const hasHeading = page.isConfirming || panel || next || escrow || (main && main !== 'tip');
  return (
    <View
      ref={place}
      style={[styles.card, panel === 'incoming' && styles.asked]}
      testID="order-what-now"
    >
      <View style={styles.head}>
        {hasHeading && (
          <Text style={styles.heading} role="heading" aria-level={2}>
            {t('ماذا الآن', 'What now')}
          </Text>
        )}
        {page.isConfirming ? (
          <Pill tone="warning" label={say(UNPAID_COPY.confirming)} />
        ) : (
          <OrderStatusPill order={order} />
        )}
      </View>
      {props.children}
      {panel === 'incoming' ? (
        <CancellationAnswer {...props} />
      ) : (
        <>
          {main === 'pending_payment' && isPayableUnpaid(order) && <UnpaidBox order={order} />}
          {page.isConfirming && <Confirming page={page} actions={actions} />}
          {next && <NextStep next={next} leadTo={props.leadTo} />}
          {escrow && (
            <View style={styles.escrow}>
              <Icon name="two-factor" size={18} tone="success" />
              <Text style={styles.escrowText} testID="order-detail-escrow-note">
                {escrow}
              </Text>
            </View>
          )}
          {!atFoot && <MainAction order={order} side={side} main={main} actions={actions} />}
          {panel === 'mine' && (
            <OwnCancellationRequest order={order} side={side} actions={actions} />
          )}
        </>
      )}
      <ExitQuestion order={order} side={side} page={page} />
      <MoreOptions order={order} side={side} page={page} actions={actions} />
    </View>
  );
}

const WAY_LABELS: Record<OrderPart, string> = {
  dispute: t('اكتب ردّك', 'Write your answer'),
  deliveries: t('عرض التسليم', 'See the delivery'),
};

type NextStepProps = {
  next: NonNullable<ReturnType<typeof orderNextStep>>;
  leadTo: (part: OrderPart) => void;
};

function NextStep({ next: { line, isPressing, leadsTo }, leadTo }: NextStepProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.step}>
      <Text style={[styles.next, isPressing && styles.pressing]} testID="order-detail-next-step">
        {wholeAmounts(line)}
      </Text>
      {leadsTo && (
        <TextLink role="button" onPress={() => leadTo(leadsTo)}>
          {WAY_LABELS[leadsTo]}
        </TextLink>
      )}
    </View>
  );
}

/** Who has paid is asked for nothing until the server knows of it. */
function Confirming({ page, actions }: Pick<WhatNowProps, 'page' | 'actions'>) {
  const styles = useThemedStyles(makeStyles);
  return (
    <>
      <Text style={styles.next}>{say(UNPAID_COPY.noNeedToPay)}</Text>
      <View style={styles.confirming}>
        <Button
          label={t('تحقق مجدداً', 'Check again')}
          variant="secondary"
          size="sm"
          fullWidth={false}
          onPress={page.checkAgain}
        />
        <TextLink busy={actions.retryingPayment} onPress={() => void actions.pay()}>
          {say(UNPAID_COPY.notPaidYet)}
        </TextLink>
      </View>
    </>
  );
}

function UnpaidBox({ order }: { order: ServiceOrder }) {
  const styles = useThemedStyles(makeStyles);
  const amount = formatIqd(order.price_paid, isAr);
  return (
    <View style={styles.unpaid}>
      <Text style={styles.unpaidLine} testID="order-detail-unpaid-line">
        {wholeAmounts(
          `${say(UNPAID_COPY.chip)} · ${unpaidPayLine(amount, order.payment_provider, isAr)}`,
        )}
      </Text>
      {order.pay_by && (
        <Text style={styles.payBy} testID="order-detail-pay-by">
          {payByLine(order.pay_by, isAr)}
        </Text>
      )}
    </View>
  );
}

/** Whoever gave up on paying is asked why, while they still know. */
function ExitQuestion({ order, side, page }: Pick<WhatNowProps, 'order' | 'side' | 'page'>) {
  const now = useNow();
  const asks =
    side === 'buying' &&
    order.status === 'cancelled' &&
    asksExitReason(order.updated_at, now) &&
    orderPaymentState(order, side, isAr, page.payment).note?.unpaid;
  return asks ? <ExitReasonPrompt reference={order.id} surface="cancelled_order" /> : null;
}

const makeStyles = (c: Palette) => ({
  card: {
    ...cardFace(c),
    gap: spacing[2],
    paddingVertical: spacing[3],
    paddingHorizontal: spacing[4],
  },
  asked: { borderColor: c.warning[500] },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing[2],
  },
  heading: text.title(c),
  next: text.item(c),
  step: { alignItems: 'flex-start' },
  confirming: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing[4] },
  pressing: { color: c.danger[700] },
  escrow: { flexDirection: 'row', gap: spacing[2] },
  escrowText: { ...text.note(c), flex: 1 },
  unpaid: { padding: spacing[3], borderRadius: radii.lg, backgroundColor: c.warning[50] },
  unpaidLine: { ...text.label(c), color: c.warning[700] },
  payBy: text.note(c),
});

import { useState } from 'react';
import { Text, View } from 'react-native';
import { useUnconfirmedPayments } from '@/checkout/begunPayments';
import { UNPAID_COPY } from '@/checkout/unpaidOrderTexts';
import type { CustomOffer } from '@/core/records/messages';
import { useNowAround } from '@/core/useNow';
import { contentAlign, isAr, say, t } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { Pill, type PillTone } from '@/ui/Pill';
import type { Palette } from '@/ui/palettes';
import {
  CUSTOM_OFFER_STATUS_LABELS,
  customOfferStatusLabel,
  orderStatusLabel,
} from '@/ui/statusLabels';
import { slanted, text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { bubbleCorners, MessageSide } from '../messages/MessageSide';
import { OfferFacts } from './OfferFacts';
import {
  offerAwaitingPayment,
  offerExpiredOnLine,
  offerTimeLeftLine,
  withLiveOfferStatus,
} from './offerRules';

export type CustomOfferCardProps = {
  payload: CustomOffer;
  /** The viewer made the offer. */
  isOwn: boolean;
  onUnfold?: () => void;
  /** Actions that aren't given aren't offered; the others show in the states that they belong to. */
  onSendAgain?: () => void;
  onAccept?: () => void;
  onDecline?: () => void;
  onWithdraw?: () => void;
  /** The offer is being declined or withdrawn. */
  declining?: boolean;
  onViewOrder?: (orderId: string) => void;
};

/** A priced offer in the conversation, which the other side accepts or declines. */
export function CustomOfferCard({ payload, isOwn, onUnfold, ...actions }: CustomOfferCardProps) {
  const styles = useThemedStyles(makeStyles);
  const now = useNowAround(payload.expires_at);
  const offer = withLiveOfferStatus(payload, now);
  const [isWhole, setIsWhole] = useState(false);
  return (
    <MessageSide isOwn={isOwn}>
      <View style={[styles.card, bubbleCorners(isOwn)]}>
        <View style={styles.head}>
          <View style={styles.kind}>
            <Icon name="cash" size={18} tone="warning" />
            <Text style={styles.kindText}>{t('عرض مخصّص', 'Custom offer')}</Text>
          </View>
          <OfferPill offer={offer} />
        </View>
        <Text
          style={[styles.description, { textAlign: contentAlign(offer.description) }]}
          // What was agreed on is read here only.
          numberOfLines={isWhole ? undefined : 4}
          onPress={() => {
            onUnfold?.();
            setIsWhole(!isWhole);
          }}
        >
          {offer.description}
        </Text>
        <OfferFacts offer={offer} />
        <OfferNotes offer={offer} isOwn={isOwn} now={now} />
        <OfferButtons offer={offer} isOwn={isOwn} {...actions} />
      </View>
    </MessageSide>
  );
}

const TONES: Record<string, PillTone> = {
  pending: 'warning',
  awaiting_payment: 'warning',
  accepted: 'success',
};

function OfferPill({ offer }: { offer: CustomOffer }) {
  const isConfirming = useUnconfirmedPayments();
  // Never paid, or paid back: "Accepted" would have the seller begin.
  if (offer.status === 'accepted' && offer.order_status === 'cancelled') {
    return <Pill label={orderStatusLabel('cancelled', isAr)} tone="neutral" />;
  }
  const isAwaited = offerAwaitingPayment(offer);
  if (isAwaited && isConfirming(offer.order_id ?? '')) {
    return <Pill label={say(UNPAID_COPY.confirming)} tone="warning" />;
  }
  const shown = isAwaited ? 'awaiting_payment' : offer.status;
  const isKnown = Object.hasOwn(CUSTOM_OFFER_STATUS_LABELS, shown);
  return (
    <Pill
      label={isKnown ? customOfferStatusLabel(shown, isAr) : t('عرض', 'Offer')}
      tone={TONES[shown] ?? 'neutral'}
    />
  );
}

function OfferNotes({ offer, isOwn, now }: { offer: CustomOffer; isOwn: boolean; now: number }) {
  const styles = useThemedStyles(makeStyles);
  const { status, expires_at } = offer;
  const time =
    status === 'pending'
      ? offerTimeLeftLine(expires_at, now, isAr)
      : status === 'expired' && offerExpiredOnLine(expires_at, isAr);
  const waiting =
    isOwn &&
    (status === 'pending'
      ? t('بانتظار ردّ المشتري.', "Awaiting the buyer's reply.")
      : offerAwaitingPayment(offer) && t('بانتظار دفع المشتري.', "Awaiting the buyer's payment."));
  if (!time && !waiting) return null;
  return (
    <View>
      {time && <Text style={styles.note}>{time}</Text>}
      {waiting && <Text style={[styles.note, styles.waiting]}>{waiting}</Text>}
    </View>
  );
}

type OfferButtonsProps = Omit<CustomOfferCardProps, 'payload' | 'onUnfold'> & {
  offer: CustomOffer;
};

function OfferButtons({ offer, isOwn, declining = false, ...actions }: OfferButtonsProps) {
  const styles = useThemedStyles(makeStyles);
  const { status, order_id: orderId } = offer;
  const isConfirming = useUnconfirmedPayments();
  const { onSendAgain, onAccept, onDecline, onWithdraw, onViewOrder } = actions;
  if (status === 'accepted' && orderId && onViewOrder) {
    const toPay = !isOwn && offerAwaitingPayment(offer) && !isConfirming(orderId);
    return (
      <Button
        size="sm"
        variant={toPay ? 'primary' : 'secondary'}
        label={toPay ? t('إتمام الدفع', 'Complete payment') : t('عرض الطلب', 'View order')}
        onPress={() => onViewOrder(orderId)}
      />
    );
  }
  if (isOwn && status === 'expired' && onSendAgain) {
    return (
      <Button
        size="sm"
        variant="secondary"
        label={t('إعادة الإرسال', 'Send again')}
        onPress={onSendAgain}
      />
    );
  }
  if (status !== 'pending') return null;
  if (isOwn) {
    return (
      onWithdraw && (
        <Button
          size="sm"
          variant="secondary"
          label={t('سحب العرض', 'Withdraw offer')}
          loading={declining}
          onPress={onWithdraw}
        />
      )
    );
  }
  if (!onAccept && !onDecline) return null;
  // Side by side, unless large letters leave no room for that.
  const half = { flexGrow: 1, flexBasis: HALF_WIDTH * fontScale() };
  return (
    <View style={styles.buttons}>
      {onDecline && (
        <View style={half}>
          <Button
            size="sm"
            variant="secondary"
            label={t('رفض', 'Decline')}
            accessibilityLabel={t('رفض العرض', 'Decline offer')}
            loading={declining}
            onPress={onDecline}
          />
        </View>
      )}
      {onAccept && (
        <View style={half}>
          <Button
            size="sm"
            label={t('قبول وادفع', 'Accept & pay')}
            accessibilityLabel={t('قبول العرض والدفع', 'Accept the offer and pay')}
            disabled={declining}
            onPress={onAccept}
          />
        </View>
      )}
    </View>
  );
}

const HALF_WIDTH = 100;

const makeStyles = (c: Palette) => ({
  card: {
    width: '85%',
    gap: spacing[2],
    padding: spacing[3],
    borderWidth: 1,
    borderColor: c.warning[500],
    backgroundColor: c.neutral[0],
  },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing[2],
  },
  kind: { flexDirection: 'row', alignItems: 'center', gap: spacing[1] },
  kindText: { ...text.label(c), color: c.warning[700] },
  description: text.body(c),
  note: text.caption(c),
  waiting: slanted,
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2] },
});

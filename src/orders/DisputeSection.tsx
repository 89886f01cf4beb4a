import type { Ref } from 'react';
import { Text } from 'react-native';
import { disputeReasonLabel } from '@/core/orders/disputeRules';
import { type OrderSide, SIDE_PARTY } from '@/core/orders/orderStatus';
import type { Dispute } from '@/core/records/orders';
import { contentAlign, isAr, say, t } from '@/core/words';
import { DisputeLoadError } from '@/order-actions/DisputeLoadError';
import { DisputeSidesCard } from '@/order-actions/DisputeSidesCard';
import { disputeStatusLabel } from '@/order-actions/disputeLabels';
import { useOrderDispute } from '@/order-actions/disputeRead';
import { FactsRow } from '@/ui/FactsRow';
import { formatCount } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { SkeletonList } from '@/ui/Skeleton';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { OrderSection } from './OrderSection';
import { orderMoment } from './orderTexts';

type DisputeSectionProps = {
  orderId: string;
  dispute: Dispute;
  side: OrderSide | null;
  titleRef: Ref<Text>;
};

const TITLE = t('النزاع', 'Dispute');

/** As high as both sides' words usually are, so that what follows stands still when they come. */
const OUTLINE_HEIGHT = 400;
const UNFRAMED = {};

export function AwaitedDispute({ orderId }: { orderId: string }) {
  const read = useOrderDispute(orderId);
  return (
    <OrderSection title={TITLE}>
      {read.error === null ? (
        <SkeletonList variant="texts" count={2} frame={UNFRAMED} height={OUTLINE_HEIGHT / 2} />
      ) : (
        <DisputeLoadError read={read} />
      )}
    </OrderSection>
  );
}

export function DisputeSection({ orderId, dispute, side, titleRef }: DisputeSectionProps) {
  const styles = useThemedStyles(makeStyles);
  const status = disputeStatusLabel(dispute.status);
  const { resolution, resolved_at: resolvedAt, split_refund_amount: refund } = dispute;
  return (
    <OrderSection title={TITLE} titleRef={titleRef}>
      <Text style={styles.status}>{say(status)}</Text>
      <FactsRow
        facts={[
          dispute.reason && t('السبب: ', 'Reason: ') + disputeReasonLabel(dispute.reason, isAr),
          `${t('فُتح', 'Opened')} ${orderMoment(dispute.created_at)}`,
        ]}
        style={styles.note}
      />
      <DisputeSidesCard orderId={orderId} myRole={side && SIDE_PARTY[side]} />
      {dispute.status === 'resolved_split' && typeof refund === 'number' && (
        <Text style={styles.body}>{splitLine(refund)}</Text>
      )}
      {resolution ? (
        <Text style={[styles.body, { textAlign: contentAlign(resolution) }]} numberOfLines={8}>
          {resolution}
        </Text>
      ) : null}
      <Text style={styles.note}>
        {resolvedAt
          ? `${t('حُسم في', 'Resolved on')} ${orderMoment(resolvedAt)}`
          : t(
              'يراجع فريق نوفيل الطلب والمحادثة، ويبقى المبلغ محفوظاً حتى يُحسم النزاع.',
              'The Nuvel team is reviewing the order and the chat. The money stays held until the dispute is decided.',
            )}
      </Text>
    </OrderSection>
  );
}

function splitLine(refund: number): string {
  const amount = formatCount(Math.round(refund), isAr);
  return t(
    `أُعيد للمشتري ${amount} د.ع، والباقي للبائع.`,
    `${amount} IQD went back to the buyer; the rest to the seller.`,
  );
}

const makeStyles = (c: Palette) => ({
  status: text.item(c),
  body: text.body(c),
  note: text.note(c),
});

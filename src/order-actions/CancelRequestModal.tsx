import { useState } from 'react';
import { Text, View } from 'react-native';
import { servicesApi } from '@/core/api/servicesApi';
import { mayTake } from '@/core/orders/orderLife';
import { type OrderSide, SIDE_PARTY } from '@/core/orders/orderStatus';
import { unlessRefused } from '@/core/reads/sendOnce';
import type { ServiceOrder } from '@/core/records/orders';
import { useNow } from '@/core/useNow';
import { bidiIsolate, t } from '@/core/words';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { ActionSheet } from '@/ui/ActionSheet';
import { Button } from '@/ui/Button';
import { ChoiceChips } from '@/ui/ChoiceChips';
import { LongTextField } from '@/ui/LongTextField';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { useToldAction } from '@/ui/useToldAction';
import { actOnOrder } from './orderRead';
import { cancelDeadlineLine } from './orderSteps';
import { asksToMessageFirst } from './ownCancellation';
import { RefundFeeNote } from './RefundFeeNote';
import { keptFeeNote } from './refundFee';
import { useMessageSeller } from './useMessageSeller';

/** Characters, without the blanks around. */
export const CANCEL_REASON_MIN = 10;
export const CANCEL_REASON_MAX = 500;

const QUICK_REASONS = [
  t('طلبتُ بالخطأ', 'I ordered by mistake'),
  t('لم أفهم ما تتضمنه الخدمة', "I didn't understand what the service includes"),
  t('البائع لا يرد', "The seller isn't responding"),
  t('لم أعد بحاجة إليها', 'I no longer need it'),
].map((reason) => ({ value: reason, label: reason }));

type CancelRequestModalProps = {
  order: ServiceOrder;
  side: OrderSide;
  otherPartyName: string;
  onClose: () => void;
  /** Opens the requirements in place of this sheet. */
  onAnswerRequirements?: () => void;
};

/** Asks the other party to agree to a cancellation; a buyer who just ordered hears of a better way. */
export function CancelRequestModal(props: CancelRequestModalProps) {
  const [isSure, setIsSure] = useState(false);
  const now = useNow();
  return !isSure && asksToMessageFirst(props.order, props.side, now) ? (
    <MessageFirst {...props} onContinue={() => setIsSure(true)} />
  ) : (
    <CancelRequestForm {...props} />
  );
}

const title = t('طلب الإلغاء', 'Request cancellation');

type MessageFirstProps = CancelRequestModalProps & { onContinue: () => void };

function MessageFirst(props: MessageFirstProps) {
  const { order, side, onClose, onAnswerRequirements, onContinue } = props;
  const styles = useThemedStyles(makeStyles);
  const messageSeller = useMessageSeller(order.id, onClose);
  const awaitsAnswers = mayTake('requirements', order, side);
  return (
    <ActionSheet title={title} onClose={onClose}>
      <View style={styles.first} testID="cancel-request-first">
        <Text style={styles.body}>
          {t(
            'طلبتَ هذه الخدمة قبل قليل، ولم يبدأ البائع العمل بعد. أغلب طلبات الإلغاء المبكرة سوء فهم تحلّه رسالة واحدة: اسأل البائع عمّا ستستلمه بالضبط.',
            "You ordered this a moment ago and the seller hasn't started yet. Most early cancellations are a misunderstanding one message fixes: ask the seller what exactly you'll receive.",
          )}
        </Text>
        {awaitsAnswers && (
          <Text style={styles.body}>
            {t(
              'لم ترسل متطلبات الطلب بعد، لذلك لا يستطيع البائع البدء.',
              "You haven't sent the order requirements yet, so the seller can't start.",
            )}
          </Text>
        )}
        <Button
          label={t('راسل البائع', 'Message the seller')}
          onPress={() => void messageSeller()}
          testID="cancel-first-message"
        />
        {awaitsAnswers && onAnswerRequirements && (
          <Button
            label={t('أرسل المتطلبات', 'Send the requirements')}
            variant="secondary"
            onPress={onAnswerRequirements}
            testID="cancel-first-requirements"
          />
        )}
        <TextLink role="button" onPress={onContinue} testID="cancel-first-continue">
          {t('أريد الإلغاء على أي حال', 'I still want to cancel')}
        </TextLink>
      </View>
    </ActionSheet>
  );
}

function CancelRequestForm({ order, side, otherPartyName, onClose }: CancelRequestModalProps) {
  const kept = useKeptForm(`cancel-request:${order.id}`, { reason: '' });
  const { form, change, discard } = kept;
  const { busy, run } = useToldAction(
    t('تعذّر إرسال طلب الإلغاء', 'Could not send the cancellation request'),
    { ...kept, onSent: onClose },
  );
  const reason = form.reason.trim();
  const role = side === 'buying' ? 'buyer' : 'seller';
  const fee = keptFeeNote(side === 'buying');
  const otherwise =
    cancelDeadlineLine(order, side) ??
    (mayTake('dispute', order, side)
      ? t('وإن لم تتفقا فافتح نزاعاً.', "If you can't agree, open a dispute.")
      : t('وإن لم تتفقا فتواصل مع الدعم.', "If you can't agree, contact support."));

  const write = (typed: string) => change({ reason: typed });
  /** Who closes it by hand begins anew; a notification or the end of the app loses nothing. */
  const close = () => {
    discard();
    onClose();
  };
  const send = () =>
    run(() =>
      actOnOrder(order.id, () => servicesApi.requestCancellation(order.id, reason), {
        isDone: unlessRefused((fresh) => fresh.cancellation_requested_by === SIDE_PARTY[side]),
      }),
    );

  return (
    <ActionSheet
      title={title}
      intro={t(
        `يصل طلب الإلغاء إلى ${bidiIsolate(otherPartyName)} للموافقة. عند القبول يُلغى الطلب ويُعاد المبلغ إلى المشتري${fee}. ${otherwise}`,
        `Your cancellation request goes to ${otherPartyName} for approval. If they accept, the order is cancelled and the buyer refunded${fee}. ${otherwise}`,
      )}
      onClose={close}
      onGiveWay={onClose}
      busy={busy}
      footNote={<RefundFeeNote orderId={order.id} cause={role} viewer={role} />}
      primary={{
        label: t('إرسال طلب الإلغاء', 'Send request'),
        disabled: reason.length < CANCEL_REASON_MIN,
        onPress: () => void send(),
        testID: 'cancel-request-submit',
      }}
    >
      <LongTextField
        testID="cancel-request-reason"
        label={t('سبب الإلغاء', 'Reason for cancelling')}
        required
        placeholder={t(
          'اشرح للطرف الآخر سبب رغبتك في الإلغاء…',
          'Explain to the other party why you want to cancel…',
        )}
        value={form.reason}
        onChange={write}
        min={CANCEL_REASON_MIN}
        max={CANCEL_REASON_MAX}
        editable={!busy}
      />
      {side === 'buying' && (
        <ChoiceChips
          label={t('أسباب شائعة', 'Common reasons')}
          labelHidden
          choices={QUICK_REASONS}
          selected={form.reason}
          disabled={busy}
          onSelect={write}
        />
      )}
    </ActionSheet>
  );
}

const makeStyles = (c: Palette) => ({
  first: { gap: spacing[4] },
  body: text.body(c),
});

import { useState } from 'react';
import { Text, View } from 'react-native';
import { servicesApi } from '@/core/api/servicesApi';
import type { ServiceOrder } from '@/core/records/orders';
import { t } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import { Button } from '@/ui/Button';
import { ChoiceGroup, ChoiceRow } from '@/ui/ChoiceRow';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { CancelNoteField, useOwnCancel } from './OwnCancel';
import { RefundFeeNote } from './RefundFeeNote';
import { useMessageSeller } from './useMessageSeller';

const REASONS = [
  { code: 'ordered_by_mistake', label: t('طلبت الخدمة بالخطأ', 'I ordered by mistake') },
  { code: 'found_another_seller', label: t('وجدت بائعاً آخر', 'I found another seller') },
  { code: 'no_longer_needed', label: t('لم أعد بحاجة إليها', 'I no longer need it') },
  { code: 'other', label: t('سبب آخر', 'Other') },
];

type OwnCancelProps = { order: ServiceOrder; onClose: () => void };

/** The buyer calls off an order whose requirements they have not sent; a message may save it. */
export function BuyerSelfCancel(props: OwnCancelProps) {
  const [isSure, setIsSure] = useState(false);
  return isSure ? (
    <Confirm {...props} />
  ) : (
    <MessageFirst {...props} onContinue={() => setIsSure(true)} />
  );
}

type MessageFirstProps = OwnCancelProps & { onContinue: () => void };

function MessageFirst({ order, onClose, onContinue }: MessageFirstProps) {
  const styles = useThemedStyles(makeStyles);
  const messageSeller = useMessageSeller(order.id, onClose);
  return (
    <ActionSheet title={t('تحتاج إلى إلغاء الطلب؟', 'Need to cancel?')} onClose={onClose}>
      <View style={styles.ways}>
        <Text style={styles.body}>
          {t(
            'إن طلبت الخدمة بالخطأ فراسل البائع أولاً: كثيراً ما يستطيع تعديل الطلب أو إرسال عرض مخصّص لك.',
            'If you ordered the wrong thing, message the seller first: they can often adjust the order or send you a custom offer.',
          )}
        </Text>
        <Button
          label={t('مراسلة البائع', 'Message the seller')}
          onPress={() => void messageSeller()}
          testID="self-cancel-message-seller"
        />
        <Button
          label={t('إلغاء الطلب', 'Cancel order')}
          variant="secondary"
          onPress={onContinue}
          testID="self-cancel-continue"
        />
      </View>
    </ActionSheet>
  );
}

function Confirm({ order, onClose }: OwnCancelProps) {
  const styles = useThemedStyles(makeStyles);
  const [reason, setReason] = useState<string | null>(null);
  const { note, setNote, busy, cancel } = useOwnCancel(order.id, onClose);
  return (
    <ActionSheet
      title={t('لماذا تلغي الطلب؟', 'Why are you cancelling?')}
      onClose={onClose}
      busy={busy}
      footNote={<RefundFeeNote orderId={order.id} cause="buyer" viewer="buyer" />}
      secondary={{
        label: t('احتفظ بالطلب', 'Keep order'),
        onPress: onClose,
        testID: 'self-cancel-keep',
      }}
      primary={{
        label: t('إلغاء الطلب', 'Cancel order'),
        danger: true,
        testID: 'self-cancel-confirm',
        disabled: reason === null,
        onPress: () =>
          reason && void cancel((written) => servicesApi.selfCancel(order.id, reason, written)),
      }}
    >
      <ChoiceGroup label={t('لماذا تلغي الطلب؟', 'Why are you cancelling?')} labelHidden>
        {REASONS.map(({ code, label }) => (
          <ChoiceRow
            key={code}
            label={label}
            chosen={code === reason}
            disabled={busy}
            onPress={() => setReason(code)}
            testID={`self-cancel-reason-${code}`}
          />
        ))}
      </ChoiceGroup>
      <CancelNoteField value={note} onChange={setNote} editable={!busy} testID="self-cancel-note" />
      <Text style={styles.body}>
        {t(
          'يُعاد المبلغ إلى وسيلة الدفع نفسها. يبدأ نوفيل الاسترداد خلال يومي عمل، وقد يستغرق ظهوره في البطاقة حتى ١٤ يوم عمل',
          'The money goes back to the same payment method. Nuvel starts the refund within 2 business days; on a card it can take up to 14 business days to show.',
        )}
      </Text>
    </ActionSheet>
  );
}

const makeStyles = (c: Palette) => ({ ways: { gap: spacing[3] }, body: text.body(c) });

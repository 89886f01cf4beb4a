import { Text } from 'react-native';
import { servicesApi } from '@/core/api/servicesApi';
import type { ServiceOrder } from '@/core/records/orders';
import { t } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { CancelNoteField, useOwnCancel } from './OwnCancel';
import { RefundFeeNote } from './RefundFeeNote';

type BuyerLateCancelProps = { order: ServiceOrder; onClose: () => void };

/** The buyer calls off an order that is overdue with nothing delivered. */
export function BuyerLateCancel({ order, onClose }: BuyerLateCancelProps) {
  const styles = useThemedStyles(makeStyles);
  const { note, setNote, busy, cancel } = useOwnCancel(order.id, onClose);
  return (
    <ActionSheet
      title={t('إلغاء الطلب', 'Cancel order')}
      intro={t(
        'تجاوز هذا الطلب موعد التسليم ولم يُسلَّم شيء، لذا يمكنك إلغاؤه دون موافقة البائع.',
        "This order is past its delivery date with nothing delivered, so you can cancel it without the seller's agreement.",
      )}
      onClose={onClose}
      busy={busy}
      footNote={<RefundFeeNote orderId={order.id} cause="seller" viewer="buyer" />}
      secondary={{
        label: t('احتفظ بالطلب', 'Keep order'),
        onPress: onClose,
        testID: 'late-cancel-keep',
      }}
      primary={{
        label: t('إلغاء الطلب', 'Cancel order'),
        danger: true,
        testID: 'late-cancel-confirm',
        onPress: () => void cancel((written) => servicesApi.lateCancel(order.id, written)),
      }}
    >
      <CancelNoteField value={note} onChange={setNote} editable={!busy} testID="late-cancel-note" />
      <Text style={styles.body}>
        {t(
          'يُعاد المبلغ كاملاً إلى وسيلة الدفع نفسها. يبدأ نوفيل الاسترداد خلال يومي عمل، وقد يستغرق ظهوره في البطاقة حتى ١٤ يوم عمل',
          'The full amount goes back to the same payment method. Nuvel starts the refund within 2 business days; on a card it can take up to 14 business days to show.',
        )}
      </Text>
    </ActionSheet>
  );
}

const makeStyles = (c: Palette) => ({ body: text.body(c) });

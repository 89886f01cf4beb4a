import { ScrollView, Text, View } from 'react-native';
import { servicesApi } from '@/core/api/servicesApi';
import { orderKey } from '@/core/orders/orderMemory';
import { useServerRead } from '@/core/reads/serverRead';
import type { ServiceOrder } from '@/core/records/orders';
import { isAr, t } from '@/core/words';
import { announcedAlert, ledTo } from '@/device/announced';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { useReadNext } from '@/ui/readingPlace';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import type { CheckoutMeta } from './gatewayCheckout';
import { leaveCheckoutBody } from './gatewayPageRules';

interface LeaveCheckoutConfirmProps {
  meta: CheckoutMeta | null;
  onStay: () => void;
  onLeave: () => void;
}

/** Lies over the payment page until the buyer has decided. */
export function LeaveCheckoutConfirm({ meta, onStay, onLeave }: LeaveCheckoutConfirmProps) {
  const styles = useThemedStyles(makeStyles);
  const question = useReadNext<View>();
  return (
    <ScrollView style={styles.dimmed} contentContainerStyle={styles.middle}>
      <View ref={question} style={styles.card} {...announcedAlert} {...ledTo}>
        <Text style={styles.title} role="heading" aria-level={2}>
          {t('مغادرة الدفع؟', 'Leave payment?')}
        </Text>
        {meta?.subject?.kind === 'order' && !meta.ref ? (
          <OrderStays id={meta.subject.id} />
        ) : (
          <Text style={styles.body}>{leaveCheckoutBody(undefined, isAr)}</Text>
        )}
        <View style={styles.buttons}>
          <Button label={t('البقاء', 'Stay')} onPress={onStay} />
          <Button variant="secondary" label={t('مغادرة', 'Leave')} onPress={onLeave} />
        </View>
      </View>
    </ScrollView>
  );
}

/** The order itself names until when it waits; its page below has read it already. */
function OrderStays({ id }: { id: string }) {
  const styles = useThemedStyles(makeStyles);
  const ask = async () => (await servicesApi.findMyOrder(id)).order;
  const { value: order } = useServerRead<ServiceOrder | null>(orderKey(id), { ask });
  const left = { payBy: order?.pay_by, provider: order?.payment_provider };
  return <Text style={styles.body}>{leaveCheckoutBody('order', isAr, left)}</Text>;
}

const makeStyles = (c: Palette) => ({
  dimmed: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    backgroundColor: c.overlay.scrim,
  },
  middle: { flexGrow: 1, justifyContent: 'center', padding: spacing[6] },
  card: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: 400,
    padding: spacing[5],
    borderRadius: radii['2xl'],
    backgroundColor: c.neutral[0],
  },
  title: text.title(c),
  body: { marginTop: spacing[2], ...text.body(c) },
  buttons: { marginTop: spacing[5], gap: spacing[3] },
});

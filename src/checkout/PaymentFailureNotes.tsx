import { Text, View } from 'react-native';
import { t } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import type { PaymentResultLink } from './gatewayLinks';
import { failureHint, failureReason } from './paymentFailureTexts';
import type { PaymentResult } from './usePaymentResult';

/** Why a payment did not finish, and what helps the next one. */
export function PaymentFailureNotes({
  link,
  result: { card, order, outcome },
}: {
  link: PaymentResultLink;
  result: PaymentResult;
}) {
  const styles = useThemedStyles(makeStyles);
  const provider = outcome?.provider ?? order?.payment_provider;
  const word = { ...link, card, provider };
  const [hint, reason] = [failureHint(word), failureReason(word)];
  return (
    <>
      {hint && <Text style={styles.hint}>{hint}</Text>}
      {reason && (
        <View style={styles.box}>
          <Text style={styles.heading}>{t('السبب', 'Reason')}</Text>
          <Text style={styles.reason}>{reason}</Text>
        </View>
      )}
    </>
  );
}

const makeStyles = (c: Palette) => ({
  hint: { ...text.note(c), textAlign: 'center' },
  box: {
    paddingVertical: spacing[3],
    paddingHorizontal: spacing[4],
    borderRadius: radii.lg,
    borderWidth: 1,
    borderColor: c.danger[200],
    backgroundColor: c.danger[50],
  },
  heading: { ...text.caption(c), color: c.danger[700], textTransform: 'uppercase' },
  reason: { ...text.body(c), color: c.danger[700] },
});

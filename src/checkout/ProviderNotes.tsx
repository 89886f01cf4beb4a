import { Text, View } from 'react-native';
import { say, t } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import type { CheckoutMethod } from './checkoutMethods';
import { cardNote, QI_CARD_CHECKOUT_NOTE } from './checkoutTexts';

/** What awaits the buyer on the chosen method's page. */
export function MethodNote({
  method,
  qiCardAccepted,
}: {
  method: CheckoutMethod;
  qiCardAccepted: boolean;
}) {
  const styles = useThemedStyles(makeStyles);
  switch (method) {
    case 'zain_cash':
      return <ZainCashNotice />;
    case 'qi_card':
      return <Text style={styles.note}>{say(QI_CARD_CHECKOUT_NOTE)}</Text>;
    case 'switch':
      return <Text style={styles.note}>{cardNote(qiCardAccepted)}</Text>;
    case 'fib':
      return null;
  }
}

/** What to have at hand: the page closes by itself. */
export function ZainCashNotice() {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.caution}>
      <Text style={styles.cautionTitle}>
        {t('قبل الدفع بزين كاش', 'Before you pay with Zain Cash')}
      </Text>
      <Text style={styles.cautionWords}>
        {t(
          'ستطلب منك زين كاش رقم محفظتك، ثم رمزاً يصلك على واتساب أو برسالة SMS على الرقم نفسه، ثم الرقم السري (PIN). افتح واتساب إن لم تصلك رسالة. أبقِ هاتفك قريباً وتأكّد من أن رصيدك يكفي. تُغلق الصفحة بعد ١٥ دقيقة تقريباً. إن أُغلقت، ارجع إلى نوفيل واضغط «أكمل الدفع».',
          'Zain Cash will ask for your wallet number, then a code sent on WhatsApp or by SMS to that number, then your PIN. Check WhatsApp if no text arrives. Keep your phone nearby and make sure you have enough balance. The page closes after about 15 minutes. If it closes, come back to Nuvel and tap Complete payment.',
        )}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  note: text.note(c),
  caution: {
    gap: spacing[1],
    padding: spacing[3],
    borderWidth: 1,
    borderColor: c.warning[200],
    borderRadius: radii.lg,
    backgroundColor: c.warning[50],
  },
  cautionTitle: { ...text.label(c), color: c.warning[700] },
  cautionWords: { ...text.note(c), color: c.warning[700] },
});

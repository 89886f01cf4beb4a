import { Text, View } from 'react-native';
import { t } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { hoursText } from './payoutSetupTexts';

/** How payout details are kept, and how they change. */
export function PayoutDetailsNote({ holdHours }: { holdHours: number }) {
  const styles = useThemedStyles(makeStyles);
  const hours = hoursText(holdHours);
  const lines = [
    ...FACTS,
    t(
      `تغيير بيانات الاستلام المحفوظة يحتاج رابط تأكيد نرسله إلى بريدك، ويُتاح السحب إلى البيانات الجديدة بعد ${hours} ساعة.`,
      `Changing saved payout details needs a confirmation link sent to your email, and payouts to the new details wait ${hours} hours.`,
    ),
  ];
  return (
    <View style={styles.card}>
      <Text style={styles.title} role="heading" aria-level={2}>
        {t('بيانات استلام أرباحك', 'Your payout details')}
      </Text>
      {lines.map((line) => (
        <View key={line} style={styles.line}>
          <Text style={styles.text} aria-hidden>
            •
          </Text>
          <Text style={[styles.text, styles.words]}>{line}</Text>
        </View>
      ))}
    </View>
  );
}

const FACTS = [
  t(
    'تقدر تنشر خدمتك الآن، وتضيف وسيلة استلام الأرباح لما تحب تستلم.',
    "You can publish your service now, and add how you get paid whenever you're ready to withdraw.",
  ),
  t(
    'ما عندك بطاقة؟ يكفي رقم محفظة سوبر كي أو زين كاش. وماستركارد كي كارد تشتغل برقم حسابها المكوّن من ١٠ أو ١٢ رقماً، أو برقم محفظة سوبر كي.',
    'No card? A SuperQi or Zain Cash wallet number is enough. A Qi Mastercard works with its 10 or 12-digit account number, or a SuperQi wallet number.',
  ),
  t(
    'لا نحفظ إلا ما يلزم لإرسال أرباحك: رقم الهاتف (محفظة سوبر كي) أو رقم حساب بطاقة كي كارد، أو رقم محفظة زين كاش، مع اسم صاحب الحساب، وصلته بك إن كان من عائلتك.',
    "We store only what is needed to send your earnings: for Qi Card the phone (SuperQi wallet) or the card's account number, or the Zain Cash wallet number, with the account holder's name and, for a family member's account, how they are related to you.",
  ),
  t(
    'لا يطلب نوفيل أبداً رقم بطاقتك أو رمزها السري أو رمز CVV. من يدفع بالبطاقة يكتب بياناتها في نموذج مزوّد الدفع نفسه، ولا تصل إلى نوفيل.',
    "Nuvel never asks for your card number, PIN or CVV. Buyers who pay by card type the card details into the payment provider's own form; they never reach Nuvel.",
  ),
];

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), padding: spacing[4], gap: spacing[2] },
  title: text.heading(c),
  line: { flexDirection: 'row', gap: spacing[2] },
  text: text.note(c),
  words: { flex: 1 },
});

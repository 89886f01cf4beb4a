import { useState } from 'react';
import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { hoursText } from './payoutSetupTexts';

type PayoutDetailsNoteProps = {
  holdHours: number;
  /** Whoever has an account already finds it first, and this on a press. */
  folded: boolean;
};

/** How payout details are kept, and how they change. */
export function PayoutDetailsNote({ holdHours, folded }: PayoutDetailsNoteProps) {
  const styles = useThemedStyles(makeStyles);
  const [isOpened, setIsOpened] = useState(false);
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
      {folded ? (
        <PressSurface
          aria-expanded={isOpened}
          onPress={() => setIsOpened(!isOpened)}
          style={styles.toggle}
        >
          <Text style={[styles.title, styles.words]}>{TITLE}</Text>
          <Icon name={isOpened ? 'chevron-up' : 'chevron-down'} size={20} tone="subtle" />
        </PressSurface>
      ) : (
        <Text style={[styles.title, styles.head]} role="heading" aria-level={2}>
          {TITLE}
        </Text>
      )}
      {(isOpened || !folded) && (
        <View style={styles.lines}>
          {lines.map((line) => (
            <View key={line} style={styles.line}>
              <Text style={styles.text} aria-hidden>
                •
              </Text>
              <Text style={[styles.text, styles.words]}>{line}</Text>
            </View>
          ))}
        </View>
      )}
    </View>
  );
}

const TITLE = t('بيانات استلام أرباحك', 'Your payout details');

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
  card: { ...cardFace(c), overflow: 'hidden' },
  toggle: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    minHeight: 52,
    paddingHorizontal: spacing[4],
    paddingVertical: spacing[2],
  },
  title: text.heading(c),
  head: { paddingTop: spacing[4], paddingHorizontal: spacing[4], paddingBottom: spacing[2] },
  lines: { gap: spacing[2], paddingHorizontal: spacing[4], paddingBottom: spacing[4] },
  line: { flexDirection: 'row', gap: spacing[2] },
  text: text.note(c),
  words: { flex: 1 },
});

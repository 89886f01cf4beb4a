import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';

type BuyerPaymentsNoteProps = { canSell: boolean; onSwitchToSelling: () => void };

/** How buyers pay and get money back, and where sellers find theirs. */
export function BuyerPaymentsNote({ canSell, onSwitchToSelling }: BuyerPaymentsNoteProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.card}>
      <Text style={styles.text}>
        {t(
          'لا تحتاج إلى إعداد أي حساب للدفع هنا: تدفع عند إتمام كل طلب في صفحة بوابة الدفع الآمنة، ولا يحفظ نوفيل بيانات محفظتك أو بطاقتك.',
          "There is nothing to set up here to pay: you pay at checkout for each order on the payment provider's secure page, and Nuvel does not store your wallet or card details.",
        )}
      </Text>
      <Text style={styles.text}>
        {t(
          'عند استرداد أي مبلغ يعود إلى المحفظة أو البطاقة نفسها التي دفعت بها، وتجد إيصاله في السجل أدناه.',
          'A refund goes back to the same wallet or card you paid with, and its receipt appears in the history below.',
        )}
      </Text>
      {canSell && (
        <View style={styles.selling}>
          <Text style={styles.text}>
            {t(
              'أرباحك وحساب استلامها وطلبات السحب في وضع البيع.',
              'Your earnings, payout account and withdrawals are in Selling mode.',
            )}
          </Text>
          <Button
            label={t('التبديل إلى وضع البيع', 'Switch to Selling')}
            size="sm"
            onPress={onSwitchToSelling}
          />
        </View>
      )}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), gap: spacing[2], padding: spacing[4] },
  text: text.note(c),
  selling: {
    gap: spacing[3],
    marginTop: spacing[2],
    paddingTop: spacing[3],
    borderTopWidth: 1,
    borderTopColor: c.neutral[200],
  },
});

import { Text, View } from 'react-native';
import { openOn } from '@/core/openScreen';
import { isAr, t } from '@/core/words';
import { canWithdrawNow } from '@/money/payoutRules';
import { Button } from '@/ui/Button';
import { formatIqd, minimumShortfallNote, wholeAmounts } from '@/ui/money';
import { OneLineText } from '@/ui/OneLineText';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, PAGE_SIDE, spacing, typeface } from '@/ui/tokens';
import type { SellerBalance } from './ownAffairs';

const money = (amount: number) => formatIqd(amount, isAr);
const openEarnings = () => openOn('profile', { kind: 'earnings' });

/** The seller's money, and the one reason why it can't be withdrawn, if it can't. */
export function SellerBalanceCard({
  balance,
  minimum,
}: {
  balance: SellerBalance;
  minimum: number;
}) {
  const styles = useThemedStyles(makeStyles);
  const { available, clearing, accountReady } = balance;
  return (
    <View style={styles.card} testID="home-balance">
      <View>
        <Text style={styles.label}>{t('متاح للسحب', 'Available to withdraw')}</Text>
        <OneLineText style={styles.amount} minScale={0.6} maxFontScale={1.3}>
          {money(available)}
        </OneLineText>
        {clearing > 0 && (
          <Text style={styles.label}>
            {wholeAmounts(t(`قيد التسوية: ${money(clearing)}`, `On hold: ${money(clearing)}`))}
          </Text>
        )}
      </View>
      {canWithdrawNow(available, accountReady, minimum) ? (
        <Button label={t('سحب الأرباح', 'Withdraw earnings')} onPress={openEarnings} />
      ) : (
        <>
          <Text style={styles.why}>{wholeAmounts(whyNot(balance, minimum))}</Text>
          <Button
            label={t('عرض الأرباح', 'View earnings')}
            variant="ghost"
            fullWidth
            onPress={openEarnings}
          />
        </>
      )}
    </View>
  );
}

function whyNot({ available, clearing, hasAccount }: SellerBalance, minimum: number): string {
  const missing = minimumShortfallNote(available, clearing, minimum, isAr, money);
  if (missing) return missing;
  return hasAccount
    ? t(
        'السحب غير متاح الآن، والسبب في صفحة الأرباح.',
        'Withdrawal is not available right now; the Earnings page says why.',
      )
    : t('أضف حساب استلام لتتمكن من سحب أرباحك.', 'Add a payout account to withdraw your earnings.');
}

const makeStyles = (c: Palette) => ({
  card: {
    ...cardFace(c),
    gap: spacing[3],
    marginHorizontal: PAGE_SIDE,
    marginBottom: spacing[4],
    padding: spacing[4],
  },
  label: text.note(c),
  amount: { ...text.display(c), ...typeface.semiBold(28, 46) },
  why: text.body(c),
});

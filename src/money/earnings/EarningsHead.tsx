import { Text, View } from 'react-native';
import { isSellerAccount } from '@/core/session/activeMode';
import { isAr, t } from '@/core/words';
import { ChoiceRow } from '@/ui/ChoiceRow';
import { LoadError } from '@/ui/LoadError';
import { formatCount } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { Sections } from '@/ui/Sections';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { BalanceCards } from './BalanceCards';
import { BuyerPaymentsNote } from './BuyerPaymentsNote';
import { SellerBlocks } from './SellerBlocks';
import type { Earnings } from './useEarnings';

type EarningsHeadProps = {
  earnings: Earnings;
  /** Else only what is seen first. */
  isWhole: boolean;
};

/** What stands above the history: the person's sums, and what can be done with them. */
export function EarningsHead({ earnings, isWhole }: EarningsHeadProps) {
  const styles = useThemedStyles(makeStyles);
  const { side, mode, total } = earnings;
  const { value: balances, error } = earnings.balances;
  return (
    <Sections name="earnings" drawn={balances} style={styles.head}>
      {error !== null && <LoadError message={error} onRetry={earnings.retry} />}
      {side === 'buyer' && (
        <BuyerPaymentsNote
          canSell={isSellerAccount(earnings.user)}
          onSwitchToSelling={earnings.switchToSelling}
        />
      )}
      {balances && <BalanceCards mode={mode} balances={balances} total={total} />}
      {isWhole && <Below earnings={earnings} />}
    </Sections>
  );
}

function Below({ earnings }: { earnings: Earnings }) {
  const styles = useThemedStyles(makeStyles);
  const { side, total, history } = earnings;
  const { value: balances, error } = earnings.balances;
  return (
    <Sections name="earnings" drawn={balances}>
      {balances && side === 'seller' && <SellerBlocks earnings={earnings} balances={balances} />}
      <View style={styles.history}>
        <Text style={styles.title} role="heading" aria-level={2}>
          {t('سجل المعاملات', 'Transaction history')}
          {total !== null && ` (${isAr ? formatCount(total, true) : total})`}
        </Text>
        <ChoiceRow
          kind="checkbox"
          label={t('إظهار المحاولات غير المكتملة أو الفاشلة', 'Show incomplete or failed attempts')}
          chosen={earnings.includePending}
          onPress={earnings.togglePending}
        />
      </View>
      {history.error !== null && error === null && (
        <LoadError message={history.error} onRetry={earnings.retry} />
      )}
    </Sections>
  );
}

const makeStyles = (c: Palette) => ({
  head: { gap: spacing[4], paddingHorizontal: PAGE_SIDE, paddingVertical: spacing[4] },
  history: { gap: spacing[2], marginTop: spacing[2] },
  title: text.heading(c),
});

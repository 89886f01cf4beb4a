import { Text, View } from 'react-native';
import { useOpenScreen } from '@/core/openScreen';
import { isAr, t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { CARD_CLEARANCE_DAYS } from '@/ui/money';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { useMinimumPayout } from '../usePayoutRules';
import type { Balances } from './earningsReads';
import { RequestPayoutCard } from './RequestPayoutCard';
import type { Earnings } from './useEarnings';
import { WithdrawalGuide } from './WithdrawalGuide';
import { clearingNote, payoutNote } from './withdrawalGuideTexts';

type SellerBlocksProps = { earnings: Earnings; balances: Balances };

/** The ways from a seller's balance to their own account. */
export function SellerBlocks({ earnings, balances }: SellerBlocksProps) {
  const styles = useThemedStyles(makeStyles);
  const open = useOpenScreen();
  const minimum = useMinimumPayout();
  const clearanceDays = balances.card_clearance_days || CARD_CLEARANCE_DAYS;
  const openSetup = () => open({ kind: 'payout_setup' });
  return (
    <>
      <RequestPayoutCard
        earnings={earnings}
        balances={balances}
        minimum={minimum}
        onSetup={openSetup}
      />
      <WithdrawalGuide minimum={minimum}>
        {(balances.clearing_balance ?? 0) > 0 && (
          <Text style={styles.note}>{clearingNote(clearanceDays, isAr)}</Text>
        )}
        <Text style={styles.note}>{payoutNote(clearanceDays, isAr)}</Text>
      </WithdrawalGuide>
      <PressSurface
        accessibilityLabel={SETUP}
        accessibilityHint={SETUP_HINT}
        onPress={openSetup}
        style={styles.setup}
      >
        <View style={styles.setupTexts}>
          <Text style={styles.setupTitle}>{SETUP}</Text>
          <Text style={styles.note}>{SETUP_HINT}</Text>
        </View>
        <Icon name="chevron-forward" size={20} tone="subtle" />
      </PressSurface>
    </>
  );
}

const SETUP = t('إعداد استلام الأرباح', 'Payout setup');
const SETUP_HINT = t('الحساب الذي نحوّل إليه أرباحك', 'Where we send your earnings');

const makeStyles = (c: Palette) => ({
  note: text.note(c),
  setup: {
    ...cardFace(c),
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    paddingHorizontal: spacing[4],
    paddingVertical: spacing[3],
  },
  setupTexts: { flex: 1 },
  setupTitle: text.item(c),
});

import { View } from 'react-native';
import type { PaymentSummary } from '@/core/records/money';
import { isAr, t } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { feePercentText, formatCount, formatSignedIqd } from '@/ui/money';
import { OneLineText } from '@/ui/OneLineText';
import type { Palette } from '@/ui/palettes';
import { NEUTRAL_LABEL } from '@/ui/statusLabels';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { type KpiCard, selectKpiCards } from '@/ui/transactionTexts';

const percent = feePercentText(isAr);

const KPI_LABELS: Record<KpiCard['key'], string> = {
  available: t('متاح للسحب', 'Available to withdraw'),
  clearing: t('قيد التسوية (بطاقة)', 'On hold (card)'),
  pending_payout: t('قيد التحويل', 'Transfer in progress'),
  in_escrow: t('في الضمان', 'In escrow'),
  total_earned: t('إجمالي الأرباح', 'Total earned'),
  platform_fees: t(`عمولة المنصة (${percent})`, `Platform fee (${percent})`),
  total_spent: t('إجمالي الإنفاق', 'Total spent'),
  tx_count: t('المعاملات', 'Transactions'),
  refunded: t('المبالغ المستردة', 'Refunded'),
};

export function colorPair(c: Palette, tone: KpiCard['color']): { bg: string; fg: string } {
  return { bg: tone === 'neutral' ? c.neutral[100] : c[tone][50], fg: c[tone][700] };
}

type BalanceCardsProps = {
  mode: string;
  balances: PaymentSummary;
  /** Of the rows below; null while they are unknown. */
  total: number | null;
};

/** Where a person's money is, in a few sums. */
export function BalanceCards({ mode, balances, total }: BalanceCardsProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const shown = ({ isCount, value }: KpiCard) => {
    // What was called back can be more than what was left.
    if (!isCount) return formatSignedIqd(value < 0 ? '-' : '', Math.abs(value), isAr);
    return total === null ? NEUTRAL_LABEL : formatCount(total, isAr);
  };
  const cards = selectKpiCards(mode, balances);
  const room = { flexGrow: 1, flexBasis: CARD_WIDTH * fontScale() };
  return (
    <View style={styles.cards}>
      {cards.map((card) => {
        const { bg, fg } = colorPair(colors, card.color);
        return (
          <View key={card.key} style={[styles.card, room, { backgroundColor: bg }]}>
            <OneLineText style={styles.label} minScale={0.8} maxFontScale={1.4}>
              {KPI_LABELS[card.key]}
            </OneLineText>
            <OneLineText style={[styles.value, { color: fg }]} minScale={0.8} maxFontScale={1.4}>
              {shown(card)}
            </OneLineText>
          </View>
        );
      })}
      {cards.length % 2 === 1 && <View style={room} />}
    </View>
  );
}

/** Two to a row; one to a row where letters are too large for two. */
const CARD_WIDTH = 137;

const makeStyles = (c: Palette) => ({
  cards: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[3] },
  card: {
    paddingHorizontal: spacing[3],
    paddingVertical: spacing[3],
    borderRadius: radii.xl,
  },
  label: text.note(c),
  value: text.title(c),
});

import { Text, View } from 'react-native';
import { SITE_HOST } from '@/core/config';
import type { Receipt } from '@/core/records/money';
import { isAr, t, textEnd } from '@/core/words';
import { wholeAmounts } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { SelectableText } from '@/ui/SelectableText';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, radii, spacing } from '@/ui/tokens';
import { growing } from '@/ui/wrappingRow';
import {
  type ReceiptRow,
  receiptFootnote,
  receiptRows,
  receiptTitle,
  receiptTotals,
} from './receiptTexts';

/** Like a printed one. */
export function ReceiptCard({ receipt }: { receipt: Receipt }) {
  const styles = useThemedStyles(makeStyles);
  const totals = receiptTotals(receipt, isAr);
  const total = totals.at(-1);
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <View>
          <Text style={styles.brand}>{t('نوفيل', 'Nuvel')}</Text>
          <Text style={styles.small}>{SITE_HOST}</Text>
        </View>
        <Text style={styles.title} role="heading" aria-level={2}>
          {receiptTitle(receipt, isAr)}
        </Text>
      </View>
      {receiptRows(receipt, isAr).map((row) => (
        <Line key={row.key} row={row} style={styles.line} />
      ))}
      <View style={styles.totals}>
        {totals.slice(0, -1).map((row) => (
          <Line key={row.key} row={row} />
        ))}
        {total && (
          <View style={[styles.row, styles.total]}>
            <Text style={styles.totalText}>{total.label}</Text>
            <SelectableText style={[styles.totalText, styles.totalAmount]}>
              {wholeAmounts(total.value)}
            </SelectableText>
          </View>
        )}
      </View>
      <Text style={styles.small}>{receiptFootnote(receipt, isAr)}</Text>
    </View>
  );
}

function Line({ row, style }: { row: ReceiptRow; style?: object }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={[styles.row, style]}>
      <Text style={styles.label}>{wholeAmounts(row.label)}</Text>
      <SelectableText style={styles.value}>
        {row.key === 'for' ? withPlainReference(row.value) : wholeAmounts(row.value)}
      </SelectableText>
    </View>
  );
}

/**
 * The reference of what was paid for is copied, too: a line of its own keeps it whole and in its
 * direction, where within a line it needs marks that nobody sees but every search box minds.
 */
const withPlainReference = (words: string) =>
  words.replace(/ \(\u2068([^\u2069]+)\u2069\)/, '\n($1)');

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), padding: spacing[4] },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    columnGap: spacing[4],
    paddingBottom: spacing[3],
  },
  brand: { ...text.title(c), color: c.brand[600] },
  title: { ...text.heading(c), maxWidth: '100%' },
  // A value that has no room beside its label stands below it, whole.
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    columnGap: spacing[4],
    paddingVertical: spacing[2],
  },
  line: { borderBottomWidth: 1, borderBottomColor: c.neutral[200] },
  label: { ...text.note(c), maxWidth: '100%' },
  value: { ...text.body(c), ...growing, color: c.neutral[900], textAlign: textEnd },
  totals: {
    marginVertical: spacing[4],
    paddingHorizontal: spacing[3],
    paddingVertical: spacing[1],
    borderRadius: radii.lg,
    backgroundColor: c.neutral[100],
  },
  total: { marginTop: spacing[1], borderTopWidth: 1, borderTopColor: c.neutral[300] },
  totalText: { ...text.heading(c), maxWidth: '100%' },
  totalAmount: { flexGrow: 1, textAlign: textEnd },
  small: text.caption(c),
});

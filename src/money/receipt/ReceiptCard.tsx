import { Text, View } from 'react-native';
import { SITE_HOST } from '@/core/config';
import type { Receipt } from '@/core/records/money';
import { isAr, t, textEnd, unbroken } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, radii, spacing } from '@/ui/tokens';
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
            <Text style={[styles.totalText, styles.end]} selectable>
              {total.value}
            </Text>
          </View>
        )}
      </View>
      <Text style={styles.small}>{receiptFootnote(receipt, isAr)}</Text>
    </View>
  );
}

/** Numbers that people copy or read out: they take a line of their own before they break at a hyphen. */
const REFERENCES = new Set(['number', 'refund_of', 'gateway']);

function Line({ row, style }: { row: ReceiptRow; style?: object }) {
  const styles = useThemedStyles(makeStyles);
  const isReference = REFERENCES.has(row.key);
  return (
    <View style={[styles.row, isReference && styles.wrapping, style]}>
      <Text style={styles.label}>{row.label}</Text>
      <Text style={[styles.value, isReference ? styles.reference : styles.end]} selectable>
        {row.key === 'for' ? unbroken(row.value) : row.value}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), padding: spacing[4] },
  head: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: spacing[4],
    paddingBottom: spacing[3],
  },
  brand: { ...text.title(c), color: c.brand[600] },
  title: { ...text.heading(c), flexShrink: 1 },
  row: { flexDirection: 'row', gap: spacing[4], paddingVertical: spacing[2] },
  line: { borderBottomWidth: 1, borderBottomColor: c.neutral[200] },
  // An amount beside a long label stays whole.
  label: { ...text.note(c), flexShrink: 1, maxWidth: '55%' },
  value: { ...text.body(c), color: c.neutral[900] },
  end: { flex: 1, textAlign: textEnd },
  wrapping: { flexWrap: 'wrap', rowGap: 0 },
  reference: { flexGrow: 1, flexShrink: 1, textAlign: textEnd },
  totals: {
    marginVertical: spacing[4],
    paddingHorizontal: spacing[3],
    paddingVertical: spacing[1],
    borderRadius: radii.lg,
    backgroundColor: c.neutral[100],
  },
  total: { marginTop: spacing[1], borderTopWidth: 1, borderTopColor: c.neutral[300] },
  totalText: text.heading(c),
  small: text.caption(c),
});

import { memo } from 'react';
import { Text, View } from 'react-native';
import type { Transaction } from '@/core/records/money';
import { isAr, spokenList, t } from '@/core/words';
import { FactsRow } from '@/ui/FactsRow';
import { LineWithTitle } from '@/ui/LineWithTitle';
import { formatSignedIqd } from '@/ui/money';
import { OneLineText } from '@/ui/OneLineText';
import { Pill } from '@/ui/Pill';
import type { Palette } from '@/ui/palettes';
import { transactionStatusLabel } from '@/ui/statusLabels';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import {
  titledDescription,
  transactionDescription,
  transactionTypeLabel,
  txDisplaySign,
  txMethodLabel,
} from '@/ui/transactionTexts';
import { growingFrom } from '@/ui/wrappingRow';
import { formatTxDate, statusTone, transferLine } from './transactionRowTexts';

type TransactionRowProps = { row: Transaction; onReceipt: (id: string) => void };

/** One movement of money; unchanged ones are not drawn again. */
export const TransactionRow = memo(function TransactionRow({
  row,
  onReceipt,
}: TransactionRowProps) {
  const styles = useThemedStyles(makeStyles);
  const { transaction_type: type, status } = row;
  const sign = txDisplaySign(row);
  const description = transactionDescription(row.description, isAr);
  const transfer = transferLine(row);
  const kind =
    row.direction === 'held'
      ? t('موّل المشتري الضمان', 'Buyer funded escrow')
      : transactionTypeLabel(type, status, isAr, row.description);
  const amount = formatSignedIqd(sign, row.amount, isAr);
  const noCharge = status === 'failed' && t('لم يتم الخصم', 'No charge');
  const facts = [formatTxDate(row.created_at), txMethodLabel(row, isAr)];
  const statusLabel = transactionStatusLabel(status, isAr);
  return (
    <View
      style={styles.row}
      accessible
      accessibilityLabel={spokenList([
        kind,
        amount,
        description,
        noCharge,
        transfer,
        ...facts,
        statusLabel,
      ])}
    >
      <View style={[styles.line, styles.head]}>
        <Text style={[styles.type, growingFrom(TYPE_WIDTH)]}>{kind}</Text>
        <OneLineText
          style={[styles.amount, sign === '+' && styles.came, sign === '' && styles.held]}
          minScale={0.8}
          maxFontScale={1.3}
        >
          {amount}
        </OneLineText>
      </View>
      {description && (
        <LineWithTitle
          words={description}
          title={titledDescription(description)?.[1]}
          style={styles.description}
        />
      )}
      {noCharge && <Text style={styles.noCharge}>{noCharge}</Text>}
      {transfer !== '' && <Text style={styles.description}>{transfer}</Text>}
      <View style={[styles.line, styles.foot]}>
        <View style={styles.meta}>
          <FactsRow facts={facts} style={styles.fact} />
          {row.receipt_number && (
            <TextLink
              accessibilityHint={description ?? undefined}
              style={styles.receipt}
              onPress={() => onReceipt(row.id)}
            >
              {t('الإيصال', 'Receipt')}
            </TextLink>
          )}
        </View>
        <Pill label={statusLabel} tone={statusTone(status)} />
      </View>
    </View>
  );
});

/** With less room its words break in the middle: the amount goes below. */
const TYPE_WIDTH = 110;

const makeStyles = (c: Palette) => ({
  row: {
    paddingHorizontal: PAGE_SIDE,
    paddingVertical: spacing[3],
    backgroundColor: c.neutral[0],
    borderBottomWidth: 1,
    borderBottomColor: c.neutral[200],
  },
  line: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    gap: spacing[3],
  },
  head: { flexWrap: 'wrap', columnGap: spacing[3], rowGap: 0 },
  // The pill is higher than its line.
  foot: { alignItems: 'center', marginTop: spacing[1] },
  type: text.item(c),
  description: text.note(c),
  noCharge: { ...text.note(c), color: c.danger[700] },
  meta: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing[3],
  },
  fact: text.caption(c),
  receipt: { textDecorationLine: 'underline' },
  amount: { ...text.heading(c), flexShrink: 0, maxWidth: '50%', color: c.neutral[800] },
  came: { color: c.success[700] },
  held: { color: c.brand[700] },
});

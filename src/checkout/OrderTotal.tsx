import { Text, View } from 'react-native';
import { SITE_ORIGIN } from '@/core/config';
import { openUrl } from '@/core/openUrl';
import { formatCount, isAr, t } from '@/core/words';
import { formatIqd } from '@/ui/money';
import { InlineLink } from '@/ui/Press';
import { daysText } from '@/ui/packageTexts';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import type { OrderQuote } from './orderQuote';

const HELP_PAGE = '/help/buyers/when-something-goes-wrong';

/** What is paid, and by when the work comes. */
export function OrderTotal({ quote }: { quote: OrderQuote }) {
  const styles = useThemedStyles(makeStyles);
  const { chosen, addons, addonsPrice, total, days } = quote;
  return (
    <View style={styles.card}>
      <Line label={t('السعر الأساسي', 'Base price')} amount={formatIqd(chosen?.price ?? 0, isAr)} />
      {addonsPrice > 0 && (
        <Line
          label={t(`إضافات (${formatCount(addons.length)})`, `Add-ons (${addons.length})`)}
          amount={`+ ${formatIqd(addonsPrice, isAr)}`}
        />
      )}
      <View style={styles.sum}>
        <Text style={styles.total}>{t('الإجمالي', 'Total')}</Text>
        <Text style={styles.total}>{formatIqd(total, isAr)}</Text>
      </View>
      <Text style={styles.days}>{t('التسليم خلال ', 'Delivery in ') + daysText(days)}</Text>
      <Text style={styles.note}>
        <InlineLink onPress={() => openUrl(SITE_ORIGIN + t('', '/en') + HELP_PAGE)}>
          {t(
            'إن لم يُسلَّم الطلب بعد يوم من الموعد يمكنك إلغاؤه واسترداد مبلغك.',
            "If the order isn't delivered a day after its due date, you can cancel it and get your money back.",
          )}
        </InlineLink>
      </Text>
    </View>
  );
}

function Line({ label, amount }: { label: string; amount: string }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.line}>
      <Text style={styles.label}>{label}</Text>
      <Text style={styles.label}>{amount}</Text>
    </View>
  );
}

const row = { flexDirection: 'row', justifyContent: 'space-between', gap: spacing[3] } as const;

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), gap: spacing[2], padding: spacing[4] },
  line: row,
  label: text.body(c),
  sum: { ...row, paddingTop: spacing[2], borderTopWidth: 1, borderTopColor: c.neutral[200] },
  total: text.title(c),
  days: text.label(c),
  note: text.note(c),
});

import { Text, View } from 'react-native';
import type { CustomOffer } from '@/core/records/messages';
import { isAr, t } from '@/core/words';
import { formatIqd } from '@/ui/money';
import { daysText } from '@/ui/packageTexts';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';

/** What an offer costs, and how long the work takes. */
export function OfferFacts({ offer }: { offer: CustomOffer }) {
  const styles = useThemedStyles(makeStyles);
  const days = daysText(offer.delivery_days);
  return (
    <View style={styles.facts}>
      <Fact label={t('السعر', 'Price')} value={formatIqd(offer.price_iqd, isAr)} />
      {days !== '' && <Fact label={t('التسليم', 'Delivery')} value={days} />}
    </View>
  );
}

function Fact({ label, value }: { label: string; value: string }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.fact}>
      <Text style={styles.label}>{label}</Text>
      <Text style={styles.value}>{value}</Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  facts: { flexDirection: 'row', gap: spacing[3] },
  // The price has the room that it needs, so that it stays on one line.
  fact: { flexGrow: 1, flexShrink: 1 },
  label: text.caption(c),
  value: text.heading(c),
});

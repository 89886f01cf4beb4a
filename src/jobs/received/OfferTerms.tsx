import { Text } from 'react-native';
import type { Proposal } from '@/core/records/projects';
import { bidiIsolate, isAr, META_SEP } from '@/core/words';
import { formatIqd } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';

/** How much, and how long it takes in the seller's own words. */
export function OfferTerms({
  offer: { bid_amount, estimated_duration },
}: {
  offer: Pick<Proposal, 'bid_amount' | 'estimated_duration'>;
}) {
  const styles = useThemedStyles(makeStyles);
  return (
    <Text style={styles.duration} numberOfLines={2}>
      <Text style={styles.bid}>{formatIqd(bid_amount, isAr)}</Text>
      {estimated_duration ? META_SEP + bidiIsolate(estimated_duration) : ''}
    </Text>
  );
}

const makeStyles = (c: Palette) => ({
  // A line is as high as its last words say, on a phone.
  duration: { ...text.note(c), lineHeight: text.heading(c).lineHeight },
  bid: { ...text.heading(c), color: c.brand[700] },
});

import type { Proposal } from '@/core/records/projects';
import { bidiIsolate, isAr } from '@/core/words';
import { FactsRow } from '@/ui/FactsRow';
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
    <FactsRow
      facts={[formatIqd(bid_amount, isAr), estimated_duration && bidiIsolate(estimated_duration)]}
      style={styles.duration}
      firstStyle={styles.bid}
    />
  );
}

const makeStyles = (c: Palette) => ({
  duration: text.note(c),
  bid: { ...text.heading(c), color: c.brand[700] },
});

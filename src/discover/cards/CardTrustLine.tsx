import { Text, View } from 'react-native';
import type { ServiceCard } from '@/core/records/services';
import { useNow } from '@/core/useNow';
import { formatCount, formatRating, t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { OneLineText } from '@/ui/OneLineText';
import { Pill } from '@/ui/Pill';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { fonts, spacing } from '@/ui/tokens';
import { hasRating, signalOf } from './cardTexts';

/** Why a service can be trusted: its rating, else what speaks for its seller, else "New". */
export function CardTrustLine({ service }: { service: ServiceCard }) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const now = useNow();
  if (hasRating(service)) {
    return (
      <View style={styles.rating}>
        <Icon name="star" size={14} color={colors.warning[500]} filled />
        <Text style={styles.ratingText} numberOfLines={1}>
          {formatRating(service.avg_rating)}
          <Text style={styles.reviews} maxFontSizeMultiplier={1.3}>
            {` (${formatCount(service.reviews_count)})`}
          </Text>
        </Text>
      </View>
    );
  }
  const signal = signalOf(service, now);
  if (signal) {
    return (
      <OneLineText
        style={signal.tone === 'positive' ? styles.positive : styles.neutral}
        minScale={0.7}
        maxFontScale={1.3}
      >
        {signal.text}
      </OneLineText>
    );
  }
  return <NewTag />;
}

/** For whom or what nobody has rated yet. */
export function NewTag() {
  return <Pill tone="brand" label={t('جديد', 'New')} />;
}

const makeStyles = (c: Palette) => ({
  rating: { flexDirection: 'row', alignItems: 'center', gap: spacing[1] },
  ratingText: { ...text.caption(c), color: c.neutral[800] },
  reviews: { fontFamily: fonts.arabicMobileRegular, fontSize: 12, color: c.neutral[500] },
  // Before the price beside it gets any smaller.
  positive: { ...text.caption(c), flexShrink: 100, color: c.success[700] },
  neutral: { ...text.caption(c), flexShrink: 100 },
});

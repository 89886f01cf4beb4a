import { Text, View } from 'react-native';
import type { ServiceCard } from '@/core/records/services';
import { useNow } from '@/core/useNow';
import { formatCount, formatRating, isAr, t, textStart } from '@/core/words';
import { Icon } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { useColors, useThemedStyles } from '@/ui/theme';
import { fonts, radii, spacing, typeface } from '@/ui/tokens';
import { hasRating, sellerSignal } from './cardTexts';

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
  const seller = service.freelancer;
  const signal = sellerSignal({
    replyHours: seller?.avg_response_time_hours,
    portfolioCount: seller?.portfolio_count,
    lastActiveAt: seller?.last_active_at,
    ar: isAr,
    now,
  });
  if (signal) {
    return (
      <Text style={signal.tone === 'positive' ? styles.positive : styles.neutral} numberOfLines={1}>
        {signal.text}
      </Text>
    );
  }
  return <NewTag />;
}

/** For whom or what nobody has rated yet. */
export function NewTag() {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.newTag}>
      <Text style={styles.newText}>{t('جديد', 'New')}</Text>
    </View>
  );
}

const signalText = { flexShrink: 1, ...typeface.regular(11), textAlign: textStart };

const makeStyles = (c: Palette) => ({
  rating: { flexDirection: 'row', alignItems: 'center', gap: spacing[1], flexShrink: 1 },
  ratingText: {
    flexShrink: 1,
    ...typeface.semiBold(12, 18),
    color: c.neutral[800],
    textAlign: textStart,
  },
  reviews: { fontFamily: fonts.arabicMobileRegular, fontSize: 12, color: c.neutral[500] },
  positive: { ...signalText, color: c.success[700] },
  neutral: { ...signalText, color: c.neutral[500] },
  newTag: {
    alignSelf: 'flex-start',
    paddingHorizontal: spacing[2],
    borderRadius: radii.full,
    backgroundColor: c.brand[50],
  },
  newText: { ...typeface.medium(11, 17), color: c.brand[700] },
});

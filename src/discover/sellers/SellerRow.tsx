import { Pressable, Text, View } from 'react-native';
import type { FreelancerProfile } from '@/core/records/account';
import { useNow } from '@/core/useNow';
import { formatCount, formatRating, isAr, META_SEP, t, textStart } from '@/core/words';
import { IconButton } from '@/ui/IconButton';
import { IconText } from '@/ui/IconText';
import type { Palette } from '@/ui/palettes';
import { PersonAvatar } from '@/ui/people/PersonAvatar';
import { PRESSED_FX } from '@/ui/pressStyles';
import { useColors, useThemedStyles } from '@/ui/theme';
import { cardFace, fonts, radii, spacing, typeface } from '@/ui/tokens';
import { offerLine, sellerSignal } from '../cards/cardTexts';

const AVATAR = 52;

export function sellerRowName(seller: FreelancerProfile): string {
  const full = `${seller.first_name ?? ''} ${seller.last_name ?? ''}`.trim();
  return seller.display_name || full || seller.username;
}

/** Lets the line break between its parts only: a price that is cut off says something else. */
const unbrokenParts = (offer: string) =>
  offer
    .split(META_SEP)
    .map((part) => part.replaceAll(' ', '\u00A0'))
    .join(META_SEP);

type SellerRowProps = {
  seller: FreelancerProfile;
  online: boolean;
  onOpen: (seller: FreelancerProfile) => void;
  /** Nobody writes to themselves. */
  onMessage?: (seller: FreelancerProfile) => void;
};

export function SellerRow({ seller, online, onOpen, onMessage }: SellerRowProps) {
  const styles = useThemedStyles(makeStyles);
  const name = sellerRowName(seller);
  const offer = offerLine(seller, isAr);
  return (
    <View style={styles.row}>
      <Pressable
        role="button"
        accessibilityLabel={online ? t(`${name}، متصل الآن`, `${name}, Online now`) : name}
        onPress={() => onOpen(seller)}
        style={({ pressed }) => [styles.person, pressed && PRESSED_FX]}
      >
        <PersonAvatar path={seller.avatar_url} name={name} diameter={AVATAR} online={online} />
        <View style={styles.texts}>
          <Text style={styles.name} numberOfLines={1}>
            {name}
          </Text>
          {seller.title ? (
            <Text style={styles.title} numberOfLines={1}>
              {seller.title}
            </Text>
          ) : null}
          {offer && (
            <Text style={styles.offer} numberOfLines={2}>
              {unbrokenParts(offer)}
            </Text>
          )}
          <View style={styles.meta}>
            <Standing seller={seller} />
            {seller.seller_level === 'top_rated' && (
              <IconText icon="star" filled iconSize={12} style={[styles.metaText, styles.top]}>
                {t('الأفضل تقييماً', 'Top rated')}
              </IconText>
            )}
          </View>
        </View>
      </Pressable>
      {onMessage && (
        <IconButton
          icon="message"
          label={t('مراسلة', 'Message')}
          size={20}
          tone="brand"
          onPress={() => onMessage(seller)}
          style={styles.message}
        />
      )}
    </View>
  );
}

/** What speaks for a seller: the reviews, or something else while there are none. */
function Standing({ seller }: { seller: FreelancerProfile }) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const now = useNow();
  if (seller.total_reviews > 0) {
    const rating = `${formatRating(seller.avg_rating)} (${formatCount(seller.total_reviews)})`;
    return (
      <IconText
        icon="star"
        filled
        iconSize={13}
        iconColor={colors.warning[500]}
        style={[styles.metaText, styles.rating]}
      >
        {rating}
      </IconText>
    );
  }
  const signal = sellerSignal({
    replyHours: seller.avg_response_time_hours,
    portfolioCount: null,
    lastActiveAt: seller.last_seen_at,
    ar: isAr,
    now,
  });
  return (
    <Text style={[styles.metaText, signal?.tone === 'positive' && styles.positive]}>
      {signal?.text ?? t('لا تقييمات بعد', 'No reviews yet')}
    </Text>
  );
}

const makeStyles = (c: Palette) => ({
  row: {
    ...cardFace(c),
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[2],
    paddingHorizontal: spacing[3],
  },
  person: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    paddingVertical: spacing[3],
  },
  texts: { flex: 1, gap: 1 },
  name: { ...typeface.semiBold(15), color: c.neutral[900], textAlign: textStart },
  title: { ...typeface.regular(13), color: c.neutral[700], textAlign: textStart },
  offer: { ...typeface.regular(12), color: c.neutral[600], textAlign: textStart },
  meta: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing[3] },
  metaText: { ...typeface.regular(12), color: c.neutral[600] },
  rating: { fontFamily: fonts.arabicMobileMedium, color: c.neutral[800] },
  positive: { color: c.success[700] },
  top: { fontFamily: fonts.arabicMobileMedium, color: c.warning[700] },
  message: { backgroundColor: c.brand[50], borderRadius: radii.full },
});

import { Text, View } from 'react-native';
import type { FreelancerProfile } from '@/core/records/account';
import { useNow } from '@/core/useNow';
import {
  formatCount,
  formatRating,
  isAr,
  META_SEP,
  spokenList,
  spokenRating,
  t,
} from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { FactsRow } from '@/ui/FactsRow';
import { IconButton } from '@/ui/IconButton';
import { IconText } from '@/ui/IconText';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { PersonAvatar } from '@/ui/people/PersonAvatar';
import { SkeletonList } from '@/ui/Skeleton';
import { StarText } from '@/ui/StarText';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, fonts, radii, spacing } from '@/ui/tokens';
import { growingFrom } from '@/ui/wrappingRow';
import { offerLine, sellerSignal } from '../cards/cardTexts';

const AVATAR = 52;
/** A row's name, title, offer and rating; the offer often needs two lines. */
const ROW_LINES = 27 + 22 + 2 * 20 + 20;
const ROW_PADDING = 29;
/** With less room prices break in the middle: the button goes below. */
const PERSON_WIDTH = 150;
const TOP_RATED = t('الأفضل تقييماً', 'Top rated');

export function sellerRowName(seller: FreelancerProfile): string {
  const full = `${seller.first_name ?? ''} ${seller.last_name ?? ''}`.trim();
  return seller.display_name || full || seller.username;
}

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
  const standing = standingOf(seller, useNow());
  const rated = seller.total_reviews > 0;
  const topRated = seller.seller_level === 'top_rated';
  return (
    <View style={styles.row}>
      <PressLink
        accessibilityLabel={online ? t(`${name}، متصل الآن`, `${name}, Online now`) : name}
        accessibilityHint={spokenList([
          seller.title,
          offer,
          rated ? spokenRating(standing.words) : standing.words,
          topRated && TOP_RATED,
        ])}
        onPress={() => onOpen(seller)}
        style={[styles.person, growingFrom(PERSON_WIDTH)]}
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
          {offer && <FactsRow facts={offer.split(META_SEP)} style={styles.offer} />}
          <View style={styles.meta}>
            <Standing rated={rated} {...standing} />
            {topRated && (
              <IconText icon="star" filled iconSize={12} style={[styles.metaText, styles.top]}>
                {TOP_RATED}
              </IconText>
            )}
          </View>
        </View>
      </PressLink>
      {onMessage && (
        <IconButton
          icon="message"
          label={t('مراسلة', 'Message')}
          about={name}
          size={20}
          tone="brand"
          onPress={() => onMessage(seller)}
          style={styles.message}
        />
      )}
    </View>
  );
}

/** The rows of a list that is loading. */
export function SellerRowPlaceholders() {
  const styles = useThemedStyles(makeStyles);
  const height = ROW_PADDING + ROW_LINES * fontScale();
  return (
    <SkeletonList variant="row" count={7} frame={[styles.row, styles.ghost]} height={height} />
  );
}

/** What speaks for a seller: the reviews, or something else while there are none. */
function Standing({ rated, words, positive }: StandingOf & { rated: boolean }) {
  const styles = useThemedStyles(makeStyles);
  if (rated) {
    return (
      <StarText size={13} style={[styles.metaText, styles.rating]}>
        {words}
      </StarText>
    );
  }
  return <Text style={[styles.metaText, positive && styles.positive]}>{words}</Text>;
}

type StandingOf = { words: string; positive: boolean };

function standingOf(seller: FreelancerProfile, now: number): StandingOf {
  if (seller.total_reviews > 0) {
    const rating = `${formatRating(seller.avg_rating)} (${formatCount(seller.total_reviews)})`;
    return { words: rating, positive: false };
  }
  const signal = sellerSignal({
    replyHours: seller.avg_response_time_hours,
    portfolioCount: null,
    lastActiveAt: seller.last_seen_at,
    ar: isAr,
    now,
  });
  return {
    words: signal?.text ?? t('لا تقييمات بعد', 'No reviews yet'),
    positive: signal?.tone === 'positive',
  };
}

const makeStyles = (c: Palette) => ({
  row: {
    ...cardFace(c),
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing[2],
    paddingHorizontal: spacing[3],
  },
  ghost: { marginBottom: spacing[2] },
  person: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    paddingVertical: spacing[3],
  },
  texts: { flex: 1, gap: 1 },
  name: text.item(c),
  title: text.note(c),
  offer: text.caption(c),
  meta: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing[3] },
  metaText: text.caption(c),
  rating: { fontFamily: fonts.arabicMobileMedium, color: c.neutral[800] },
  positive: { color: c.success[700] },
  top: { fontFamily: fonts.arabicMobileMedium, color: c.warning[700] },
  message: {
    marginStart: 'auto',
    marginVertical: spacing[2],
    backgroundColor: c.brand[50],
    borderRadius: radii.full,
  },
});

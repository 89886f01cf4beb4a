/*
 * Draws one service of the browse list, and the placeholders shown before the list arrives. Each
 * card has a fixed height from the size it is given, so its content can be filled in later without
 * moving its neighbours. The outer component decides when to fill the frame; the inner one lays
 * out the cover, texts, seller, price and favourite button. Real cards and placeholders share one
 * frame style so that they match.
 */
import { useDeferredValue } from 'react';
import { Text, View } from 'react-native';
import type { ServiceCard } from '@/core/records/services';
import { useNow } from '@/core/useNow';
import { contentAlign, isAr, t, textEnd } from '@/core/words';
import { formatIqd } from '@/ui/money';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { SkeletonList } from '@/ui/Skeleton';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, fonts, spacing } from '@/ui/tokens';
import { CardSellerRow } from '../cards/CardSellerRow';
import { CardTrustLine } from '../cards/CardTrustLine';
import { serviceCardHint, spokenServiceCard } from '../cards/cardTexts';
import { ServiceCardCover } from '../cards/ServiceCardCover';
import { FavoriteButton } from '../favorites/FavoriteButton';
import { type BrowseCardSize, CARD_GAP, CARD_PADDING } from './browseCardSize';

type BrowseCardProps = {
  service: ServiceCard;
  sellerOnline: boolean;
  size: BrowseCardSize;
  onOpen: (service: ServiceCard) => void;
};

/**
 * A service in the browse list. A card that scrolling brings near is an empty frame at first: what
 * is in it is made bit by bit between the frames of the movement, long before it comes into view.
 */
export function BrowseCard({ atOnce, ...card }: BrowseCardProps & { atOnce: boolean }) {
  const styles = useThemedStyles(makeStyles);
  // With atOnce true the first render is already filled. With false the first render returns false
  // and draws the bare frame, then React renders again with true at low priority, which more
  // urgent work can interrupt. atOnce counts only at mount; changing it later doesn't empty a
  // card.
  const filled = useDeferredValue(true, atOnce);
  // The height and the gap sit on this wrapper, outside the switch, so the card takes the same
  // room empty or filled.
  return (
    <View style={{ height: card.size.height, marginBottom: CARD_GAP }}>
      {filled ? <CardContent {...card} /> : <View style={styles.card} />}
    </View>
  );
}

/** The list while it loads: frames of the very size that the cards will have. */
export function BrowseCardPlaceholders({ height }: Pick<BrowseCardSize, 'height'>) {
  const styles = useThemedStyles(makeStyles);
  return <SkeletonList variant="service" count={3} frame={styles.ghost} height={height} />;
}

/**
 * Kept as a separate component so that its hooks and its whole subtree don't run until the frame
 * is to be filled.
 */
function CardContent({ service, sellerOnline, size, onOpen }: BrowseCardProps) {
  const styles = useThemedStyles(makeStyles);
  const now = useNow();
  // The favourite button is a sibling of the pressable card, not a child, so it has its own press
  // and its own place for screen readers. It comes after the card and therefore lies on top of the
  // cover. The price is tested against null, so a price of 0 is still shown and only a missing one
  // is left out.
  return (
    <>
      <PressSurface
        accessibilityLabel={spokenServiceCard(service, sellerOnline)}
        accessibilityHint={serviceCardHint(service, now)}
        onPress={() => onOpen(service)}
        style={styles.card}
      >
        <ServiceCardCover
          service={service}
          width={size.width}
          aspectRatio={size.coverShape}
          glyphSize={40}
          style={styles.cover}
        />
        <View style={[styles.texts, { height: size.texts }]}>
          <Text
            style={[styles.title, { textAlign: contentAlign(service.title) }]}
            numberOfLines={2}
          >
            {service.title}
          </Text>
          <CardSellerRow seller={service.freelancer} online={sellerOnline} />
          <View style={styles.footer}>
            <CardTrustLine service={service} />
            {service.min_price != null && (
              <Text
                style={styles.price}
                numberOfLines={1}
                adjustsFontSizeToFit
                maxFontSizeMultiplier={1.5}
              >
                <Text style={styles.from}>{t('من ', 'From ')}</Text>
                {formatIqd(service.min_price, isAr)}
              </Text>
            )}
          </View>
        </View>
      </PressSurface>
      <View style={styles.heart}>
        <FavoriteButton
          targetType="service"
          targetId={service.id}
          ownerUserId={service.freelancer?.id}
          name={service.title}
        />
      </View>
    </>
  );
}

/**
 * Shared by the card and its placeholder; a change here keeps the two alike. The hidden overflow
 * clips the cover to the frame.
 */
const frame = (c: Palette) => ({
  ...cardFace(c),
  overflow: 'hidden',
});

/**
 * The texts get a fixed height from the size and the cover flexes into what remains, which is why
 * its aspectRatio is unset here: a ratio would compete with the flex. The placeholder carries the
 * gap itself because it has no wrapper to do so.
 */
const makeStyles = (c: Palette) => ({
  card: { ...frame(c), flex: 1 },
  ghost: { ...frame(c), marginBottom: CARD_GAP },
  cover: { flex: 1, aspectRatio: undefined },
  texts: { padding: CARD_PADDING, justifyContent: 'space-between' },
  title: text.item(c),
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing[3],
  },
  price: { ...text.heading(c), flexGrow: 1, flexShrink: 1, textAlign: textEnd },
  from: { fontFamily: fonts.arabicMobileRegular, fontSize: 12, color: c.neutral[500] },
  heart: { position: 'absolute', top: spacing[2], right: spacing[2] },
});

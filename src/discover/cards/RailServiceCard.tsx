import { useState } from 'react';
import { Text, View } from 'react-native';
import type { ServiceCard } from '@/core/records/services';
import { useNow } from '@/core/useNow';
import { contentAlign, isAr, t } from '@/core/words';
import { usePageSize } from '@/device/pageSize';
import { textBoxHeight } from '@/ui/linesHeight';
import { formatIqd } from '@/ui/money';
import { OneLineText } from '@/ui/OneLineText';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, PAGE_SIDE, radii, spacing, typeface } from '@/ui/tokens';
import { CardSellerRow } from './CardSellerRow';
import { CardTrustLine } from './CardTrustLine';
import { serviceCardHint, spokenServiceCard } from './cardTexts';
import { ServiceCardCover } from './ServiceCardCover';

/** In points. */
export const RAIL_CARD_WIDTH = 172;
const PAGE_MARGIN = PAGE_SIDE;
const PLACEHOLDERS = 3;

type RailServiceCardProps = {
  service: ServiceCard;
  onPress: () => void;
  hideSeller?: boolean;
  /** What the caller knows of the seller's presence; the card's own record decides without it. */
  online?: boolean;
  fullWidth?: boolean;
};

/** The compact service card of the sideways rails. */
export function RailServiceCard({
  service,
  onPress,
  hideSeller = false,
  online,
  fullWidth = false,
}: RailServiceCardProps) {
  const styles = useThemedStyles(makeStyles);
  const now = useNow();
  const { width: windowWidth } = usePageSize();
  const [measuredWidth, setMeasuredWidth] = useState(0);
  const sellerOnline = online ?? service.freelancer?.is_online === true;
  const fullCardWidth = measuredWidth || Math.round(windowWidth - 2 * PAGE_MARGIN);
  return (
    <PressSurface
      accessibilityLabel={spokenServiceCard(service, sellerOnline)}
      accessibilityHint={serviceCardHint(service, now)}
      onPress={onPress}
      onLayout={
        fullWidth
          ? (event) => setMeasuredWidth(Math.round(event.nativeEvent.layout.width))
          : undefined
      }
      style={[styles.card, fullWidth ? styles.fullCard : styles.railCard]}
    >
      <ServiceCardCover
        service={service}
        width={fullWidth ? fullCardWidth : RAIL_CARD_WIDTH}
        aspectRatio={fullWidth ? 16 / 9 : 4 / 3}
      />
      <View style={styles.body}>
        <Text
          style={[
            styles.title,
            { textAlign: contentAlign(service.title), minHeight: textBoxHeight(styles.title, 2) },
          ]}
          numberOfLines={2}
          ellipsizeMode="tail"
        >
          {service.title}
        </Text>
        {!hideSeller && <CardSellerRow seller={service.freelancer} online={sellerOnline} />}
        <View style={styles.footer}>
          <CardTrustLine service={service} />
        </View>
        {service.min_price != null && (
          <OneLineText style={styles.price} minScale={0.7} maxFontScale={1.5}>
            {t(
              `من ${formatIqd(service.min_price, isAr)}`,
              `From ${formatIqd(service.min_price, isAr)}`,
            )}
          </OneLineText>
        )}
      </View>
    </PressSurface>
  );
}

/** A card of the same height while the rail loads. */
export function RailServiceCardPlaceholder() {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={[styles.card, styles.railCard]}>
      <View style={styles.ghostCover} />
      <View style={styles.body}>
        <View>
          <Text style={[styles.ghostTitle, styles.ghost, { width: '90%' }]}>{GHOST_TEXT}</Text>
          <Text style={[styles.ghostTitle, styles.ghost, { width: '55%' }]}>{GHOST_TEXT}</Text>
        </View>
        <View style={styles.ghostSeller}>
          <View style={styles.ghostAvatar} />
          <Text style={[styles.ghostLine, styles.ghost, { width: '55%' }]}>{GHOST_TEXT}</Text>
        </View>
        <View style={styles.footer}>
          <Text style={[styles.ghostLine, styles.ghost, { width: '35%' }]}>{GHOST_TEXT}</Text>
        </View>
        <Text style={[styles.price, styles.ghost, { width: '55%' }]}>{GHOST_TEXT}</Text>
      </View>
    </View>
  );
}

// The space gives a grey line the height of the text that it stands for.
const GHOST_TEXT = '\u00A0';

export function RailPlaceholderRow() {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.placeholderRow} aria-hidden importantForAccessibility="no-hide-descendants">
      {Array.from({ length: PLACEHOLDERS }, (_, index) => (
        <RailServiceCardPlaceholder key={index} />
      ))}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), overflow: 'hidden' },
  railCard: { width: RAIL_CARD_WIDTH },
  fullCard: { width: '100%' },
  body: { gap: 6, padding: spacing[3] },
  title: { ...typeface.medium(13, 23), color: c.neutral[900] },
  footer: { minHeight: 24, flexDirection: 'row', alignItems: 'center' },
  price: text.label(c),
  ghostCover: { width: '100%', aspectRatio: 4 / 3, backgroundColor: c.neutral[100] },
  ghost: { overflow: 'hidden', borderRadius: radii.md, backgroundColor: c.neutral[100] },
  // As high as a line of the title, with a gap between the two.
  ghostTitle: { ...typeface.medium(13, 17), marginVertical: 3 },
  ghostSeller: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  ghostAvatar: { width: 16, height: 16, borderRadius: radii.full, backgroundColor: c.neutral[100] },
  ghostLine: text.caption(c),
  placeholderRow: { flexDirection: 'row', gap: spacing[3] },
});

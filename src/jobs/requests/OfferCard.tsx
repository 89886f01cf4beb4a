import { useState } from 'react';
import { Text, View } from 'react-native';
import type { BuyerRequestOffer } from '@/core/records/projects';
import { contentAlign, formatRating, isAr, spokenRating, t } from '@/core/words';
import { Button } from '@/ui/Button';
import { FactsRow } from '@/ui/FactsRow';
import { IconText } from '@/ui/IconText';
import { formatIqd } from '@/ui/money';
import { Pill } from '@/ui/Pill';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { StarText } from '@/ui/StarText';
import { StatusPill } from '@/ui/StatusPill';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, fonts, radii, spacing } from '@/ui/tokens';
import { growingFrom } from '@/ui/wrappingRow';
import { countedDays, OFFER_STATUS_META, statusMark } from './requestRules';

type Seller = BuyerRequestOffer['freelancer'];

type OfferCardProps = {
  offer: BuyerRequestOffer;
  canDecide: boolean;
  /** This offer is being decided on. */
  busy: boolean;
  /** Any of them is. */
  resting: boolean;
  onAccept: () => void;
  onDecline: () => void;
  onOpenSeller: (username: string) => void;
  onOpenService: (slug: string) => void;
};

/** What one seller offers for a request. */
export function OfferCard({ offer, canDecide, busy, resting, ...on }: OfferCardProps) {
  const styles = useThemedStyles(makeStyles);
  const { freelancer: seller, service } = offer;
  const days = countedDays(offer.delivery_days);
  const name = sellerName(seller);
  const [accepting, setAccepting] = useState(true);
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <PressLink
          accessibilityLabel={name}
          accessibilityHint={
            seller?.avg_rating ? spokenRating(formatRating(seller.avg_rating)) : undefined
          }
          disabled={!seller}
          onPress={() => seller && on.onOpenSeller(seller.username)}
          style={[styles.seller, growingFrom(SELLER_WIDTH)]}
        >
          <View style={styles.avatar} aria-hidden>
            <Text style={styles.initials} allowFontScaling={false}>
              {initials(seller)}
            </Text>
          </View>
          <View style={styles.texts}>
            <Text style={styles.name} numberOfLines={2}>
              {name}
            </Text>
            {seller && <Rating rating={seller.avg_rating} />}
          </View>
        </PressLink>
        <StatusPill {...statusMark(OFFER_STATUS_META, offer.status, 'active')} />
      </View>
      <FactsRow
        facts={[formatIqd(offer.price, isAr), t(`خلال ${days}`, `in ${days}`)]}
        style={styles.message}
        firstStyle={styles.price}
      />
      <Text style={[styles.message, { textAlign: contentAlign(offer.message) }]}>
        {offer.message}
      </Text>
      {service && (
        <PressLink role="link" onPress={() => on.onOpenService(service.slug)} style={styles.link}>
          <IconText icon="link" style={styles.linkText} numberOfLines={1}>
            {service.title}
          </IconText>
        </PressLink>
      )}
      {canDecide && (
        <View style={styles.buttons}>
          <View style={styles.button}>
            <Button
              label={t('قبول', 'Accept')}
              accessibilityHint={name}
              size="sm"
              loading={busy && accepting}
              disabled={resting}
              onPress={() => {
                setAccepting(true);
                on.onAccept();
              }}
            />
          </View>
          <View style={styles.button}>
            <Button
              label={t('رفض', 'Decline')}
              accessibilityHint={name}
              variant="dangerOutline"
              size="sm"
              loading={busy && !accepting}
              disabled={resting}
              onPress={() => {
                setAccepting(false);
                on.onDecline();
              }}
            />
          </View>
        </View>
      )}
    </View>
  );
}

function Rating({ rating }: { rating: number | null | undefined }) {
  const styles = useThemedStyles(makeStyles);
  if (!rating) return <Pill label={t('جديد', 'New')} tone="brand" />;
  return (
    <StarText size={13} style={styles.fact}>
      {formatRating(rating)}
    </StarText>
  );
}

function sellerName(seller: Seller): string {
  if (!seller) return t('بائع', 'Seller');
  return `${seller.first_name ?? ''} ${seller.last_name ?? ''}`.trim() || seller.username;
}

function initials(seller: Seller): string {
  const letters = [seller?.first_name, seller?.last_name].map((name) => [...(name ?? '')][0] ?? '');
  // Two Arabic letters side by side would join into something that is nobody's.
  return letters.filter(Boolean).join('\u200C').toUpperCase() || '?';
}

const AVATAR = 40;
/** With less room names break in the middle of a word. */
const SELLER_WIDTH = 150;

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), gap: spacing[2], padding: spacing[4] },
  // The state stands beside the seller, or below where letters are large.
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', gap: spacing[2] },
  seller: { flexDirection: 'row', alignItems: 'center', gap: spacing[3], minHeight: 44 },
  avatar: {
    width: AVATAR,
    height: AVATAR,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.full,
    backgroundColor: c.brand[100],
  },
  initials: { fontFamily: fonts.arabicMobileSemiBold, fontSize: 14, color: c.brand[700] },
  texts: { flex: 1 },
  name: text.item(c),
  fact: text.note(c),
  price: text.heading(c),
  message: text.body(c),
  link: { minHeight: 44, justifyContent: 'center' },
  linkText: { ...text.label(c), color: c.brand[600] },
  buttons: { flexDirection: 'row', gap: spacing[3], marginTop: spacing[1] },
  button: { flex: 1 },
});

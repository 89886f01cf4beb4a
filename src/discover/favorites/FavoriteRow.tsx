import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import type { Favorite } from '@/core/records/services';
import {
  AR_UNITS,
  bidiIsolate,
  contentAlign,
  counted,
  formatRating,
  isAr,
  spokenList,
  spokenRating,
  t,
  textStart,
} from '@/core/words';
import { Icon, type IconName } from '@/ui/Icon';
import { formatJobBudget, jobCategoryLabel } from '@/ui/jobLabels';
import { formatIqd, wholeAmounts } from '@/ui/money';
import { PressLink, PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { PersonAvatar } from '@/ui/people/PersonAvatar';
import { ServiceThumb } from '@/ui/ServiceThumb';
import { StarText } from '@/ui/StarText';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, fonts, radii, spacing } from '@/ui/tokens';
import { NewTag } from '../cards/CardTrustLine';
import { cardSellerName } from '../cards/cardTexts';

type FavoriteRowProps = {
  favorite: Favorite;
  /** Of a seller. */
  online: boolean;
  onOpen: (favorite: Favorite) => void;
  onRemove: (favorite: Favorite) => void;
};

/** A saved service, seller or project. */
export function FavoriteRow({ favorite, online, onOpen, onRemove }: FavoriteRowProps) {
  const styles = useThemedStyles(makeStyles);
  const { label, facts, ...content } = contentOf(favorite, online);
  return (
    <View>
      <PressSurface
        accessibilityLabel={label}
        accessibilityHint={spokenList(facts)}
        onPress={() => onOpen(favorite)}
        style={styles.card}
      >
        {content.picture}
        <View style={styles.texts}>
          <Text style={[styles.title, { textAlign: content.align }]} numberOfLines={content.lines}>
            {content.title}
          </Text>
          {content.details}
        </View>
      </PressSurface>
      <PressLink
        accessibilityLabel={t('إزالة من المفضّلة', 'Remove from favorites')}
        accessibilityHint={content.title}
        hitSlop={8}
        onPress={() => onRemove(favorite)}
        style={styles.heart}
      >
        <Icon name="favorites" size={18} tone="danger" filled />
      </PressLink>
    </View>
  );
}

type RowContent = {
  /** Read aloud for the whole card. */
  label: string;
  /** Read after it, as a hint. */
  facts: (string | null)[];
  title: string;
  lines: number;
  align: typeof textStart;
  picture: ReactNode;
  details: ReactNode;
};

function contentOf({ service, freelancer, job }: Favorite, online: boolean): RowContent {
  if (service) {
    const { title, thumbnail_url, avg_rating, min_price } = service;
    const price =
      min_price != null ? wholeAmounts(t('يبدأ من ', 'From ') + formatIqd(min_price, isAr)) : null;
    return {
      label: title,
      facts: [ratingText(avg_rating), price],
      title,
      lines: 2,
      align: contentAlign(title),
      picture: <Cover path={thumbnail_url} />,
      details: (
        <Details>
          <RatingOrNew rating={avg_rating} />
          {price && <Strong>{price}</Strong>}
        </Details>
      ),
    };
  }
  if (freelancer) {
    const name = cardSellerName(freelancer);
    const orders = counted(freelancer.total_completed_orders, AR_UNITS.completedOrder, 'order');
    return {
      label: online ? name + t('، متصل الآن', ', Online now') : name,
      facts: [ratingText(freelancer.avg_rating), orders],
      title: name,
      lines: 1,
      align: textStart,
      picture: (
        <PersonAvatar path={freelancer.avatar_url} name={name} diameter={AVATAR} online={online} />
      ),
      details: (
        <Details>
          <RatingOrNew rating={freelancer.avg_rating} />
          <Plain>{orders}</Plain>
        </Details>
      ),
    };
  }
  const title = job?.title ?? '';
  const category = jobCategoryLabel(job?.category ?? '', isAr);
  const budget = formatJobBudget(job ?? {});
  const client = bidiIsolate(cardSellerName(job?.client));
  const by = t(`بواسطة ${client}`, `by ${client}`);
  return {
    label: title,
    facts: [category, budget, by],
    title,
    lines: 2,
    align: contentAlign(title),
    picture: <Tile icon="clipboard" />,
    details: (
      <>
        <Details>
          <Plain>{category}</Plain>
          <Strong>{budget}</Strong>
        </Details>
        <Plain>{by}</Plain>
      </>
    ),
  };
}

const ratingText = (rating: number) =>
  rating > 0 ? spokenRating(formatRating(rating)) : t('جديد', 'New');

function Cover({ path }: { path: string | null }) {
  const styles = useThemedStyles(makeStyles);
  return <ServiceThumb path={path} style={styles.cover} placeholder={<Tile icon="bag" />} />;
}

function Tile({ icon }: { icon: IconName }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={[styles.cover, styles.tile]}>
      <Icon name={icon} size={24} tone="brand" />
    </View>
  );
}

function Details({ children }: { children: ReactNode }) {
  return <View style={detailsLine}>{children}</View>;
}

function Plain({ children }: { children: string }) {
  const styles = useThemedStyles(makeStyles);
  return <Text style={styles.plain}>{children}</Text>;
}

function Strong({ children }: { children: string }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <Text style={styles.strong} maxFontSizeMultiplier={1.5}>
      {children}
    </Text>
  );
}

function RatingOrNew({ rating }: { rating: number }) {
  const styles = useThemedStyles(makeStyles);
  if (rating > 0) {
    return <StarText style={styles.rating}>{formatRating(rating)}</StarText>;
  }
  return <NewTag />;
}

const COVER = { width: 76, height: 57 };
const AVATAR = 56;
const HEART = 36;

const detailsLine = {
  flexDirection: 'row',
  flexWrap: 'wrap',
  alignItems: 'center',
  columnGap: spacing[3],
} as const;

const makeStyles = (c: Palette) => ({
  card: {
    ...cardFace(c),
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    padding: spacing[3],
  },
  cover: { ...COVER, borderRadius: radii.md, backgroundColor: c.neutral[100] },
  tile: { alignItems: 'center', justifyContent: 'center', backgroundColor: c.brand[50] },
  texts: { flex: 1, gap: spacing[1] },
  title: {
    ...text.item(c),
    // The heart lies over the card's corner.
    marginEnd: HEART + spacing[1],
  },
  plain: text.note(c),
  strong: { ...text.note(c), fontFamily: fonts.arabicMobileSemiBold, color: c.neutral[900] },
  rating: { ...text.note(c), fontFamily: fonts.arabicMobileSemiBold, color: c.neutral[800] },
  heart: {
    position: 'absolute',
    top: spacing[3],
    end: spacing[3],
    width: HEART,
    height: HEART,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: HEART / 2,
    backgroundColor: c.danger[50],
  },
});

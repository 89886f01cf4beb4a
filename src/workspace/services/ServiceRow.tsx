import Archive from 'lucide-react-native/icons/archive';
import ArchiveRestore from 'lucide-react-native/icons/archive-restore';
import ChartColumn from 'lucide-react-native/icons/chart-column';
import Pause from 'lucide-react-native/icons/pause';
import Trash from 'lucide-react-native/icons/trash-2';
import { memo } from 'react';
import { Text, View } from 'react-native';
import type { Service, ServicePromotion } from '@/core/records/services';
import {
  AR_UNITS,
  contentAlign,
  counted,
  formatCount,
  formatRating,
  isAr,
  spokenList,
  spokenRating,
  t,
} from '@/core/words';
import { PendingEditBadge } from '@/discover/service/PendingEditBadge';
import { ReviewStatusBadge } from '@/discover/service/ReviewStatusBadge';
import { CardActionBar, type MoreCardAction } from '@/ui/CardActionBar';
import { Icon } from '@/ui/Icon';
import { activePendingEdit, pendingEditBadge, reviewStatusView } from '@/ui/moderationWords';
import { formatIqd, wholeAmounts } from '@/ui/money';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { ServiceThumb } from '@/ui/ServiceThumb';
import { StarText } from '@/ui/StarText';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, radii, spacing } from '@/ui/tokens';
import { ListingStrength } from './ListingStrength';
import { PromotionLines, promotionLines } from './PromotionLines';
import { ServiceNotes, useServiceNotes } from './ServiceNotes';
import { type MoreAction, rowActions } from './serviceRowRules';

export type ServiceRowActions = Record<
  | 'open'
  | 'edit'
  | 'createNew'
  | 'analytics'
  | 'pause'
  | 'resume'
  | 'archive'
  | 'restore'
  | 'remove',
  (service: Service) => void
>;

type ServiceRowProps = {
  service: Service;
  promotions?: readonly ServicePromotion[];
  /** An action of this service runs. */
  actionInFlight: boolean;
  actions: ServiceRowActions;
};

const WITH_STRENGTH = ['active', 'paused', 'needs_revision', 'draft'];

/** One of the seller's own services; unchanged ones are not drawn again. */
export const ServiceRow = memo(function ServiceRow({
  service,
  promotions = [],
  actionInFlight,
  actions,
}: ServiceRowProps) {
  const styles = useThemedStyles(makeStyles);
  const edit = activePendingEdit(service);
  const price = startingPrice(service);
  const { orders, rating } = countsOf(service);
  const notes = useServiceNotes(service);
  const promoted = promotionLines(promotions);
  return (
    <View style={styles.card}>
      <PressSurface
        accessibilityLabel={`${service.title}. ${reviewStatusView(service).label}`}
        accessibilityHint={spokenList([
          price,
          edit && pendingEditBadge(edit.state).label,
          orders,
          rating && spokenRating(rating),
          ...notes.map(({ words }) => words),
          ...promoted.flatMap(({ status, views }) => [status, views]),
        ])}
        onPress={() => actions.open(service)}
        style={styles.touch}
      >
        <View style={styles.head}>
          <Cover service={service} />
          <View style={styles.names}>
            <View style={styles.titleLine}>
              <Text
                style={[styles.title, { textAlign: contentAlign(service.title) }]}
                numberOfLines={2}
              >
                {service.title}
              </Text>
              <Icon name="chevron-forward" size={20} tone="subtle" />
            </View>
            {price && <Text style={styles.price}>{price}</Text>}
          </View>
        </View>
        <View style={styles.badges}>
          <ReviewStatusBadge service={service} />
          {edit && <PendingEditBadge state={edit.state} />}
        </View>
        <Counts orders={orders} rating={rating} />
        <ServiceNotes notes={notes} />
        <PromotionLines lines={promoted} />
      </PressSurface>
      {WITH_STRENGTH.includes(service.status) && (
        <ListingStrength
          strength={service.listing_strength}
          about={service.title}
          onImprove={() => actions.edit(service)}
        />
      )}
      <Actions service={service} busy={actionInFlight} actions={actions} />
    </View>
  );
});

function Cover({ service: { thumbnail_url, images, title } }: { service: Service }) {
  const styles = useThemedStyles(makeStyles);
  const [initial = '?'] = title.trim().toUpperCase();
  return (
    <ServiceThumb
      path={thumbnail_url ?? images?.[0]}
      style={styles.cover}
      placeholder={
        <View style={[styles.cover, styles.noCover]} aria-hidden>
          <Text style={styles.initial} allowFontScaling={false}>
            {initial}
          </Text>
        </View>
      }
    />
  );
}

function startingPrice({ packages }: Service): string | null {
  if (!packages?.length) return null;
  const lowest = Math.min(...packages.map(({ price }) => price));
  return wholeAmounts(t('يبدأ من ', 'Starting at ') + formatIqd(lowest, isAr));
}

type ServiceCounts = Record<'orders' | 'rating', string | null>;

function countsOf({ orders_count: orders = 0, reviews_count, avg_rating }: Service): ServiceCounts {
  return {
    orders: orders > 0 ? counted(orders, AR_UNITS.order, 'order') : null,
    rating:
      reviews_count > 0 ? `${formatRating(avg_rating)} (${formatCount(reviews_count)})` : null,
  };
}

function Counts({ orders, rating }: ServiceCounts) {
  const styles = useThemedStyles(makeStyles);
  if (!orders && !rating) return null;
  return (
    <View style={styles.counts}>
      {orders && <Text style={styles.count}>{orders}</Text>}
      {rating && <StarText style={styles.count}>{rating}</StarText>}
    </View>
  );
}

function moreAction(name: MoreAction): Omit<MoreCardAction, 'onPress'> {
  switch (name) {
    case 'analytics':
      return { label: ANALYTICS, icon: ChartColumn };
    case 'pause':
      return {
        label: t('إيقاف مؤقّت', 'Pause'),
        icon: Pause,
        hint: t('تختفي من نتائج البحث حتى تستأنفها.', 'Hidden from search until you resume it.'),
      };
    case 'archive':
      return {
        label: t('أرشفة', 'Archive'),
        icon: Archive,
        hint: t('تبقى طلباتها وتقييماتها محفوظة.', 'Its orders and reviews are kept.'),
      };
    case 'restore':
      return { label: t('استعادة كمسودة', 'Restore as draft'), icon: ArchiveRestore };
    case 'delete':
      return {
        label: t('حذف الخدمة', 'Delete service'),
        icon: Trash,
        tone: 'danger',
        hint: t('تُحذف نهائياً ولا يمكن استرجاعها.', 'Deleted for good. This cannot be undone.'),
      };
  }
}

const ANALYTICS = t('التحليلات', 'Analytics');

type ActionsProps = { service: Service; busy: boolean; actions: ServiceRowActions };

function Actions({ service, busy, actions }: ActionsProps) {
  const { main, second, more } = rowActions(service);
  const isNew = main?.leadsTo === 'new service';
  const press = { ...actions, delete: actions.remove };
  return (
    <CardActionBar
      busy={busy}
      about={service.title}
      primary={
        main
          ? {
              label: main.label,
              filled: main.filled,
              icon: main.filled ? undefined : 'edit',
              onPress: () => (isNew ? actions.createNew : actions.edit)(service),
            }
          : undefined
      }
      secondary={
        second
          ? {
              label: second === 'resume' ? t('استئناف', 'Resume') : ANALYTICS,
              icon: second === 'resume' ? 'play' : ChartColumn,
              onPress: () => actions[second](service),
            }
          : undefined
      }
      more={more.map((name) => ({ ...moreAction(name), onPress: () => press[name](service) }))}
    />
  );
}

const COVER = 76;

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), gap: spacing[3], padding: spacing[3] },
  // As wide as the card, so that the pressed look reaches its frame.
  touch: {
    gap: spacing[2],
    margin: -spacing[3],
    marginBottom: 0,
    padding: spacing[3],
    paddingBottom: 0,
    borderTopStartRadius: radii.xl,
    borderTopEndRadius: radii.xl,
  },
  head: { flexDirection: 'row', gap: spacing[3] },
  cover: { width: COVER, height: COVER, borderRadius: radii.lg },
  noCover: { alignItems: 'center', justifyContent: 'center', backgroundColor: c.brand[50] },
  initial: { ...text.display(c), color: c.brand[600] },
  names: { flex: 1, gap: spacing[1] },
  titleLine: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing[1] },
  title: { ...text.item(c), flex: 1 },
  price: text.note(c),
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2] },
  counts: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[3] },
  count: text.note(c),
});

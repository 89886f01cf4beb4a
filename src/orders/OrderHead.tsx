import { View } from 'react-native';
import type { ServiceOrder } from '@/core/records/orders';
import { contentAlign } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { usePageSize } from '@/device/pageSize';
import { useServiceCardImages } from '@/discover/cards/useServiceCardImages';
import { OrderTimeline } from '@/order-actions/OrderTimeline';
import { CardThumb } from '@/ui/CardThumb';
import { Icon } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { ScreenTitle } from '@/ui/ScreenTitle';
import { SelectableText } from '@/ui/SelectableText';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { orderRef, orderTitle } from './orderTexts';

const COVER_SHAPE = 3 / 2;
/** On a small phone, or with large letters, the cover gives way to what matters: how the order stands. */
const ROOM_BELOW = 620;
const LEAST_HEIGHT = 80;

/** What was ordered, and how far it has come. */
export function OrderHead({ order }: { order: ServiceOrder }) {
  const styles = useThemedStyles(makeStyles);
  const title = orderTitle(order);
  const gap = useHeadGap();
  return (
    <View style={styles.block}>
      <Cover path={order.service?.thumbnail_url} />
      <View style={[styles.texts, { paddingTop: gap }]}>
        <ScreenTitle style={[styles.title, { textAlign: contentAlign(title) }]} numberOfLines={3}>
          {title}
        </ScreenTitle>
        <SelectableText style={styles.reference}>{orderRef(order)}</SelectableText>
      </View>
      <View style={[styles.texts, { paddingVertical: gap }]}>
        <OrderTimeline order={order} />
      </View>
    </View>
  );
}

export function useCoverHeight(): number {
  const { width, height } = usePageSize();
  const room = height - ROOM_BELOW * fontScale();
  return room < LEAST_HEIGHT ? 0 : Math.min(width / COVER_SHAPE, room);
}

/** Between the parts of the head, and below it. */
export const useHeadGap = (): number => (useCoverHeight() === 0 ? spacing[2] : spacing[4]);

function Cover({ path }: { path: string | null | undefined }) {
  const styles = useThemedStyles(makeStyles);
  const { width } = usePageSize();
  const coverHeight = useCoverHeight();
  const images = useServiceCardImages(path, width);
  if (coverHeight === 0) return null;
  return (
    <CardThumb
      {...images}
      boxShape={width / coverHeight}
      style={[styles.cover, { height: coverHeight }]}
      placeholder={<Icon name="package" size={56} strokeWidth={1.25} tone="faint" />}
    />
  );
}

const makeStyles = (c: Palette) => ({
  block: { backgroundColor: c.neutral[0], borderBottomWidth: 1, borderBottomColor: c.neutral[200] },
  cover: { width: '100%', backgroundColor: c.neutral[100] },
  texts: { paddingHorizontal: PAGE_SIDE },
  title: text.title(c),
  reference: text.note(c),
});

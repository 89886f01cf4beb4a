import { memo } from 'react';
import { Text, View } from 'react-native';
import { useBegunPayments } from '@/checkout/begunPayments';
import { paidSiblingNote } from '@/checkout/unpaidOrderTexts';
import type { OrderSide } from '@/core/orders/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import { bidiIsolate, contentAlign, isAr, t, unbroken } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { formatIqd } from '@/ui/money';
import { Pill } from '@/ui/Pill';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { ServiceThumb } from '@/ui/ServiceThumb';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, radii, spacing } from '@/ui/tokens';
import { growing, growingFrom } from '@/ui/wrappingRow';
import { CancellationNote } from './CancellationNote';
import { orderPaymentState } from './cancellationWords';
import { rowChips } from './orderListRules';
import { orderRef, orderTitle, partyName } from './orderTexts';

type OrderRowProps = {
  order: ServiceOrder;
  side: OrderSide;
  /** When it is due, else when it was placed; and as a screen reader says it. */
  date: string;
  dateSpoken: string;
  isLate: boolean;
  onPress: (order: ServiceOrder) => void;
  /** The reference of an order of the same service that is paid already; empty for one without. */
  paidSiblingRef?: string | null;
};

/** One order in the list; unchanged ones are not drawn again. */
export const OrderRow = memo(function OrderRow({
  order,
  side,
  date,
  dateSpoken,
  isLate,
  onPress,
  paidSiblingRef = null,
}: OrderRowProps) {
  const styles = useThemedStyles(makeStyles);
  const buying = side === 'buying';
  const title = orderTitle(order);
  const price = formatIqd(order.price_paid, isAr);
  const payment = useBegunPayments()(order.id);
  const { state, act } = rowChips(order, side, payment === 'paid');
  const chips = act ? (buying ? [act] : [state, act]) : [state];
  const { note } = orderPaymentState(order, side, isAr, payment);
  const spoken = [title, state.label, act?.label, price];
  const party = otherParty(order, buying);
  const sibling = paidSiblingRef === null ? null : paidSiblingNote(paidSiblingRef, isAr);
  return (
    <View style={styles.card}>
      <PressSurface
        accessibilityLabel={spoken.filter(Boolean).join(t('، ', ', '))}
        accessibilityHint={[party, sibling, orderRef(order), dateSpoken]
          .filter(Boolean)
          .join(t('، ', ', '))}
        onPress={() => onPress(order)}
        style={styles.touch}
      >
        <View style={styles.head}>
          <ServiceThumb
            path={order.service?.thumbnail_url}
            style={styles.thumb}
            placeholder={
              <View style={[styles.thumb, styles.tile]}>
                <Icon name="package" size={24} tone="faint" />
              </View>
            }
          />
          <View style={styles.texts}>
            <Text style={[styles.title, { textAlign: contentAlign(title) }]} numberOfLines={2}>
              {title}
            </Text>
            {party && (
              <Text style={styles.party} numberOfLines={2}>
                {party}
              </Text>
            )}
          </View>
        </View>
        <View style={styles.line}>
          <View style={[styles.chips, chips.length > 1 ? growingFrom(CHIP_WIDTH) : growing]}>
            {chips.map((chip) => (
              <Pill key={chip.label} {...chip} />
            ))}
          </View>
          <Text style={styles.price}>{price}</Text>
        </View>
        {sibling && <Text style={styles.sibling}>{unbroken(sibling)}</Text>}
        <View style={styles.line}>
          <Text style={styles.fact}>{orderRef(order)}</Text>
          <Text style={[styles.fact, isLate && styles.late]}>{date}</Text>
        </View>
      </PressSurface>
      {note && (
        <View style={styles.note}>
          <CancellationNote
            note={note}
            variant="inline"
            orderAgainSlug={buying ? order.service?.slug : null}
          />
        </View>
      )}
    </View>
  );
});

function otherParty(order: ServiceOrder, buying: boolean): string | null {
  const party = partyName(buying ? order.service?.freelancer : order.client);
  if (!party) return null;
  const name = bidiIsolate(party);
  return buying ? t(`بواسطة ${name}`, `by ${name}`) : t(`لـ ${name}`, `for ${name}`);
}

/** What most of them take, with letters of the usual size. */
export const ORDER_ROW_HEIGHT = 186;

const THUMB = 64;
/** Two chips stand one above the other before the price gives way: the longer takes this much. */
const CHIP_WIDTH = t(105, 150);

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), overflow: 'hidden' },
  touch: { gap: spacing[2], padding: spacing[4] },
  head: { flexDirection: 'row', gap: spacing[3] },
  thumb: { width: THUMB, height: THUMB, borderRadius: radii.lg },
  tile: { alignItems: 'center', justifyContent: 'center', backgroundColor: c.neutral[100] },
  texts: { flex: 1 },
  title: text.item(c),
  party: text.note(c),
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: spacing[3],
  },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[1] },
  price: { ...text.heading(c), marginStart: 'auto' },
  sibling: {
    ...text.note(c),
    color: c.warning[700],
  },
  fact: text.caption(c),
  late: { color: c.danger[700] },
  note: {
    marginHorizontal: spacing[4],
    paddingVertical: spacing[3],
    borderTopWidth: 1,
    borderTopColor: c.neutral[200],
  },
});

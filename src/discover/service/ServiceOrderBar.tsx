import { Text, View } from 'react-native';
import { isAr, t } from '@/core/words';
import { Button } from '@/ui/Button';
import { formatIqd } from '@/ui/money';
import { OneLineText } from '@/ui/OneLineText';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { elevation, PAGE_SIDE, spacing } from '@/ui/tokens';

/** Room below the page's content, so that its end can be scrolled above the bar. */
export function orderBarRoom(atCapacity: boolean, barHeight: number): number {
  // Large letters make the bar higher.
  return Math.max(atCapacity ? 168 : 120, barHeight + spacing[4]);
}

type ServiceOrderBarProps = {
  price: number | null;
  atCapacity: boolean;
  onOrder: () => void;
  onHeight: (height: number) => void;
};

/** The price and the way into an order, always in reach. */
export function ServiceOrderBar({ price, atCapacity, onOrder, onHeight }: ServiceOrderBarProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.bar} onLayout={(event) => onHeight(event.nativeEvent.layout.height)}>
      {atCapacity && (
        <Text style={styles.busy}>
          {t(
            'هذا البائع مشغول. ستُفتح الطلبات الجديدة قريباً',
            'This seller is busy. New orders open soon',
          )}
        </Text>
      )}
      <View style={styles.row}>
        {price !== null && (
          <View style={styles.price}>
            <Text style={styles.from}>{t('ابتداءً من', 'Starting at')}</Text>
            <OneLineText style={styles.amount} minScale={0.7} maxFontScale={1.4}>
              {formatIqd(price, isAr)}
            </OneLineText>
          </View>
        )}
        <View style={styles.button}>
          <Button
            label={
              atCapacity
                ? t('غير متاح حالياً', 'Unavailable right now')
                : t('اطلب الآن', 'Order now')
            }
            disabled={atCapacity}
            onPress={onOrder}
          />
        </View>
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  bar: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    gap: spacing[2],
    paddingHorizontal: PAGE_SIDE,
    paddingTop: spacing[3],
    // The tabs below keep the room for the phone's own bar.
    paddingBottom: spacing[4],
    backgroundColor: c.neutral[0],
    borderTopWidth: 1,
    borderTopColor: c.neutral[200],
    ...elevation.lg,
  },
  busy: { ...text.note(c), color: c.warning[700] },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing[4],
    rowGap: spacing[2],
  },
  price: { maxWidth: '45%' },
  from: text.caption(c),
  amount: text.title(c),
  // Where its words don't fit beside the price it gets a line of its own.
  button: { flexGrow: 1, maxWidth: '100%' },
});

/*
 * Lets the user choose the order of a seller list and limit it to those online. The row keeps no
 * copy of the choice: it draws what criteria says and reports each press through onChange, so
 * nothing looks different until the caller passes new criteria back. The two orders exclude each
 * other, while the online switch is independent of them.
 */
import { Pressable, Text, View } from 'react-native';
import { t } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { PRESSED_FX } from '@/ui/pressStyles';
import { useThemedStyles } from '@/ui/theme';
import { fonts, radii, spacing } from '@/ui/tokens';
import { Chip } from './Chip';
import type { SellerCriteria } from './sellerList';

/**
 * onChange receives only the field that was pressed, for example { sort: 'newest' }. The caller
 * has to merge it into the present criteria, or the other choices are lost.
 */
type SellerFilterRowProps = {
  criteria: SellerCriteria;
  onChange: (changes: Partial<SellerCriteria>) => void;
};

/** The order of the sellers, and whether only those count who are online. */
export function SellerFilterRow({ criteria, onChange }: SellerFilterRowProps) {
  const styles = useThemedStyles(makeStyles);
  // Pressing the order already active reports the same value again, whereas the online switch
  // reports the opposite of what is drawn.
  const { sort, onlineOnly } = criteria;
  return (
    <View style={styles.row}>
      <View style={styles.orders} role="tablist">
        <Chip
          label={t('الأعلى تقييماً', 'Top rated')}
          active={sort === 'rating'}
          onPress={() => onChange({ sort: 'rating' })}
        />
        <Chip
          label={t('الأحدث', 'Newest')}
          active={sort === 'newest'}
          onPress={() => onChange({ sort: 'newest' })}
        />
      </View>
      <Pressable
        role="checkbox"
        aria-checked={onlineOnly}
        accessibilityLabel={t('المتصلون الآن فقط', 'Online now only')}
        onPress={() => onChange({ onlineOnly: !onlineOnly })}
        style={({ pressed }) => [styles.touch, pressed && PRESSED_FX]}
      >
        <View style={[styles.pill, onlineOnly && styles.pillOn]}>
          <View style={[styles.dot, onlineOnly && styles.dotOn]} />
          <Text style={[styles.label, onlineOnly && styles.labelOn]} maxFontSizeMultiplier={1.3}>
            {t('متصل الآن', 'Online now')}
          </Text>
        </View>
      </Pressable>
    </View>
  );
}

/**
 * The touch area is at least 44 high around a pill of at least 38, which leaves 3 points above and
 * below that still react. The row wraps, so on a narrow screen the switch moves under the orders.
 */
const makeStyles = (c: Palette) => ({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing[2],
    paddingHorizontal: spacing[4],
    paddingVertical: spacing[1],
  },
  orders: { flexDirection: 'row', gap: spacing[2] },
  touch: { minHeight: 44, justifyContent: 'center' },
  pill: {
    minHeight: 38,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    borderRadius: radii.full,
    borderWidth: 1,
    borderColor: c.neutral[200],
    backgroundColor: c.neutral[0],
  },
  pillOn: { borderColor: c.success[500], backgroundColor: c.success[50] },
  dot: { width: 8, height: 8, borderRadius: radii.full, backgroundColor: c.neutral[400] },
  dotOn: { backgroundColor: c.success[500] },
  label: {
    fontFamily: fonts.arabicMobileMedium,
    fontSize: 13,
    lineHeight: 22,
    color: c.neutral[700],
  },
  labelOn: { color: c.success[700] },
});

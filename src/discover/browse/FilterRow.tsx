import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import { Pressable, Text, View } from 'react-native';
import { useAuthStore } from '@/core/session/authStore';
import { formatCount, t, textStart } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { useColors, useThemedStyles } from '@/ui/theme';
import { radii, spacing, typeface } from '@/ui/tokens';
import { type BrowseCriteria, narrowsList, savedSearchFilters } from './browseCriteria';
import { SaveSearchPill } from './SaveSearchPill';
import { activeFilterCount, priceFilterLabel } from './serviceFilters';

type FilterRowProps = {
  criteria: BrowseCriteria;
  onOpenFilters: () => void;
  /** How many services fit; null while that is unknown. */
  total: number | null;
};

/** The way to the filters, what they do now, the offer to save the search, and the outcome. */
export function FilterRow({ criteria, onOpenFilters, total }: FilterRowProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const count = activeFilterCount(criteria);
  const on = count > 0;
  const priceLabel = priceFilterLabel(criteria.minPrice, criteria.maxPrice);
  return (
    <View style={styles.row}>
      <Pressable
        role="button"
        accessibilityLabel={
          on ? t(`تصفية، ${formatCount(count)} مفعّلة`, `Filter, ${count} on`) : t('تصفية', 'Filter')
        }
        hitSlop={6}
        onPress={onOpenFilters}
        style={({ pressed }) => [styles.pill, on && styles.activePill, pressed && styles.pressed]}
      >
        <SlidersHorizontal size={16} color={on ? colors.brand[700] : colors.neutral[600]} />
        <Text style={[styles.pillText, on && styles.activeText]} maxFontSizeMultiplier={1.3}>
          {t('تصفية', 'Filter')}
        </Text>
        {on && (
          <View style={styles.badge}>
            <Text style={styles.badgeText} maxFontSizeMultiplier={1.3}>
              {formatCount(count)}
            </Text>
          </View>
        )}
      </Pressable>
      {priceLabel !== null && <Text style={styles.price}>{priceLabel}</Text>}
      {isAuthenticated && narrowsList(criteria) && (
        <SaveSearchPill
          searchType="service"
          query={criteria.query}
          filters={savedSearchFilters(criteria)}
          pillStyle={styles.pill}
          pillPressedStyle={styles.pressed}
          textStyle={styles.pillText}
        />
      )}
      {total !== null && (
        <Text style={styles.count} aria-live="polite" maxFontSizeMultiplier={1.3}>
          {resultCount(total)}
        </Text>
      )}
    </View>
  );
}

function resultCount(total: number): string {
  const count = formatCount(total);
  return t(`${count} نتيجة`, `${count} ${total === 1 ? 'result' : 'results'}`);
}

const makeStyles = (c: Palette) => ({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacing[2],
    paddingHorizontal: spacing[4],
    paddingVertical: spacing[2],
  },
  pill: {
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: spacing[3],
    borderRadius: radii.full,
    borderWidth: 1,
    borderColor: c.neutral[200],
    backgroundColor: c.neutral[0],
  },
  activePill: { borderColor: c.brand[300], backgroundColor: c.brand[50] },
  pressed: { opacity: 0.6 },
  pillText: { ...typeface.medium(13), color: c.neutral[700] },
  activeText: { color: c.brand[700] },
  badge: {
    minWidth: 20,
    alignItems: 'center',
    borderRadius: radii.full,
    backgroundColor: c.fill.brand,
  },
  badgeText: { ...typeface.semiBold(11), color: c.onFill.text },
  count: { marginStart: 'auto', ...typeface.regular(13), color: c.neutral[600] },
  price: { ...typeface.regular(13), color: c.neutral[600], textAlign: textStart },
});

import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import { Text, View } from 'react-native';
import { useAuthStore } from '@/core/session/authStore';
import { formatCount, t } from '@/core/words';
import { announced } from '@/device/announced';
import { CountBadge } from '@/ui/CountBadge';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';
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
      <PressSurface
        accessibilityLabel={
          on ? t(`تصفية، ${formatCount(count)} مفعّلة`, `Filter, ${count} on`) : t('تصفية', 'Filter')
        }
        hitSlop={6}
        onPress={onOpenFilters}
        style={[styles.pill, on && styles.activePill]}
      >
        <SlidersHorizontal size={16} color={on ? colors.brand[700] : colors.neutral[600]} />
        <Text style={[styles.pillText, on && styles.activeText]} maxFontSizeMultiplier={1.3}>
          {t('تصفية', 'Filter')}
        </Text>
        <CountBadge tone="brand" count={count} />
      </PressSurface>
      {priceLabel !== null && <Text style={styles.price}>{priceLabel}</Text>}
      {isAuthenticated && narrowsList(criteria) && (
        <SaveSearchPill
          searchType="service"
          query={criteria.query}
          filters={savedSearchFilters(criteria)}
          pillStyle={styles.pill}
          textStyle={styles.pillText}
        />
      )}
      {total !== null && (
        <Text style={styles.count} {...announced} maxFontSizeMultiplier={1.3}>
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
    paddingHorizontal: PAGE_SIDE,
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
  pillText: text.note(c),
  activeText: { color: c.brand[700] },
  count: { ...text.note(c), marginStart: 'auto' },
  price: text.note(c),
});

/*
 * Shows categories as a row of chips and, under it, the subcategories of the chosen one. Both
 * selections belong to the caller: the ids come in as props and presses go out through the
 * callbacks, with null standing for no restriction. The second row appears only if the caller
 * handles subcategories and the chosen category has some to show.
 */
import { View } from 'react-native';
import type { Category, Subcategory } from '@/core/records/services';
import { t } from '@/core/words';
import { ChipRail } from '@/ui/ChipRail';
import type { Palette } from '@/ui/palettes';
import { Spinner } from '@/ui/Spinner';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';

type CategoryChipsProps = {
  categories: Category[];
  selectedCategoryId: string | null;
  /** null: all categories. */
  onSelect: (categoryId: string | null) => void;
  /**
   * Without onSelectSubcategory the second row is never drawn, even if a subcategory id is passed.
   */
  selectedSubcategoryId?: string | null;
  onSelectSubcategory?: (subcategoryId: string | null) => void;
  loading?: boolean;
};

/** The categories as a rail of chips, and the parts of the chosen one as a second rail. */
export function CategoryChips({
  categories,
  selectedCategoryId,
  onSelect,
  selectedSubcategoryId = null,
  onSelectSubcategory,
  loading = false,
}: CategoryChipsProps) {
  const styles = useThemedStyles(makeStyles);
  // The spinner is only for the first load; while categories are loaded again, the chips already
  // there stay usable.
  if (loading && categories.length === 0) {
    return <Spinner />;
  }
  // Undefined when nothing is chosen or the id isn't in the list; visibleParts then returns an
  // empty array.
  const chosen = categories.find((category) => category.id === selectedCategoryId);
  const parts = onSelectSubcategory ? visibleParts(chosen, selectedSubcategoryId) : [];
  return (
    <View>
      <ChipRail
        label={t('الفئات', 'Categories')}
        chosen={selectedCategoryId}
        allLabel={t('الكل', 'All')}
        onAll={() => onSelect(null)}
        chips={categories.map((category) => ({
          id: category.id,
          label: nameOf(category),
          icon: category.icon,
          // Pressing the chosen category reports its id again; it doesn't clear the choice.
          onPress: () => onSelect(category.id),
        }))}
      />
      {parts.length > 0 && (
        <View style={styles.band}>
          <ChipRail
            // Another category's parts start at their own beginning.
            key={selectedCategoryId}
            label={t('الفئات الفرعية', 'Subcategories')}
            size="sm"
            chosen={selectedSubcategoryId}
            allLabel={t('كلّ الفئة', 'All in category')}
            onAll={() => onSelectSubcategory?.(null)}
            chips={parts.map((part) => ({
              id: part.id,
              label: nameOf(part),
              // Here a second press does clear: with part "a" chosen, pressing "a" sends null and
              // pressing "b" sends "b".
              onPress: () =>
                onSelectSubcategory?.(part.id === selectedSubcategoryId ? null : part.id),
            }))}
          />
        </View>
      )}
    </View>
  );
}

const nameOf = (category: Subcategory) => t(category.name_ar, category.name_en);

/** Empty parts are left out, but never the chosen one. */
function visibleParts(category: Category | undefined, chosenId: string | null): Subcategory[] {
  // Only a count of exactly 0 hides a part, so one without a count stays. Keeping the chosen part
  // means an active restriction always has a chip on which it can be seen and undone.
  return (category?.subcategories ?? []).filter(
    (part) => part.service_count !== 0 || part.id === chosenId,
  );
}

const makeStyles = (c: Palette) => ({
  band: { marginTop: spacing[1], paddingVertical: spacing[2], backgroundColor: c.neutral[100] },
});

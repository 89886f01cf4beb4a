import { Text, View } from 'react-native';
import type { Category, Subcategory } from '@/core/records/services';
import { t } from '@/core/words';
import { ChoiceChips } from '@/ui/ChoiceChips';
import { FieldError } from '@/ui/FieldError';
import type { Palette } from '@/ui/palettes';
import { Spinner } from '@/ui/Spinner';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import type { ChangeServiceForm } from './listingForm';

const asChoice = (category: Subcategory) => ({
  value: category.id,
  label: t(category.name_ar, category.name_en),
});

type CategoryFieldProps = {
  categories: readonly Category[];
  loading: boolean;
  /** Why there is nothing to choose from. */
  loadError?: string | null;
  value: string | null;
  onChoose: (categoryId: string) => void;
  error?: string | null;
};

export function CategoryField({
  categories,
  loading,
  loadError,
  value,
  onChoose,
  error,
}: CategoryFieldProps) {
  const styles = useThemedStyles(makeStyles);
  const label = t('الفئة', 'Category');
  if (categories.length === 0 && (loading || loadError)) {
    return (
      <View style={styles.waiting}>
        <Text style={styles.label}>
          {label}
          <Text style={styles.required}> *</Text>
        </Text>
        {loadError ? <FieldError message={loadError} /> : <Spinner />}
      </View>
    );
  }
  return (
    <ChoiceChips
      label={label}
      required
      errorText={error}
      choices={categories.map(asChoice)}
      selected={value}
      onSelect={onChoose}
    />
  );
}

type SubcategoryPickerProps = {
  category: Category | null;
  value: string | null;
  change: ChangeServiceForm;
  /** Offers to choose none. */
  allowNone?: boolean;
  error?: string | null;
};

const NONE = '';

/** Nothing for a category that has no finer ones. */
export function SubcategoryPicker({
  category,
  value,
  change,
  allowNone = false,
  error,
}: SubcategoryPickerProps) {
  if (!category || category.subcategories.length === 0) return null;
  const none = { value: NONE, label: t('لا شيء', 'None') };
  return (
    <ChoiceChips
      label={t('الفئة الفرعية', 'Subcategory')}
      required
      errorText={error}
      choices={[...(allowNone ? [none] : []), ...category.subcategories.map(asChoice)]}
      selected={value ?? NONE}
      onSelect={(id) => change({ subcategoryId: id || null })}
    />
  );
}

const makeStyles = (c: Palette) => ({
  waiting: { marginTop: spacing[4] },
  label: text.label(c),
  required: { color: c.danger[600] },
});

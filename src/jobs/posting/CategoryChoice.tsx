import { Text, View } from 'react-native';
import type { Category } from '@/core/records/services';
import { t } from '@/core/words';
import { ChoiceChips } from '@/ui/ChoiceChips';
import type { Palette } from '@/ui/palettes';
import { StateAction } from '@/ui/StateAction';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import type { ChangeProject } from './projectForm';

type CategoryChoiceProps = {
  categories: readonly Category[];
  failed: boolean;
  reload: () => void;
  /** By its English name. */
  value: string;
  change: ChangeProject;
  problem: string | null | undefined;
  disabled: boolean;
};

export function CategoryChoice({
  categories,
  failed,
  reload,
  value,
  change,
  problem,
  disabled,
}: CategoryChoiceProps) {
  const styles = useThemedStyles(makeStyles);
  const label = t('الفئة', 'Category');
  if (categories.length > 0) {
    return (
      <ChoiceChips
        label={label}
        errorText={problem}
        choices={categories.map(({ name_ar, name_en }) => ({
          value: name_en,
          label: t(name_ar, name_en),
        }))}
        selected={value}
        onSelect={(category) => change({ category })}
        disabled={disabled}
      />
    );
  }
  return (
    <View style={styles.block}>
      <Text style={styles.label}>{label}</Text>
      <Text style={styles.text}>
        {failed
          ? t('تعذّر تحميل الفئات.', 'Could not load categories.')
          : t('جارٍ تحميل الفئات…', 'Loading categories…')}
      </Text>
      {failed && <StateAction label={t('إعادة المحاولة', 'Retry')} onPress={reload} />}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  block: { alignItems: 'flex-start', gap: spacing[2], marginTop: spacing[4] },
  label: text.label(c),
  text: text.body(c),
});

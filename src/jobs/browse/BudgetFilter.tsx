import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { Input } from '@/ui/Input';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';

type Budget = { min: string; max: string };

type BudgetFilterProps = {
  open: boolean;
  onToggle: () => void;
  budget: Budget;
  onType: (typed: Partial<Budget>) => void;
};

/** The fold below the search field that narrows the list by budget. */
export function BudgetFilter({ open, onToggle, budget, onType }: BudgetFilterProps) {
  const styles = useThemedStyles(makeStyles);
  const isSet = budget.min !== '' || budget.max !== '';
  const amount = { keyboardType: 'number-pad', forceLtr: true, style: styles.amount } as const;
  return (
    <View>
      <PressSurface aria-expanded={open} onPress={onToggle} style={styles.toggle}>
        <Text style={[styles.toggleText, isSet && styles.set]}>
          {t('الفلاتر', 'Filters') + (isSet ? ' •' : '')}
        </Text>
        <Icon
          name={open ? 'chevron-up' : 'chevron-down'}
          size={16}
          tone={isSet ? 'brand' : 'muted'}
        />
      </PressSurface>
      {open && (
        <View style={styles.panel}>
          <Text style={styles.label}>{t('الميزانية (د.ع)', 'Budget (IQD)')}</Text>
          <View style={styles.fields}>
            <View style={styles.field}>
              <Input
                {...amount}
                placeholder={t('الحد الأدنى', 'Min')}
                accessibilityLabel={t('أدنى ميزانية', 'Lowest budget')}
                value={budget.min}
                onChangeText={(min) => onType({ min })}
              />
            </View>
            <Text style={styles.dash}>–</Text>
            <View style={styles.field}>
              <Input
                {...amount}
                placeholder={t('الحد الأقصى', 'Max')}
                accessibilityLabel={t('أعلى ميزانية', 'Highest budget')}
                value={budget.max}
                onChangeText={(max) => onType({ max })}
              />
            </View>
          </View>
        </View>
      )}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  toggle: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[1],
    minHeight: 44,
    paddingHorizontal: PAGE_SIDE,
    borderRadius: radii.lg,
  },
  toggleText: { ...text.label(c), color: c.neutral[700] },
  set: { color: c.brand[600] },
  panel: { paddingHorizontal: PAGE_SIDE, paddingBottom: spacing[3] },
  label: text.note(c),
  // The fields bring their distance from a label above them.
  fields: { flexDirection: 'row', alignItems: 'center', gap: spacing[2], marginTop: -spacing[2] },
  field: { flex: 1 },
  // Room for the words in them, in large letters as well.
  amount: { paddingStart: spacing[2], paddingEnd: spacing[2] },
  dash: { ...text.body(c), marginTop: spacing[4] },
});

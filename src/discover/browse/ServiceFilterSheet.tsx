import { useState } from 'react';
import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import { ChoiceGroup, ChoiceRow } from '@/ui/ChoiceRow';
import { Input } from '@/ui/Input';
import { parseIqdAmount } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { NO_FILTERS, type ServiceFilters, SORT_OPTIONS } from './serviceFilters';

type ServiceFilterSheetProps = {
  visible: boolean;
  value: ServiceFilters;
  onApply: (filters: ServiceFilters) => void;
  onClose: () => void;
};

/** Order, price range and presence, chosen together and applied in one step. */
export function ServiceFilterSheet({ visible, ...sheet }: ServiceFilterSheetProps) {
  // Opened anew, or over other filters, the sheet starts from those in force.
  return visible ? <FilterForm key={JSON.stringify(sheet.value)} {...sheet} /> : null;
}

function FilterForm({ value, onApply, onClose }: Omit<ServiceFilterSheetProps, 'visible'>) {
  const styles = useThemedStyles(makeStyles);
  const [sortBy, setSortBy] = useState(value.sortBy);
  const [minimum, setMinimum] = useState(value.minPrice?.toString() ?? '');
  const [maximum, setMaximum] = useState(value.maxPrice?.toString() ?? '');
  const [onlineOnly, setOnlineOnly] = useState(value.onlineOnly);
  const apply = () =>
    onApply({
      sortBy,
      minPrice: parseIqdAmount(minimum),
      maxPrice: parseIqdAmount(maximum),
      onlineOnly,
    });
  return (
    <ActionSheet
      title={t('تصفية النتائج', 'Filter results')}
      maxHeight="88%"
      onClose={onClose}
      secondary={{ label: t('مسح', 'Clear'), onPress: () => onApply(NO_FILTERS) }}
      primary={{ label: t('تطبيق', 'Apply'), onPress: apply }}
    >
      <ChoiceGroup label={t('الترتيب', 'Sort')}>
        {SORT_OPTIONS.map((option) => (
          <ChoiceRow
            key={option.key}
            label={option.label}
            chosen={option.key === sortBy}
            onPress={() => setSortBy(option.key)}
          />
        ))}
      </ChoiceGroup>
      <View>
        <Text style={styles.heading} role="heading">
          {t('نطاق السعر (د.ع)', 'Price range (IQD)')}
        </Text>
        <View style={styles.pair}>
          <View style={styles.half}>
            <Input
              label={t('الأدنى', 'Min')}
              accessibilityLabel={t('السعر الأدنى', 'Minimum price')}
              placeholder="0"
              value={minimum}
              onChangeText={setMinimum}
              keyboardType="number-pad"
            />
          </View>
          <View style={styles.half}>
            <Input
              label={t('الأعلى', 'Max')}
              accessibilityLabel={t('السعر الأعلى', 'Maximum price')}
              placeholder={t('بلا حد', 'No limit')}
              value={maximum}
              onChangeText={setMaximum}
              keyboardType="number-pad"
            />
          </View>
        </View>
      </View>
      <ChoiceRow
        kind="checkbox"
        label={t('المتصلون الآن فقط', 'Online now only')}
        chosen={onlineOnly}
        onPress={() => setOnlineOnly(!onlineOnly)}
      />
    </ActionSheet>
  );
}

const makeStyles = (c: Palette) => ({
  heading: text.label(c),
  pair: { flexDirection: 'row', gap: spacing[3] },
  half: { flex: 1 },
});

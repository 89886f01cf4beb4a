import { useState } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';
import { t, textStart } from '@/core/words';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { Input } from '@/ui/Input';
import { parseIqdAmount } from '@/ui/money';
import { PanelSheet } from '@/ui/PanelSheet';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { fonts, radii, spacing, typeface } from '@/ui/tokens';
import { NO_FILTERS, type ServiceFilters, SORT_OPTIONS } from './serviceFilters';

type ServiceFilterSheetProps = {
  visible: boolean;
  value: ServiceFilters;
  onApply: (filters: ServiceFilters) => void;
  onClose: () => void;
};

/** Order, price range and presence, chosen together and applied in one step. */
export function ServiceFilterSheet({ visible, value, onApply, onClose }: ServiceFilterSheetProps) {
  return (
    <PanelSheet
      visible={visible}
      onClose={onClose}
      maxHeight="88%"
      label={t('تصفية النتائج', 'Filter results')}
    >
      {visible && (
        // Opened anew, or over other filters, the sheet starts from those in force.
        <FilterForm key={JSON.stringify(value)} value={value} onApply={onApply} />
      )}
    </PanelSheet>
  );
}

function FilterForm({ value, onApply }: Pick<ServiceFilterSheetProps, 'value' | 'onApply'>) {
  const styles = useThemedStyles(makeStyles);
  const [sortBy, setSortBy] = useState(value.sortBy);
  const [minimum, setMinimum] = useState(value.minPrice?.toString() ?? '');
  const [maximum, setMaximum] = useState(value.maxPrice?.toString() ?? '');
  const [onlineOnly, setOnlineOnly] = useState(value.onlineOnly);
  return (
    <>
      <ScrollView
        style={styles.scroll}
        contentContainerStyle={styles.body}
        keyboardShouldPersistTaps="handled"
      >
        <Text style={styles.heading} role="heading">
          {t('الترتيب', 'Sort')}
        </Text>
        <View role="radiogroup" aria-label={t('الترتيب', 'Sort')}>
          {SORT_OPTIONS.map((option) => (
            <ChoiceRow
              key={option.key}
              role="radio"
              label={option.label}
              chosen={option.key === sortBy}
              onPress={() => setSortBy(option.key)}
            />
          ))}
        </View>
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
        <View style={styles.online}>
          <ChoiceRow
            role="checkbox"
            label={t('المتصلون الآن فقط', 'Online now only')}
            dot
            chosen={onlineOnly}
            onPress={() => setOnlineOnly(!onlineOnly)}
          />
        </View>
      </ScrollView>
      <View style={[styles.pair, styles.actions]}>
        <View style={styles.half}>
          <Button
            label={t('مسح', 'Clear')}
            variant="secondary"
            onPress={() => onApply(NO_FILTERS)}
          />
        </View>
        <View style={styles.half}>
          <Button
            label={t('تطبيق', 'Apply')}
            onPress={() =>
              onApply({
                sortBy,
                minPrice: parseIqdAmount(minimum),
                maxPrice: parseIqdAmount(maximum),
                onlineOnly,
              })
            }
          />
        </View>
      </View>
    </>
  );
}

type ChoiceRowProps = {
  role: 'radio' | 'checkbox';
  label: string;
  /** A presence dot before the label, green while chosen. */
  dot?: boolean;
  chosen: boolean;
  onPress: () => void;
};

function ChoiceRow({ role, label, dot = false, chosen, onPress }: ChoiceRowProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <Pressable
      role={role}
      aria-checked={chosen}
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [
        styles.choice,
        chosen && styles.chosen,
        pressed && styles.choicePressed,
      ]}
    >
      {dot && <View style={[styles.dot, chosen && styles.greenDot]} />}
      <Text style={[styles.choiceLabel, chosen && styles.chosenLabel]}>{label}</Text>
      {chosen && <Icon name="check" size={18} tone="brand" />}
    </Pressable>
  );
}

const makeStyles = (c: Palette) => ({
  scroll: { flexGrow: 0, flexShrink: 1 },
  body: { paddingHorizontal: spacing[4], paddingBottom: spacing[4] },
  heading: {
    marginTop: spacing[4],
    marginBottom: spacing[1],
    ...typeface.semiBold(16),
    color: c.neutral[900],
    textAlign: textStart,
  },
  pair: { flexDirection: 'row', gap: spacing[3] },
  half: { flex: 1 },
  actions: { paddingHorizontal: spacing[4] },
  online: { marginTop: spacing[4] },
  choice: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    paddingHorizontal: spacing[3],
    borderRadius: radii.lg,
  },
  chosen: { backgroundColor: c.brand[50] },
  choicePressed: { backgroundColor: c.neutral[100] },
  choiceLabel: { flex: 1, ...typeface.regular(15), color: c.neutral[800], textAlign: textStart },
  chosenLabel: { fontFamily: fonts.arabicMobileMedium, color: c.brand[700] },
  dot: { width: 10, height: 10, borderRadius: radii.full, backgroundColor: c.neutral[300] },
  greenDot: { backgroundColor: c.success[500] },
});

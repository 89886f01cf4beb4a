import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { t, textStart } from '@/core/words';
import { Chip } from '@/ui/Chip';
import { Icon } from '@/ui/Icon';
import { PanelSheet } from '@/ui/PanelSheet';
import type { Palette } from '@/ui/palettes';
import { PRESSED_FX } from '@/ui/pressStyles';
import { useThemedStyles } from '@/ui/theme';
import { fonts, spacing, typeface } from '@/ui/tokens';
import {
  type CategoryFilter,
  NOTIFICATION_CATEGORY_LABELS,
  type NotificationFilters,
} from './notificationFilters';
import { unreadPillLabel } from './notificationTexts';

type NotificationFilterBarProps = {
  filters: NotificationFilters;
  unreadInView: number;
  onChange: (changes: Partial<NotificationFilters>) => void;
};

const FILTER_TITLE = t('تصفية حسب الفئة', 'Filter by category');
const MAX_FONT_SCALE = 1.3;

export function NotificationFilterBar({
  filters,
  unreadInView,
  onChange,
}: NotificationFilterBarProps) {
  const styles = useThemedStyles(makeStyles);
  const [choosing, setChoosing] = useState(false);
  const { category, unreadOnly } = filters;
  const filtered = category !== 'all';
  return (
    <View style={styles.bar}>
      <View style={styles.pills} role="tablist">
        <Chip
          label={t('الكل', 'All')}
          active={!unreadOnly}
          onPress={() => onChange({ unreadOnly: false })}
        />
        <Chip
          label={unreadPillLabel(unreadInView)}
          active={unreadOnly}
          onPress={() => onChange({ unreadOnly: true })}
        />
      </View>
      <Pressable
        role="button"
        accessibilityLabel={FILTER_TITLE}
        onPress={() => setChoosing(true)}
        style={({ pressed }) => [styles.category, pressed && PRESSED_FX]}
      >
        <Text
          style={[styles.categoryLabel, filtered && styles.chosenCategory]}
          numberOfLines={1}
          maxFontSizeMultiplier={MAX_FONT_SCALE}
        >
          {filtered ? NOTIFICATION_CATEGORY_LABELS[category] : t('تصفية', 'Filter')}
        </Text>
        <Icon name="chevron-down" size={16} tone={filtered ? 'brand' : 'muted'} />
      </Pressable>
      <CategorySheet
        visible={choosing}
        chosen={category}
        onClose={() => setChoosing(false)}
        onChoose={(next) => {
          setChoosing(false);
          onChange({ category: next });
        }}
      />
    </View>
  );
}

type CategorySheetProps = {
  visible: boolean;
  chosen: CategoryFilter;
  onClose: () => void;
  onChoose: (category: CategoryFilter) => void;
};

function CategorySheet({ visible, chosen, onClose, onChoose }: CategorySheetProps) {
  const styles = useThemedStyles(makeStyles);
  const labels = Object.entries(NOTIFICATION_CATEGORY_LABELS) as [CategoryFilter, string][];
  return (
    <PanelSheet visible={visible} onClose={onClose} label={FILTER_TITLE}>
      <Text role="heading" style={styles.sheetTitle}>
        {FILTER_TITLE}
      </Text>
      <View role="radiogroup" aria-label={FILTER_TITLE}>
        {labels.map(([category, label]) => (
          <Pressable
            key={category}
            role="radio"
            aria-checked={category === chosen}
            onPress={() => onChoose(category)}
            style={({ pressed }) => [styles.choice, pressed && styles.choicePressed]}
          >
            <Text style={[styles.choiceLabel, category === chosen && styles.chosenLabel]}>
              {label}
            </Text>
            {category === chosen && <Icon name="check" size={20} tone="brand" />}
          </Pressable>
        ))}
      </View>
    </PanelSheet>
  );
}

const makeStyles = (c: Palette) => ({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing[2],
    paddingVertical: spacing[1],
    paddingHorizontal: spacing[4],
    borderBottomWidth: 1,
    borderBottomColor: c.neutral[200],
    backgroundColor: c.neutral[0],
  },
  pills: { flexDirection: 'row', gap: spacing[2] },
  category: {
    flexShrink: 1,
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[1],
    paddingStart: spacing[2],
  },
  categoryLabel: { flexShrink: 1, ...typeface.medium(13), color: c.neutral[600] },
  chosenCategory: { color: c.brand[600] },
  sheetTitle: {
    marginBottom: spacing[2],
    marginHorizontal: spacing[5],
    ...typeface.semiBold(18),
    color: c.neutral[900],
    textAlign: textStart,
  },
  choice: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: spacing[5],
  },
  choicePressed: { backgroundColor: c.overlay.pressed },
  choiceLabel: { ...typeface.regular(15), color: c.neutral[800] },
  chosenLabel: { fontFamily: fonts.arabicMobileSemiBold, color: c.brand[600] },
});

import { useState } from 'react';
import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import { Chip } from '@/ui/Chip';
import { ChoiceGroup, ChoiceRow } from '@/ui/ChoiceRow';
import { Icon } from '@/ui/Icon';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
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
      <PressLink
        accessibilityLabel={FILTER_TITLE}
        onPress={() => setChoosing(true)}
        style={styles.category}
      >
        <Text
          style={[styles.categoryLabel, filtered && styles.chosenCategory]}
          numberOfLines={1}
          maxFontSizeMultiplier={MAX_FONT_SCALE}
        >
          {filtered ? NOTIFICATION_CATEGORY_LABELS[category] : t('تصفية', 'Filter')}
        </Text>
        <Icon name="chevron-down" size={16} tone={filtered ? 'brand' : 'muted'} />
      </PressLink>
      {choosing && (
        <CategorySheet
          chosen={category}
          onClose={() => setChoosing(false)}
          onChoose={(next) => {
            setChoosing(false);
            onChange({ category: next });
          }}
        />
      )}
    </View>
  );
}

type CategorySheetProps = {
  chosen: CategoryFilter;
  onClose: () => void;
  onChoose: (category: CategoryFilter) => void;
};

function CategorySheet({ chosen, onClose, onChoose }: CategorySheetProps) {
  const labels = Object.entries(NOTIFICATION_CATEGORY_LABELS) as [CategoryFilter, string][];
  return (
    <ActionSheet title={FILTER_TITLE} onClose={onClose}>
      <ChoiceGroup label={FILTER_TITLE} labelHidden>
        {labels.map(([category, label]) => (
          <ChoiceRow
            key={category}
            label={label}
            chosen={category === chosen}
            onPress={() => onChoose(category)}
          />
        ))}
      </ChoiceGroup>
    </ActionSheet>
  );
}

const makeStyles = (c: Palette) => ({
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: spacing[2],
    paddingVertical: spacing[1],
    paddingHorizontal: PAGE_SIDE,
    borderBottomWidth: 1,
    borderBottomColor: c.neutral[200],
    backgroundColor: c.neutral[0],
  },
  pills: { flexDirection: 'row', gap: spacing[2] },
  category: {
    maxWidth: '100%',
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[1],
    paddingStart: spacing[2],
  },
  categoryLabel: { ...text.note(c), flexShrink: 1 },
  chosenCategory: { color: c.brand[600] },
});

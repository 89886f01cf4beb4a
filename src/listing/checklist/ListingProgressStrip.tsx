import { Text } from 'react-native';
import { formatCount, t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { type ChecklistItem, checklistProgress } from './listingChecklist';

type ListingProgressStripProps = { items: readonly ChecklistItem[]; onJump: () => void };

/** Counts what is required, and leads to the first thing that is missing. */
export function ListingProgressStrip({ items, onJump }: ListingProgressStripProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const { done, total } = checklistProgress(items);
  if (total === 0) return null;

  const complete = done === total;
  const label = t(
    `${formatCount(done)} من ${formatCount(total)} مطلوبة`,
    `${done} of ${total} required`,
  );
  const jump = t('انتقل إلى أول حقل ناقص', 'Go to the first missing field');
  const color = colors[complete ? 'success' : 'brand'][700];
  return (
    <PressLink
      accessibilityLabel={complete ? label : `${label}. ${jump}`}
      onPress={onJump}
      style={[styles.strip, complete && styles.complete]}
    >
      <Icon name={complete ? 'check' : 'clipboard'} size={18} strokeWidth={2.25} color={color} />
      <Text style={[styles.label, { color }]}>{label}</Text>
      {!complete && <Icon name="chevron-down" size={18} strokeWidth={2.25} color={color} />}
    </PressLink>
  );
}

const makeStyles = (c: Palette) => ({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[2],
    minHeight: 44,
    paddingHorizontal: PAGE_SIDE,
    backgroundColor: c.brand[50],
    borderBottomWidth: 1,
    borderBottomColor: c.brand[200],
  },
  complete: { backgroundColor: c.success[50], borderBottomColor: c.success[200] },
  label: { ...text.label(c), flex: 1 },
});

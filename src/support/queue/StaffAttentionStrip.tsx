import { ScrollView, Text, View } from 'react-native';
import { supportApi } from '@/core/api/supportApi';
import { openUrl } from '@/core/openUrl';
import { useServerRead } from '@/core/reads/serverRead';
import type { SupportTabCounts } from '@/core/records/support';
import { formatBadgeCount, say, t } from '@/core/words';
import { CountBadge } from '@/ui/CountBadge';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { type AttentionItem, attentionItems, attentionUrl } from './attentionItems';

/** What waits on the administration's web site. `settled`: it is known, or could not be asked for. */
export function useStaffAttention(isAdmin: boolean) {
  const { value, error } = useServerRead<SupportTabCounts>('staff-attention', {
    ask: supportApi.tabCounts,
  });
  return {
    items: value ? attentionItems(value, isAdmin) : [],
    settled: value !== undefined || error !== null,
  };
}

/** Nothing as long as nothing waits. */
export function StaffAttentionStrip({ items }: { items: readonly AttentionItem[] }) {
  const styles = useThemedStyles(makeStyles);
  if (items.length === 0) return null;
  return (
    <View style={styles.strip}>
      <Text style={styles.label}>
        {t('بانتظار الإجراء على الويب', 'Waiting on the web console')}
      </Text>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.chips}
      >
        {items.map((item) => (
          <AttentionChip key={item.id} item={item} />
        ))}
      </ScrollView>
    </View>
  );
}

function AttentionChip({ item }: { item: AttentionItem }) {
  const styles = useThemedStyles(makeStyles);
  const label = say(item);
  return (
    <PressSurface
      role="link"
      accessibilityLabel={`${label}: ${formatBadgeCount(item.count)}`}
      accessibilityHint={t('يفتح في المتصفح', 'Opens in the browser')}
      hitSlop={{ top: 5, bottom: 5 }}
      onPress={() => void openUrl(attentionUrl(item))}
      style={styles.chip}
    >
      <Text style={styles.chipLabel} maxFontSizeMultiplier={1.3}>
        {label}
      </Text>
      <CountBadge count={item.count} tone="warning" />
    </PressSurface>
  );
}

const makeStyles = (c: Palette) => ({
  strip: { paddingTop: spacing[2], gap: spacing[1], backgroundColor: c.neutral[0] },
  label: { ...text.caption(c), paddingHorizontal: PAGE_SIDE },
  chips: { gap: spacing[2], paddingHorizontal: PAGE_SIDE, paddingVertical: spacing[1] },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[2],
    minHeight: 34,
    paddingStart: spacing[3],
    paddingEnd: spacing[2],
    borderRadius: radii.full,
    borderWidth: 1,
    borderColor: c.warning[200],
    backgroundColor: c.warning[50],
  },
  chipLabel: { ...text.note(c), color: c.warning[700] },
});

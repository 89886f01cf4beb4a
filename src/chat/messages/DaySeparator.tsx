import { Text, View } from 'react-native';
import { useNow } from '@/core/useNow';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { dayLabel } from './dayRules';

/** Stands above the first message of a day. */
export function DaySeparator({ iso }: { iso: string }) {
  const styles = useThemedStyles(makeStyles);
  const label = dayLabel(iso, useNow());
  if (!label) return null;
  return (
    <View style={styles.row}>
      <View style={styles.chip}>
        <Text style={styles.label} role="heading" maxFontSizeMultiplier={1.3}>
          {label}
        </Text>
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  row: { alignItems: 'center', paddingVertical: spacing[3] },
  chip: {
    paddingHorizontal: spacing[3],
    paddingVertical: 2,
    borderRadius: radii.full,
    backgroundColor: c.neutral[200],
  },
  label: { ...text.caption(c), color: c.neutral[700] },
});

import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { formatBadgeCount } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import type { Palette } from './palettes';
import { useThemedStyles } from './theme';
import { fonts, radii } from './tokens';

type CountBadgeProps = {
  /** Nothing is drawn for 0. */
  count: number;
  /** Above it a plus sign stands: 9 over an icon, 99 in a row. */
  max?: number;
  /** "danger" waits for the person, "warning" for somebody; "brand" only counts, "neutral" does so in passing. */
  tone?: 'danger' | 'warning' | 'brand' | 'neutral';
  /** Over the corner of an icon: where it lies. */
  style?: StyleProp<ViewStyle>;
  testID?: string;
};

/**
 * A number in a circle, for what is unread, waits or is set. A screen reader hears it in the name of
 * the thing that bears it.
 */
export function CountBadge({ count, max = 99, tone = 'danger', style, testID }: CountBadgeProps) {
  const styles = useThemedStyles(makeStyles);
  if (count <= 0) return null;
  // As wide as high: a single digit stands in a circle, however large it is. A phone would limit
  // the growth of the letters, but not of their line.
  const scale = Math.min(MAX_FONT_SCALE, Math.max(1, fontScale()));
  const side = SIZE * scale;
  return (
    <View
      style={[styles.badge, { minWidth: side, minHeight: side }, styles[tone], style]}
      testID={testID}
    >
      <Text
        style={[
          styles.count,
          { fontSize: LETTERS * scale, lineHeight: LINE * scale },
          tone === 'neutral' && styles.neutralCount,
          tone === 'warning' && styles.warningCount,
        ]}
        allowFontScaling={false}
      >
        {formatBadgeCount(count, max)}
      </Text>
    </View>
  );
}

const SIZE = 20;
const LETTERS = 12;
const LINE = 19;
const MAX_FONT_SCALE = 1.3;

const makeStyles = (c: Palette) => ({
  badge: {
    paddingHorizontal: 5,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.full,
  },
  danger: { backgroundColor: c.badge.danger },
  warning: { backgroundColor: c.warning[200] },
  brand: { backgroundColor: c.fill.brand },
  neutral: { backgroundColor: c.neutral[200] },
  count: {
    fontFamily: fonts.arabicMobileSemiBold,
    color: c.onFill.text,
    textAlign: 'center',
  },
  neutralCount: { color: c.neutral[700] },
  warningCount: { color: c.neutral[900] },
});

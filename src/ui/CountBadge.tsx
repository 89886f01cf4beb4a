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
  size?: 'md' | 'sm';
  testID?: string;
};

/**
 * A number in a circle, for what is unread, waits or is set. A screen reader hears it in the name of
 * the thing that bears it.
 */
export function CountBadge({
  count,
  max = 99,
  tone = 'danger',
  size = 'md',
  testID,
}: CountBadgeProps) {
  const styles = useThemedStyles(makeStyles);
  if (count <= 0) return null;
  // As wide as high: a single digit stands in a circle, however large it is. A phone would limit
  // the growth of the letters, but not of their line.
  const scale = Math.min(MAX_FONT_SCALE, Math.max(1, fontScale()));
  const { letters, line, ...circle } = SIZES[size];
  const side = circle.side * scale;
  return (
    <View
      style={[
        styles.badge,
        { minWidth: side, minHeight: side, paddingHorizontal: circle.padding },
        styles[tone],
      ]}
      testID={testID}
    >
      <Text
        style={[
          styles.count,
          { fontSize: letters * scale, lineHeight: line * scale },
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

type IconBadgeProps = Pick<CountBadgeProps, 'count' | 'testID'> & {
  /** What the icon stands on. */
  ground: 'page' | 'bar';
  /** Where it lies. */
  style: StyleProp<ViewStyle>;
};

/** Over the corner of an icon: a ring keeps the circle apart from the icon's lines. */
export function IconBadge({ ground, style, ...badge }: IconBadgeProps) {
  const styles = useThemedStyles(makeStyles);
  if (badge.count <= 0) return null;
  return (
    <View style={[styles.ring, styles[ground], style]}>
      <CountBadge {...badge} size="sm" max={ICON_CAP} />
    </View>
  );
}

const ICON_CAP = 9;
const SIZES = {
  md: { side: 20, padding: 5, letters: 12, line: 19 },
  sm: { side: 16, padding: 3, letters: 10, line: 15 },
};
const MAX_FONT_SCALE = 1.3;

const makeStyles = (c: Palette) => ({
  ring: { position: 'absolute', padding: 2, borderRadius: radii.full },
  page: { backgroundColor: c.neutral[50] },
  bar: { backgroundColor: c.neutral[0] },
  badge: {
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

import { Text, View } from 'react-native';
import { Icon, type IconName } from './Icon';
import type { Palette } from './palettes';
import { useColors, useThemedStyles } from './theme';
import { spacing, typeface } from './tokens';

export type PillTone = 'neutral' | 'brand' | 'success' | 'warning' | 'danger' | 'solid';

type PillProps = {
  label: string;
  /** "solid" is for a picture below it. */
  tone?: PillTone;
  icon?: IconName;
  testID?: string;
};

const MAX_FONT_SCALE = 1.3;

/**
 * One or two words that tell a state or a kind: "Top rated", "In review". It is never pressed; what
 * can be chosen is a `Chip`, a number a `CountBadge`.
 */
export function Pill({ label, tone = 'neutral', icon, testID }: PillProps) {
  const styles = useThemedStyles(makeStyles);
  const { background, ink } = pillColors(useColors(), tone);
  return (
    <View style={styles.place} testID={testID}>
      <View style={[styles.pill, { backgroundColor: background }]}>
        {icon && (
          <View aria-hidden>
            <Icon name={icon} size={13} strokeWidth={2.25} color={ink} />
          </View>
        )}
        <Text style={[styles.label, { color: ink }]} maxFontSizeMultiplier={MAX_FONT_SCALE}>
          {label}
        </Text>
      </View>
    </View>
  );
}

function pillColors(c: Palette, tone: PillTone): { background: string; ink: string } {
  if (tone === 'solid') return { background: c.fill.brand, ink: c.onFill.text };
  if (tone === 'neutral') return { background: c.neutral[100], ink: c.neutral[700] };
  return { background: c[tone][100], ink: c[tone][700] };
}

const makeStyles = () => ({
  // Lets the pill stand in the middle of a row, and be no wider than its words in a column.
  place: { flexDirection: 'row', alignItems: 'flex-start', maxWidth: '100%' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[1],
    maxWidth: '100%',
    paddingHorizontal: spacing[2],
    // Arabic letters lie low in their line.
    paddingTop: 1,
    paddingBottom: 3,
    // Round ends on one line, and still a pill when large letters need a second one.
    borderRadius: 13,
  },
  // The mark in "مشترٍ" reaches deeper than any letter.
  label: { flexShrink: 1, ...typeface.medium(12), paddingBottom: 4, marginBottom: -4 },
});

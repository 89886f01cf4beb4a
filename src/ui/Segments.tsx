import { Pressable, View } from 'react-native';
import { Icon, type IconName } from './Icon';
import { OneLineText } from './OneLineText';
import type { Palette } from './palettes';
import { pressedSurface } from './pressStyles';
import { useThemedStyles } from './theme';
import { elevation, radii, spacing, typeface } from './tokens';

export type Segment<Value extends string> = {
  value: Value;
  label: string;
  icon?: IconName;
  testID?: string;
};

type SegmentsProps<Value extends string> = {
  /** What is chosen here, for screen readers. */
  label: string;
  segments: Segment<Value>[];
  selected: Value;
  onSelect: (value: Value) => void;
  /** Tabs decide what stands below them; radio choices set something. */
  kind?: 'radio' | 'tab';
  disabled?: boolean;
  /** As wide as its segments. */
  compact?: boolean;
  testID?: string;
};

/** A choice of two or three, all of them in sight. */
export function Segments<Value extends string>({
  label,
  segments,
  selected,
  onSelect,
  kind = 'radio',
  disabled = false,
  compact = false,
  testID,
}: SegmentsProps<Value>) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View
      testID={testID}
      role={kind === 'tab' ? 'tablist' : 'radiogroup'}
      accessibilityLabel={label}
      // A phone's reader hears what the segments say themselves.
      importantForAccessibility="no"
      style={[styles.control, compact && styles.compact]}
    >
      {segments.map((segment) => {
        const isSelected = segment.value === selected;
        return (
          <Pressable
            key={segment.value}
            testID={segment.testID}
            role={kind}
            accessibilityLabel={segment.label}
            {...(kind === 'tab' ? { 'aria-selected': isSelected } : { 'aria-checked': isSelected })}
            aria-disabled={disabled}
            disabled={disabled}
            onPress={() => onSelect(segment.value)}
            style={({ pressed }) => [
              styles.segment,
              compact ? styles.compactSegment : styles.sharedSegment,
              isSelected && styles.selected,
              pressed && !isSelected && styles.pressed,
            ]}
          >
            {segment.icon && (
              <Icon name={segment.icon} size={18} tone={isSelected ? 'brand' : 'muted'} />
            )}
            <OneLineText
              style={[styles.label, isSelected && styles.selectedLabel]}
              minScale={0.7}
              maxFontScale={1.4}
            >
              {segment.label}
            </OneLineText>
          </Pressable>
        );
      })}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  control: {
    flexDirection: 'row',
    padding: spacing[1],
    borderRadius: radii.xl,
    backgroundColor: c.neutral[100],
  },
  compact: { alignSelf: 'flex-start' },
  segment: {
    minHeight: 44,
    paddingHorizontal: spacing[2],
    borderRadius: radii.lg,
    borderWidth: 1,
    borderColor: 'transparent',
    flexDirection: 'row',
    gap: spacing[2],
    alignItems: 'center',
    justifyContent: 'center',
  },
  sharedSegment: { flex: 1 },
  compactSegment: { minWidth: 84 },
  // The frame, as a shadow does not show on dark.
  selected: {
    backgroundColor: c.neutral[0],
    borderColor: c.neutral[200],
    ...elevation.sm,
  },
  pressed: pressedSurface(c),
  label: { ...typeface.medium(14, 24), flexShrink: 1, color: c.neutral[600], textAlign: 'center' },
  selectedLabel: { color: c.brand[600] },
});

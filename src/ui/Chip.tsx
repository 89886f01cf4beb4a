import { type LayoutChangeEvent, Pressable, Text, View } from 'react-native';
import { t } from '@/core/words';
import { CategoryIcon } from './CategoryIcon';
import type { Palette } from './palettes';
import { pressedSurface } from './pressStyles';
import { useColors, useThemedStyles } from './theme';
import { radii, spacing, typeface } from './tokens';

type ChipProps = {
  label: string;
  /** A category's emoji. */
  icon?: string | null;
  active: boolean;
  onPress: () => void;
  size?: 'md' | 'sm';
  onLayout?: (event: LayoutChangeEvent) => void;
};

/** One choice of a rail. */
export function Chip({ label, icon, active, onPress, size = 'md', onLayout }: ChipProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const small = size === 'sm';
  return (
    <Pressable
      role="tab"
      aria-selected={active}
      onPress={onPress}
      onLayout={onLayout}
      hitSlop={TOUCH_ROOM}
      style={small ? styles.smallTouch : styles.touch}
    >
      {({ pressed }) => (
        <View
          style={[
            styles.pill,
            small && styles.smallPill,
            pressed && styles.pressed,
            active && styles.activePill,
            active && pressed && styles.activePressed,
          ]}
        >
          <CategoryIcon
            icon={icon}
            size={small ? 13 : 15}
            color={active ? colors.onFill.text : colors.neutral[600]}
          />
          <Text
            style={[styles.label, small && styles.smallLabel, active && styles.activeLabel]}
            numberOfLines={1}
            maxFontSizeMultiplier={1.3}
          >
            {label}
          </Text>
        </View>
      )}
    </Pressable>
  );
}

type OnlineChipProps = { active: boolean; onPress: () => void };

/** Leaves only those who are online. */
export function OnlineChip({ active, onPress }: OnlineChipProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <Pressable
      role="checkbox"
      aria-checked={active}
      accessibilityLabel={t('المتصلون الآن فقط', 'Online now only')}
      onPress={onPress}
      style={styles.touch}
    >
      {({ pressed }) => (
        <View style={[styles.pill, active && styles.onlinePill, pressed && styles.pressed]}>
          <View style={[styles.dot, active && styles.onlineDot]} />
          <Text style={[styles.label, active && styles.onlineLabel]} maxFontSizeMultiplier={1.3}>
            {t('متصل الآن', 'Online now')}
          </Text>
        </View>
      )}
    </Pressable>
  );
}

const TOUCH_ROOM = { top: 8, bottom: 8, left: 4, right: 4 };

const makeStyles = (c: Palette) => ({
  // Keeps wrapped rows apart however high letters make the pill.
  touch: { paddingVertical: 3, justifyContent: 'center' },
  smallTouch: { minHeight: 30, justifyContent: 'center' },
  pill: {
    minHeight: 38,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    borderRadius: radii.full,
    borderWidth: 1,
    borderColor: c.neutral[200],
    backgroundColor: c.neutral[0],
  },
  smallPill: { minHeight: 30, paddingHorizontal: spacing[3] },
  pressed: pressedSurface(c),
  activePill: { borderColor: c.fill.brand, backgroundColor: c.fill.brand },
  activePressed: { backgroundColor: c.fill.brandPressed },
  // A tanwin below the last letter hangs deepest.
  label: { ...typeface.medium(13, 26), color: c.neutral[700] },
  smallLabel: typeface.medium(12, 20),
  activeLabel: { color: c.onFill.text },
  onlinePill: { borderColor: c.success[500], backgroundColor: c.success[50] },
  onlineLabel: { color: c.success[700] },
  dot: { width: 8, height: 8, borderRadius: radii.full, backgroundColor: c.neutral[400] },
  onlineDot: { backgroundColor: c.success[500] },
});

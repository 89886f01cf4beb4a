import { Pressable, Text, View } from 'react-native';
import { formatBadgeCount, t, textStart } from '@/core/words';
import { Icon, type IconName } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { ToggleTrack } from '@/ui/Toggle';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing, typeface } from '@/ui/tokens';

export type MenuItem = {
  icon: IconName;
  /** Also tells the row apart in its list. */
  label: string;
  subtitle?: string;
  /** Unread things behind the row. */
  count?: number;
  badge?: string;
  /** Without it, a badge is good news. */
  badgeTone?: 'neutral';
  /** Makes the row an on-off switch. */
  switchChecked?: boolean;
  disabled?: boolean;
  /** Leads out of the app. */
  external?: boolean;
  onPress: () => void;
};

const SPOKEN_CAP = 999;
const PILL_FONT_SCALE = 1.3;

export function spokenLabel({ label, count = 0, badge, subtitle }: MenuItem): string {
  const n = formatBadgeCount(count, SPOKEN_CAP);
  const unread = count > 0 && t(`${n} غير مقروء`, `${n} unread`);
  return [label, unread, badge, subtitle].filter(Boolean).join(t('، ', '. '));
}

export function MenuRow(item: MenuItem) {
  const { icon, label, subtitle, count = 0, badge, badgeTone, disabled = false } = item;
  const { switchChecked, external = false, onPress } = item;
  const styles = useThemedStyles(makeStyles);
  const isSwitch = switchChecked !== undefined;
  return (
    <Pressable
      role={isSwitch ? 'switch' : 'button'}
      accessibilityLabel={spokenLabel(item)}
      aria-disabled={disabled}
      {...(isSwitch && { 'aria-checked': switchChecked })}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed, disabled && styles.disabled]}
    >
      <View style={styles.tile} aria-hidden>
        <Icon name={icon} size={20} strokeWidth={1.9} />
      </View>
      <View style={styles.content}>
        <View style={styles.texts}>
          <Text style={styles.label} numberOfLines={2}>
            {label}
          </Text>
          {subtitle ? <Text style={styles.subtitle}>{subtitle}</Text> : null}
        </View>
        {count > 0 && (
          <View style={styles.count}>
            <Text style={styles.countText} maxFontSizeMultiplier={PILL_FONT_SCALE}>
              {formatBadgeCount(count)}
            </Text>
          </View>
        )}
        {badge ? (
          <View style={[styles.badge, badgeTone === 'neutral' && styles.neutralBadge]}>
            <Text
              style={[styles.badgeText, badgeTone === 'neutral' && styles.neutralBadgeText]}
              maxFontSizeMultiplier={PILL_FONT_SCALE}
            >
              {badge}
            </Text>
          </View>
        ) : null}
        <View aria-hidden>
          {isSwitch ? (
            <ToggleTrack value={switchChecked} />
          ) : (
            <Icon name={external ? 'external' : 'chevron-forward'} size={18} tone="faint" />
          )}
        </View>
      </View>
    </Pressable>
  );
}

const makeStyles = (c: Palette) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    paddingStart: spacing[3],
  },
  pressed: { backgroundColor: c.neutral[50] },
  disabled: { opacity: 0.6 },
  tile: {
    width: 36,
    height: 36,
    borderRadius: radii.lg,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.neutral[100],
  },
  // The line between two rows begins where their texts do; the card hides the first one.
  content: {
    flex: 1,
    minHeight: 57,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[2],
    paddingVertical: spacing[2],
    paddingEnd: spacing[3],
    borderTopWidth: 1,
    borderTopColor: c.neutral[200],
  },
  texts: { flex: 1 },
  label: { ...typeface.medium(15), color: c.neutral[900], textAlign: textStart },
  subtitle: { ...typeface.regular(12), color: c.neutral[500], textAlign: textStart },
  count: {
    minWidth: 22,
    height: 22,
    paddingHorizontal: 6,
    borderRadius: radii.full,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.fill.danger,
  },
  countText: { ...typeface.semiBold(12), color: c.onFill.text },
  badge: {
    paddingHorizontal: spacing[2],
    paddingVertical: 2,
    borderRadius: radii.full,
    backgroundColor: c.success[50],
  },
  neutralBadge: { backgroundColor: c.neutral[100] },
  badgeText: { ...typeface.medium(12), color: c.success[700] },
  neutralBadgeText: { color: c.neutral[600] },
});

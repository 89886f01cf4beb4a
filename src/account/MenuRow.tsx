import { Text, View } from 'react-native';
import { formatBadgeCount, t } from '@/core/words';
import { CountBadge } from '@/ui/CountBadge';
import { Icon, type IconName } from '@/ui/Icon';
import { Pill } from '@/ui/Pill';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { ToggleTrack } from '@/ui/Toggle';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';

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
/** As far as Android 14 enlarges it; older ones go further, and would tear "Notifications". */
const MAX_FONT_SCALE = 1.7;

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
    <PressSurface
      role={isSwitch ? 'switch' : 'button'}
      accessibilityLabel={spokenLabel(item)}
      aria-disabled={disabled}
      {...(isSwitch && { 'aria-checked': switchChecked })}
      disabled={disabled}
      onPress={onPress}
      style={[styles.row, disabled && styles.disabled]}
    >
      <View style={styles.tile} aria-hidden>
        <Icon name={icon} size={20} strokeWidth={1.9} />
      </View>
      <View style={styles.content}>
        <View style={styles.texts}>
          <Text style={styles.label} numberOfLines={2} maxFontSizeMultiplier={MAX_FONT_SCALE}>
            {label}
          </Text>
          {subtitle ? <Text style={styles.subtitle}>{subtitle}</Text> : null}
        </View>
        <CountBadge count={count} />
        {badge ? <Pill tone={badgeTone ?? 'success'} label={badge} /> : null}
        <View aria-hidden>
          {isSwitch ? (
            <ToggleTrack value={switchChecked} />
          ) : (
            <Icon name={external ? 'external' : 'chevron-forward'} size={18} tone="faint" />
          )}
        </View>
      </View>
    </PressSurface>
  );
}

const makeStyles = (c: Palette) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    paddingStart: spacing[3],
  },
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
  label: text.item(c),
  subtitle: text.caption(c),
});

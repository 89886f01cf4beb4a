/*
 * Draws a section's title with an optional text link opposite it. The title is exposed as a level
 * 2 heading, and the link is a button that runs the caller's handler. Nothing is stored here.
 */
import { Pressable, Text, View } from 'react-native';
import { textStart } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { LINK_HIT, PRESSED_FX } from '@/ui/pressStyles';
import { useThemedStyles } from '@/ui/theme';
import { fonts, spacing } from '@/ui/tokens';

/**
 * The link appears only when both the label and the handler are given; either one alone leaves
 * just the title.
 */
type SectionHeaderProps = { title: string; actionLabel?: string; onActionPress?: () => void };

/** The heading of a section, with an optional link at its end. */
export function SectionHeader({ title, actionLabel, onActionPress }: SectionHeaderProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.row}>
      <Text style={styles.title} role="heading" aria-level={2}>
        {title}
      </Text>
      {actionLabel && onActionPress && (
        <Pressable
          role="button"
          onPress={onActionPress}
          hitSlop={ACTION_REACH}
          style={({ pressed }) => [LINK_HIT, pressed && PRESSED_FX]}
        >
          <Text style={styles.action}>{actionLabel}</Text>
        </Pressable>
      )}
    </View>
  );
}

/**
 * Widens the touch area without moving the layout: a 22-point line of text gains 24 points of
 * height.
 */
const ACTION_REACH = { top: 12, bottom: 12, left: 8, right: 8 };

/**
 * The title may shrink, so a long one wraps instead of pushing the link out of the row.
 */
const makeStyles = (c: Palette) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing[3],
  },
  title: {
    flexShrink: 1,
    fontFamily: fonts.arabicMobileSemiBold,
    fontSize: 17,
    lineHeight: 27,
    color: c.neutral[900],
    textAlign: textStart,
  },
  action: {
    fontFamily: fonts.arabicMobileMedium,
    fontSize: 14,
    lineHeight: 22,
    color: c.brand[600],
  },
});

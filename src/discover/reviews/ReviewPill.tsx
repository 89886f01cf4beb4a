import Archive from 'lucide-react-native/icons/archive';
import Pause from 'lucide-react-native/icons/pause';
import { Text, View } from 'react-native';
import { ActionGlyph, type ActionIcon } from '@/ui/ActionGlyph';
import { type ReviewTone, toneColors } from '@/ui/moderationWords';
import { useColors, useThemedStyles } from '@/ui/theme';
import { radii, spacing, typeface } from '@/ui/tokens';

const ICONS: Record<string, ActionIcon> = {
  draft: 'edit',
  pending_review: 'hourglass',
  needs_revision: 'revision',
  active: 'check',
  paused: Pause,
  rejected: 'close',
  archived_overdue: Archive,
  archived: Archive,
};

type ReviewPillProps = {
  /** The status whose icon it bears. */
  statusKey: string;
  label: string;
  tone: ReviewTone;
  size?: 'sm' | 'md';
};

export function ReviewPill({ statusKey, label, tone, size = 'sm' }: ReviewPillProps) {
  const styles = useThemedStyles(makeStyles);
  const { foreground, background, border } = toneColors(useColors(), tone);
  const isSmall = size === 'sm';
  return (
    <View
      style={[
        styles.pill,
        isSmall ? styles.small : styles.medium,
        { backgroundColor: background, borderColor: border },
      ]}
    >
      <ActionGlyph
        icon={ICONS[statusKey] ?? 'hourglass'}
        size={isSmall ? 13 : 15}
        strokeWidth={2.25}
        color={foreground}
      />
      <Text style={[isSmall ? styles.smallText : styles.mediumText, { color: foreground }]}>
        {label}
      </Text>
    </View>
  );
}

const makeStyles = () => ({
  pill: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', borderWidth: 1 },
  small: {
    gap: spacing[1],
    paddingHorizontal: spacing[2],
    paddingVertical: 2,
    borderRadius: radii.full,
  },
  medium: {
    gap: 6,
    paddingHorizontal: spacing[3],
    paddingVertical: spacing[1],
    borderRadius: radii.full,
  },
  smallText: { flexShrink: 1, ...typeface.medium(12) },
  mediumText: { flexShrink: 1, ...typeface.medium(13) },
});

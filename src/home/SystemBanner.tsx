import { View } from 'react-native';
import { useNow } from '@/core/useNow';
import { isAr, t } from '@/core/words';
import { announcedAlert, announcedAtOnce } from '@/device/announced';
import { Icon } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';
import { LinkifiedText } from '@/ui/LinkifiedText';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing, typeface } from '@/ui/tokens';
import { SEVERITY_LOOKS, type ShownAnnouncement, shownAnnouncement } from './announcementRules';
import { KeptRoom } from './KeptRoom';
import { useAnnouncement } from './useAnnouncement';

/** What the platform tells everybody. */
export function SystemBanner() {
  const { known, settled, dismiss } = useAnnouncement();
  const shown = shownAnnouncement(known, isAr, useNow());
  return (
    <KeptRoom name="announcement" known={settled}>
      {shown && <Announcement shown={shown} onDismiss={dismiss} />}
    </KeptRoom>
  );
}

type AnnouncementProps = { shown: ShownAnnouncement; onDismiss: () => void };

function Announcement({ shown, onDismiss }: AnnouncementProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const { icon, ink, live } = SEVERITY_LOOKS[shown.severity];
  const color = ink(colors);
  return (
    <View
      {...(live === 'assertive' ? announcedAtOnce : announcedAlert)}
      testID="home-announcement"
      style={[styles.banner, styles[shown.severity]]}
    >
      <View style={styles.icon} aria-hidden importantForAccessibility="no-hide-descendants">
        <Icon name={icon} size={18} color={color} />
      </View>
      <View style={styles.message}>
        <LinkifiedText text={shown.text} style={[styles.text, { color }]} linkStyle={{ color }} />
      </View>
      {shown.dismissible && (
        <IconButton
          icon="close"
          label={t('إغلاق الإشعار', 'Dismiss announcement')}
          size={18}
          color={color}
          onPress={onDismiss}
        />
      )}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  banner: {
    minHeight: 46,
    flexDirection: 'row',
    gap: spacing[2],
    marginHorizontal: PAGE_SIDE,
    marginBottom: spacing[3],
    paddingStart: spacing[3],
    borderRadius: radii.xl,
    borderWidth: 1,
  },
  critical: { borderColor: c.danger[200], backgroundColor: c.danger[50] },
  warning: { borderColor: c.warning[200], backgroundColor: c.warning[50] },
  info: { borderColor: c.brand[200], backgroundColor: c.brand[50] },
  // In line with the first line of the text and with the close button.
  icon: { height: 44, justifyContent: 'center' },
  message: { flex: 1, justifyContent: 'center', paddingVertical: 11, paddingEnd: spacing[2] },
  text: { ...text.note(c), ...typeface.semiBold(13, 21) },
});

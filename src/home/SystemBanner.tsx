import { useState } from 'react';
import { View } from 'react-native';
import { useNow } from '@/core/useNow';
import { isAr, t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';
import { LinkifiedText } from '@/ui/LinkifiedText';
import { OpeningRoom } from '@/ui/OpeningRoom';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { SEVERITY_LOOKS, shownAnnouncement } from './announcementRules';
import { useAnnouncement } from './useAnnouncement';

/** What the platform tells everybody; `refreshKey` asks for it again. */
export function SystemBanner({ refreshKey = 0 }: { refreshKey?: number }) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const { known, dismiss } = useAnnouncement(refreshKey);
  const shown = shownAnnouncement(known, isAr, useNow());
  const [thereAtStart] = useState(shown !== null);
  if (!shown) return null;
  const { icon, ink, live } = SEVERITY_LOOKS[shown.severity];
  const color = ink(colors);
  return (
    <OpeningRoom atOnce={thereAtStart}>
      <View
        role="alert"
        aria-live={live}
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
            onPress={dismiss}
          />
        )}
      </View>
    </OpeningRoom>
  );
}

const makeStyles = (c: Palette) => ({
  banner: {
    minHeight: 46,
    flexDirection: 'row',
    gap: spacing[2],
    marginHorizontal: spacing[4],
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
  message: { flex: 1, justifyContent: 'center', paddingVertical: 11 },
  text: text.label(c),
});

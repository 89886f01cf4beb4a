import { Text, View } from 'react-native';
import { announcedAlert } from '@/device/announced';
import { Icon } from '@/ui/Icon';
import { wholeAmounts } from '@/ui/money';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';

export type BannerAction = { label: string; onPress: () => void };

type ComposerBannerProps = { text: string; action?: BannerAction | null };

/** Why nothing can be written in a conversation now. */
export function ComposerBanner({ text: words, action }: ComposerBannerProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.banner} {...announcedAlert}>
      <Icon name="lock" size={18} tone="warning" />
      <View style={styles.bannerTexts}>
        <Text style={styles.bannerText}>{wholeAmounts(words)}</Text>
        {action && (
          <PressLink role="link" style={styles.bannerAction} onPress={action.onPress}>
            <Text style={styles.bannerLink}>{action.label}</Text>
          </PressLink>
        )}
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  banner: {
    flexDirection: 'row',
    gap: spacing[2],
    padding: spacing[3],
    borderRadius: radii.lg,
    backgroundColor: c.warning[50],
  },
  bannerTexts: { flex: 1 },
  bannerText: { ...text.body(c), color: c.warning[700] },
  bannerAction: { alignSelf: 'flex-start', minHeight: 44, justifyContent: 'center' },
  bannerLink: {
    ...text.label(c),
    color: c.warning[700],
    textDecorationLine: 'underline',
  },
});

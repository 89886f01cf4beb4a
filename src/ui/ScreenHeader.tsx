import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';
import { t } from '@/core/words';
import { useInsets } from '@/device/insets';
import { BackChevron } from './BackChevron';
import type { Palette } from './palettes';
import { ICON_HIT, PRESSED_FX } from './pressStyles';
import { useThemedStyles } from './theme';
import { fonts, spacing } from './tokens';

interface ScreenHeaderProps {
  title: string;
  onBack?: () => void;
  backLabel?: string;
  backTone?: 'brand' | 'neutral';
  /** At the end edge, such as a button that saves. */
  trailing?: ReactNode;
}

/** The plain header of a pushed screen. */
export function ScreenHeader({
  title,
  onBack,
  backLabel = t('عودة', 'Back'),
  backTone = 'brand',
  trailing,
}: ScreenHeaderProps) {
  const styles = useThemedStyles(makeStyles);
  const { top } = useInsets();
  return (
    <View style={[styles.header, { paddingTop: top }]}>
      <View style={styles.row}>
        <View style={styles.side}>
          {onBack && (
            <Pressable
              role="button"
              accessibilityLabel={backLabel}
              onPress={onBack}
              style={({ pressed }) => [styles.back, pressed && PRESSED_FX]}
            >
              <BackChevron tone={backTone} />
            </Pressable>
          )}
        </View>
        <Text style={styles.title} role="heading" aria-level={1} numberOfLines={1}>
          {title}
        </Text>
        <View style={[styles.side, styles.trailing]}>{trailing}</View>
      </View>
    </View>
  );
}

const ROW_HEIGHT = 52;

const makeStyles = (c: Palette) => ({
  header: {
    backgroundColor: c.neutral[0],
    borderBottomWidth: 1,
    borderBottomColor: c.neutral[200],
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: ROW_HEIGHT,
    paddingHorizontal: spacing[2],
  },
  // Both sides weigh the same, so that the title stands in the middle.
  side: { minWidth: 44, flexGrow: 1, flexBasis: 0, flexDirection: 'row', alignItems: 'center' },
  trailing: { justifyContent: 'flex-end' },
  back: { ...ICON_HIT, minHeight: 44 },
  title: {
    flexShrink: 1,
    fontFamily: fonts.arabicMobileSemiBold,
    fontSize: 17,
    lineHeight: 26,
    color: c.neutral[900],
    textAlign: 'center',
  },
});

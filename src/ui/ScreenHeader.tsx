import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';
import { t } from '@/core/words';
import { useInsets } from '@/device/insets';
import { BackChevron } from './BackChevron';
import { OneLineText } from './OneLineText';
import type { Palette } from './palettes';
import { PRESSED_FX } from './pressStyles';
import { useThemedStyles } from './theme';
import { spacing, typeface } from './tokens';

interface ScreenHeaderProps {
  /** Left out above a page that carries its own title; the way back then says where it leads. */
  title?: string;
  onBack?: () => void;
  backLabel?: string;
  /** At the end edge: what can be done with the page. */
  trailing?: ReactNode;
}

/** The header of a pushed screen. */
export function ScreenHeader({
  title,
  onBack,
  backLabel = title ? t('رجوع', 'Back') : t('عودة', 'Back'),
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
              <BackChevron tone={title ? 'neutral' : 'brand'} />
              {!title && (
                <Text style={styles.backLabel} numberOfLines={1}>
                  {backLabel}
                </Text>
              )}
            </Pressable>
          )}
        </View>
        {title ? (
          <OneLineText
            style={styles.title}
            role="heading"
            aria-level={1}
            minScale={0.8}
            maxFontScale={1.3}
          >
            {title}
          </OneLineText>
        ) : null}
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
    // The glyph of the back button has as much room again around it: it lines up with the page.
    paddingHorizontal: spacing[2],
  },
  // Both sides weigh the same, so that the title stands in the middle.
  side: { minWidth: 44, flexGrow: 1, flexBasis: 0, flexDirection: 'row', alignItems: 'center' },
  trailing: { justifyContent: 'flex-end', gap: spacing[1] },
  back: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[1],
    minWidth: 44,
    minHeight: 44,
    paddingEnd: spacing[2],
  },
  backLabel: { ...typeface.medium(15), color: c.brand[600] },
  title: { flexShrink: 1, ...typeface.semiBold(17), color: c.neutral[900], textAlign: 'center' },
});

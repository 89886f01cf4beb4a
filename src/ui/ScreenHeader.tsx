import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { useInsets } from '@/device/insets';
import { HeaderBack } from './HeaderBack';
import { OneLineText } from './OneLineText';
import type { Palette } from './palettes';
import { useScreenTitle } from './readingPlace';
import { text } from './text';
import { useThemedStyles } from './theme';
import { spacing } from './tokens';

interface ScreenHeaderProps {
  /** Left out above a page that carries its own title; the way back then says where it leads. */
  title?: string;
  /** Which page of the title's thing this is. */
  subtitle?: string;
  onBack?: () => void;
  backLabel?: string;
  /** At the end edge: what can be done with the page. */
  trailing?: ReactNode;
  /** In points: words need more of it than an icon. */
  trailingRoom?: number;
}

/** The header of a pushed screen. */
export function ScreenHeader({
  title,
  subtitle,
  onBack,
  backLabel = title ? t('رجوع', 'Back') : t('عودة', 'Back'),
  trailing,
  trailingRoom = ICON_ROOM,
}: ScreenHeaderProps) {
  const styles = useThemedStyles(makeStyles);
  const { top } = useInsets();
  const titleRef = useScreenTitle();
  return (
    <View style={[styles.header, { paddingTop: top }]}>
      <View style={styles.row}>
        <View style={[styles.side, styles.leading, { flexBasis: trailingRoom }]}>
          {onBack && <HeaderBack label={backLabel} labelShown={!title} onPress={onBack} />}
        </View>
        {title ? (
          <View style={styles.titles}>
            <OneLineText
              ref={titleRef}
              style={styles.title}
              role="heading"
              aria-level={1}
              // The app's own words stay whole; a thing's name keeps its size and may be cut.
              minScale={subtitle ? 1 : 0.7}
              maxFontScale={1.3}
            >
              {title}
            </OneLineText>
            {subtitle && (
              <Text style={styles.subtitle} numberOfLines={1} maxFontSizeMultiplier={1.3}>
                {subtitle}
              </Text>
            )}
          </View>
        ) : null}
        <View style={[styles.side, styles.trailing, { flexBasis: trailingRoom }]}>{trailing}</View>
      </View>
    </View>
  );
}

const ROW_HEIGHT = 52;
const ICON_ROOM = 44;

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
  side: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
  },
  // Before a title is cut, it leaves the middle. A browser cuts it for the smallest part of a pixel.
  leading: { flexShrink: 10_000, minWidth: ICON_ROOM },
  trailing: { justifyContent: 'flex-end', gap: spacing[1] },
  titles: { flexShrink: 1 },
  title: { ...text.heading(c), textAlign: 'center' },
  subtitle: { ...text.caption(c), textAlign: 'center' },
});

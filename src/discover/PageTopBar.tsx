/*
 * Draws the top row of a page: a back button at the start and the caller's own controls at the
 * end. It holds no state and does no navigation itself; a press only runs onBack. The theme
 * supplies the colours and the device insets supply the space above the row.
 */
import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';
import { t } from '@/core/words';
import { useInsets } from '@/device/insets';
import { BackChevron } from '@/ui/BackChevron';
import type { Palette } from '@/ui/palettes';
import { PRESSED_FX } from '@/ui/pressStyles';
import { useThemedStyles } from '@/ui/theme';
import { fonts, spacing } from '@/ui/tokens';

type PageTopBarProps = {
  onBack: () => void;
  /** What can be done with the page, at the end edge. */
  children?: ReactNode;
};

/** The bar of a public page that carries its own title. */
export function PageTopBar({ onBack, children }: PageTopBarProps) {
  const styles = useThemedStyles(makeStyles);
  // The top inset becomes padding inside the bar, so the bar's background also fills the strip
  // above the button.
  const { top } = useInsets();
  return (
    <View style={[styles.bar, { paddingTop: top }]}>
      <Pressable
        role="button"
        accessibilityLabel={t('عودة', 'Back')}
        onPress={onBack}
        style={({ pressed }) => [styles.back, pressed && PRESSED_FX]}
      >
        <BackChevron />
        <Text style={styles.backLabel}>{t('عودة', 'Back')}</Text>
      </Pressable>
      <View style={styles.actions}>{children}</View>
    </View>
  );
}

/**
 * The bar sets no height of its own. The back button's minimum of 52 keeps the row from collapsing
 * when no children are passed.
 */
const makeStyles = (c: Palette) => ({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: spacing[2],
    backgroundColor: c.neutral[0],
    borderBottomWidth: 1,
    borderBottomColor: c.neutral[200],
  },
  back: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[1],
    minHeight: 52,
    paddingEnd: spacing[3],
  },
  backLabel: {
    fontFamily: fonts.arabicMobileMedium,
    fontSize: 15,
    lineHeight: 24,
    color: c.brand[600],
  },
  actions: { flexDirection: 'row', alignItems: 'center', gap: spacing[1] },
});

import type { PressableProps } from 'react-native';
import { ActionGlyph, type ActionIcon } from './ActionGlyph';
import { OneLineText } from './OneLineText';
import { PressLink } from './Press';
import type { Palette } from './palettes';
import { PRESSED_FX } from './pressStyles';
import { text } from './text';
import { useColors, useThemedStyles } from './theme';
import { fonts, spacing } from './tokens';

type HeaderActionProps = Pick<
  PressableProps,
  'role' | 'accessibilityLabel' | 'accessibilityHint' | 'onPress'
> & {
  label: string;
  icon?: ActionIcon;
  busy?: boolean;
};

/** At the end of a screen's header: what can be done with the page, in a word or two. */
export function HeaderAction({ label, icon, busy = false, ...press }: HeaderActionProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  return (
    <PressLink {...press} aria-busy={busy} style={[styles.action, busy && PRESSED_FX]}>
      {icon && <ActionGlyph icon={icon} size={18} color={colors.brand[600]} strokeWidth={2.25} />}
      <OneLineText style={styles.label} minScale={0.8} maxFontScale={1.2}>
        {label}
      </OneLineText>
    </PressLink>
  );
}

const makeStyles = (c: Palette) => ({
  action: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[1],
    minHeight: 44,
    paddingHorizontal: spacing[2],
  },
  label: {
    ...text.label(c),
    flexShrink: 1,
    fontFamily: fonts.arabicMobileMedium,
    color: c.brand[600],
  },
});

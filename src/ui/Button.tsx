import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View, type ViewStyle } from 'react-native';
import { Icon, type IconName } from './Icon';
import { OneLineText } from './OneLineText';
import type { Palette } from './palettes';
import { unscaledStyle } from './platformStyles';
import { PRESSED_FX } from './pressStyles';
import { useControlPlace } from './readingPlace';
import { useColors } from './theme';
import { elevation, fonts, radii, spacing } from './tokens';

export type ButtonVariant =
  'primary' | 'secondary' | 'danger' | 'dangerOutline' | 'outline' | 'ghost';
export type ButtonSize = 'md' | 'sm';

export interface ButtonProps {
  label: string;
  onPress?: () => void;
  variant?: ButtonVariant;
  size?: ButtonSize;
  icon?: IconName;
  trailingIcon?: IconName;
  /** A sign in colours of its own, in place of `icon`. */
  emblem?: ReactNode;
  /** Every variant but "ghost" stretches unless told otherwise. */
  fullWidth?: boolean;
  disabled?: boolean;
  /** Shows a spinner and takes no press. */
  loading?: boolean;
  /** Only spoken: what it began goes on, and it can be pressed again meanwhile. */
  busy?: boolean;
  /** A link leaves the app. */
  role?: 'button' | 'link';
  accessibilityLabel?: string;
  accessibilityHint?: string;
  testID?: string;
}

interface VariantLook {
  base: ViewStyle;
  pressed: ViewStyle;
  disabled: ViewStyle;
  caption: string;
  disabledCaption: string;
  spinner: string;
  raised?: boolean;
}

const SIZES = {
  md: { minHeight: 52, paddingVertical: 12, paddingHorizontal: 20, fontSize: 16, glyph: 18 },
  sm: { minHeight: 44, paddingVertical: 8, paddingHorizontal: 16, fontSize: 14, glyph: 16 },
};
const GHOST_MIN_HEIGHT = 44;
const GHOST_FONT_SIZE = 14;
const EXTRA_TOUCH = 2;

/** The longest captions fit a small phone with large letters, also beside the spinner. */
const CAPTION_MIN_SCALE = 0.6;
const CAPTION_MAX_FONT_SCALE = 1.4;
/** In em; a lower line cuts the dots below Arabic letters. */
const CAPTION_LINE = 1.75;
const TAILS = 6;

function variantLook(variant: ButtonVariant, c: Palette): VariantLook {
  const outlined = (border: string): ViewStyle => ({
    backgroundColor: c.neutral[0],
    borderWidth: 1,
    borderColor: border,
  });
  const filled = (background: string, pressed: string): VariantLook => ({
    // As high as an outlined one beside it.
    base: { backgroundColor: background, borderWidth: 1, borderColor: 'transparent' },
    pressed: { backgroundColor: pressed },
    disabled: { backgroundColor: c.neutral[300] },
    caption: c.onFill.text,
    disabledCaption: c.neutral[500],
    spinner: c.neutral[500],
    raised: true,
  });
  switch (variant) {
    case 'primary':
      return filled(c.fill.brand, c.fill.brandPressed);
    case 'danger':
      return filled(c.fill.danger, c.fill.dangerPressed);
    case 'secondary':
      return {
        base: outlined(c.neutral[300]),
        pressed: { backgroundColor: c.neutral[100], borderColor: c.neutral[500] },
        disabled: { borderColor: c.neutral[200] },
        caption: c.neutral[800],
        disabledCaption: c.neutral[400],
        spinner: c.brand[500],
      };
    case 'dangerOutline':
      return {
        base: outlined(c.danger[500]),
        pressed: { backgroundColor: c.danger[50], borderColor: c.danger[700] },
        disabled: { borderColor: c.neutral[300] },
        caption: c.danger[700],
        disabledCaption: c.neutral[400],
        spinner: c.danger[500],
      };
    case 'outline':
      return {
        base: outlined(c.brand[500]),
        pressed: { backgroundColor: c.brand[50], borderColor: c.brand[700] },
        disabled: { borderColor: c.neutral[300] },
        caption: c.brand[600],
        disabledCaption: c.neutral[400],
        spinner: c.brand[500],
      };
    case 'ghost':
      return {
        base: { backgroundColor: 'transparent' },
        pressed: PRESSED_FX,
        disabled: {},
        caption: c.brand[600],
        disabledCaption: c.neutral[400],
        spinner: c.brand[500],
      };
  }
}

export function Button({
  label,
  onPress,
  variant = 'primary',
  size = 'md',
  icon,
  trailingIcon,
  emblem,
  fullWidth,
  disabled = false,
  loading = false,
  busy = loading,
  role = 'button',
  accessibilityLabel,
  accessibilityHint,
  testID,
}: ButtonProps) {
  const ref = useControlPlace();
  const colors = useColors();
  const look = variantLook(variant, colors);
  const { fontSize, glyph, ...box } = SIZES[size];
  const ghost = variant === 'ghost';
  const inactive = disabled || loading;
  const captionColor = inactive ? look.disabledCaption : look.caption;
  const captionSize = ghost ? GHOST_FONT_SIZE : fontSize;
  const caption = unscaledStyle(
    {
      fontFamily: ghost ? fonts.arabicMobileRegular : fonts.arabicMobileSemiBold,
      fontSize: captionSize,
      lineHeight: captionSize * CAPTION_LINE,
      color: captionColor,
      flexShrink: 1,
      // Larger letters hang out of their line, and would be cut there.
      paddingBottom: TAILS,
      marginBottom: -TAILS,
    },
    colors,
  );

  return (
    <Pressable
      ref={ref}
      role={role}
      accessibilityLabel={accessibilityLabel ?? label}
      accessibilityHint={accessibilityHint}
      aria-disabled={inactive}
      aria-busy={busy}
      disabled={inactive}
      onPress={onPress}
      hitSlop={ghost || size === 'sm' ? EXTRA_TOUCH : undefined}
      testID={testID}
      style={({ pressed }) => [
        styles.base,
        box,
        ghost && styles.ghost,
        (fullWidth ?? !ghost) && styles.fullWidth,
        look.base,
        look.raised && !inactive && !pressed && unscaledStyle(elevation.sm, colors),
        pressed && !inactive && look.pressed,
        inactive && look.disabled,
      ]}
    >
      <View style={styles.content}>
        {loading ? (
          <View aria-hidden>
            <ActivityIndicator size="small" color={look.spinner} />
          </View>
        ) : (
          (emblem ?? (icon && <ButtonGlyph name={icon} size={glyph} color={captionColor} />))
        )}
        <OneLineText
          style={caption}
          minScale={CAPTION_MIN_SCALE}
          maxFontScale={CAPTION_MAX_FONT_SCALE}
        >
          {label}
        </OneLineText>
        {trailingIcon && <ButtonGlyph name={trailingIcon} size={glyph} color={captionColor} />}
      </View>
    </Pressable>
  );
}

function ButtonGlyph(props: { name: IconName; size: number; color: string }) {
  return (
    <View aria-hidden>
      <Icon {...props} />
    </View>
  );
}

const styles = StyleSheet.create({
  base: {
    maxWidth: '100%',
    borderRadius: radii.lg,
    alignItems: 'center',
    justifyContent: 'center',
  },
  ghost: { minHeight: GHOST_MIN_HEIGHT },
  fullWidth: { alignSelf: 'stretch' },
  content: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing[2],
    maxWidth: '100%',
  },
});

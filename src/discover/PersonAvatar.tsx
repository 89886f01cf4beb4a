/*
 * Draws a round avatar at whatever diameter the caller asks for. When mediaUrl yields an address
 * for the path the picture is shown, otherwise a tinted disc with the first character of the name.
 * The presence dot is laid over either one, and both it and the initial take their size from the
 * diameter.
 */
import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { AvatarImage } from '@/ui/AvatarImage';
import { mediaUrl } from '@/ui/mediaUrls';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { fonts, radii } from '@/ui/tokens';
import { firstCharacter } from './CardSellerRow';

/** In points, for the smallest circle; it grows more slowly than the circle. */
const DOT = 9;
/**
 * Added to the base of 9: a 40-point circle gets 9 + 3.6, rounded to 13, and a 100-point circle
 * gets 18.
 */
const DOT_SHARE = 0.09;
/**
 * A 40-point circle has a 16-point initial. Font scaling is off for it, so the letter can't
 * outgrow the disc.
 */
const INITIAL_SHARE = 0.4;

type PersonAvatarProps = {
  path: string | null | undefined;
  name: string;
  /** In points. */
  diameter: number;
  online: boolean;
};

/** A person's picture or initial, with a green dot while they are online. */
export function PersonAvatar({ path, name, diameter, online }: PersonAvatarProps) {
  const styles = useThemedStyles(makeStyles);
  const circle = { width: diameter, height: diameter };
  const dot = Math.round(DOT + diameter * DOT_SHARE);
  return (
    <View style={circle}>
      {mediaUrl(path) ? (
        <AvatarImage path={path} size={256} style={[circle, styles.picture]} />
      ) : (
        <View style={[circle, styles.disc]}>
          <Text
            style={[styles.initial, { fontSize: diameter * INITIAL_SHARE, lineHeight: diameter }]}
            allowFontScaling={false}
          >
            {firstCharacter(name) || '?'}
          </Text>
        </View>
      )}
      {online && (
        <View
          role="img"
          accessibilityLabel={t('متصل الآن', 'Online now')}
          style={[styles.dot, { width: dot, height: dot }]}
        />
      )}
    </View>
  );
}

/**
 * The white border counts within the dot's width, so a 13-point dot shows 9 points of green.
 */
const makeStyles = (c: Palette) => ({
  picture: { borderRadius: radii.full, backgroundColor: c.neutral[100] },
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.full,
    backgroundColor: c.brand[100],
  },
  initial: { fontFamily: fonts.arabicMobileSemiBold, color: c.brand[700] },
  dot: {
    position: 'absolute',
    right: '3%',
    bottom: '3%',
    borderRadius: radii.full,
    borderWidth: 2,
    borderColor: c.neutral[0],
    backgroundColor: c.success[500],
  },
});

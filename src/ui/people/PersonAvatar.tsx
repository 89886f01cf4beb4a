import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { AvatarImage } from '../AvatarImage';
import type { Palette } from '../palettes';
import { useThemedStyles } from '../theme';
import { fonts, radii } from '../tokens';

/** In points, for the smallest circle; it grows more slowly than the circle. */
const DOT = 9;
const DOT_SHARE = 0.09;
const INITIAL_SHARE = 0.45;
/** The widest circle for which the small file of a picture is sharp enough. */
const SMALL_FILE_DIAMETER = 48;
/** How far the circle's edge lies from the corner of its square, halfway round. */
const CORNER_SHARE = (1 - Math.SQRT1_2) / 2;

type PersonAvatarProps = {
  path: string | null | undefined;
  name: string;
  /** In points. */
  diameter: number;
  online?: boolean;
};

/** A person's picture or initial, with a green dot on its edge while they are online. */
export function PersonAvatar({ path, name, diameter, online = false }: PersonAvatarProps) {
  const styles = useThemedStyles(makeStyles);
  const circle = { width: diameter, height: diameter };
  return (
    <View style={circle}>
      <AvatarImage
        path={path}
        size={diameter <= SMALL_FILE_DIAMETER ? 96 : 256}
        style={[circle, styles.picture]}
        placeholder={
          <View style={[circle, styles.disc]} aria-hidden>
            <Text
              style={[styles.initial, { fontSize: diameter * INITIAL_SHARE, lineHeight: diameter }]}
              allowFontScaling={false}
            >
              {firstCharacter(name) || '?'}
            </Text>
          </View>
        }
      />
      {online && (
        <View
          role="img"
          accessibilityLabel={t('متصل الآن', 'Online now')}
          style={[styles.dot, dotPlace(diameter)]}
        />
      )}
    </View>
  );
}

function dotPlace(diameter: number) {
  const size = Math.round(DOT + diameter * DOT_SHARE);
  const inset = diameter * CORNER_SHARE - size / 2;
  return { width: size, height: size, end: inset, bottom: inset };
}

/** A name may begin with a character of two code units. */
function firstCharacter(name: string): string {
  return ([...name][0] ?? '').toUpperCase();
}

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
    borderRadius: radii.full,
    borderWidth: 2,
    borderColor: c.neutral[0],
    backgroundColor: c.success[500],
  },
});

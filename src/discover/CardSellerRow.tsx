import { Text, View } from 'react-native';
import type { CardSeller } from '@/core/records/services';
import { t, textStart } from '@/core/words';
import { AvatarImage } from '@/ui/AvatarImage';
import { mediaUrl } from '@/ui/mediaUrls';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { fonts, radii, spacing } from '@/ui/tokens';
import { cardSellerName } from './cardTexts';

const AVATAR = 16;
const DOT = 10;

type CardSellerRowProps = { seller: CardSeller | null | undefined; online: boolean };

/** Who offers the service of a card; nothing for a seller without a name. */
export function CardSellerRow({ seller, online }: CardSellerRowProps) {
  const styles = useThemedStyles(makeStyles);
  const name = cardSellerName(seller);
  if (!seller || !name) return null;
  return (
    <View style={styles.row}>
      <View style={styles.avatarBox}>
        {mediaUrl(seller.avatar_url) ? (
          <AvatarImage path={seller.avatar_url} size={96} style={styles.avatar} />
        ) : (
          <View style={styles.initialDisc}>
            <Text style={styles.initial} allowFontScaling={false}>
              {firstCharacter(name)}
            </Text>
          </View>
        )}
        {online && (
          <View style={styles.dot} accessibilityLabel={t('متصل الآن', 'Online now')} role="img" />
        )}
      </View>
      <Text style={styles.name} numberOfLines={1}>
        {name}
      </Text>
    </View>
  );
}

/** A name may begin with a character of two code units. */
export function firstCharacter(name: string): string {
  return ([...name][0] ?? '').toUpperCase();
}

const makeStyles = (c: Palette) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  avatarBox: { width: AVATAR, height: AVATAR },
  avatar: { width: AVATAR, height: AVATAR, borderRadius: radii.full },
  initialDisc: {
    width: AVATAR,
    height: AVATAR,
    borderRadius: radii.full,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.brand[100],
  },
  initial: {
    fontFamily: fonts.arabicMobileSemiBold,
    fontSize: 8,
    lineHeight: 14,
    color: c.brand[700],
  },
  dot: {
    position: 'absolute',
    right: -4,
    bottom: -3,
    width: DOT,
    height: DOT,
    borderRadius: radii.full,
    borderWidth: 2,
    borderColor: c.neutral[0],
    backgroundColor: c.success[500],
  },
  name: {
    flex: 1,
    fontFamily: fonts.arabicMobileRegular,
    fontSize: 12,
    lineHeight: 18,
    color: c.neutral[600],
    textAlign: textStart,
    marginEnd: spacing[1],
  },
});

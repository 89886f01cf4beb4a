import { Text, View } from 'react-native';
import { useLivePresence } from '@/core/live/presence';
import type { Service } from '@/core/records/services';
import { ltrIsolate, META_SEP, t, textStart } from '@/core/words';
import { AvatarImage } from '@/ui/AvatarImage';
import { mediaUrl } from '@/ui/mediaUrls';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { fonts, radii, spacing } from '@/ui/tokens';
import { firstCharacter } from './CardSellerRow';
import { cardSellerName } from './cardTexts';
import { formatSellerLevel } from './sellerLevel';

const AVATAR = 48;
const DOT = 14;

/** Who offers a service: picture, name, presence, level. */
export function FreelancerBlock({
  freelancer,
}: {
  freelancer: NonNullable<Service['freelancer']>;
}) {
  const styles = useThemedStyles(makeStyles);
  const presence = useLivePresence([freelancer.id]);
  const online = presence[freelancer.id]?.online ?? freelancer.is_online === true;
  const onlineLabel = t('متصل الآن', 'Online now');
  const name = cardSellerName(freelancer);
  const handle = ltrIsolate(`@${freelancer.username}`);
  return (
    <View style={styles.row}>
      <View style={styles.avatarBox}>
        {mediaUrl(freelancer.avatar_url) ? (
          <AvatarImage path={freelancer.avatar_url} size={96} style={styles.avatar} />
        ) : (
          <View style={styles.initialDisc}>
            <Text style={styles.initial} allowFontScaling={false}>
              {firstCharacter(name) || '?'}
            </Text>
          </View>
        )}
        {online && <View style={styles.dot} role="img" accessibilityLabel={onlineLabel} />}
      </View>
      <View style={styles.texts}>
        <View style={styles.nameLine}>
          <Text style={styles.name} numberOfLines={1}>
            {name}
          </Text>
          {online && (
            <Text style={styles.online} numberOfLines={1}>
              {onlineLabel}
            </Text>
          )}
        </View>
        <Text style={styles.meta}>
          {freelancer.seller_level
            ? handle + META_SEP + formatSellerLevel(freelancer.seller_level)
            : handle}
        </Text>
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing[3] },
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
    fontSize: 18,
    lineHeight: 28,
    color: c.brand[700],
  },
  dot: {
    position: 'absolute',
    right: -1,
    bottom: -1,
    width: DOT,
    height: DOT,
    borderRadius: radii.full,
    borderWidth: 2,
    borderColor: c.neutral[0],
    backgroundColor: c.success[500],
  },
  texts: { flex: 1 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: spacing[2] },
  name: {
    flexShrink: 1,
    fontFamily: fonts.arabicMobileSemiBold,
    fontSize: 15,
    lineHeight: 24,
    color: c.neutral[900],
    textAlign: textStart,
  },
  online: {
    flexShrink: 0,
    fontFamily: fonts.arabicMobileMedium,
    fontSize: 12,
    lineHeight: 20,
    color: c.success[700],
  },
  meta: {
    fontFamily: fonts.arabicMobileRegular,
    fontSize: 13,
    lineHeight: 21,
    color: c.neutral[600],
    textAlign: textStart,
  },
});

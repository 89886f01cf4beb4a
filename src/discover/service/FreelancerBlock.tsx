import { Text, View } from 'react-native';
import { useLivePresence } from '@/core/live/presence';
import type { Service } from '@/core/records/services';
import { handleOf, t } from '@/core/words';
import { FactsRow } from '@/ui/FactsRow';
import type { Palette } from '@/ui/palettes';
import { PersonAvatar } from '@/ui/people/PersonAvatar';
import { formatSellerLevel } from '@/ui/people/sellerLevel';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { cardSellerName } from '../cards/cardTexts';

const AVATAR = 48;

type Seller = NonNullable<Service['freelancer']>;

export const ONLINE_NOW = t('متصل الآن', 'Online now');

export function useIsOnline({ id, is_online }: Seller): boolean {
  return useLivePresence([id])[id]?.online ?? is_online === true;
}

type FreelancerBlockProps = { freelancer: Seller; online: boolean };

/** Who offers a service: picture, name, presence, level. */
export function FreelancerBlock({ freelancer, online }: FreelancerBlockProps) {
  const styles = useThemedStyles(makeStyles);
  const name = cardSellerName(freelancer);
  const { username, seller_level: level } = freelancer;
  const handle = handleOf(username);
  return (
    <View style={styles.row}>
      <PersonAvatar path={freelancer.avatar_url} name={name} diameter={AVATAR} online={online} />
      <View style={styles.texts}>
        <View style={styles.nameLine}>
          <Text style={styles.name} numberOfLines={1}>
            {name}
          </Text>
          {online && (
            <Text style={styles.online} numberOfLines={1}>
              {ONLINE_NOW}
            </Text>
          )}
        </View>
        <FactsRow
          facts={level ? [handle, formatSellerLevel(level)] : [handle]}
          style={styles.meta}
        />
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing[3] },
  texts: { flex: 1 },
  nameLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing[2] },
  name: { ...text.item(c), maxWidth: '100%' },
  online: { ...text.caption(c), color: c.success[700] },
  meta: text.note(c),
});

import { Text, View } from 'react-native';
import type { CardSeller } from '@/core/records/services';
import type { Palette } from '@/ui/palettes';
import { PersonAvatar } from '@/ui/people/PersonAvatar';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { cardSellerName } from './cardTexts';

const AVATAR = 16;

type CardSellerRowProps = { seller: CardSeller | null | undefined; online: boolean };

/** Who offers the service of a card; nothing for a seller without a name. */
export function CardSellerRow({ seller, online }: CardSellerRowProps) {
  const styles = useThemedStyles(makeStyles);
  const name = cardSellerName(seller);
  if (!seller || !name) return null;
  return (
    <View style={styles.row}>
      <PersonAvatar path={seller.avatar_url} name={name} diameter={AVATAR} online={online} />
      <Text style={styles.name} numberOfLines={1}>
        {name}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: {
    ...text.caption(c),
    flex: 1,
    marginEnd: spacing[1],
  },
});

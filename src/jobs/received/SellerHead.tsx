import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import type { Proposal } from '@/core/records/projects';
import { formatRating, META_SEP } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { PersonAvatar } from '@/ui/people/PersonAvatar';
import { StarText } from '@/ui/StarText';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { growing } from '@/ui/wrappingRow';
import { personName } from '../personName';
import { projectsDone } from './receivedTexts';

const AVATAR = 44;

type SellerHeadProps = {
  seller: Proposal['freelancer'];
  /** Beside the name. */
  children?: ReactNode;
};

/** Who offers, and how they have done so far. */
export function SellerHead({ seller, children }: SellerHeadProps) {
  const styles = useThemedStyles(makeStyles);
  const name = personName(seller);
  const done = projectsDone(seller.jobs_completed);
  return (
    <View style={styles.row}>
      <PersonAvatar path={seller.avatar_url} name={name} diameter={AVATAR} />
      <View style={styles.texts}>
        <View style={styles.nameLine}>
          <Text style={styles.name} numberOfLines={1}>
            {name}
          </Text>
          {children}
        </View>
        {seller.avg_rating > 0 ? (
          <StarText size={14} style={styles.fact}>
            {formatRating(seller.avg_rating) + (done && META_SEP + done)}
          </StarText>
        ) : (
          <Text style={styles.fact}>{done}</Text>
        )}
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing[3] },
  texts: { flex: 1 },
  // A long state gets a line of its own rather than the seller's name cut short.
  nameLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing[2] },
  name: { ...text.item(c), ...growing },
  fact: text.note(c),
});

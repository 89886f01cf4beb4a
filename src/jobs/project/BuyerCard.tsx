import { Text, View } from 'react-native';
import type { Job } from '@/core/records/projects';
import { formatRating, isAr, META_SEP, t } from '@/core/words';
import { FactsRow } from '@/ui/FactsRow';
import { formatIqd } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { PersonAvatar } from '@/ui/people/PersonAvatar';
import { StarText } from '@/ui/StarText';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { buyerRecordLine, memberSince } from '../buyerTexts';
import { personName } from '../personName';
import { JobSection } from './JobSection';

const AVATAR = 48;

/** Whom one would work for, and what speaks for them. */
export function BuyerCard({ job }: { job: Job }) {
  const styles = useThemedStyles(makeStyles);
  const { client, client_record: record } = job;
  if (!client) return null;
  const name = personName(client);
  const spent = client.total_spent ?? 0;
  return (
    <JobSection title={t('عن المشتري', 'About the buyer')}>
      <View style={styles.person}>
        <PersonAvatar path={client.avatar_url} name={name} diameter={AVATAR} />
        <View style={styles.texts}>
          <Text style={styles.name} numberOfLines={1}>
            {name}
          </Text>
          <Standing client={client} />
          {record && (
            <FactsRow facts={buyerRecordLine(record).split(META_SEP)} style={styles.fact} />
          )}
          {spent > 0 && <Text style={styles.fact}>{spentLine(formatIqd(spent, isAr))}</Text>}
        </View>
      </View>
    </JobSection>
  );
}

const spentLine = (amount: string) => t(`أنفق ${amount}`, `${amount} spent`);

function Standing({ client }: { client: NonNullable<Job['client']> }) {
  const styles = useThemedStyles(makeStyles);
  const rating = client.avg_rating ?? 0;
  const since = memberSince(client.created_at, rating > 0);
  if (rating <= 0) return since && <Text style={styles.fact}>{since}</Text>;
  return (
    <View style={styles.standing}>
      <StarText size={14} style={styles.fact}>
        {formatRating(rating)}
      </StarText>
      {since && <Text style={styles.fact}>{since}</Text>}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  person: { flexDirection: 'row', gap: spacing[3] },
  texts: { flex: 1 },
  name: text.item(c),
  standing: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing[2] },
  fact: text.note(c),
});

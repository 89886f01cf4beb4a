import { Text, View } from 'react-native';
import { type UserBlock, usersApi } from '@/core/api/usersApi';
import { useServerRead } from '@/core/reads/serverRead';
import { bidiIsolate, handleOf, t } from '@/core/words';
import { reloadSearches } from '@/discover/moderation/blockedSellers';
import { EmptyState } from '@/ui/EmptyState';
import { FactsRow } from '@/ui/FactsRow';
import { isConfirmed } from '@/ui/isConfirmed';
import type { Palette } from '@/ui/palettes';
import { safeDisplayName } from '@/ui/people/names';
import { PersonAvatar } from '@/ui/people/PersonAvatar';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { growingFrom } from '@/ui/wrappingRow';
import { OwnListScreen } from './OwnListScreen';
import { RowButton } from './RowButton';
import { useOwnRows } from './useOwnRows';

/** More are never asked for. */
const MOST_SHOWN = 100;

export function BlockedUsersScreen() {
  const read = useServerRead<UserBlock[]>('blocked-users', {
    ask: async () => (await usersApi.listMyBlocks({ page: 1, page_size: MOST_SHOWN })).blocks,
  });
  const list = useOwnRows(read, {
    remove: usersApi.unblockById,
    failed: t('تعذّر إلغاء الحظر', 'Could not unblock'),
  });
  return (
    <OwnListScreen
      title={t('المستخدمون المحظورون', 'Blocked users')}
      introduction={t(
        'المستخدمون هنا لا يستطيعون مراسلتك ولا تظهر خدماتهم في بحثك.',
        'People here cannot message you, and their services are hidden from your search.',
      )}
      list={list}
      renderRow={(block) => (
        <BlockRow
          block={block}
          busy={list.busy.has(block.id)}
          onUnblock={() => void list.removeRow(block.id).then(reloadSearches)}
        />
      )}
      empty={
        <EmptyState icon="blocked" body={t('لم تحظر أحداً.', 'You have not blocked anyone.')} />
      }
    />
  );
}

type BlockRowProps = { block: UserBlock; busy: boolean; onUnblock: () => void };

function BlockRow({ block: { blocked, reason }, busy, onUnblock }: BlockRowProps) {
  const styles = useThemedStyles(makeStyles);
  const name = safeDisplayName(blocked);
  const unblock = t('إلغاء الحظر', 'Unblock');
  const confirm = async () => {
    const isMeant = await isConfirmed({
      title: t(`إلغاء حظر ${bidiIsolate(name)}؟`, `Unblock ${name}?`),
      message: t(
        'سيتمكن كلاكما من المراسلة مجدداً وستظهر خدماته في بحثك.',
        'You will both be able to message again and their services will show in your search.',
      ),
      no: t('تراجع', 'Cancel'),
      yes: unblock,
      danger: true,
    });
    if (isMeant) onUnblock();
  };
  return (
    <View style={styles.card}>
      <View style={[styles.person, growingFrom(PERSON_WIDTH)]}>
        <PersonAvatar path={blocked.avatar_url} name={name} diameter={44} />
        <View style={styles.texts}>
          <Text style={styles.name} numberOfLines={2}>
            {name}
          </Text>
          <FactsRow
            facts={[handleOf(blocked.username), reason && bidiIsolate(reason)]}
            style={styles.fact}
          />
        </View>
      </View>
      <View style={styles.button}>
        <RowButton
          label={unblock}
          spoken={t(`إلغاء حظر ${bidiIsolate(name)}`, `Unblock ${name}`)}
          busy={busy}
          onPress={confirm}
        />
      </View>
    </View>
  );
}

/** With less room little is left of the name. */
const PERSON_WIDTH = 180;

const makeStyles = (c: Palette) => ({
  card: {
    ...cardFace(c),
    flexDirection: 'row',
    // With larger letters the button goes below.
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacing[3],
    padding: spacing[3],
  },
  person: { flexDirection: 'row', alignItems: 'center', gap: spacing[3] },
  texts: { flex: 1 },
  button: { marginStart: 'auto' },
  name: text.item(c),
  fact: text.note(c),
});

import { Text, View } from 'react-native';
import type { AuthSession } from '@/core/api/authApi';
import { useNow } from '@/core/useNow';
import { lineStart, ltrIsolate, t } from '@/core/words';
import { Button } from '@/ui/Button';
import { EmptyState } from '@/ui/EmptyState';
import { formatRelativeDate } from '@/ui/lists/relativeDate';
import { Pill } from '@/ui/Pill';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { OwnListScreen } from './OwnListScreen';
import { RowButton } from './RowButton';
import { describeDevice, lastUse } from './sessionTexts';
import { useActiveSessions } from './useActiveSessions';

export function ActiveSessionsScreen() {
  const list = useActiveSessions();
  return (
    <OwnListScreen
      title={t('الجلسات النشطة', 'Active sessions')}
      introduction={t(
        'هذه قائمة الأجهزة المسجّلة دخولها إلى حسابك.',
        'These are the devices signed into your account.',
      )}
      list={list}
      head={
        list.canEndOthers && (
          <Button
            label={t('تسجيل الخروج من باقي الأجهزة', 'Sign out of all other devices')}
            variant="dangerOutline"
            loading={list.endingOthers}
            onPress={list.confirmEndOthers}
          />
        )
      }
      renderRow={(session) => (
        <SessionRowItem
          session={session}
          busy={list.busy.has(session.id)}
          onEnd={() => list.confirmEnd(session)}
        />
      )}
      empty={<EmptyState icon="sessions" body={t('لا توجد جلسات نشطة.', 'No active sessions.')} />}
    />
  );
}

type SessionRowItemProps = { session: AuthSession; busy: boolean; onEnd: () => void };

function SessionRowItem({ session, busy, onEnd }: SessionRowItemProps) {
  const styles = useThemedStyles(makeStyles);
  const now = useNow();
  const { ip_address, is_current } = session;
  const device = describeDevice(session.user_agent);
  return (
    <View style={[styles.card, is_current && styles.current]} testID={`session-${session.id}`}>
      <View style={styles.texts}>
        <View style={styles.head}>
          <Text style={styles.device}>{lineStart + device}</Text>
          {is_current && <Pill tone="brand" label={t('هذا الجهاز', 'This device')} />}
        </View>
        {ip_address ? (
          <Text style={styles.fact}>
            {t('عنوان IP:', 'IP address:')} {ltrIsolate(ip_address)}
          </Text>
        ) : null}
        <Text style={styles.fact}>
          {t('آخر استخدام:', 'Last used:')} {formatRelativeDate(lastUse(session), now) || '—'}
        </Text>
      </View>
      {!is_current && (
        <RowButton
          danger
          label={t('إنهاء', 'End')}
          spoken={t(`إنهاء جلسة ${device}`, `End session for ${device}`)}
          busy={busy}
          onPress={onEnd}
        />
      )}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: {
    ...cardFace(c),
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    padding: spacing[4],
  },
  current: { borderColor: c.brand[200], backgroundColor: c.brand[50] },
  texts: { flex: 1 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing[2] },
  device: { ...text.item(c), flexShrink: 1 },
  fact: text.note(c),
});

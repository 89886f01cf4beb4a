import { Text, View } from 'react-native';
import { say, t } from '@/core/words';
import { announced, announcedAlert } from '@/device/announced';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import type { TicketAction, TicketActionId } from './ticketActions';

type TicketActionBarProps = {
  actions: readonly TicketAction[];
  running: TicketActionId | null;
  onStart: (action: TicketActionId) => void;
};

export function TicketActionBar({ actions, running, onStart }: TicketActionBarProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.bar}>
      {actions.map((action) => (
        <Button
          key={action.id}
          label={say(action)}
          size="sm"
          fullWidth={false}
          variant={action.isPrimary ? 'primary' : 'secondary'}
          loading={running === action.id}
          disabled={running !== null}
          onPress={() => onStart(action.id)}
        />
      ))}
    </View>
  );
}

/** In place of the actions: a colleague has the ticket. */
export function WithColleagueNote() {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.note} {...announced}>
      <Text style={styles.noteText}>
        {t(
          'هذه التذكرة مُسندة لموظف آخر. يمكنك قراءتها والرد عليها، أما الإجراءات فمن لوحة الإدارة.',
          'This ticket is assigned to someone else. You can read and reply; ticket actions are on the admin panel.',
        )}
      </Text>
    </View>
  );
}

/** In place of the actions: nobody could be asked how the ticket stands. */
export function UnknownTicketNote({ onRetry }: { onRetry: () => void }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={[styles.note, styles.unknown]} {...announcedAlert}>
      <Text style={[styles.noteText, styles.unknownText]}>
        {t('تعذّر تحميل التذكرة', 'Could not load the ticket')}
      </Text>
      <TextLink role="button" onPress={onRetry}>
        {t('إعادة المحاولة', 'Retry')}
      </TextLink>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: spacing[2],
    paddingHorizontal: PAGE_SIDE,
    paddingBottom: spacing[2],
    backgroundColor: c.neutral[0],
  },
  note: {
    paddingHorizontal: PAGE_SIDE,
    paddingVertical: spacing[2],
    backgroundColor: c.warning[50],
  },
  noteText: { ...text.note(c), color: c.warning[700] },
  unknown: { flexDirection: 'row', alignItems: 'center', gap: spacing[3], paddingVertical: 0 },
  unknownText: { flex: 1 },
});

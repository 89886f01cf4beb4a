import { Text, View } from 'react-native';
import { canDeleteNote } from '@/chat/tickets/ticketWords';
import type { SupportNote } from '@/core/records/support';
import { useNow } from '@/core/useNow';
import { contentAlign, t } from '@/core/words';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { ActionSheet } from '@/ui/ActionSheet';
import { Input } from '@/ui/Input';
import { isConfirmed } from '@/ui/isConfirmed';
import { LoadError } from '@/ui/LoadError';
import { formatRelativeDate } from '@/ui/lists/relativeDate';
import type { Palette } from '@/ui/palettes';
import { Spinner } from '@/ui/Spinner';
import { TextLink } from '@/ui/TextLink';
import { doAndTell } from '@/ui/tellDone';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { useSingleRuns } from '@/ui/useSingleRun';
import { useToldAction } from '@/ui/useToldAction';
import { handleOf } from '../ticketPeople';
import type { useTicketNotes } from './useTicketNotes';

const NOTE_MAX_LENGTH = 2000;

type TicketNotesSheetProps = {
  ticketId: string;
  list: ReturnType<typeof useTicketNotes>;
  viewerId: string;
  viewerIsAdmin: boolean;
  onClose: () => void;
};

/** What the next colleague should know; the customer never meets it. */
export function TicketNotesSheet(props: TicketNotesSheetProps) {
  const { ticketId, list, viewerId, viewerIsAdmin, onClose } = props;
  const kept = useKeptForm(`ticket-note:${ticketId}`, { note: '' });
  const { form, change } = kept;
  const failed = t('تعذّر حفظ الملاحظة', 'Could not save the note');
  const { busy: saving, run } = useToldAction(failed, kept);
  const body = form.note.trim();

  return (
    <ActionSheet
      title={t('ملاحظات الفريق', 'Team notes')}
      busy={saving}
      minHeight="60%"
      onClose={onClose}
      primary={{
        label: t('إضافة', 'Add'),
        disabled: body === '',
        onPress: () => void run(() => list.add(body, kept.noteTry)),
      }}
    >
      <StaffOnly />
      <Notes list={list} mayDelete={(note) => canDeleteNote(note, viewerId, viewerIsAdmin)} />
      <Input
        accessibilityLabel={t('ملاحظة داخلية للفريق…', 'Internal note for the team…')}
        placeholder={t('ملاحظة داخلية للفريق…', 'Internal note for the team…')}
        value={form.note}
        onChangeText={(note) => change({ note })}
        maxLength={NOTE_MAX_LENGTH}
        editable={!saving}
        lines={2}
      />
    </ActionSheet>
  );
}

function StaffOnly() {
  const styles = useThemedStyles(makeStyles);
  return (
    <Text style={styles.hint}>
      {t('للفريق فقط. لا يراها العميل أبداً.', 'Staff only. The customer never sees these.')}
    </Text>
  );
}

type NotesProps = {
  list: ReturnType<typeof useTicketNotes>;
  mayDelete: (note: SupportNote) => boolean;
};

function Notes({ list, mayDelete }: NotesProps) {
  const styles = useThemedStyles(makeStyles);
  const [deleting, runOnce] = useSingleRuns();
  const { notes, error } = list;
  if (!notes) {
    return error === null ? <Spinner /> : <LoadError message={error} onRetry={list.reload} />;
  }
  if (notes.length === 0) {
    return (
      <Text style={styles.none}>
        {t(
          'لا ملاحظات بعد. اكتب ما يحتاج زميلك معرفته قبل أن يرد.',
          'No notes yet. Write what the next agent needs to know before replying.',
        )}
      </Text>
    );
  }

  const remove = (note: SupportNote) =>
    void runOnce(note.id, () =>
      doAndTell(t('تعذّر حذف الملاحظة', 'Could not delete the note'), () => list.remove(note)),
    );
  const askToRemove = async (note: SupportNote) => {
    const isMeant = await isConfirmed({
      title: t('حذف الملاحظة؟', 'Delete this note?'),
      no: t('تراجع', 'Go back'),
      yes: t('حذف', 'Delete'),
      danger: true,
    });
    if (isMeant) remove(note);
  };

  return notes.map((note) => (
    <Note
      key={note.id}
      note={note}
      busy={deleting.has(note.id)}
      onDelete={mayDelete(note) ? () => askToRemove(note) : undefined}
    />
  ));
}

type NoteProps = { note: SupportNote; busy: boolean; onDelete?: () => void };

function Note({ note: { body, author_username, created_at }, busy, onDelete }: NoteProps) {
  const styles = useThemedStyles(makeStyles);
  const author = author_username ? handleOf(author_username) : t('موظف سابق', 'former staff');
  const date = formatRelativeDate(created_at, useNow());
  return (
    <View style={styles.note}>
      <Text style={[styles.body, { textAlign: contentAlign(body) }]}>{body}</Text>
      <View style={styles.foot}>
        <Text style={styles.author}>{`${author} · ${date}`}</Text>
        {onDelete && (
          <TextLink role="button" disabled={busy} onPress={onDelete} style={styles.delete}>
            {t('حذف', 'Delete')}
          </TextLink>
        )}
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  hint: { ...text.note(c), color: c.warning[700] },
  none: { ...text.body(c), paddingVertical: spacing[4] },
  note: {
    paddingTop: spacing[3],
    paddingHorizontal: spacing[3],
    borderRadius: radii.lg,
    borderWidth: 1,
    borderColor: c.warning[200],
    backgroundColor: c.warning[50],
  },
  body: { ...text.body(c), color: c.neutral[900] },
  foot: { flexDirection: 'row', alignItems: 'center', gap: spacing[3], minHeight: 44 },
  author: { ...text.caption(c), flex: 1 },
  delete: { color: c.danger[700] },
});

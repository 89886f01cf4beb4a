import { useState } from 'react';
import { Text, View } from 'react-native';
import { useBackNavigation } from '@/core/tabPlace';
import { formatCount, t } from '@/core/words';
import { useHold } from '@/ui/HeldBack';
import { Icon } from '@/ui/Icon';
import { KeyboardAvoidingBody } from '@/ui/KeyboardAvoidingBody';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { Spinner } from '@/ui/Spinner';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { useKeyboardUp } from '@/ui/useKeyboardUp';
import { AssignTicketSheet } from './ticket/AssignTicketSheet';
import { ReplyComposer } from './ticket/ReplyComposer';
import { TicketActionBar, UnknownTicketNote, WithColleagueNote } from './ticket/TicketActionBar';
import { TicketHeader } from './ticket/TicketHeader';
import { TicketMessages } from './ticket/TicketMessages';
import { TicketNotesSheet } from './ticket/TicketNotesSheet';
import type { TicketActionId } from './ticket/ticketActions';
import { useTicket } from './ticket/useTicket';
import { useTicketNotes } from './ticket/useTicketNotes';

type OpenSheet = 'notes' | 'assign' | null;

/** A customer's conversation with support, as the staff see it. */
export function SupportTicketScreen({ conversationId }: { conversationId: string }) {
  const styles = useThemedStyles(makeStyles);
  const work = useTicket(conversationId);
  const { ticket, found, history, steps, viewerId } = work;
  const notes = useTicketNotes(conversationId, viewerId);
  const [sheet, setSheet] = useState<OpenSheet>(null);
  const leave = useBackNavigation();
  const held = useHold(work.isSettled);
  const isTyping = useKeyboardUp();

  const start = (action: TicketActionId) =>
    action === 'assign' ? setSheet('assign') : steps.start(action);
  const assign = async (staffId: string | null) => {
    if (!(await steps.assign(staffId))) return;
    setSheet(null);
    history.reloadQuietly();
  };
  const openNotes = () => {
    setSheet('notes');
    if (notes.notes) notes.reloadQuietly();
    else notes.reload();
  };

  return (
    <View style={styles.screen}>
      <KeyboardAvoidingBody style={styles.body}>
        <TicketHeader
          ticketId={conversationId}
          ticket={ticket}
          found={found}
          viewerId={viewerId}
          isShort={isTyping}
          onBack={leave}
        />
        {!isTyping && work.actions.length > 0 && (
          <TicketActionBar actions={work.actions} running={steps.running} onStart={start} />
        )}
        {work.isWithColleague && <WithColleagueNote />}
        {work.isUnknown && history.rows && <UnknownTicketNote onRetry={work.retry} />}
        {held ? (
          <Spinner fillsPage />
        ) : (
          <>
            {!isTyping && <NotesBar count={notes.notes?.length ?? 0} onPress={openNotes} />}
            <TicketMessages
              ticketId={conversationId}
              history={history}
              stick={work.stick}
              onRetry={work.retry}
            />
          </>
        )}
        <ReplyComposer
          ticketId={conversationId}
          ticket={ticket}
          history={history}
          follow={work.stick.follow}
          onSent={work.noteAnswered}
        />
      </KeyboardAvoidingBody>
      {sheet === 'notes' && (
        <TicketNotesSheet
          ticketId={conversationId}
          list={notes}
          viewerId={viewerId}
          viewerIsAdmin={work.isAdmin}
          onClose={() => setSheet(null)}
        />
      )}
      {sheet === 'assign' && (
        <AssignTicketSheet
          currentAssigneeId={found?.support_assignee?.id ?? null}
          busy={steps.running === 'assign'}
          onPick={(staffId) => void assign(staffId)}
          onClose={() => setSheet(null)}
        />
      )}
    </View>
  );
}

function NotesBar({ count, onPress }: { count: number; onPress: () => void }) {
  const styles = useThemedStyles(makeStyles);
  const title = t('ملاحظات الفريق', 'Team notes');
  return (
    <PressSurface
      accessibilityHint={t('لا يراها العميل', 'The customer never sees these')}
      onPress={onPress}
      style={styles.notes}
    >
      <Icon name="edit" size={16} tone="warning" />
      <Text style={styles.notesTitle}>
        {count > 0 ? `${title} (${formatCount(count)})` : title}
      </Text>
      <Text style={styles.notesSide}>{t('للفريق فقط', 'staff only')}</Text>
    </PressSurface>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[0] },
  body: { flex: 1 },
  notes: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[2],
    minHeight: 44,
    paddingHorizontal: PAGE_SIDE,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: c.warning[200],
    backgroundColor: c.warning[50],
  },
  notesTitle: { ...text.label(c), flex: 1, color: c.warning[700] },
  notesSide: { ...text.caption(c), color: c.warning[700] },
});

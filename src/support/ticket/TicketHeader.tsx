import { Text, View } from 'react-native';
import { supportStatusMeta, ticketRef } from '@/chat/tickets/ticketWords';
import type { SupportTicket } from '@/core/records/support';
import { bidiIsolate, say, t } from '@/core/words';
import { useInsets } from '@/device/insets';
import { HeaderBack } from '@/ui/HeaderBack';
import type { Palette } from '@/ui/palettes';
import { ScreenTitle } from '@/ui/ScreenTitle';
import { StatusPill } from '@/ui/StatusPill';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { categoryOf, wholeNameOf } from '../ticketPeople';

type TicketHeaderProps = {
  ticketId: string;
  ticket: SupportTicket | null;
  /** The ticket, while it is known how it stands. */
  found: SupportTicket | null;
  viewerId: string;
  /** Leaves the room to those who write an answer. */
  isShort: boolean;
  onBack: () => void;
};

/** Whose ticket it is, how it stands and who looks after it. */
export function TicketHeader(props: TicketHeaderProps) {
  const { ticketId, ticket, found, viewerId, isShort, onBack } = props;
  const styles = useThemedStyles(makeStyles);
  const { top } = useInsets();
  const status = supportStatusMeta(found?.support_status);
  // Together, as the dot between them is never to begin a line.
  const about = [ticket && categoryOf(ticket), found && holderText(found, viewerId)]
    .filter(Boolean)
    .join(' ');
  return (
    <View style={[styles.header, { paddingTop: top + spacing[1] }]}>
      <HeaderBack onPress={onBack} />
      <View style={styles.texts}>
        <ScreenTitle style={styles.title} numberOfLines={1}>
          {ticket ? wholeNameOf(ticket.other_user) : t('تذكرة دعم', 'Support ticket')}
        </ScreenTitle>
        {!isShort && (
          <View style={styles.facts}>
            <Text style={styles.fact}>{ticketRef(ticketId)}</Text>
            {status && <StatusPill label={say(status)} tone={status.tone} />}
            {about !== '' && (
              <Text style={styles.fact} numberOfLines={1}>
                {about}
              </Text>
            )}
          </View>
        )}
      </View>
    </View>
  );
}

function holderText({ support_assignee: holder }: SupportTicket, viewerId: string): string | null {
  if (!holder) return null;
  if (holder.id === viewerId) return t('· معك', '· yours');
  const name = holder.first_name || holder.username;
  return t(`· مع ${bidiIsolate(name)}`, `· with ${name}`);
}

const makeStyles = (c: Palette) => ({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingBottom: spacing[2],
    paddingHorizontal: spacing[2],
    backgroundColor: c.neutral[0],
  },
  texts: { flex: 1, minWidth: 0, paddingEnd: spacing[1] },
  title: text.heading(c),
  facts: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing[2],
    rowGap: 2,
  },
  fact: { ...text.caption(c), flexShrink: 1 },
});

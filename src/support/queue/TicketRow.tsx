import { Text, View } from 'react-native';
import { relativeTime } from '@/chat/inbox/rowWords';
import { conversationPreview } from '@/chat/messages/messageKinds';
import { supportStatusMeta, ticketRef } from '@/chat/tickets/ticketWords';
import type { SupportTicket } from '@/core/records/support';
import { useNow } from '@/core/useNow';
import { say, spokenList, t } from '@/core/words';
import { formatRelativeDate } from '@/ui/lists/relativeDate';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { StatusPill } from '@/ui/StatusPill';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { fonts, PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { categoryOf, wholeNameOf } from '../ticketPeople';

type TicketRowProps = { ticket: SupportTicket; onPress: (ticket: SupportTicket) => void };

/** A customer in the queue: what they wrote last, and who looks after them. */
export function TicketRow({ ticket, onPress }: TicketRowProps) {
  const styles = useThemedStyles(makeStyles);
  const now = useNow();
  const waits = ticket.unread_count > 0;
  const name = wholeNameOf(ticket.other_user);
  const reference = ticketRef(ticket.id);
  const status = supportStatusMeta(ticket.support_status);
  const category = categoryOf(ticket);
  const writtenAt = ticket.last_message_at ?? ticket.created_at;
  const written = relativeTime(writtenAt, now);
  const holder = holderText(ticket);
  const preview =
    conversationPreview(ticket.last_message_text, ticket.message_count) ??
    t('(بدون رسائل)', '(no messages)');
  return (
    <PressSurface
      testID="ticket-row"
      accessibilityLabel={`${name} ${reference}`}
      accessibilityHint={spokenList([
        waits && NEEDS_REPLY,
        status && say(status),
        category,
        holder,
        preview,
        formatRelativeDate(writtenAt, now, true),
      ])}
      onPress={() => onPress(ticket)}
      style={styles.row}
    >
      <View style={styles.head}>
        {waits && <View style={styles.dot} role="img" accessibilityLabel={NEEDS_REPLY} />}
        <Text style={[styles.name, waits && styles.waiting]} numberOfLines={1}>
          {name}
        </Text>
        <Text style={styles.fact}>{written}</Text>
      </View>
      <Text style={styles.preview} numberOfLines={2}>
        {preview}
      </Text>
      <View style={styles.tags}>
        <Text style={styles.fact}>{reference}</Text>
        {status && <StatusPill label={say(status)} tone={status.tone} />}
        {category && <Text style={styles.fact}>{category}</Text>}
        <Text style={[styles.fact, !ticket.support_assignee && styles.free]} numberOfLines={1}>
          {holder}
        </Text>
      </View>
    </PressSurface>
  );
}

const NEEDS_REPLY = t('بانتظار الرد', 'Needs reply');

function holderText({ support_assignee: holder }: SupportTicket): string {
  if (!holder) return t('غير مُسندة', 'Unassigned');
  const name = holder.first_name || holder.username;
  return name ? t('مع ', 'with ') + name : t('مُسندة', 'Assigned');
}

const makeStyles = (c: Palette) => ({
  row: {
    gap: spacing[1],
    paddingHorizontal: PAGE_SIDE,
    paddingVertical: spacing[3],
    borderBottomWidth: 1,
    borderBottomColor: c.neutral[100],
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing[2] },
  dot: { width: 9, height: 9, borderRadius: radii.full, backgroundColor: c.brand[500] },
  name: { ...text.item(c), flex: 1, fontFamily: fonts.arabicMobileRegular },
  waiting: { fontFamily: fonts.arabicMobileSemiBold },
  preview: { ...text.body(c), color: c.neutral[600] },
  tags: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing[2],
    rowGap: 2,
  },
  fact: { ...text.caption(c), flexShrink: 1 },
  free: { color: c.warning[700] },
});

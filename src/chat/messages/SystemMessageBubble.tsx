import { useState } from 'react';
import { Text, View } from 'react-native';
import { openOrderDetail } from '@/core/openScreen';
import type { Message } from '@/core/records/messages';
import { breakForeignTail, isAr, t } from '@/core/words';
import { LinkifiedText } from '@/ui/LinkifiedText';
import { wholeAmounts } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { renderSystemEvent } from '../events/contractEvents';
import type { RenderedEvent } from '../events/eventWords';
import { TicketRatingSheet } from '../tickets/TicketRatingSheet';
import { ratingRequest } from '../tickets/ticketRatingRules';
import {
  isOffPlatformReminder,
  nuvelAdviceKind,
  nuvelAdviceText,
  offPlatformReminderText,
} from './chatReminders';

export type SystemMessageBubbleProps = {
  message: Pick<Message, 'content' | 'attachments'>;
  /** Without it no event leads into the order. */
  viewerId?: string;
  /** Reports the other side for a request to deal outside the platform. */
  onReport?: () => void;
};

/** What the platform itself says in a conversation. */
export function SystemMessageBubble({ message, viewerId, onReport }: SystemMessageBubbleProps) {
  const styles = useThemedStyles(makeStyles);
  const event = renderSystemEvent(message.attachments);
  return (
    <View style={styles.row}>
      {event ? (
        <EventLine event={event} viewerId={viewerId} />
      ) : (
        <Notice message={message} onReport={onReport} />
      )}
    </View>
  );
}

function EventLine({ event, viewerId }: { event: RenderedEvent; viewerId?: string }) {
  const styles = useThemedStyles(makeStyles);
  const { headline, detail, action } = event;
  return (
    <View style={[styles.bubble, styles.event]}>
      <Text style={styles.headline}>{wholeAmounts(headline)}</Text>
      {detail && <Text style={styles.detail}>{wholeAmounts(detail)}</Text>}
      {action && viewerId === action.buyerId && (
        <TextLink style={styles.link} onPress={() => openOrderDetail(action.orderId)}>
          {action.label}
        </TextLink>
      )}
    </View>
  );
}

function Notice({ message, onReport }: Omit<SystemMessageBubbleProps, 'viewerId'>) {
  const styles = useThemedStyles(makeStyles);
  const [ratedTicket, setRatedTicket] = useState<string | null>(null);
  const rating = ratingRequest(message.content);
  return (
    <View style={styles.bubble}>
      <LinkifiedText
        text={wholeAmounts(rating?.words ?? noticeText(message))}
        style={styles.notice}
        shortLinks
      />
      {rating && (
        <TextLink role="button" style={styles.link} onPress={() => setRatedTicket(rating.ticketId)}>
          {t('قيّم خدمتنا', 'Rate our support')}
        </TextLink>
      )}
      {onReport && isOffPlatformReminder(message) && (
        <TextLink role="button" style={[styles.link, styles.report]} onPress={onReport}>
          {t('الإبلاغ عن طلب خارج نوفيل', 'Report an off-platform request')}
        </TextLink>
      )}
      <TicketRatingSheet ticketId={ratedTicket} onClose={() => setRatedTicket(null)} />
    </View>
  );
}

function noticeText(message: SystemMessageBubbleProps['message']): string {
  if (isOffPlatformReminder(message)) return offPlatformReminderText(isAr);
  const advice = nuvelAdviceKind(message.attachments?.[0]);
  return advice ? nuvelAdviceText(advice, isAr) : breakForeignTail(message.content ?? '');
}

const makeStyles = (c: Palette) => ({
  row: { alignItems: 'center', paddingHorizontal: PAGE_SIDE, paddingVertical: spacing[2] },
  bubble: {
    maxWidth: '85%',
    paddingVertical: spacing[2],
    paddingHorizontal: spacing[3],
    borderRadius: radii.xl,
    backgroundColor: c.neutral[100],
  },
  event: { borderWidth: 1, borderColor: c.brand[200], backgroundColor: c.brand[50] },
  headline: { ...text.label(c), color: c.neutral[900], textAlign: 'center' },
  detail: { ...text.note(c), color: c.neutral[700], textAlign: 'center' },
  link: { textDecorationLine: 'underline' },
  notice: { ...text.note(c), textAlign: 'center' },
  report: { color: c.danger[700] },
});

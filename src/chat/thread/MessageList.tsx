import { memo, useRef } from 'react';
import { ScrollView, View, type ViewProps } from 'react-native';
import type { Message } from '@/core/records/messages';
import { useNow } from '@/core/useNow';
import { PullToRefresh } from '@/device/PullToRefresh';
import type { Palette } from '@/ui/palettes';
import { SectionErrorBoundary } from '@/ui/SectionErrorBoundary';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { settledEvents } from '../events/settledEvents';
import { DaySeparator } from '../messages/DaySeparator';
import { dayStartIds } from '../messages/dayRules';
import { LoadEarlierRow } from '../messages/LoadEarlierRow';
import {
  isEditable,
  type MessageHandlers,
  type MessageState,
  renderMessage,
} from './renderMessage';
import type { StickToBottom } from './stickToBottom';
import { useReadRows } from './useReadRows';
import { useSpokenNews } from './useSpokenNews';
import type { ThreadHistory } from './useThreadHistory';

type MessageListProps = {
  conversationId: string;
  /** At least one, oldest first. */
  rows: Message[];
  history: Pick<
    ThreadHistory,
    'rows' | 'hasMore' | 'loadingOlder' | 'failed' | 'loadOlder' | 'refreshing' | 'refresh'
  >;
  stick: StickToBottom;
  viewerId: string;
  failedIds?: ReadonlySet<string>;
  /** The offers that are being declined or withdrawn. */
  decliningIds?: ReadonlySet<string>;
  deletingIds?: ReadonlySet<string>;
  staffSide?: boolean;
  handlers: MessageHandlers;
};

/** The messages, from the oldest down to the newest. */
export function MessageList(props: MessageListProps) {
  const { conversationId, rows, history, stick, viewerId, handlers } = props;
  const styles = useThemedStyles(makeStyles);
  const list = useRef<ScrollView>(null);
  const { drawn, beginsAtFirst, listProps, rowProps } = useReadRows({
    conversationId,
    rows,
    list,
    stick,
  });
  useSpokenNews(rows, viewerId, props.staffSide);
  const now = useNow();
  const settled = settledEvents(rows);
  // Of what is drawn: a date that went before the older rows are there would move the others.
  const dayStarts = dayStartIds(drawn);
  const dayOf = (message?: Message) =>
    message && dayStarts.has(message.id) ? message.created_at : undefined;
  const firstDay = dayOf(drawn[0]);
  const loadOlder = () => {
    if (history.rows) stick.release();
    history.loadOlder();
  };
  return (
    <ScrollView
      ref={list}
      style={styles.list}
      contentContainerStyle={styles.content}
      keyboardShouldPersistTaps="handled"
      refreshControl={<PullToRefresh refreshing={history.refreshing} onRefresh={history.refresh} />}
      {...listProps}
    >
      <View collapsable={false}>
        <LoadEarlierRow
          hasMore={history.hasMore && beginsAtFirst}
          loading={history.loadingOlder}
          failed={history.failed}
          onPress={loadOlder}
        />
        {firstDay && <DaySeparator iso={firstDay} />}
      </View>
      {drawn.map((message, place) => (
        <MessageRow
          key={message.id}
          message={message}
          nextDay={dayOf(drawn[place + 1])}
          viewerId={viewerId}
          failed={props.failedIds?.has(message.id)}
          declining={props.decliningIds?.has(message.id)}
          deleting={props.deletingIds?.has(message.id)}
          settled={settled.has(message.id)}
          staffSide={props.staffSide}
          editable={isEditable(message, viewerId, now)}
          handlers={handlers}
          rowProps={rowProps}
        />
      ))}
    </ScrollView>
  );
}

type MessageRowProps = MessageState & {
  message: Message;
  /** The message below it begins this day: what stands above a row may change, the row itself not. */
  nextDay?: string;
  handlers: MessageHandlers;
  rowProps: (id: string) => ViewProps;
};

/** Drawn again only when something of its own has changed: a conversation has hundreds of them. */
const MessageRow = memo(function MessageRow(props: MessageRowProps) {
  const { message, nextDay, handlers, rowProps, ...state } = props;
  return (
    <View {...rowProps(message.id)}>
      <SectionErrorBoundary name="message" drawn={message}>
        <DrawnMessage message={message} state={state} handlers={handlers} />
      </SectionErrorBoundary>
      {nextDay && <DaySeparator iso={nextDay} />}
    </View>
  );
});

type DrawnMessageProps = Pick<MessageRowProps, 'message' | 'handlers'> & { state: MessageState };

const DrawnMessage = ({ message, state, handlers }: DrawnMessageProps) =>
  renderMessage(message, state, handlers);

const makeStyles = (c: Palette) => ({
  // Only an opaque list is scrolled without being painted anew.
  list: { flex: 1, backgroundColor: c.neutral[0] },
  content: { paddingBottom: spacing[2] },
});

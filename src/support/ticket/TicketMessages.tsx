import { MessageList } from '@/chat/thread/MessageList';
import type { MessageHandlers } from '@/chat/thread/renderMessage';
import type { StickToBottom } from '@/chat/thread/stickToBottom';
import type { ThreadHistory } from '@/chat/thread/useThreadHistory';
import { t } from '@/core/words';
import { EmptyState } from '@/ui/EmptyState';
import { Spinner } from '@/ui/Spinner';

type TicketMessagesProps = {
  ticketId: string;
  history: ThreadHistory;
  stick: StickToBottom;
  onRetry: () => void;
};

/** The staff only read here: nothing is edited, ordered or reported. */
const NO_HANDLERS: MessageHandlers = {};

export function TicketMessages({ ticketId, history, stick, onRetry }: TicketMessagesProps) {
  const { rows = [], error } = history;
  if (rows.length > 0) {
    return (
      <MessageList
        conversationId={ticketId}
        rows={rows}
        history={history}
        stick={stick}
        viewerId=""
        staffSide
        handlers={NO_HANDLERS}
      />
    );
  }
  if (error === null) return <Spinner fillsPage />;
  return (
    <EmptyState
      tone="error"
      icon="alert"
      title={t('تعذّر تحميل التذكرة', 'Could not load the ticket')}
      body={error}
      action={{ label: t('إعادة المحاولة', 'Retry'), onPress: onRetry }}
    />
  );
}

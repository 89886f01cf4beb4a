import { FlatList } from 'react-native';
import { useNavStore } from '@/core/navigation';
import { showNewestIn } from '@/core/readingPositions';
import type { SupportTicket } from '@/core/records/support';
import { t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { EmptyState } from '@/ui/EmptyState';
import { longList } from '@/ui/lists/longList';
import { MoreFooter } from '@/ui/MoreFooter';
import { Spinner } from '@/ui/Spinner';
import { rememberTicket } from '../ticket/ticketRead';
import type { SupportInboxTab } from './inboxTabs';
import { TicketRow } from './TicketRow';
import type { useTicketQueue } from './useTicketQueue';

type TicketListProps = {
  tab: SupportInboxTab;
  queue: ReturnType<typeof useTicketQueue>;
};

/** The tickets of a tab, or what stands in their place. */
export function TicketList({ tab, queue }: TicketListProps) {
  const { rows, loading, error } = queue;
  const refreshControl = <PullToRefresh refreshing={queue.refreshing} onRefresh={queue.refresh} />;
  if (rows.length > 0) return <Rows queue={queue} refreshControl={refreshControl} />;
  if (loading) return <Spinner fillsPage />;
  if (error !== null) {
    return (
      <EmptyState
        tone="error"
        icon="alert"
        title={t('تعذّر تحميل التذاكر', 'Could not load tickets')}
        body={error}
        action={{ label: t('إعادة المحاولة', 'Retry'), onPress: queue.reload }}
      />
    );
  }
  return (
    <EmptyState
      icon="support"
      title={
        tab.id === 'waiting'
          ? t('لا تذاكر بانتظار الرد 🎉', 'Nothing waiting for a reply 🎉')
          : t('لا توجد تذاكر', 'No tickets')
      }
      refreshControl={refreshControl}
    />
  );
}

type RowsProps = Pick<TicketListProps, 'queue'> & { refreshControl: React.JSX.Element };

function Rows({ queue, refreshControl }: RowsProps) {
  return (
    <FlatList
      data={queue.rows}
      keyExtractor={keyOf}
      renderItem={({ item }) => <TicketRow ticket={item} onPress={openTicket} />}
      refreshControl={refreshControl}
      onEndReached={queue.loadMore}
      onEndReachedThreshold={0.5}
      ListFooterComponent={
        <MoreFooter
          loading={queue.loadingMore}
          failed={queue.moreFailed}
          onRetry={queue.retryMore}
        />
      }
      initialNumToRender={8}
      {...longList}
    />
  );
}

const keyOf = ({ id }: SupportTicket) => id;

function openTicket(ticket: SupportTicket): void {
  rememberTicket(ticket);
  if (ticket.unread_count > 0) showNewestIn(ticket.id);
  useNavStore.getState().pushScreen('inbox', { kind: 'support_ticket', conversationId: ticket.id });
}

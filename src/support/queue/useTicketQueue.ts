import { useEffect, useEffectEvent } from 'react';
import { supportApi } from '@/core/api/supportApi';
import { isAppInBackground } from '@/core/appForeground';
import { useWsEvent, useWsState } from '@/core/live/useWsEvent';
import { changeRead, useServerRead } from '@/core/reads/serverRead';
import type { SupportTicket } from '@/core/records/support';
import { useTabVisible } from '@/core/tabPlace';
import { countsAskedNow } from '@/shell/state/unreadBadges';
import { SUPPORT_INBOX_TABS, type SupportInboxTab } from './inboxTabs';
import { type HeldQueue, queuePages, SUPPORT_INBOX_PAGE_SIZE } from './queuePages';

const SUPPORT_INBOX_POLL_MS = 30_000;

const queueKey = (tab: SupportInboxTab) => `support-queue/${tab.id}`;

/** The tickets of one tab, kept up to date while they are looked at. */
export function useTicketQueue(tab: SupportInboxTab) {
  const { value, ...read } = useServerRead<HeldQueue>(
    queueKey(tab),
    queuePages(async (page) => {
      const showBadges = countsAskedNow();
      const answer = await supportApi.listTickets({
        ...tab.query,
        page,
        page_size: SUPPORT_INBOX_PAGE_SIZE,
      });
      if (tab.id === 'waiting') showBadges({ messages: answer.total });
      return answer;
    }),
  );
  useQueueNews(read.reloadQuietly);
  return { ...read, rows: value?.rows ?? [], total: value?.total };
}

function useQueueNews(reloadQuietly: () => void): void {
  const visible = useTabVisible();
  const reload = () => {
    if (!isAppInBackground()) reloadQuietly();
  };
  useWsEvent('message', reload);
  // What was written before the line stood is told by no event.
  useWsState((state) => {
    if (state === 'open') reload();
  });

  const onTick = useEffectEvent(reload);
  useEffect(() => {
    if (!visible) return;
    const timer = setInterval(() => onTick(), SUPPORT_INBOX_POLL_MS);
    return () => clearInterval(timer);
  }, [visible]);
}

/** A ticket's own screen knows it best: whoever comes back from there finds it as it is. */
export function showInQueue(ticket: SupportTicket): void {
  const update = (held: HeldQueue) => ({
    ...held,
    rows: held.rows.map((row) => (row.id === ticket.id ? ticket : row)),
  });
  for (const tab of SUPPORT_INBOX_TABS) changeRead(queueKey(tab), update, { isNews: true });
}

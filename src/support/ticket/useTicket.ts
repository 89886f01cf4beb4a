import { useEffect, useEffectEvent, useState } from 'react';
import { createStickToBottom } from '@/chat/thread/stickToBottom';
import { useThreadHistory } from '@/chat/thread/useThreadHistory';
import { useThreadNews } from '@/chat/thread/useThreadNews';
import { isAppInBackground } from '@/core/appForeground';
import { useAuthStore } from '@/core/session/authStore';
import { useTabReturn, useTabVisible } from '@/core/tabPlace';
import { refreshUnreadBadges } from '@/shell/state/unreadBadges';
import { actionsOn } from './ticketActions';
import { useTicketRead } from './ticketRead';
import { useTicketActions } from './useTicketActions';

const TICKET_POLL_MS = 10_000;

/** A ticket with its conversation, as the staff work on it. */
export function useTicket(ticketId: string) {
  const viewerId = useAuthStore(({ user }) => user?.id ?? '');
  const isAdmin = useAuthStore(({ user }) => user?.is_superuser ?? false);
  const [stick] = useState(createStickToBottom);

  const read = useTicketRead(ticketId);
  useTabReturn(stick.comeBack);
  // Whatever is new in the conversation may come with a new state or holder.
  const history = useThreadHistory(ticketId, ({ isAwaited, added }) => {
    stick.hearAnswer(added.some(({ sender }) => sender?.id !== viewerId));
    if (!isAwaited) read.reloadQuietly();
  });
  useThreadNews(ticketId, history);
  useTicketPoll(history.reloadQuietly);

  const { value: known } = read;
  const found = known?.isFound ? known.ticket : null;
  return {
    viewerId,
    isAdmin,
    stick,
    history,
    /** As far as it is known, also when a colleague has it by now. */
    ticket: known?.ticket ?? null,
    /** Null as long as it isn't known how the ticket stands. */
    found,
    /** What doesn't exist has no messages either. */
    isWithColleague: known?.isFound === false && history.rows !== undefined,
    /** Neither seen nor remembered, and the server did not say why. */
    isUnknown: known === undefined && read.error !== null,
    isSettled: known !== undefined || read.error !== null,
    actions: actionsOn(found, viewerId, isAdmin),
    steps: useTicketActions(ticketId, viewerId, read),
    /** The customer waits no more. */
    noteAnswered() {
      read.reloadQuietly();
      void refreshUnreadBadges();
    },
    retry() {
      read.reload();
      history.reload();
    },
  };
}

function useTicketPoll(reload: () => void): void {
  const visible = useTabVisible();
  const onTick = useEffectEvent(() => {
    if (!isAppInBackground()) reload();
  });
  useEffect(() => {
    if (!visible) return;
    const timer = setInterval(() => onTick(), TICKET_POLL_MS);
    return () => clearInterval(timer);
  }, [visible]);
}

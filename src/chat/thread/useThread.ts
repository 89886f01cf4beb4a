import { useState } from 'react';
import { useOpenScreen } from '@/core/openScreen';
import { useAuthStore } from '@/core/session/authStore';
import { useTabReturn } from '@/core/tabPlace';
import { refreshUnreadBadges, refreshUnreadBadgesSoon } from '@/shell/state/unreadBadges';
import { isSystemMessage } from '../messages/messageKinds';
import { threadRules } from './headerRules';
import type { MessageHandlers } from './renderMessage';
import { appendUnsent } from './sendRules';
import { createStickToBottom } from './stickToBottom';
import { useChatSuspension } from './useChatSuspension';
import { useMessageEdits } from './useMessageEdits';
import { useOfferActions } from './useOfferActions';
import { useThreadHistory } from './useThreadHistory';
import { useThreadNews } from './useThreadNews';
import { useThreadSends } from './useThreadSends';
import { useThreadSummary } from './useThreadSummary';

/** One conversation, with all that can be done in it. */
export function useThread(conversationId: string) {
  const viewerId = useAuthStore(({ user }) => user?.id ?? '');
  const open = useOpenScreen();
  const [stick] = useState(createStickToBottom);
  const [suspension, setSuspension] = useChatSuspension();
  const [reporting, setReporting] = useState(false);

  const { header, check } = useThreadSummary(conversationId);
  const rules = threadRules(header, suspension);

  useTabReturn(stick.comeBack);
  const history = useThreadHistory(conversationId, (page) => {
    check(page);
    const isNews = page.added.some((row) => isSystemMessage(row) || row.sender?.id !== viewerId);
    stick.hearAnswer(isNews);
    if (page.isAwaited) void refreshUnreadBadges();
    else if (isNews) refreshUnreadBadgesSoon();
  });
  useThreadNews(conversationId, history);

  const sends = useThreadSends(conversationId, {
    history,
    follow: stick.follow,
    onSuspended: setSuspension,
  });
  const edits = useMessageEdits(history);
  const offers = useOfferActions(conversationId, history, stick.follow);

  const handlers: MessageHandlers = {
    onLongPressOwn: edits.openOptions,
    onRetry: sends.retry,
    onDiscard: sends.discard,
    onUnfold: stick.unfold,
    onWithdrawOffer: offers.askToWithdraw,
    onViewOrder: (id) => open({ kind: 'order_detail', id }),
    ...(rules.offers && {
      onSendAgain: offers.writeAgain,
      onAcceptOffer: offers.accept,
      onDeclineOffer: offers.askToDecline,
    }),
    ...(rules.reminderReports && { onReportReminder: () => setReporting(true) }),
  };

  return {
    viewerId,
    header,
    rules,
    history,
    /** With those that the server doesn't have yet. */
    rows: appendUnsent(history.rows ?? [], sends.unsent),
    sends,
    edits,
    offers,
    handlers,
    stick,
    reporting,
    closeReport: () => setReporting(false),
  };
}

import { useEffect, useState } from 'react';
import { isTransientApiError } from '@/core/api/errors';
import { messagesApi, type PreOrderDmQuota } from '@/core/api/messagesApi';
import { clearReadingPosition } from '@/core/readingPositions';
import { useInFront } from '@/core/tabPlace';
import { useKeptForm } from '@/shell/state/formMemory';
import { useAction } from '@/ui/useSingleRun';
import {
  canSendPreOrderDm,
  isLinked,
  type MessageContext,
  type PreOrderSuggestion,
  problemText,
  validatePreOrderMessage,
  withSuggestion,
} from './firstMessage';
import { findArrived, type UnansweredMessage } from './lostAnswer';

type FirstMessageSheet = {
  visible: boolean;
  recipientId: string;
  context: MessageContext;
  onClose: () => void;
  onSent: (conversationId: string) => void;
};

type Draft = { text: string; unanswered: UnansweredMessage | null };

/** The text is kept while the sheet or its screen is gone; only a message that was sent empties it. */
export function useFirstMessage(sheet: FirstMessageSheet) {
  const { visible, recipientId, context, onClose, onSent } = sheet;
  const { serviceId, jobId, orderId } = context;
  const topic = orderId ?? jobId ?? serviceId ?? '';
  const key = `first-message:${recipientId}:${topic}`;
  const { form, change, discard } = useKeptForm<Draft>(key, {
    text: '',
    unanswered: null,
  });
  const { text } = form;
  const inFront = useInFront();
  const showConversation = (id: string) => {
    // Who is on another tab by now finds the conversation in the inbox.
    if (inFront()) onSent(id);
    else onClose();
  };
  const { busy: sending, error, setError, run } = useAction({ key, onSent: showConversation });
  const linked = isLinked(context);
  const quota = useAllowance(recipientId, visible && !linked);
  const allowance = linked ? null : quota;

  const write = (next: string) => {
    change({ text: next });
    setError(null);
  };

  const start = async (content: string, firstTriedAt: number) => {
    try {
      return await messagesApi.startConversation({
        recipient_id: recipientId,
        service_id: serviceId,
        job_id: jobId,
        order_id: orderId,
        initial_message: content,
      });
    } catch (failure) {
      change({ unanswered: isTransientApiError(failure) ? { content, firstTriedAt } : null });
      throw failure;
    }
  };

  const send = async () => {
    const problem = validatePreOrderMessage(text);
    if (problem) return setError(problemText(problem));
    const content = text.trim();
    await run(async () => {
      const before = form.unanswered?.content === content ? form.unanswered : null;
      const arrived = before && (await findArrived(recipientId, context, before));
      const { id } = arrived || (await start(content, before?.firstTriedAt ?? Date.now()));
      discard();
      clearReadingPosition(id);
      showConversation(id);
      return id;
    });
  };

  return {
    text,
    error,
    sending,
    allowance,
    canSend: !sending && canSendPreOrderDm(text, allowance),
    change: write,
    suggest: (key: PreOrderSuggestion) => write(withSuggestion(text, key)),
    send,
  };
}

/** How many new people may still be written to today; null while nothing is known. */
function useAllowance(recipientId: string, asked: boolean): PreOrderDmQuota | null {
  const [quota, setQuota] = useState<PreOrderDmQuota | null>(null);
  useEffect(() => {
    if (!asked) return;
    let isCurrent = true;
    const show = (answer: PreOrderDmQuota | null) => {
      if (isCurrent) setQuota(answer);
    };
    // An old answer could lock the sheet for good, so a failed call leaves none.
    messagesApi.getPreOrderDmQuota(recipientId).then(show, () => show(null));
    return () => {
      isCurrent = false;
    };
  }, [recipientId, asked]);
  return quota;
}

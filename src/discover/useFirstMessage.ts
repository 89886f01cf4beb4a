import { useEffect, useRef, useState } from 'react';
import { clearReadingPosition } from '@/chat/readingPositions';
import { getApiError } from '@/core/api/errors';
import { messagesApi, type PreOrderDmQuota } from '@/core/api/messagesApi';
import {
  canSendPreOrderDm,
  isLinked,
  type MessageContext,
  type PreOrderSuggestion,
  problemText,
  validatePreOrderMessage,
  withSuggestion,
} from './firstMessage';

type FirstMessageSheet = {
  visible: boolean;
  recipientId: string;
  context: MessageContext;
  onSent: (conversationId: string) => void;
};

/** The text is kept while the sheet is hidden; only a message that was sent empties it. */
export function useFirstMessage({ visible, recipientId, context, onSent }: FirstMessageSheet) {
  const [text, setText] = useState('');
  const [error, setError] = useState<string | null>(null);
  const [sending, setSending] = useState(false);
  // Holds from the press on, not from the next drawing on.
  const isSending = useRef(false);
  const linked = isLinked(context);
  const quota = useAllowance(recipientId, visible && !linked);
  const allowance = linked ? null : quota;

  const change = (next: string) => {
    setText(next);
    setError(null);
  };

  const send = async () => {
    if (isSending.current) return;
    const problem = validatePreOrderMessage(text);
    if (problem) return setError(problemText(problem));
    isSending.current = true;
    setSending(true);
    setError(null);
    try {
      const { id } = await messagesApi.startConversation({
        recipient_id: recipientId,
        service_id: context.serviceId,
        job_id: context.jobId,
        order_id: context.orderId,
        initial_message: text.trim(),
      });
      setText('');
      clearReadingPosition(id);
      onSent(id);
    } catch (failure) {
      setError(getApiError(failure));
    }
    isSending.current = false;
    setSending(false);
  };

  return {
    text,
    error,
    sending,
    allowance,
    canSend: !sending && canSendPreOrderDm(text, allowance),
    change,
    suggest: (key: PreOrderSuggestion) => change(withSuggestion(text, key)),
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

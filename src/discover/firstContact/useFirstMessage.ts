import { useEffect, useRef, useState } from 'react';
import { isTransientApiError } from '@/core/api/errors';
import { messagesApi, type PreOrderDmQuota } from '@/core/api/messagesApi';
import { clearReadingPosition } from '@/core/readingPositions';
import { useSheetAction } from '@/ui/useSheetAction';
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
  const [sending, setSending] = useState(false);
  const { error, setError, run } = useSheetAction(setSending);
  /** A message that was sent without an answer: it may have arrived all the same. */
  const unanswered = useRef<string | null>(null);
  const linked = isLinked(context);
  const quota = useAllowance(recipientId, visible && !linked);
  const allowance = linked ? null : quota;

  const change = (next: string) => {
    setText(next);
    setError(null);
  };

  const start = async (content: string) => {
    try {
      return await messagesApi.startConversation({
        recipient_id: recipientId,
        service_id: context.serviceId,
        job_id: context.jobId,
        order_id: context.orderId,
        initial_message: content,
      });
    } catch (failure) {
      unanswered.current = isTransientApiError(failure) ? content : null;
      throw failure;
    }
  };

  const send = async () => {
    const problem = validatePreOrderMessage(text);
    if (problem) return setError(problemText(problem));
    const content = text.trim();
    await run(async () => {
      const mayHaveArrived = unanswered.current === content;
      const arrived = mayHaveArrived && (await findConversation(recipientId, content));
      const { id } = arrived || (await start(content));
      setText('');
      clearReadingPosition(id);
      onSent(id);
    });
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

/** The conversation in which this is the newest message. */
async function findConversation(recipientId: string, content: string) {
  const { conversations } = await messagesApi.listConversations();
  return conversations.find(
    ({ other_user, last_message_text }) =>
      other_user?.id === recipientId && last_message_text === content,
  );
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

import { useEffect, useState } from 'react';
import { messagesApi, type PreOrderDmQuota } from '@/core/api/messagesApi';
import { showNewestIn } from '@/core/readingPositions';
import { useInFront } from '@/core/tabPlace';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { useAction } from '@/ui/useAction';
import { beginConversation, findArrived } from './beginConversation';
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
  onClose: () => void;
  onSent: (conversationId: string) => void;
};

/** The text is kept while the sheet or its screen is gone; only a message that was sent empties it. */
export function useFirstMessage(sheet: FirstMessageSheet) {
  const { visible, recipientId, context, onClose, onSent } = sheet;
  const { serviceId, jobId, orderId } = context;
  const topic = orderId ?? jobId ?? serviceId ?? '';
  const kept = useKeptForm(`first-message:${recipientId}:${topic}`, { text: '' });
  const { text } = kept.form;
  const inFront = useInFront();
  const message = {
    recipient_id: recipientId,
    service_id: serviceId,
    job_id: jobId,
    order_id: orderId,
    initial_message: text.trim(),
  };
  /** Who is on another tab by now finds the conversation in the inbox. */
  const goOn = (id: string | undefined) => (id && inFront() ? onSent(id) : onClose());
  const {
    busy: sending,
    error,
    setError,
    run,
  } = useAction<string>({
    ...kept,
    async onSent(id) {
      if (id) return goOn(id);
      // It has turned out only now that it arrived, and the inbox knows where.
      setError(null);
      const arrived = await findArrived(message, 0).catch(() => undefined);
      goOn(arrived?.id);
    },
  });
  const linked = isLinked(context);
  const quota = useAllowance(recipientId, visible && !linked);
  const allowance = linked ? null : quota;

  const write = (next: string) => {
    kept.change({ text: next });
    setError(null);
  };

  const send = () => {
    const problem = validatePreOrderMessage(text);
    if (problem) return setError(problemText(problem));
    void run(async () => {
      const { id } = await beginConversation(message, kept.noteTry);
      showNewestIn(id);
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
      // Without its figures there is no limit: "null" would count as none left.
      const isLimited = answer?.remaining != null && answer.limit != null;
      if (isCurrent) setQuota(isLimited ? answer : null);
    };
    // An old answer could lock the sheet for good, so a failed call leaves none.
    messagesApi.getPreOrderDmQuota(recipientId).then(show, () => show(null));
    return () => {
      isCurrent = false;
    };
  }, [recipientId, asked]);
  return quota;
}

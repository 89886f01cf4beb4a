import { useState } from 'react';
import { alertSendWarning } from '@/chat/thread/sendWarnings';
import { isTransientApiError } from '@/core/api/errors';
import { messagesApi } from '@/core/api/messagesApi';
import { findArrived, type UnansweredMessage } from '@/discover/firstContact/lostAnswer';
import { reloadOrder } from '@/order-actions/orderRead';
import { useKeptForm } from '@/shell/state/formMemory';
import { useAction } from '@/ui/useSingleRun';

type Brief = {
  text: string;
  /** Every wording that was tried: each goes out under a name of its own, and so arrives once. */
  tried: string[];
  /** Began the conversation, as far as anybody knows. */
  unanswered: UnansweredMessage | null;
};

/** The buyer's details of an order whose service asks no questions, as one message in its chat. */
export function useOrderBrief(orderId: string, sellerId: string) {
  const { form, change, discard } = useKeptForm<Brief>(`order-brief:${orderId}`, {
    text: '',
    tried: [],
    unanswered: null,
  });
  const [sent, setSent] = useState(false);
  const { busy: sending, error, setError, run } = useAction();
  const content = form.text.trim();

  const begin = async (firstTriedAt: number) => {
    try {
      await messagesApi.startConversation({
        recipient_id: sellerId,
        order_id: orderId,
        initial_message: content,
      });
    } catch (failure) {
      change({ unanswered: isTransientApiError(failure) ? { content, firstTriedAt } : null });
      throw failure;
    }
  };

  const deliver = async () => {
    const before = form.unanswered?.content === content ? form.unanswered : null;
    if (before && (await findArrived(sellerId, { orderId }, before))) return;
    const conversation = await messagesApi.lookupOrderConversation(orderId);
    if (!conversation) return begin(before?.firstTriedAt ?? Date.now());
    const tried = form.tried.includes(content) ? form.tried : [...form.tried, content];
    change({ tried });
    const name = briefMessageId(orderId, tried.indexOf(content));
    const message = await messagesApi.sendMessage(conversation, content, [], name);
    alertSendWarning(message);
  };

  const send = async () => {
    if (!content || !(await run(deliver))) return;
    discard();
    setSent(true);
    reloadOrder(orderId);
  };

  return {
    text: form.text,
    write: (text: string) => {
      change({ text });
      setError(null);
    },
    canSend: content !== '',
    sent,
    sending,
    error,
    send,
  };
}

const briefMessageId = (orderId: string, wording: number) =>
  `order-brief-${orderId}${wording > 0 ? `-${wording + 1}` : ''}`;

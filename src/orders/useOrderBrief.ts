import { useState } from 'react';
import { alertSendWarning } from '@/chat/thread/sendWarnings';
import { messagesApi } from '@/core/api/messagesApi';
import { sendUntilHeard } from '@/core/reads/sendOnce';
import { beginConversation } from '@/discover/firstContact/beginConversation';
import { reloadOrder } from '@/order-actions/orderRead';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { useAction } from '@/ui/useAction';

type Tries = {
  /** Was to begin the conversation, and may have. */
  begun: string;
  /** Every wording that was tried: each goes out under a name of its own, and so arrives once. */
  named: string[];
};

/** The buyer's details of an order whose service asks no questions, as one message in its chat. */
export function useOrderBrief(orderId: string, sellerId: string) {
  const kept = useKeptForm(`order-brief:${orderId}`, { text: '' });
  const tries = useKeptForm<Tries>(`order-brief/tries:${orderId}`, { begun: '', named: [] });
  const [sent, setSent] = useState(false);
  const {
    busy: sending,
    error,
    setError,
    run,
  } = useAction({
    ...kept,
    onSent() {
      setSent(true);
      reloadOrder(orderId);
    },
  });
  const content = kept.form.text.trim();

  const deliver = async () => {
    const { begun, named } = tries.form;
    const conversation =
      begun === content ? null : await messagesApi.lookupOrderConversation(orderId);
    if (!conversation) {
      tries.change({ begun: content });
      const message = { recipient_id: sellerId, order_id: orderId, initial_message: content };
      await beginConversation(message, kept.noteTry);
      return;
    }
    const names = named.includes(content) ? named : [...named, content];
    tries.change({ named: names });
    const name = briefMessageId(orderId, names.indexOf(content));
    const message = await sendUntilHeard(() =>
      messagesApi.sendMessage(conversation, content, [], name),
    );
    alertSendWarning(message);
  };

  return {
    text: kept.form.text,
    write: (text: string) => {
      kept.change({ text });
      setError(null);
    },
    canSend: content !== '',
    sent,
    sending,
    error,
    send: () => void (content && run(deliver)),
  };
}

const briefMessageId = (orderId: string, wording: number) =>
  `order-brief-${orderId}${wording > 0 ? `-${wording + 1}` : ''}`;

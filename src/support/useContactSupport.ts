import { messagesApi } from '@/core/api/messagesApi';
import { openConversation } from '@/core/openScreen';
import { makeOnce } from '@/core/reads/sendOnce';
import type { Conversation } from '@/core/records/messages';
import type { SupportCategory } from '@/core/records/support';
import { findBegunConversation } from '@/core/sentMessages';
import { useBackNavigation, useHardwareBackGuard, useInFront } from '@/core/tabPlace';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { askToDiscard } from '@/ui/isConfirmed';
import { useAction } from '@/ui/useAction';
import { isMessageComplete, unsentMessage } from './memberMessage';

const isSupport = ({ conversation_type }: Conversation) => conversation_type === 'support';

export function useContactSupport(initialCategory: SupportCategory, orderId?: string) {
  const kept = useKeptForm(`support:${orderId ?? ''}`, { category: initialCategory, message: '' });
  const { form, change, discard } = kept;
  const { category, message } = form;
  const close = useBackNavigation();
  const inFront = useInFront();

  const {
    busy: sending,
    error,
    run,
  } = useAction<string>({
    ...kept,
    onSent(conversationId) {
      const here = inFront();
      close();
      // Whoever left meanwhile stays where they are; the message is in the inbox.
      if (here && conversationId) openConversation(conversationId);
    },
  });

  /** On purpose. What is being sent may come back. */
  const end = () => {
    if (!sending) discard();
    close();
  };
  const leave = async () => {
    if (sending || !message.trim() || (await askToDiscard(unsentMessage))) end();
  };
  useHardwareBackGuard(true, leave);

  const send = async () => {
    const words = message.trim();
    const { before, mayRepeat } = kept.noteTry(Date.now());
    const { id } = await makeOnce(
      `support-request:${orderId ?? ''}:${words}`,
      () => findBegunConversation(words, before, isSupport),
      () => messagesApi.contactSupport(words, { orderId, category }),
      mayRepeat,
    );
    return id;
  };

  return {
    category,
    setCategory: (chosen: SupportCategory) => change({ category: chosen }),
    message,
    setMessage: (text: string) => change({ message: text }),
    error,
    sending,
    canSend: isMessageComplete(message) && !sending,
    leave,
    /** An answer on the way was enough. */
    solve: end,
    send: () => void run(send),
  };
}

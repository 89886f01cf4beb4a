import { isRefusal } from '@/core/api/errorBody';
import { messagesApi } from '@/core/api/messagesApi';
import { openConversation } from '@/core/openScreen';
import type { SupportCategory } from '@/core/records/support';
import { useBackNavigation, useHardwareBackGuard, useInFront } from '@/core/tabPlace';
import { useKeptForm } from '@/shell/state/formMemory';
import { useAction } from '@/ui/useSingleRun';
import { findArrivedRequest } from './arrivedRequest';
import { isMessageComplete } from './memberMessage';

export function useContactSupport(initialCategory: SupportCategory, orderId?: string) {
  const key = `support:${orderId ?? ''}`;
  const { form, change, discard } = useKeptForm(key, {
    category: initialCategory,
    message: '',
    /** When it was first sent without an answer: it may have arrived. */
    unansweredSince: null as number | null,
  });
  const { category, message, unansweredSince } = form;
  const close = useBackNavigation();
  const inFront = useInFront();

  const showConversation = (conversationId: string) => {
    const here = inFront();
    close();
    // Whoever left meanwhile stays where they are; the message is in the inbox.
    if (here) openConversation(conversationId);
  };
  const { busy: sending, error, run } = useAction({ key, onSent: showConversation });

  /** On purpose: by Back, or as an answer on the way was enough. What is being sent may come back. */
  const leave = () => {
    if (!sending) discard();
    close();
  };
  useHardwareBackGuard(true, leave);

  const ask = async (words: string): Promise<string> => {
    const sentAt = Date.now();
    try {
      return (await messagesApi.contactSupport(words, { orderId, category })).id;
    } catch (failure) {
      if (!isRefusal(failure)) change({ unansweredSince: unansweredSince ?? sentAt });
      throw failure;
    }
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
    send: () =>
      void run(async () => {
        const words = message.trim();
        const arrived = unansweredSince && (await findArrivedRequest(words, unansweredSince));
        const id = arrived || (await ask(words));
        discard();
        showConversation(id);
        return id;
      }),
  };
}

import { useEffect, useRef } from 'react';
import { messagesApi } from '@/core/api/messagesApi';
import type { SupportCategory } from '@/core/api/supportApi';
import { openConversation } from '@/core/openScreen';
import { useBackNavigation, useInFront } from '@/core/tabPlace';
import { useKeptForm } from '@/shell/state/formMemory';
import { useAction } from '@/ui/useSingleRun';
import { isMessageComplete } from './memberMessage';

export function useContactSupport(initialCategory: SupportCategory, orderId?: string) {
  const { form, change, discard } = useKeptForm(`support:${orderId ?? ''}`, {
    category: initialCategory,
    message: '',
  });
  const { category, message } = form;
  const { busy: sending, error, run } = useAction();
  const close = useBackNavigation();
  const inFront = useInFront();

  const onScreen = useRef(false);
  useEffect(() => {
    onScreen.current = true;
    return () => {
      onScreen.current = false;
    };
  }, []);

  const showConversation = (conversationId: string) => {
    const here = inFront();
    // Whoever left meanwhile is on another screen, which must stay; the message is in the inbox.
    if (onScreen.current) close();
    if (here) openConversation(conversationId);
  };

  return {
    category,
    setCategory: (chosen: SupportCategory) => change({ category: chosen }),
    message,
    setMessage: (text: string) => change({ message: text }),
    error,
    sending,
    canSend: isMessageComplete(message) && !sending,
    close,
    /** An answer on the way was enough. */
    solve: () => {
      discard();
      close();
    },
    send: () =>
      void run(async () => {
        const { id } = await messagesApi.contactSupport(message.trim(), { orderId, category });
        discard();
        showConversation(id);
      }),
  };
}

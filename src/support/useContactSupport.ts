import { useEffect, useRef, useState } from 'react';
import { getApiError } from '@/core/api/errors';
import { messagesApi } from '@/core/api/messagesApi';
import { openConversation } from '@/core/openScreen';
import { useBackNavigation } from '@/core/tabPlace';
import { useSingleRun } from '@/ui/useSingleRun';
import { isMessageComplete } from './memberMessage';
import type { SupportCategory } from './supportApi';

export function useContactSupport(initialCategory: SupportCategory, orderId?: string) {
  const [category, setCategory] = useState(initialCategory);
  const [message, setMessage] = useState('');
  const [error, setError] = useState('');
  const [sending, run] = useSingleRun();
  const close = useBackNavigation();

  const onScreen = useRef(false);
  useEffect(() => {
    onScreen.current = true;
    return () => {
      onScreen.current = false;
    };
  }, []);

  const showConversation = (conversationId: string) => {
    // Whoever left meanwhile is on another screen, which must stay; the message is in the inbox.
    if (!onScreen.current) return;
    close();
    openConversation(conversationId);
  };

  return {
    category,
    setCategory,
    message,
    setMessage,
    error,
    sending,
    canSend: isMessageComplete(message) && !sending,
    close,
    send: () =>
      void run(async () => {
        setError('');
        try {
          const { id } = await messagesApi.contactSupport(message.trim(), { orderId, category });
          showConversation(id);
        } catch (failure) {
          setError(getApiError(failure));
        }
      }),
  };
}

import { useOpenChat } from '@/chat/useOpenChat';
import { messagesApi } from '@/core/api/messagesApi';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';

/** Leaves a sheet for the order's conversation. */
export function useMessageSeller(orderId: string, closeSheet: () => void): () => Promise<void> {
  const openChat = useOpenChat();
  return () => {
    closeSheet();
    return openChat(
      () => messagesApi.lookupOrderConversation(orderId),
      () =>
        alert({
          title: t('مراسلة البائع', 'Message the seller'),
          message: t(
            'استخدم زر «راسل البائع» في صفحة الطلب.',
            'Use the "Message seller" button on this order.',
          ),
        }),
    );
  };
}

import { getApiError } from '@/core/api/errors';
import { messagesApi } from '@/core/api/messagesApi';
import { watchForMovingOn } from '@/core/movingOn';
import { useOpenScreen } from '@/core/openScreen';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';

/** Leaves a sheet for the order's conversation. */
export function useMessageSeller(orderId: string, closeSheet: () => void): () => Promise<void> {
  const openScreen = useOpenScreen();
  return async () => {
    // The sheet is gone by then, and can't tell whether its page is still in front.
    const hasMovedOn = watchForMovingOn();
    closeSheet();
    try {
      const conversationId = await messagesApi.lookupOrderConversation(orderId);
      if (hasMovedOn()) return;
      if (conversationId) openScreen({ kind: 'thread', conversationId });
      else {
        alert({
          title: t('مراسلة البائع', 'Message the seller'),
          message: t(
            'استخدم زر «راسل البائع» في صفحة الطلب.',
            'Use the "Message seller" button on this order.',
          ),
        });
      }
    } catch (failure) {
      if (hasMovedOn()) return;
      alert({
        title: t('تعذّر فتح المحادثة', "Couldn't open the chat"),
        message: getApiError(failure),
      });
    }
  };
}

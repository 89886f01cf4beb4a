import { useState } from 'react';
import { View } from 'react-native';
import { ChatButton } from '@/chat/ChatButton';
import { messagesApi } from '@/core/api/messagesApi';
import { useOpenScreen } from '@/core/openScreen';
import { t } from '@/core/words';
import { PreOrderDmModal } from '@/discover/firstContact/PreOrderDmModal';

type OrderChatButtonProps = {
  orderId: string;
  recipientId: string;
  recipientName: string;
  recipientRole: 'seller' | 'buyer';
  /** The order's reference. */
  orderLabel?: string;
};

/** Leads to the order's conversation, or to its first message. */
export function OrderChatButton({
  orderId,
  recipientId,
  recipientName,
  recipientRole,
  orderLabel,
}: OrderChatButtonProps) {
  const [writing, setWriting] = useState(false);
  const openScreen = useOpenScreen();
  return (
    <View style={{ alignItems: 'flex-start' }}>
      <ChatButton
        label={
          recipientRole === 'seller'
            ? t('راسل البائع', 'Message seller')
            : t('راسل المشتري', 'Message buyer')
        }
        find={() => messagesApi.lookupOrderConversation(orderId)}
        onNone={() => setWriting(true)}
        testID="order-detail-message"
      />
      <PreOrderDmModal
        visible={writing}
        freelancerId={recipientId}
        freelancerName={recipientName}
        serviceTitle={orderLabel}
        orderId={orderId}
        orderRecipientRole={recipientRole}
        onClose={() => setWriting(false)}
        onSent={(conversationId) => {
          setWriting(false);
          openScreen({ kind: 'thread', conversationId });
        }}
      />
    </View>
  );
}

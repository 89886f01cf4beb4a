import { useState } from 'react';
import { View } from 'react-native';
import { getApiError } from '@/core/api/errors';
import { messagesApi } from '@/core/api/messagesApi';
import { useOpenScreen } from '@/core/openScreen';
import { useInFront } from '@/core/tabPlace';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { PreOrderDmModal } from '@/discover/firstContact/PreOrderDmModal';
import { Button } from '@/ui/Button';
import { useSingleRun } from '@/ui/useSingleRun';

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
  const [lookingUp, run] = useSingleRun();
  const [writing, setWriting] = useState(false);
  const openScreen = useOpenScreen();
  const inFront = useInFront();

  const openThread = (conversationId: string) => {
    setWriting(false);
    openScreen({ kind: 'thread', conversationId });
  };
  const open = () =>
    run(async () => {
      try {
        const conversationId = await messagesApi.lookupOrderConversation(orderId);
        if (!inFront()) return;
        if (conversationId) openThread(conversationId);
        else setWriting(true);
      } catch (failure) {
        if (!inFront()) return;
        alert({
          title: t('تعذّر فتح المحادثة', "Couldn't open the chat"),
          message: getApiError(failure),
        });
      }
    });

  return (
    <View style={{ alignItems: 'flex-start' }}>
      <Button
        label={
          recipientRole === 'seller'
            ? t('راسل البائع', 'Message seller')
            : t('راسل المشتري', 'Message buyer')
        }
        icon="message"
        variant="secondary"
        size="sm"
        fullWidth={false}
        loading={lookingUp}
        onPress={() => void open()}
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
        onSent={openThread}
      />
    </View>
  );
}

import { useState } from 'react';
import { messagesApi } from '@/core/api/messagesApi';
import { watchForMovingOn } from '@/core/movingOn';
import { openConversation } from '@/core/openScreen';
import type { Service } from '@/core/records/services';
import { whenSignedIn } from '@/core/session/authStore';
import { useSingleRun } from '@/ui/useSingleRun';

/** Leads to the conversation about a service, or to the sheet that begins one. */
export function useContactSeller(service: Service | null) {
  const [busy, lookUp] = useSingleRun();
  const [sheetVisible, setSheetVisible] = useState(false);

  const lookForConversation = () => {
    const seller = service?.freelancer;
    if (!seller) return;
    void lookUp(async () => {
      const hasMovedOn = watchForMovingOn();
      const conversationId = await messagesApi
        .lookupPreOrderConversation(seller.id, service.id)
        .then(({ conversation_id }) => conversation_id)
        .catch(() => null);
      if (hasMovedOn()) return;
      if (conversationId) openConversation(conversationId);
      else setSheetVisible(true);
    });
  };

  return {
    busy,
    contact: () => whenSignedIn(lookForConversation),
    sheetVisible,
    closeSheet: () => setSheetVisible(false),
    openSent: (conversationId: string) => {
      setSheetVisible(false);
      openConversation(conversationId);
    },
  };
}

import { useState } from 'react';
import { type CustomOfferDraft, messagesApi } from '@/core/api/messagesApi';
import { makeOnce, type NoteTry } from '@/core/reads/sendOnce';
import type { CustomOffer } from '@/core/records/messages';
import { findMessage } from '@/core/sentMessages';
import { useAuthStore } from '@/core/session/authStore';
import { useClosedUnseen } from '@/core/tabPlace';
import { t } from '@/core/words';
import { isConfirmed } from '@/ui/isConfirmed';
import { doAndTell } from '@/ui/tellDone';
import { useSingleRuns } from '@/ui/useSingleRun';
import { isCustomOfferMessage, type OfferMessage } from '../messages/messageKinds';
import { nameInChat } from './headerRules';
import { isSentOffer, offerIn, withOffer } from './offerChanges';
import { withMessage } from './threadRows';
import { changeThread, type ThreadHistory } from './useThreadHistory';

type Accepting = { messageId: string; payload: CustomOffer; senderName: string };

/** What people do with priced offers in a conversation. */
export function useOfferActions(
  conversationId: string,
  { rows, write }: Pick<ThreadHistory, 'rows' | 'write'>,
  follow: () => void,
) {
  const [decliningIds, runOnce] = useSingleRuns();
  const [accepting, setAccepting] = useState<Accepting | null>(null);
  const offered = rows?.find(({ id }) => id === accepting?.messageId);
  const isDecided =
    !!offered && isCustomOfferMessage(offered) && offered.attachments[0].status !== 'pending';
  useClosedUnseen(isDecided, () => setAccepting(null));
  const [writing, setWriting] = useState<{ prefill?: CustomOfferDraft } | null>(null);

  const decline = ({ id }: OfferMessage) =>
    runOnce(id, () =>
      doAndTell(t('تعذّر رفض العرض', 'Could not decline offer'), async () => {
        await write(() => messagesApi.declineCustomOffer(id), {
          show: (held, answer) =>
            withOffer(held, id, { status: 'declined', decided_at: answer?.decided_at }),
          isDone: (fresh) => offerIn(fresh, id)?.status === 'declined',
        });
      }),
    );

  const withdraw = ({ id }: OfferMessage) =>
    runOnce(id, async () => {
      const decided_at = new Date().toISOString();
      await doAndTell(t('تعذّر سحب العرض', 'Could not withdraw offer'), async () => {
        await write(() => messagesApi.withdrawCustomOffer(id), {
          show: (held) => withOffer(held, id, { status: 'withdrawn', decided_at }),
          isDone: (fresh) => offerIn(fresh, id)?.status === 'withdrawn',
        });
      });
    });

  const send = async (draft: CustomOfferDraft, noteTry: NoteTry) => {
    const isIt = isSentOffer(draft, useAuthStore.getState().user?.id ?? '');
    const newest = rows?.at(-1);
    // Until the conversation is there, nobody knows what stands in it.
    const { before, mayRepeat } = noteTry(newest ? Date.parse(newest.created_at) + 1 : Date.now());
    const message = await makeOnce(
      `offer/${conversationId}`,
      () => findMessage(conversationId, before, isIt),
      () => messagesApi.sendCustomOffer(conversationId, draft),
      mayRepeat,
    );
    changeThread(conversationId, (held) => withMessage(held, message));
    follow();
  };

  return {
    decliningIds,

    async askToDecline(message: OfferMessage) {
      const isMeant = await isConfirmed({
        title: t('رفض العرض؟', 'Decline offer?'),
        message: t(
          'سيتمّ إعلام البائع بأنّك رفضت هذا العرض. لا يمكن التراجع.',
          'The seller will be notified that you declined. This cannot be undone.',
        ),
        yes: t('رفض', 'Decline'),
        danger: true,
      });
      if (isMeant) void decline(message);
    },

    async askToWithdraw(message: OfferMessage) {
      const isMeant = await isConfirmed({
        title: t('سحب العرض؟', 'Withdraw offer?'),
        message: t(
          'لن يتمكّن المشتري من قبول هذا العرض بعد سحبه. يمكنك إرسال عرض جديد.',
          'The buyer will no longer be able to accept it. You can send a new offer.',
        ),
        yes: t('سحب', 'Withdraw'),
        danger: true,
      });
      if (isMeant) void withdraw(message);
    },

    /** For the sheet in which an offer is accepted and paid. */
    accepting: accepting && {
      ...accepting,
      onClose: () => setAccepting(null),
      onAccepted(orderId: string) {
        changeThread(conversationId, (held) =>
          withOffer(held, accepting.messageId, {
            status: 'accepted',
            order_id: orderId,
            order_status: 'pending',
            decided_at: new Date().toISOString(),
          }),
        );
        setAccepting(null);
      },
    },
    accept: ({ id, sender }: OfferMessage, payload: CustomOffer) =>
      setAccepting({ messageId: id, payload, senderName: sender ? nameInChat(sender) : '' }),

    /** For the sheet in which an offer is written. */
    writing: {
      visible: writing !== null,
      prefill: writing?.prefill,
      onClose: () => setWriting(null),
      onSubmit: send,
    },
    write: () => setWriting({}),
    writeAgain: ({ service_id, price_iqd, delivery_days, description }: CustomOffer) =>
      setWriting({ prefill: { service_id, price_iqd, delivery_days, description } }),
  };
}

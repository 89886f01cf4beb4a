import { useEffect } from 'react';
import { getApiError } from '@/core/api/errors';
import { messagesApi } from '@/core/api/messagesApi';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { tell } from '@/ui/tellDone';
import { type ChatDraft, getChatDraft, saveChatDraft } from '../composer/chatDrafts';
import { messageContentOrPlaceholder } from '../messages/messageKinds';
import { clearComposerError, setComposerError } from './composerErrors';
import { newSend } from './newSend';
import {
  arrivedSends,
  joinedDraft,
  refilledDraft,
  retryableSendFailure,
  takesWhole,
  type UnsentSend,
} from './sendRules';
import { alertSendWarning } from './sendWarnings';
import { type ChatSuspension, chatSuspensionFromError } from './suspensionRules';
import { withMessage } from './threadRows';
import {
  dropSend,
  keepSend,
  markSend,
  noteArrived,
  unsentSends,
  useUnsentSends,
} from './unsentSends';
import type { ThreadHistory } from './useThreadHistory';

const NO_DRAFT: ChatDraft = { text: '', attachments: [] };

type SendingPlace = {
  history: Pick<ThreadHistory, 'rows' | 'write'>;
  /** The list is to show its end. */
  follow: () => void;
  onSuspended: (suspension: ChatSuspension) => void;
};

/** Sends what the composer holds, and keeps each message until the server has it. */
export function useThreadSends(
  conversationId: string,
  { history, follow, onSuspended }: SendingPlace,
) {
  const { rows, write } = history;
  const sends = useUnsentSends(conversationId);

  const arrived = arrivedSends(sends, rows ?? []);
  useEffect(() => {
    for (const { tempId, messageId } of arrived) noteArrived(tempId, messageId);
  }, [arrived]);

  const deliver = async (send: UnsentSend, onRefused: () => void) => {
    const { tempId, content, attachments, clientMsgId } = send;
    try {
      const post = async () => {
        const answer = await messagesApi.sendMessage(
          conversationId,
          content,
          attachments,
          clientMsgId,
        );
        // From now on the row of either of the two is shown, never both.
        markSend(tempId, { messageId: answer.id });
        return answer;
      };
      let isShown = false;
      const message = await write(post, {
        show(held, answer) {
          isShown = true;
          return answer ? withMessage(held, answer) : held;
        },
      });
      if (!message) return;
      // As long as the conversation's own rows aren't there, this one stands in for its message.
      if (isShown) noteArrived(tempId, message.id);
      if (message.chat_warning_code) alertSendWarning(message);
      else tell(t('مُرسل', 'Sent'));
    } catch (failure) {
      const suspension = chatSuspensionFromError(failure);
      if (!suspension && retryableSendFailure(failure)) {
        markSend(tempId, { state: 'failed' });
        return;
      }
      if (suspension) onSuspended(suspension);
      setComposerError(conversationId, getApiError(failure));
      onRefused();
    }
  };

  const send = () => {
    const { user } = useAuthStore.getState();
    const { text, attachments } = getChatDraft(conversationId) ?? NO_DRAFT;
    const content = attachments.length > 0 ? messageContentOrPlaceholder(text) : text.trim();
    if (!user || !content || isSubmitting(unsentSends(conversationId))) return;
    const own = newSend({ conversationId, content, attachments }, user, Date.now(), rows);
    keepSend(own);
    saveChatDraft(conversationId, NO_DRAFT);
    clearComposerError(conversationId);
    follow();
    void deliver(own, () =>
      giveBack(own, joinedDraft(own, getChatDraft(conversationId) ?? NO_DRAFT)),
    );
  };

  const retry = async (tempId: string) => {
    const own = unsentSends(conversationId).find((one) => one.tempId === tempId);
    if (own?.state !== 'failed') return;
    markSend(tempId, { state: 'retrying' });
    follow();
    await deliver(own, () => {
      const draft = getChatDraft(conversationId) ?? NO_DRAFT;
      giveBack(own, takesWhole(own, draft) ? refilledDraft(own, draft) : null);
    });
  };

  const discard = (tempId: string) => {
    const own = unsentSends(conversationId).find((one) => one.tempId === tempId);
    if (own?.state !== 'failed') return;
    giveBack(own, refilledDraft(own, getChatDraft(conversationId) ?? NO_DRAFT));
  };

  return {
    send,
    retry,
    discard,
    submitting: isSubmitting(sends),
    /** The rows of what the server doesn't have yet. */
    unsent: sends
      .filter(({ tempId }) => !arrived.some((one) => one.tempId === tempId))
      .map(({ message }) => message),
    failedIds: new Set(sends.filter(({ state }) => state === 'failed').map(({ tempId }) => tempId)),
  };
}

const isSubmitting = (sends: readonly UnsentSend[]) =>
  sends.some(({ state, messageId }) => state === 'sending' && !messageId);

/** Back into the composer; without room there, the message stays as one that can be sent again. */
function giveBack({ conversationId, tempId }: UnsentSend, draft: ChatDraft | null): void {
  if (draft) {
    saveChatDraft(conversationId, draft);
    dropSend(tempId);
  } else {
    markSend(tempId, { state: 'failed' });
  }
}

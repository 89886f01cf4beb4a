import { getChatDraft } from '@/chat/composer/chatDrafts';
import { fitsMessage } from '@/chat/composer/fitsMessage';
import { useChatDraft } from '@/chat/composer/useChatDraft';
import { isThreadRead } from '@/chat/thread/threadReaders';
import { withMessage } from '@/chat/thread/threadRows';
import type { ThreadHistory } from '@/chat/thread/useThreadHistory';
import { isRefusal } from '@/core/api/errorBody';
import { getApiError } from '@/core/api/errors';
import { messagesApi } from '@/core/api/messagesApi';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { tell } from '@/ui/tellDone';
import { useSingleRun } from '@/ui/useSingleRun';
import { hasUnfilledPlaceholder, withTemplate } from './replyTemplates';
import { clientMsgIdFor, noteReplyArrived } from './replyTries';

type ReplyPlace = {
  history: Pick<ThreadHistory, 'rows' | 'write'>;
  /** The list is to show its end. */
  follow: () => void;
  /** The customer has an answer. */
  onSent: () => void;
};

/** The answer to a customer: it stays in its field until the server has it. */
export function useReply(ticketId: string, { history, follow, onSent }: ReplyPlace) {
  const [{ text }, change] = useChatDraft(ticketId);
  const [sending, runOnce] = useSingleRun();

  const deliver = async (words: string) => {
    const viewerId = useAuthStore.getState().user?.id;
    const { rows, write } = history;
    const known = rows && new Set(rows.map(({ id }) => id));
    const clientMsgId = clientMsgIdFor(ticketId, words);
    const send = () => messagesApi.sendMessage(ticketId, words, [], clientMsgId);
    follow();
    await write(
      () =>
        send().catch((failure: unknown) => {
          if (isRefusal(failure) || isThreadRead(ticketId)) throw failure;
          // Once the ticket is left its messages are not read any more: sent again, the server tells.
          return send();
        }),
      {
        show: (held, message) => (message ? withMessage(held, message) : held),
        isDone: ({ live }) =>
          known !== undefined &&
          live.some(
            ({ id, sender, content }) =>
              !known.has(id) && sender?.id === viewerId && content === words,
          ),
      },
    );
    noteReplyArrived(ticketId);
    tell(t('مُرسل', 'Sent'));
    // The screen may have been left and opened again, and the field gone on with.
    change((held) => (held.text.trim() === words ? { text: '' } : {}));
    onSent();
  };

  return {
    text,
    sending,
    write: (typed: string) => change({ text: typed }),
    insert(template: string) {
      const whole = withTemplate(text, template);
      if (fitsMessage(whole)) change({ text: whole });
    },
    send() {
      const words = getChatDraft(ticketId)?.text.trim();
      if (!words) return;
      if (hasUnfilledPlaceholder(words)) {
        alert({
          title: t('حقول القالب غير مكتملة', 'Template fields left'),
          message: t(
            'استبدل الحقول مثل {amount} بالقيم الفعلية قبل الإرسال.',
            'Replace fields such as {amount} with the real values before sending.',
          ),
        });
        return;
      }
      void runOnce(() =>
        deliver(words).catch((failure: unknown) =>
          alert({ title: t('تعذّر الإرسال', 'Could not send'), message: getApiError(failure) }),
        ),
      );
    },
  };
}

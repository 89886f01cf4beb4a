import { useState } from 'react';
import { messagesApi } from '@/core/api/messagesApi';
import type { Message } from '@/core/records/messages';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { isConfirmed } from '@/ui/isConfirmed';
import { doAndTell } from '@/ui/tellDone';
import { useSingleRun, useSingleRuns } from '@/ui/useSingleRun';
import { typedText } from '../messages/messageKinds';
import { type ThreadSnapshot, threadRows, withMessage } from './threadRows';
import type { ThreadHistory } from './useThreadHistory';

const showAnswer = (held: ThreadSnapshot, answer?: Message) =>
  answer ? withMessage(held, answer) : held;

const held = ({ older, live }: ThreadSnapshot, { id }: Message) =>
  threadRows(older, live).find((row) => row.id === id);

/** Changing and deleting one's own messages. */
export function useMessageEdits({ write }: Pick<ThreadHistory, 'write'>) {
  const [target, setTarget] = useState<Message | null>(null);
  const { form, change, discard } = useKeptForm(`edit-message:${target?.id ?? ''}`, {
    text: target ? typedText(target) : '',
  });
  const [busy, run] = useSingleRun();
  const [deletingIds, runRemoval] = useSingleRuns();

  const close = () => setTarget(null);
  const end = () => {
    discard();
    close();
  };

  const save = () =>
    run(async () => {
      const text = form.text.trim();
      if (!target || !text || text === typedText(target)) return end();
      await doAndTell(t('تعذّر التعديل', 'Could not edit'), async () => {
        await write(() => messagesApi.editMessage(target.id, text), {
          show: showAnswer,
          isDone: (fresh) => held(fresh, target)?.content === text,
        });
        end();
      });
    });

  const remove = (message: Message) =>
    runRemoval(message.id, () =>
      doAndTell(t('تعذّر الحذف', 'Could not delete'), async () => {
        await write(() => messagesApi.deleteMessage(message.id), {
          show: showAnswer,
          isDone: (fresh) => held(fresh, message)?.is_removed === true,
        });
      }),
    );

  const askToRemove = async (message: Message) => {
    const isMeant = await isConfirmed({
      title: t('حذف الرسالة', 'Delete message'),
      message: t(
        'سيرى الطرف الآخر أنها حُذفت. لا يمكن التراجع.',
        'The other party will see it was deleted. This cannot be undone.',
      ),
      yes: t('حذف', 'Delete'),
      danger: true,
    });
    if (isMeant) void remove(message);
  };

  const openOptions = (message: Message) =>
    alert({
      title: t('خيارات الرسالة', 'Message options'),
      buttons: [
        { text: t('تعديل', 'Edit'), onPress: () => setTarget(message) },
        {
          text: t('حذف', 'Delete'),
          style: 'destructive',
          onPress: () => void askToRemove(message),
        },
        { text: t('إلغاء', 'Cancel'), style: 'cancel' },
      ],
    });

  return {
    deletingIds,
    openOptions,
    sheet: target && {
      draft: form.text,
      onChangeDraft: (text: string) => change({ text }),
      busy,
      onClose: close,
      onCancel: end,
      onSave: () => void save(),
    },
  };
}

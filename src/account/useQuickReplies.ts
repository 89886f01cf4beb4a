import { useEffect, useEffectEvent, useState } from 'react';
import { errorAnswer } from '@/core/api/errorBody';
import { quickRepliesApi } from '@/core/api/quickRepliesApi';
import { useServerRead } from '@/core/reads/serverRead';
import type { QuickReply } from '@/core/records/people';
import { bidiIsolate, t } from '@/core/words';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { isConfirmed, mayGiveUp } from '@/ui/isConfirmed';
import { useAction } from '@/ui/useAction';
import { isLikeReply, type ReplyTexts, replyChanges, tidyReply } from './quickReplyRules';
import { useOwnRows } from './useOwnRows';
import { useOwnScreen } from './useOwnScreen';

const NEW = 'new';
/** `of` is the reply that is edited, `NEW` for one that is written, and nothing while none is open. */
const CLOSED = { of: '', label: '', body: '' };

export function useQuickReplies() {
  const read = useServerRead<QuickReply[]>('quick-replies', {
    ask: async () => (await quickRepliesApi.list()).data,
  });
  const [rowError, setRowError] = useState<string | null>(null);
  const list = useOwnRows(read, {
    remove: quickRepliesApi.delete,
    failed: setRowError,
  });
  const { rows = [], write, removeRow } = list;
  // Sent, it is empty again, and so closed.
  const kept = useKeptForm('quick-reply', CLOSED);
  const { form: draft, change, discard } = kept;
  const { busy: saving, error, setError, run } = useAction(kept);
  const { label, body } = rows.find(({ id }) => id === draft.of) ?? CLOSED;
  const isChanged = draft.label !== label || draft.body !== body;
  // Left as it was, it must not keep the others closed at the next visit.
  const closeUntouched = useEffectEvent(() => {
    if (!isChanged) discard();
  });
  const isLoaded = list.rows !== undefined;
  useEffect(() => {
    if (isLoaded) closeUntouched();
  }, [isLoaded]);
  const screen = useOwnScreen();

  const open = (of: string, texts: ReplyTexts) => {
    setError(null);
    setRowError(null);
    change({ of, label: texts.label, body: texts.body });
  };
  const close = async () => {
    if (!(await mayGiveUp(isChanged))) return;
    setError(null);
    discard();
  };

  const create = (texts: ReplyTexts) => {
    const { before, mayRepeat } = kept.noteTry(rows.map(({ id }) => id));
    return write(async () => (await quickRepliesApi.create(texts)).data, {
      show: (held, created) => (created ? [...held, created] : held),
      isDone: (fresh) => fresh.some((one) => isLikeReply(one, texts) && !before.includes(one.id)),
      mayRepeat,
    });
  };

  const update = async (id: string, texts: ReplyTexts) => {
    const changes = replyChanges(
      texts,
      rows.find((one) => one.id === id),
    );
    if (Object.keys(changes).length === 0) return;
    try {
      await write(async () => (await quickRepliesApi.update(id, changes)).data, {
        show: (held, updated) => held.map((one) => (updated && one.id === id ? updated : one)),
        isDone: (fresh) => fresh.some((one) => one.id === id && isLikeReply(one, texts)),
      });
    } catch (failure) {
      if (errorAnswer(failure)?.status !== 404) throw failure;
      // Deleted on another phone meanwhile: what was typed here becomes a new one.
      await create(texts);
    }
  };

  const save = () => {
    const texts = tidyReply(draft);
    if (!texts.label || !texts.body)
      return setError(t('الاسم والنص مطلوبان', 'Name and reply text are both required'));
    const send = () => (draft.of === NEW ? create(texts) : update(draft.of, texts));
    void run(() => send().catch(screen.tellIfLeft));
  };

  const confirmDelete = async ({ id, label }: QuickReply) => {
    const isMeant = await isConfirmed({
      title: t('حذف الردّ السريع', 'Delete quick reply'),
      message: t(`هل تريد حذف "${bidiIsolate(label)}"؟`, `Delete "${label}"?`),
      yes: t('حذف', 'Delete'),
      danger: true,
    });
    if (!isMeant) return;
    setRowError(null);
    void removeRow(id);
  };

  const isOpen = draft.of !== '';
  return {
    list,
    rowError,
    draft: {
      ...draft,
      isNew: draft.of === NEW,
      saving,
      error,
      change,
      save,
      close: () => void close(),
    },
    isOpen,
    /** Where no row stands for it, such as after a deletion elsewhere, the draft is at the foot. */
    isAtFoot: isOpen && rows.every(({ id }) => id !== draft.of),
    startNew: () => open(NEW, CLOSED),
    startEdit: (reply: QuickReply) => open(reply.id, reply),
    confirmDelete,
  };
}

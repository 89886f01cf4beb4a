import { useCallback, useEffect, useRef } from 'react';
import { isAppInBackground, listenAppForeground } from '@/core/appForeground';
import { useWsEvent, useWsState } from '@/core/live/useWsEvent';
import { getWsState, type WsState } from '@/core/live/wsClient';
import type { Message } from '@/core/records/messages';
import { useAuthStore } from '@/core/session/authStore';
import { useTabVisible } from '@/core/tabPlace';
import { patchRows } from './threadRows';
import { unsentSends } from './unsentSends';
import { changeThread, type ThreadHistory } from './useThreadHistory';

const THREAD_POLL_MS = 5000;
/** While the live connection is open, asking is only a safeguard. */
const THREAD_FRESH_MS = 30_000;

type MessageFrame = { conversation_id?: unknown; sender_id?: unknown };
type ReadFrame = { conversation_id?: unknown; message_ids?: unknown; read_at?: unknown };

/** Loads a conversation again whenever there may be something new, and never behind the person's back. */
export function useThreadNews(
  conversationId: string,
  { reloadQuietly, askedAt }: Pick<ThreadHistory, 'reloadQuietly' | 'askedAt'>,
): void {
  const visible = useTabVisible();
  const missed = useRef(false);
  const reload = useRef(reloadQuietly);
  useEffect(() => {
    reload.current = reloadQuietly;
  });
  const load = useCallback(() => {
    if (isAppInBackground()) missed.current = true;
    else reload.current();
  }, []);

  useEffect(() => {
    if (!visible) return;
    const timer = setInterval(() => {
      // Without its sign: the phone's clock may have been set back since.
      const isFresh = Math.abs(Date.now() - askedAt.current) < THREAD_FRESH_MS;
      if (getWsState() !== 'open' || !isFresh) load();
    }, THREAD_POLL_MS);
    return () => clearInterval(timer);
  }, [visible, askedAt, load]);

  useEffect(
    () =>
      listenAppForeground(() => {
        if (!missed.current) return;
        missed.current = false;
        reload.current();
      }),
    [],
  );

  const onState = useCallback((state: WsState) => state === 'open' && load(), [load]);
  useWsState(onState);

  const onMessage = useCallback(
    ({ conversation_id, sender_id }: MessageFrame) => {
      if (conversation_id !== conversationId) return;
      const isOwn = sender_id === useAuthStore.getState().user?.id;
      // The answer to what is being sent brings the message itself.
      const isAwaited =
        isOwn && unsentSends(conversationId).some(({ state }) => state !== 'failed');
      if (!isAwaited) load();
    },
    [conversationId, load],
  );
  useWsEvent('message', onMessage);

  const onRead = useCallback(
    ({ conversation_id, message_ids, read_at }: ReadFrame) => {
      if (conversation_id !== conversationId || !Array.isArray(message_ids)) return;
      const ids = new Set(message_ids.filter((id) => typeof id === 'string'));
      if (ids.size === 0) return;
      const at = typeof read_at === 'string' ? read_at : new Date().toISOString();
      const read = (row: Message) =>
        ids.has(row.id) && !row.is_read ? { ...row, is_read: true, read_at: at } : row;
      // The server tells the reader, too: the load that read them must not begin again for it.
      changeThread(conversationId, (held) => patchRows(held, read), { isNews: true });
    },
    [conversationId],
  );
  useWsEvent('messages_read', onRead);
}

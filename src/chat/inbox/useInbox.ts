import { useCallback, useEffect, useEffectEvent, useRef } from 'react';
import { isAppInBackground } from '@/core/appForeground';
import { useWsEvent } from '@/core/live/useWsEvent';
import { useServerRead } from '@/core/reads/serverRead';
import { useAuthStore } from '@/core/session/authStore';
import { useAppReturn, useInFront, useTabReturn, useTabVisible } from '@/core/tabPlace';
import { groupConversations } from './conversationGroups';
import {
  type HeldInbox,
  hearMessage,
  INBOX_KEY,
  inboxReading,
  type MessageFrame,
} from './heldInbox';
import { usePeopleOnline } from './usePeopleOnline';

const INBOX_POLL_MS = 30_000;
/** Of a burst only the last message is asked about. */
const INBOX_REFETCH_DEBOUNCE_MS = 2000;

/** All conversations, one row a person, as they are now. */
export function useInbox() {
  const { value, ...read } = useServerRead<HeldInbox>(INBOX_KEY, inboxReading);
  const rows = value?.rows ?? [];

  const people = rows.flatMap(({ conversation_type, other_user }) =>
    conversation_type !== 'support' && other_user ? [other_user.id] : [],
  );
  const { isOnline, refresh: refreshOnline } = usePeopleOnline(people);

  useInboxNews(read.reloadQuietly, refreshOnline);

  return { ...read, groups: groupConversations(rows), isOnline };
}

/** Live messages change the rows at once; whatever else may have happened is asked for. */
function useInboxNews(reload: () => void, refreshOnline: () => void): void {
  const visible = useTabVisible();
  const ask = useEffectEvent(() => {
    reload();
    refreshOnline();
  });
  useTabReturn(refreshOnline);
  useAppReturn(refreshOnline);

  useEffect(() => {
    if (!visible) return;
    const timer = setInterval(() => {
      if (!isAppInBackground()) ask();
    }, INBOX_POLL_MS);
    return () => clearInterval(timer);
  }, [visible]);

  const latestReload = useRef(reload);
  useEffect(() => {
    latestReload.current = reload;
  });
  const pause = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(pause.current), []);
  const inFront = useInFront();
  const onMessage = useCallback(
    (frame: MessageFrame) => {
      // Out of sight the rows wait for the return, which asks for them anyway.
      if (hearMessage(frame, useAuthStore.getState().user?.id) || !inFront()) return;
      clearTimeout(pause.current);
      pause.current = setTimeout(() => latestReload.current(), INBOX_REFETCH_DEBOUNCE_MS);
    },
    [inFront],
  );
  useWsEvent('message', onMessage);
}

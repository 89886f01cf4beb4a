import { useEffect, useRef, useState } from 'react';
import { messagesApi } from '../api/messagesApi';
import { USER_PRESENCE_MAX_IDS, usersApi } from '../api/usersApi';
import { isAppInBackground, listenAppForeground } from '../appForeground';
import { useTabReturn, useTabVisible } from '../tabPlace';
import { wsClient } from './wsClient';

const PRESENCE_POLL_MS = 60_000;

export type PresenceEntry = { online: boolean; lastSeenAt: string | null };
/** By user id; for a missing id the record's own presence fields are the best there is. */
export type PresenceMap = Record<string, PresenceEntry>;
/** Who asks: anybody about public profiles, or a person about those they write with. */
export type PresenceSource = 'public' | 'conversation';

/** So many people are asked about in one call. */
const MOST_IDS: Record<PresenceSource, number> = {
  public: USER_PRESENCE_MAX_IDS,
  conversation: 100,
};

export async function fetchPresence(ids: string[], source: PresenceSource): Promise<PresenceMap> {
  const ask = source === 'public' ? publicPresence : conversationPresence;
  const parts: Promise<PresenceMap>[] = [];
  for (let start = 0; start < ids.length; start += MOST_IDS[source]) {
    parts.push(ask(ids.slice(start, start + MOST_IDS[source])));
  }
  return Object.assign({}, ...(await Promise.all(parts)));
}

async function publicPresence(ids: string[]): Promise<PresenceMap> {
  const { presence } = await usersApi.presence(ids);
  return Object.fromEntries(
    Object.entries(presence).map(([id, { online, last_seen_at }]) => [
      id,
      { online, lastSeenAt: last_seen_at ?? null },
    ]),
  );
}

async function conversationPresence(ids: string[]): Promise<PresenceMap> {
  const { users } = await messagesApi.getPresence(ids);
  return Object.fromEntries(
    users.map(({ user_id, is_online, last_seen_at }) => [
      user_id,
      { online: is_online, lastSeenAt: last_seen_at ?? null },
    ]),
  );
}

export function samePresence(a: PresenceMap, b: PresenceMap): boolean {
  const ids = Object.keys(a);
  return (
    ids.length === Object.keys(b).length &&
    ids.every((id) => {
      const other = b[id];
      return !!other && other.online === a[id]?.online && other.lastSeenAt === a[id]?.lastSeenAt;
    })
  );
}

/** Who is online, asked again each minute while the screen is in front and at each return to it. */
export function useLivePresence(
  userIds: readonly (string | null | undefined)[],
  { source = 'public' }: { source?: PresenceSource } = {},
): PresenceMap {
  const [held, setHeld] = useState<PresenceMap>({});
  const key = [...new Set(userIds.filter((id) => !!id))].sort().join(',');
  const visible = useTabVisible();
  const isVisible = useRef(visible);
  useEffect(() => {
    isVisible.current = visible;
  }, [visible]);
  const ask = useRef(() => {});
  useTabReturn(() => ask.current());

  useEffect(() => {
    const ids = key ? key.split(',') : [];
    setHeld((latest) => onlyOf(ids, latest));
    if (ids.length === 0) return;

    let isCurrent = true;
    let known: PresenceMap = {};
    const refresh = async () => {
      // A failed call leaves what was known before.
      const fresh = await fetchPresence(ids, source).catch(() => null);
      if (!fresh || !isCurrent) return;
      known = fresh;
      setHeld((latest) => (samePresence(latest, fresh) ? latest : fresh));
    };
    ask.current = () => void refresh();
    void refresh();
    const timer = setInterval(() => {
      if (isVisible.current && !isAppInBackground()) void refresh();
    }, PRESENCE_POLL_MS);
    // On a screen that nobody sees, its own return asks.
    const stopListening = listenAppForeground(() => {
      if (isVisible.current) void refresh();
    });
    // Who writes is there: "last seen" must not contradict their message.
    const stopHearing = wsClient.subscribe(({ type, data }) => {
      if (source !== 'conversation' || type !== 'message') return;
      const sender = String((data as { sender_id?: unknown } | undefined)?.sender_id);
      if (ids.includes(sender) && !known[sender]?.online) void refresh();
    });
    return () => {
      isCurrent = false;
      ask.current = () => {};
      clearInterval(timer);
      stopListening();
      stopHearing();
    };
  }, [key, source]);

  return held;
}

/** The same object when nobody has to go, so that nothing is drawn anew. */
function onlyOf(ids: string[], presence: PresenceMap): PresenceMap {
  const entries = Object.entries(presence);
  const wanted = new Set(ids);
  const kept = entries.filter(([id]) => wanted.has(id));
  return kept.length === entries.length ? presence : Object.fromEntries(kept);
}

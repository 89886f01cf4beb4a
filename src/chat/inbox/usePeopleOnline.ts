import { useCallback, useEffect, useRef, useState } from 'react';
import { fetchPresence, type PresenceMap, samePresence } from '@/core/live/presence';

const MIN_GAP_MS = 25_000;

/** Who of them is online. Asked at once when somebody joins or leaves, and by `refresh` now and then. */
export function usePeopleOnline(personIds: readonly string[]) {
  const [presence, setPresence] = useState<PresenceMap>({});
  const askedAt = useRef(0);
  const latest = useRef(0);
  const key = [...new Set(personIds)].sort().join(',');

  const ask = useCallback(async () => {
    askedAt.current = Date.now();
    latest.current += 1;
    const own = latest.current;
    // A failed call leaves the dots as they are.
    const fresh = key && (await fetchPresence(key.split(','), 'conversation').catch(() => null));
    if (fresh && own === latest.current) {
      setPresence((held) => (samePresence(held, fresh) ? held : fresh));
    }
  }, [key]);

  useEffect(() => {
    void ask();
    return () => {
      latest.current += 1;
    };
  }, [ask]);

  const refresh = useCallback(() => {
    // Without its sign: the phone's clock may have been set back since.
    if (Math.abs(Date.now() - askedAt.current) >= MIN_GAP_MS) void ask();
  }, [ask]);

  return { isOnline: (id: string | undefined) => !!id && !!presence[id]?.online, refresh };
}

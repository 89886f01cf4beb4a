import { useEffect, useEffectEvent, useState } from 'react';
import { isAppInBackground } from '@/core/appForeground';
import { useTabVisible } from '@/core/tabPlace';

const POLL_MS = 10_000;
const MOST_LOADS = 30;

/**
 * A payment that was made elsewhere may be confirmed at any moment: what is unpaid and in sight is
 * asked for again and again, until that has gone on for too long.
 */
export function useUnpaidPoll(isUnpaid: boolean, reload: () => void) {
  const visible = useTabVisible();
  const active = isUnpaid && visible;
  const [round, setRound] = useState(0);
  const [givenUp, setGivenUp] = useState(false);
  const ask = useEffectEvent(reload);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each round begins anew
  useEffect(() => {
    setGivenUp(false);
    if (!active) return;
    let loads = 0;
    const timer = setInterval(() => {
      loads += 1;
      if (loads > MOST_LOADS) {
        clearInterval(timer);
        setGivenUp(true);
      } else if (!isAppInBackground()) ask();
    }, POLL_MS);
    return () => clearInterval(timer);
  }, [active, round]);

  return {
    stillConfirming: active && givenUp,
    checkAgain: () => {
      setRound((count) => count + 1);
      reload();
    },
  };
}

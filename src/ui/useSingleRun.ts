import { useRef, useState } from 'react';

/**
 * One piece of work at a time: while it runs, a second tap does nothing, not even one that comes
 * before the busy look is drawn.
 */
export function useSingleRun() {
  const [running, setRunning] = useState(false);
  const held = useRef(false);

  const run = async (work: () => Promise<void>): Promise<void> => {
    if (held.current) return;
    held.current = true;
    setRunning(true);
    await work().finally(() => {
      held.current = false;
      setRunning(false);
    });
  };
  return [running, run] as const;
}

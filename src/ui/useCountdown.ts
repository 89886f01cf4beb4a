import { useEffect, useState } from 'react';

const TICK_MS = 1000;

/**
 * The whole seconds left, 0 when none run, and the start of a new count. It goes by the clock: a
 * phone that slept wakes up to the right number.
 */
export function useCountdown(): readonly [secondsLeft: number, start: (seconds: number) => void] {
  const [end, setEnd] = useState(0);
  const [left, setLeft] = useState(0);

  useEffect(() => {
    if (end === 0) return;
    const timer = setInterval(() => {
      // Rounded, as a tick may come some milliseconds early or late.
      const seconds = Math.max(0, Math.round((end - Date.now()) / TICK_MS));
      setLeft(seconds);
      if (seconds === 0) setEnd(0);
    }, TICK_MS);
    return () => clearInterval(timer);
  }, [end]);

  const start = (seconds: number) => {
    const whole = Math.max(0, Math.ceil(seconds));
    setLeft(whole);
    setEnd(whole === 0 ? 0 : Date.now() + whole * TICK_MS);
  };
  return [left, start];
}

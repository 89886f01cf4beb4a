import { useCallback, useSyncExternalStore } from 'react';
import { appState, onAppState } from '@/device/appState';
import { useTabVisible } from './tabPlace';

const SECOND_MS = 1000;
const MINUTE_MS = 60_000;

/**
 * The time as of the last full step since 1970. What is made from it while drawing is drawn anew
 * with each step; a screen out of sight rests and is right again at once when it is seen.
 */
export function useNow(stepMs = MINUTE_MS): number {
  const visible = useTabVisible();
  const subscribe = useCallback(
    (listener: () => void) => (visible ? onEachStep(stepMs, listener) : () => {}),
    [visible, stepMs],
  );
  return useSyncExternalStore(subscribe, () => Math.floor(Date.now() / stepMs) * stepMs);
}

/** For what changes at that moment: by the second in its minute, else by the minute. */
export function useNowAround(moment: string | null | undefined): number {
  const left = Date.parse(moment ?? '') - useNow();
  return useNow(left > 0 && left <= MINUTE_MS ? SECOND_MS : MINUTE_MS);
}

type Clock = { listeners: Set<() => void>; stop: () => void };

/** One for each length of step, so that all that is on the screen changes in one drawing. */
const clocks = new Map<number, Clock>();

function onEachStep(stepMs: number, listener: () => void): () => void {
  const clock = clocks.get(stepMs) ?? startClock(stepMs);
  clocks.set(stepMs, clock);
  clock.listeners.add(listener);
  return () => {
    clock.listeners.delete(listener);
    if (clock.listeners.size > 0) return;
    clock.stop();
    clocks.delete(stepMs);
  };
}

function startClock(stepMs: number): Clock {
  const listeners = new Set<() => void>();
  let timer: ReturnType<typeof setTimeout>;
  const waitForStep = () => {
    clearTimeout(timer);
    if (appState() === 'active') timer = setTimeout(tick, stepMs - (Date.now() % stepMs));
  };
  const tick = () => {
    for (const listener of listeners) listener();
    waitForStep();
  };
  waitForStep();
  const stopListening = onAppState(tick);
  return {
    listeners,
    stop: () => {
      clearTimeout(timer);
      stopListening();
    },
  };
}

import { listenAppForeground } from '../appForeground';
import { onReconnect } from '../connectivity';

/** The last one again and again, as long as the app says that it goes on trying. */
const BOOTSTRAP_RETRY_DELAYS_MS = [3000, 8000, 20_000, 60_000] as const;
const LAST_DELAY = BOOTSTRAP_RETRY_DELAYS_MS.length - 1;

let stopListening: (() => void) | null = null;
let timer: ReturnType<typeof setTimeout> | null = null;
let attempt = 0;

/** Tries again once, when the app returns to the front or the network comes back. */
export function armBootstrapRetry(initialize: () => void): void {
  if (stopListening) return;
  const retry = () => {
    disarm();
    initialize();
  };
  const removers = [listenAppForeground(retry), onReconnect(retry)];
  stopListening = () => {
    for (const remove of removers) remove();
  };
}

function disarm(): void {
  stopListening?.();
  stopListening = null;
}

/** Tries again by the clock, after ever longer waits. */
export function scheduleBootstrapAutoRetry(initialize: () => void): void {
  if (timer) return;
  const delay = BOOTSTRAP_RETRY_DELAYS_MS[Math.min(attempt, LAST_DELAY)];
  attempt += 1;
  timer = setTimeout(() => {
    timer = null;
    initialize();
  }, delay);
}

export function resetBootstrapRetry(): void {
  if (timer) clearTimeout(timer);
  timer = null;
  attempt = 0;
  disarm();
}

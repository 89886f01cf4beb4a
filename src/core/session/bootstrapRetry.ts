import { listenAppForeground } from '../appForeground';
import { onReconnect } from '../connectivity';

const BOOTSTRAP_RETRY_DELAYS_MS = [3000, 8000, 20_000, 60_000];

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

/** Tries again by the clock, each time after a longer wait, until the delays are used up. */
export function scheduleBootstrapAutoRetry(initialize: () => void): void {
  const delay = BOOTSTRAP_RETRY_DELAYS_MS[attempt];
  if (timer || delay === undefined) return;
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

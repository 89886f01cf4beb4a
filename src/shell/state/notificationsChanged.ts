import { catchUpWithNews } from '@/core/reads/serverRead';

/** Lets a burst of changes settle into one reload of the screens that listen. */
const ANNOUNCE_DEBOUNCE_MS = 1000;

const listeners = new Set<() => void>();
let pending: ReturnType<typeof setTimeout> | undefined;

export function onNotificationsChanged(listener: () => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

export function announceNotificationsChanged(heardAt?: number): void {
  catchUpWithNews(heardAt);
  for (const listener of [...listeners]) {
    try {
      listener();
    } catch {
      // One screen's trouble must not keep the others from reloading.
    }
  }
}

export function announceNotificationsChangedSoon(): void {
  clearTimeout(pending);
  pending = setTimeout(announceNotificationsChanged, ANNOUNCE_DEBOUNCE_MS, performance.now());
}

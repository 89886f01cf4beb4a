import { appState, onAppState } from '@/device/appState';

type ReturnListener = (awayMs: number) => void;

const listeners = new Set<ReturnListener>();

/** Calls back with the milliseconds away, each time the app returns to the front. */
export function listenAppForeground(listener: ReturnListener): () => void {
  // An entry of its own, so that one function may be registered twice.
  const entry: ReturnListener = (awayMs) => listener(awayMs);
  let awaySince: number | null = null;
  listeners.add(entry);
  const unsubscribe = onAppState((state) => {
    if (state === 'active') {
      const away = awaySince === null ? 0 : Date.now() - awaySince;
      awaySince = null;
      listener(away);
    } else if (state === 'background' || state === 'inactive') {
      awaySince ??= Date.now();
    }
  });
  return () => {
    unsubscribe();
    listeners.delete(entry);
  };
}

/** A page inside the app that hid it (a payment) has closed: everything refreshes as after a return. */
export function notifyInAppReturn(awayMs: number): void {
  for (const listener of [...listeners]) {
    try {
      listener(awayMs);
    } catch {
      // One listener's failure is not the others' matter.
    }
  }
}

export function isAppInBackground(): boolean {
  return appState() !== 'active';
}

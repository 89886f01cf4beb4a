import { onSessionEnd, sessionNumber } from './personalMemory';

const MAX_AGE_MS = 10 * 60 * 1000;

const snapshots = new Map<string, { savedAt: number; data: unknown }>();
onSessionEnd(() => snapshots.clear());

/** Keeps a list's rows and place; a list that was loaded in an ended session is not kept. */
export function saveListSnapshot(key: string, data: unknown, loadedIn = sessionNumber()): void {
  if (loadedIn === sessionNumber()) snapshots.set(key, { savedAt: Date.now(), data });
}

export function readListSnapshot<T>(key: string): T | null {
  const snapshot = snapshots.get(key);
  if (!snapshot) return null;
  if (Date.now() - snapshot.savedAt > MAX_AGE_MS) {
    snapshots.delete(key);
    return null;
  }
  return snapshot.data as T;
}

export function forgetListSnapshot(key: string): void {
  snapshots.delete(key);
}

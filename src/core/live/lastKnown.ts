import { useState } from 'react';
import { listSnapshotGeneration } from '../listSnapshots';

const MAX_ENTRIES = 80;
export const LAST_KNOWN_FRESH_MS = 60_000;

type LastKnownEntry = { generation: number; savedAt: number; value: unknown };

/** In the order in which they were written. */
const entries = new Map<string, LastKnownEntry>();

/** Keeps a section's last good answer, so that it draws at once when it is shown again. */
export function rememberLastKnown(
  key: string,
  value: unknown,
  generation: number = listSnapshotGeneration(),
): void {
  if (generation !== listSnapshotGeneration()) return;
  entries.delete(key);
  entries.set(key, { generation, savedAt: Date.now(), value });
  const [oldest] = entries.keys();
  if (entries.size > MAX_ENTRIES && oldest !== undefined) entries.delete(oldest);
}

/** After a screen broke while drawing: what it remembered may be the cause, and would break it again. */
export function forgetLastKnown(): void {
  entries.clear();
}

export function recallLastKnown<T>(
  key: string,
  maxAgeMs = Number.POSITIVE_INFINITY,
): T | undefined {
  const entry = entries.get(key);
  if (!entry) return undefined;
  if (entry.generation !== listSnapshotGeneration() || Date.now() - entry.savedAt > maxAgeMs) {
    entries.delete(key);
    return undefined;
  }
  return entry.value as T;
}

/** Loaded so recently that asking again would tell nothing new; an empty answer never is. */
export function isLastKnownFresh(key: string, maxAgeMs = LAST_KNOWN_FRESH_MS): boolean {
  const entry = entries.get(key);
  if (!entry || entry.generation !== listSnapshotGeneration()) return false;
  const isEmpty = Array.isArray(entry.value)
    ? entry.value.length === 0
    : (entry.value ?? null) === null;
  return !isEmpty && Date.now() - entry.savedAt < maxAgeMs;
}

export type LastKnown<T> = {
  value: T;
  /** False while `value` is only the fallback. */
  known: boolean;
  /**
   * Shows and keeps a fresh answer; one that belongs to an ended session is dropped. A screen that
   * may live through a sign-out gives the snapshot generation that held when it asked.
   */
  set: (value: T, askedIn?: number) => void;
};

export function useLastKnown<T>(key: string, fallback: T, maxAgeMs?: number): LastKnown<T> {
  const [generation] = useState(listSnapshotGeneration);
  const recall = () => {
    const value = recallLastKnown<T>(key, maxAgeMs);
    return value === undefined
      ? { key, value: fallback, known: false }
      : { key, value, known: true };
  };
  const [held, setHeld] = useState(recall);
  let shown = held;
  if (held.key !== key) {
    shown = recall();
    setHeld(shown);
  }

  const set = (value: T, askedIn = generation) => {
    if (askedIn !== listSnapshotGeneration()) return;
    rememberLastKnown(key, value, askedIn);
    setHeld((latest) => (latest.key === key ? { key, value, known: true } : latest));
  };
  return { value: shown.value, known: shown.known, set };
}

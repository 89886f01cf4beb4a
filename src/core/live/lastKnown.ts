import { useState } from 'react';
import { onSessionEnd, sessionNumber } from '../personalMemory';

const MAX_ENTRIES = 80;
export const LAST_KNOWN_FRESH_MS = 60_000;

type LastKnownEntry = { savedAt: number; value: unknown };

/** In the order in which they were written. */
const entries = new Map<string, LastKnownEntry>();
onSessionEnd(forgetLastKnown);

/** Keeps a section's last good answer, so that it draws at once when it is shown again. */
export function rememberLastKnown(key: string, value: unknown, askedIn = sessionNumber()): void {
  if (askedIn !== sessionNumber()) return;
  entries.delete(key);
  entries.set(key, { savedAt: Date.now(), value });
  const [oldest] = entries.keys();
  if (entries.size > MAX_ENTRIES && oldest !== undefined) entries.delete(oldest);
}

/** Also after a screen broke while drawing: what it remembered may be why, and would break it again. */
export function forgetLastKnown(): void {
  entries.clear();
}

export function recallLastKnown<T>(
  key: string,
  maxAgeMs = Number.POSITIVE_INFINITY,
): T | undefined {
  const entry = entries.get(key);
  if (!entry) return undefined;
  if (Date.now() - entry.savedAt > maxAgeMs) {
    entries.delete(key);
    return undefined;
  }
  return entry.value as T;
}

/** Loaded so recently that asking again would tell nothing new; an empty answer never is. */
export function isLastKnownFresh(key: string, maxAgeMs = LAST_KNOWN_FRESH_MS): boolean {
  const entry = entries.get(key);
  if (!entry) return false;
  const isEmpty = Array.isArray(entry.value)
    ? entry.value.length === 0
    : (entry.value ?? null) === null;
  // Without its sign: the phone's clock may have been set back since.
  return !isEmpty && Math.abs(Date.now() - entry.savedAt) < maxAgeMs;
}

export type LastKnown<T> = {
  value: T;
  /** False while `value` is only the fallback. */
  known: boolean;
  /**
   * Shows and keeps a fresh answer; one that belongs to an ended session is dropped. A screen that
   * may live through a sign-out gives the session number that held when it asked.
   */
  set: (value: T, askedIn?: number) => void;
};

export function useLastKnown<T>(key: string, fallback: T, maxAgeMs?: number): LastKnown<T> {
  const [shownIn] = useState(sessionNumber);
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

  const set = (value: T, askedIn = shownIn) => {
    if (askedIn !== sessionNumber()) return;
    rememberLastKnown(key, value, askedIn);
    setHeld((latest) => (latest.key === key ? { key, value, known: true } : latest));
  };
  return { value: shown.value, known: shown.known, set };
}

import { useEffect, useRef } from 'react';
import { useStore } from 'zustand';
import { isAppInBackground, listenAppForeground } from '../appForeground';
import { onReconnect } from '../connectivity';
import { recallLastKnown, rememberLastKnown } from '../live/lastKnown';
import { onSessionEnd } from '../personalMemory';
import { useTabVisible } from '../tabPlace';
import type { Reading } from './readValue';
import { createSharedRead, type SharedRead, type Writing } from './sharedRead';

export type ServerRead<T> = {
  value: T | undefined;
  /** There is nothing to show yet. */
  loading: boolean;
  refreshing: boolean;
  loadingMore: boolean;
  moreFailed: boolean;
  moreError: string | null;
  /** Why the load failed that somebody waited for; the value from before stays. */
  error: string | null;
  /** The latest load failed, whoever it was for: what is shown may be old. */
  outdated: boolean;
  /** From the beginning, as after an error without a value. */
  reload(): void;
  /** As by pulling down. */
  refresh(): void;
  /** For news; whoever comes back to the app, the tab or the screen gets the latest without it. */
  reloadQuietly(): void;
  /** At the list's end; after a failure it does nothing. */
  loadMore(): void;
  retryMore(): void;
  /**
   * Sends once, and throws when the server refuses. Undefined: done, but the answer was lost. It
   * never settles when the session ends meanwhile, as the next person must hear nothing of it.
   */
  write<A>(send: () => Promise<A>, how: Writing<T, A>): Promise<A | undefined>;
};

const reads = new Map<string, SharedRead<unknown>>();

/** Whoever was out of the app for less has missed nothing. */
const LONG_AWAY_MS = 2000;

const catchUp = () => {
  for (const read of reads.values()) read.catchUp();
};
let hasNewsBehind = false;
/**
 * There are notifications, which may be about anything that is shown; what was asked for after they
 * were heard of knows them already.
 */
export function catchUpWithNews(heardAt = performance.now()): void {
  hasNewsBehind = isAppInBackground();
  if (hasNewsBehind) return;
  for (const read of reads.values()) if (!read.staysAsLeft()) read.catchUp(heardAt);
}
onReconnect(catchUp);
listenAppForeground((awayMs) => {
  if (awayMs > LONG_AWAY_MS || hasNewsBehind) catchUp();
  hasNewsBehind = false;
});
onSessionEnd(() => {
  for (const read of reads.values()) read.forget();
});

/**
 * Something that the server knows, for a screen: at once when it is remembered, and always asked
 * for anew. All screens with the same key show the same, and follow each other's writes.
 */
export function useServerRead<T>(key: string, reading: Reading<T>): ServerRead<T> {
  const read = sharedRead<T>(key, reading);
  const { value, busy, error, outdated, moreError } = useStore(read.store);
  const reader = useRef(reading);
  useEffect(() => {
    reader.current = reading;
  });
  useEffect(() => {
    reads.set(key, read as SharedRead<unknown>);
    return read.open(reader);
  }, [key, read]);
  const visible = useTabVisible();
  useEffect(() => (visible ? read.look() : undefined), [read, visible]);
  const { start } = reading;
  useEffect(() => {
    if (start !== undefined) read.startWith(start);
  }, [read, start]);

  return {
    value,
    loading: busy === 'first' || (value === undefined && error === null),
    refreshing: busy === 'refresh',
    loadingMore: busy === 'more',
    moreFailed: moreError !== null,
    moreError,
    error,
    outdated,
    ...read.actions,
  };
}

/**
 * The same write for work that outlives its screen, or has none. `value` is the one after it, known
 * at least when the answer was lost.
 */
export async function writeRead<T, A>(
  key: string,
  reading: Reading<T>,
  send: () => Promise<A>,
  how: Writing<T, A>,
): Promise<{ answer: A | undefined; value: T | undefined }> {
  const read = sharedRead<T>(key, reading);
  const release = read.hold({ current: reading });
  const close = () => {
    release();
    stop();
  };
  // A write that outlives its session never ends, and the next person's must not wait for it.
  const stop = onSessionEnd(close);
  try {
    const answer = await read.actions.write(send, how);
    return { answer, value: read.store.getState().value };
  } finally {
    close();
  }
}

/** Asks quietly for all that is shown under keys that begin so: for news that concern several. */
export function reloadReads(keyStart: string): void {
  for (const [key, read] of reads) {
    if (key.startsWith(keyStart) && !read.isLeft()) read.actions.reloadQuietly();
  }
}

/**
 * Changes what is known under a key, shown or remembered, without asking the server. `isNews`: the
 * server itself told it, and `update` leaves alone what has it already.
 */
export function changeRead<T>(
  key: string,
  update: (held: T) => T,
  { isNews = false }: { isNews?: boolean } = {},
): void {
  const read = readInUse<T>(key);
  if (read) {
    if (isNews) read.hear(update);
    else read.change(update);
    return;
  }
  const remembered = recallLastKnown<T>(key);
  if (remembered !== undefined) rememberLastKnown(key, update(remembered));
}

function sharedRead<T>(key: string, reading: Reading<T>): SharedRead<T> {
  const known = readInUse<T>(key);
  if (known) return known;
  // Their last work may have ended after their screens had closed.
  for (const [other, { isLeft }] of reads) if (isLeft()) reads.delete(other);
  const read = createSharedRead<T>(key, reading);
  reads.set(key, read as SharedRead<unknown>);
  return read;
}

/** What was left is out of date: since then only the memory under its key is kept up. */
function readInUse<T>(key: string): SharedRead<T> | undefined {
  const read = reads.get(key);
  return read?.isLeft() ? undefined : (read as SharedRead<T> | undefined);
}

import { createStore } from 'zustand';
import { recallLastKnown, rememberLastKnown } from '../live/lastKnown';
import { keepUnchanged } from './keepUnchanged';
import { createOpenWrites } from './openWrites';

const KEPT_MS = 10 * 60 * 1000;

export type LoadMode = 'quiet' | 'more' | 'refresh' | 'first';

export type Reading<T> = {
  /**
   * Asks the server. All that the answer depends on stands in the key. Gives `held` itself back when
   * that is recent enough.
   */
  ask: (held: T | undefined, mode: LoadMode) => Promise<T>;
  /** For lists, whose `ask` then also gets the mode "more". */
  hasMore?: (held: T) => boolean;
  /** Hears each value that comes from an answer or a write, none from memory. */
  onChange?: (value: T) => void;
  /** A catalogue that people browse: its rows don't move while they look at another tab. */
  staysAsLeft?: boolean;
  /** For how long an answer is remembered; ten minutes. */
  keptMs?: number;
  /** Shown when nothing is remembered, such as a copy from the device; it may come late. */
  start?: T;
};

type ReadState<T> = {
  value: T | undefined;
  /** The load that is to be seen; the very first one shows by the lack of a value. */
  busy: Exclude<LoadMode, 'quiet'> | null;
  error: string | null;
  /** The latest load failed, whoever it was for. */
  outdated: boolean;
  /** Why the next page did not come. */
  moreError: string | null;
};

/** A screen's latest reading. */
export type Reader<T> = { current: Reading<T> };

export type ReadValue<T> = ReturnType<typeof createReadValue<T>>;

/** What is known of one thing on the server, with what was written since, and who shows it. */
export function createReadValue<T>(
  key: string,
  { keptMs = KEPT_MS, start }: Pick<Reading<T>, 'keptMs' | 'start'>,
) {
  const known = recallLastKnown<T>(key, keptMs) ?? start;
  const writes = createOpenWrites<T>();
  const store = createStore<ReadState<T>>()(() => ({
    value: known,
    busy: null,
    error: null,
    outdated: false,
    moreError: null,
  }));
  const readers = new Set<Reader<T>>();
  /** Speaks for the thing also when its screen has closed. */
  let latestReader: Reader<T> | undefined;

  const held = {
    store,
    writes,
    /** The value without the writes that are still open. */
    confirmed: known,

    /** Draws nothing anew for changes that are none. */
    set(changes: Partial<ReadState<T>>): void {
      const state = store.getState();
      const names = Object.keys(changes) as (keyof ReadState<T>)[];
      if (names.some((name) => changes[name] !== state[name])) store.setState(changes);
    },

    publish(changes: Partial<ReadState<T>> = {}): void {
      const value = keepUnchanged(store.getState().value, writes.seenOn(held.confirmed));
      held.set({ ...changes, value });
      if (value === undefined) return;
      if (writes.isEmpty()) {
        held.confirmed = value;
        rememberLastKnown(key, value);
      }
      for (const reader of readers.size > 0 ? readers : [latestReader]) {
        reader?.current.onChange?.(value);
      }
    },

    reading: (): Reading<T> | undefined => latestReader?.current,
    isShown: () => readers.size > 0,

    /** Gives the end of it. */
    hold(reader: Reader<T>): () => void {
      readers.add(reader);
      latestReader = reader;
      return () => {
        readers.delete(reader);
        // The same thing may still be shown further down, by a screen that hears of its own loads.
        latestReader = [...readers].at(-1) ?? latestReader;
      };
    },
  };
  return held;
}

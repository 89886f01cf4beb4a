import { createStore } from 'zustand';
import { mayBeDone } from './api/errorBody';
import { getApiError } from './api/errors';
import { keepUnchanged } from './keepUnchanged';
import { expectOutcome } from './lateOutcome';
import { recallLastKnown, rememberLastKnown } from './live/lastKnown';
import { createOpenWrites, type OpenWrite } from './openWrites';
import { withTimeout } from './timeout';

const KEPT_MS = 10 * 60 * 1000;
/** Longest wait for word of a write whose answer was lost. */
const LOST_ANSWER_LIMIT_MS = 8000;
const ASK_AGAIN_MS = 1000;

/** What somebody waits for goes before the rest. */
const URGENCY = { quiet: 0, more: 1, refresh: 2, first: 3 };
export type LoadMode = keyof typeof URGENCY;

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
  /** For how long an answer is remembered; ten minutes. */
  keptMs?: number;
  /** Shown when nothing is remembered, such as a copy from the device; it may come late. */
  start?: T;
};

export type Writing<T, A> = {
  /** What the write makes of the value; with `atOnce` also before there is an answer. */
  show: (held: T, answer?: A) => T;
  atOnce?: boolean;
  /**
   * Tells by a new answer to the reading whether a write was done whose own answer was lost, or that
   * was refused because an earlier try had got through.
   */
  isDone?: (fresh: T) => boolean;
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

export type SharedRead<T> = ReturnType<typeof createSharedRead<T>>;

/** A screen's latest reading. */
type Reader<T> = { current: Reading<T> };

/**
 * One thing on the server, for all screens that show it: its last answer, and on top of that what
 * was written since. An answer that was asked for before a write ended doesn't count, and its load
 * begins again.
 */
export function createSharedRead<T>(
  key: string,
  { keptMs = KEPT_MS, start: startValue }: Pick<Reading<T>, 'keptMs' | 'start'>,
) {
  /** The value without the writes that are still open. */
  let confirmed = recallLastKnown<T>(key, keptMs) ?? startValue;
  const writes = createOpenWrites<T>();
  const store = createStore<ReadState<T>>()(() => ({
    value: confirmed,
    busy: null,
    error: null,
    outdated: false,
    moreError: null,
  }));
  const { getState } = store;
  /** Draws nothing anew for changes that are none. */
  const setState = (changes: Partial<ReadState<T>>) => {
    const state = getState();
    const names = Object.keys(changes) as (keyof ReadState<T>)[];
    if (names.some((name) => changes[name] !== state[name])) store.setState(changes);
  };

  const readers = new Set<Reader<T>>();
  /** How many of its screens are looked at. */
  let inSight = 0;
  /** Speaks for the thing also when its screen has closed. */
  let latestReader: Reader<T> | undefined;

  /** The load that runs, or waits for the end of a write. */
  let running: LoadMode | null = null;
  /** Of the newest load; the answers to all others come too late. */
  let ticket = 0;
  let owesQuietLoad = false;
  /** The newest load began in this very moment, whoever else asks for one now. */
  let begins = false;
  let awaitingFresh: ((fresh: T) => void)[] = [];
  /** News since the newest load began: its answer may not have them yet. */
  let news: ((held: T) => T)[] = [];

  function publish(changes: Partial<ReadState<T>> = {}): void {
    const value = keepUnchanged(getState().value, writes.seenOn(confirmed));
    setState({ ...changes, value });
    if (value === undefined) return;
    if (writes.isEmpty()) {
      confirmed = value;
      rememberLastKnown(key, value);
    }
    for (const reader of readers.size > 0 ? readers : [latestReader]) {
      reader?.current.onChange?.(value);
    }
  }

  function load(wanted: LoadMode): void {
    const mode = confirmed === undefined ? 'first' : wanted;
    if (running === null || URGENCY[mode] > URGENCY[running]) {
      if (running === 'quiet' && mode === 'more') owesQuietLoad = true;
      void start(mode);
    } else if (wanted === 'quiet' && !begins) {
      // The answer on its way may not know what there is news of.
      owesQuietLoad = true;
    }
  }

  async function start(mode: LoadMode): Promise<void> {
    ticket += 1;
    const own = ticket;
    const isAwaited = mode === 'first' || mode === 'refresh';
    if (mode !== 'more') owesQuietLoad = false;
    running = mode;
    begins = true;
    queueMicrotask(() => {
      begins = false;
    });
    setState({
      busy: mode === 'quiet' || confirmed === undefined ? null : mode,
      ...(isAwaited && { error: null }),
      ...(mode === 'more' && { moreError: null }),
    });
    if (writes.isSending() || !latestReader) return;

    news = [];
    const { ask } = latestReader.current;
    const [answer, failure] = await (async () => ask(confirmed, mode))().then(
      (value) => [value] as const,
      (cause: unknown) => [undefined, cause] as const,
    );
    if (own !== ticket || writes.isSending()) return;
    running = null;
    if (answer === undefined) {
      setState({
        busy: null,
        ...(mode !== 'more' && { outdated: true }),
        ...(isAwaited && { error: getApiError(failure) }),
        ...(mode === 'more' && { moreError: getApiError(failure) }),
      });
      if (!writes.isEmpty()) setTimeout(() => load('quiet'), ASK_AGAIN_MS);
    } else {
      const settled = {
        busy: null,
        moreError: null,
        ...(mode !== 'more' && { error: null, outdated: false }),
      };
      const latest = news.reduce<T>((held, update) => update(held), answer);
      if (latest === confirmed) setState(settled);
      else {
        confirmed = latest;
        publish(settled);
      }
      if (mode !== 'more') for (const take of awaitingFresh.splice(0)) take(answer);
    }
    payQuietLoad();
  }

  function payQuietLoad(): void {
    if (owesQuietLoad && (readers.size > 0 || !writes.isEmpty())) load('quiet');
  }

  /**
   * For a write whose answer was lost: whether a fresh load, in good time, shows its work. What a
   * later one shows is told through its failure.
   */
  function isFound(
    write: OpenWrite<T>,
    failure: unknown,
    isDone: (fresh: T) => boolean,
  ): Promise<boolean> {
    const found = new Promise<T>((take) => awaitingFresh.push(take)).then(isDone);
    write.progress = 'lost';
    afterWrite();
    return withTimeout(found, LOST_ANSWER_LIMIT_MS).catch(() => {
      expectOutcome(failure, found);
      return false;
    });
  }

  /** A write has come to an end: shows what it left, and lets the loads go on that waited for it. */
  function afterWrite(): void {
    confirmed = writes.settleOn(confirmed);
    publish();
    if (writes.isSending()) return;
    if (running) void start(running);
    else payQuietLoad();
  }

  const actions = {
    reload: () => load('first'),
    refresh: () => load('refresh'),
    reloadQuietly: () => load('quiet'),
    retryMore: () => load('more'),

    loadMore(): void {
      const { value, moreError } = getState();
      const hasMore = value !== undefined && latestReader?.current.hasMore?.(value);
      if (hasMore && moreError === null) load('more');
    },

    /**
     * Sends once. Without an answer, a fresh load decides whether the server did it: undefined if so.
     * When the session ends meanwhile it never settles: the next person hears nothing of it.
     */
    async write<A>(
      send: () => Promise<A>,
      { show, atOnce = false, isDone }: Writing<T, A>,
    ): Promise<A | undefined> {
      const own: OpenWrite<T> = { progress: 'sent', show: atOnce ? (held) => show(held) : null };
      const isForgotten = () => !writes.has(own);
      // The answers of two writes at a time may each lack what the other one did.
      if (writes.isSending()) owesQuietLoad = true;
      writes.add(own);
      if (atOnce) publish();
      try {
        const answer = await send();
        if (isForgotten()) return await forEver();
        own.progress = 'done';
        own.show = (held) => show(held, answer);
        return answer;
      } catch (failure) {
        if (isForgotten()) return await forEver();
        owesQuietLoad = true;
        const turnedOutDone = isDone && mayBeDone(failure) && (await isFound(own, failure, isDone));
        if (isForgotten()) return await forEver();
        writes.remove(own);
        if (!turnedOutDone) throw failure;
        return undefined;
      } finally {
        afterWrite();
      }
    },
  };

  return {
    store,
    actions,

    open(reader: Reader<T>): () => void {
      readers.add(reader);
      latestReader = reader;
      if (running === null) load('quiet');
      return () => {
        readers.delete(reader);
        // The same thing may still be shown further down, by a screen that hears of its own loads.
        latestReader = [...readers].at(-1) ?? latestReader;
      };
    },

    startWith(value: T): void {
      if (confirmed !== undefined) return;
      confirmed = value;
      setState({ value });
    },

    /** A screen that shows it is looked at from now on; gives the end of that. */
    look(): () => void {
      inSight += 1;
      if (running === null) payQuietLoad();
      return () => {
        inSight -= 1;
      };
    },

    lineIsBack(): void {
      // The load that runs may be the very one that found it.
      if (readers.size === 0 || (running !== null && running !== 'more')) return;
      // A weak line is for what the person looks at; the rest is asked for when they get there.
      const canWait = inSight === 0 && confirmed !== undefined && awaitingFresh.length === 0;
      if (canWait) owesQuietLoad = true;
      else load('quiet');
    },

    change(update: (held: T) => T): void {
      writes.add({ progress: 'done', show: update });
      afterWrite();
    },

    /** The same for what the server told by itself: no load has to begin again for it. */
    hear(update: (held: T) => T): void {
      if (running) news.push(update);
      if (confirmed === undefined) return;
      confirmed = update(confirmed);
      publish();
    },

    /** The session has ended; screens that close with it ask for nothing more. */
    forget(): void {
      ticket += 1;
      running = null;
      confirmed = undefined;
      writes.clear();
      owesQuietLoad = false;
      awaitingFresh = [];
      news = [];
      setState({ value: undefined, busy: null, error: null, outdated: false, moreError: null });
      setTimeout(() => readers.size > 0 && load('first'));
    },

    /** Nobody shows it any more, and nothing is under way. */
    isLeft: (): boolean =>
      latestReader !== undefined && readers.size === 0 && writes.isEmpty() && running === null,
  };
}

const forEver = () => new Promise<never>(() => {});

import { AxiosError } from 'axios';
import { isRefusal, mayBeDone } from '../api/errorBody';
import { useConnectivity } from '../connectivity';
import { expectOutcome, noteOpenEnd } from './lateOutcome';
import type { OpenWrite } from './openWrites';
import { createReadLoads } from './readLoads';
import { createReadValue, type Reader, type Reading } from './readValue';

/**
 * Whether what may have been done is to be sent once more: asks the person where nobody can tell. The
 * server has answered that there is none like it, or couldn't be asked.
 */
export type MayRepeat = (isMissing: boolean) => Promise<boolean>;

export type Writing<T, A> = {
  /** What the write makes of the value; with `atOnce` also before there is an answer. */
  show: (held: T, answer?: A) => T;
  atOnce?: boolean;
  /**
   * Tells by a new answer to the reading whether a write was done whose own answer was lost, or that
   * was refused because an earlier try had got through.
   */
  isDone?: (fresh: T, failure: unknown) => boolean;
  /** It was tried before, perhaps in an earlier run of the app: sent only if `isDone` says no, and this yes. */
  mayRepeat?: MayRepeat;
};

export type SharedRead<T> = ReturnType<typeof createSharedRead<T>>;

/**
 * One thing on the server, for all screens that show it: its last answer, and on top of that what
 * was written since. An answer that was asked for before a write ended doesn't count, and its load
 * begins again.
 */
export function createSharedRead<T>(key: string, remembered: Pick<Reading<T>, 'keptMs' | 'start'>) {
  const held = createReadValue(key, remembered);
  const loads = createReadLoads(held);
  const { store, writes } = held;
  const { load } = loads;
  /** An error is no list to come back to. */
  const staysAsLeft = () => held.reading()?.staysAsLeft === true && store.getState().error === null;
  /** How many of its screens are looked at. */
  let inSight = 0;
  /** What happened since nobody looked at it is to be seen on return. */
  let wasLeft = false;
  /** Why the last write failed of which nobody can tell yet whether it was done. */
  let unsettled: unknown = null;
  /** Why the last write without an answer failed. It may arrive late, and get the next one refused. */
  let unheard: unknown = null;

  /**
   * Undefined: done, but the answer was lost. Without a good answer a fresh load decides; as long as
   * that is open for one write, the next is not sent either: it may be the same once more.
   */
  async function sendOnce<A>(
    own: OpenWrite<T>,
    send: () => Promise<A>,
    { isDone, mayRepeat }: Writing<T, A>,
  ): Promise<A | undefined> {
    const open = unsettled ?? (mayRepeat && noWord());
    if (isDone && open) {
      const found = await isFound(own, open, isDone).catch(() => null);
      if (found) return undefined;
      // On a dead line nothing can be sent either, and the next person is asked nothing.
      if (found === null && (useConnectivity.getState().offline || !writes.has(own))) throw open;
      const isMissing = found === false;
      if (!isMissing || mayRepeat) {
        // What becomes of the earlier try is not told of this one.
        const calledOff = noWord();
        noteOpenEnd(calledOff);
        if (!(await mayRepeat?.(isMissing)) || !writes.has(own)) throw calledOff;
      }
      unsettled = null;
    }
    own.progress = 'sent';
    const gotOut = !useConnectivity.getState().offline;
    try {
      const answer = await send();
      if (isDone && isHollow(answer)) throw new AxiosError('No word', AxiosError.ERR_BAD_RESPONSE);
      unheard = null;
      return answer;
    } catch (failure) {
      if (!writes.has(own) || !isDone || !mayBeDone(failure)) throw failure;
      if (!isRefusal(failure)) unheard = failure;
      try {
        if (await isFound(own, failure, (fresh) => isDone(fresh, unheard ?? failure)))
          return undefined;
      } catch {
        if (gotOut) noteOpenEnd(failure);
      }
      throw failure;
    }
  }

  /** Throws the failure when nobody can tell in good time; that also tells what turns out later. */
  async function isFound(
    own: OpenWrite<T>,
    failure: unknown,
    isDone: NonNullable<Writing<T, unknown>['isDone']>,
  ): Promise<boolean> {
    own.progress = 'lost';
    const found = loads.fresh().then((fresh) => {
      const isThere = isDone(fresh, failure);
      // What is refused from now on is something else.
      if (isThere) unheard = null;
      return isThere;
    });
    afterWrite();
    try {
      return await loads.insist(found);
    } catch {
      unsettled = failure;
      const settle = () => {
        if (unsettled === failure) unsettled = null;
      };
      void found.then(settle, settle);
      expectOutcome(failure, found);
      throw failure;
    }
  }

  /** A write has come to an end: shows what it left, and lets the loads go on that waited for it. */
  function afterWrite(): void {
    held.confirmed = writes.settleOn(held.confirmed);
    held.publish();
    if (!writes.isSending()) loads.goOnAfterWrite();
  }

  const actions = {
    reload: () => load('first'),
    refresh: () => load('refresh'),
    reloadQuietly: () => load('quiet'),
    retryMore: () => load('more'),

    loadMore(): void {
      const { value, moreError } = store.getState();
      const hasMore = value !== undefined && held.reading()?.hasMore?.(value);
      if (hasMore && moreError === null) load('more');
    },

    /** When the session ends meanwhile it never settles: the next person hears nothing of it. */
    async write<A>(send: () => Promise<A>, how: Writing<T, A>): Promise<A | undefined> {
      const { show, atOnce = false } = how;
      const own: OpenWrite<T> = { progress: 'sent', show: atOnce ? (value) => show(value) : null };
      const isForgotten = () => !writes.has(own);
      // The answers of two writes at a time may each lack what the other one did.
      if (writes.isSending()) loads.oweQuietLoad();
      writes.add(own);
      if (atOnce) held.publish();
      try {
        const answer = await sendOnce(own, send, how);
        if (isForgotten()) return await forEver();
        if (own.progress === 'lost') writes.remove(own);
        else {
          own.progress = 'done';
          own.show = (value) => show(value, answer);
        }
        return answer;
      } catch (failure) {
        if (isForgotten()) return await forEver();
        writes.remove(own);
        loads.oweQuietLoad();
        throw failure;
      } finally {
        afterWrite();
      }
    },
  };

  return {
    store,
    actions,

    /** For work on it that shows it nowhere: nothing is asked for. */
    hold: held.hold,

    open(reader: Reader<T>): () => void {
      const isKnown = held.isShown() && loads.isJustAnswered();
      const close = held.hold(reader);
      if (!loads.isRunning() && !isKnown) load('quiet');
      return close;
    },

    startWith(value: T): void {
      if (held.confirmed !== undefined) return;
      held.confirmed = value;
      held.set({ value });
    },

    /** A screen that shows it is looked at from now on; gives the end of that. */
    look(): () => void {
      inSight += 1;
      if (wasLeft && !staysAsLeft()) load('quiet');
      else if (!loads.isRunning()) loads.payQuietLoad();
      wasLeft = false;
      return () => {
        inSight -= 1;
        wasLeft = inSight === 0;
      };
    },

    staysAsLeft,
    /** The line is back, or the person in the app; or there are news since that moment. */
    catchUp: (newsSince?: number) => loads.catchUp(inSight > 0, newsSince),

    change(update: (value: T) => T): void {
      writes.add({ progress: 'done', show: update });
      afterWrite();
    },

    /** The same for what the server told by itself: no load has to begin again for it. */
    hear(update: (value: T) => T): void {
      loads.noteNews(update);
      if (held.confirmed === undefined) return;
      held.confirmed = update(held.confirmed);
      held.publish();
    },

    /** The session has ended; screens that close with it ask for nothing more. */
    forget(): void {
      loads.forget();
      writes.clear();
      unsettled = null;
      unheard = null;
      held.confirmed = undefined;
      held.set({ value: undefined, busy: null, error: null, outdated: false, moreError: null });
      setTimeout(() => held.isShown() && load('first'));
    },

    /** Nobody shows it any more, and nothing is under way. */
    isLeft: (): boolean =>
      held.reading() !== undefined && !held.isShown() && writes.isEmpty() && loads.isIdle(),
  };
}

/** `{}` may be anybody's answer, such as a gateway's: it tells nothing of the work. */
const isHollow = (answer: unknown) =>
  typeof answer === 'object' && answer !== null && Object.keys(answer).length === 0;

const noWord = () => new AxiosError('No word', AxiosError.ERR_NETWORK);

const forEver = () => new Promise<never>(() => {});

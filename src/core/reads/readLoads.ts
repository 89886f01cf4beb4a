import { errorAnswer } from '../api/errorBody';
import { getApiError } from '../api/errors';
import { withTimeout } from '../timeout';
import type { LoadMode, ReadValue } from './readValue';

/** What somebody waits for goes before the rest. */
const URGENCY: Record<LoadMode, number> = { quiet: 0, more: 1, refresh: 2, first: 3 };
/** Longest wait for word of something that matters now. */
const INSISTING_LIMIT_MS = 8000;
const ASK_AGAIN_MS = 1000;
const LONGEST_REST_MS = 15_000;
/** The parts of a page come one after the other, and share its answers. */
const JUST_NOW_MS = 2000;

/**
 * The loads of one thing, one at a time. What becomes of one that is asked for:
 *
 * | As it stands           | by itself ("quiet") | by a person                    |
 * |------------------------|---------------------|--------------------------------|
 * | nothing runs           | begins              | begins                         |
 * | a load runs            | follows it          | takes its place if more urgent |
 * | a write is being sent  | begins at its end   | shows, and begins at its end   |
 * | the latest load failed | begins after a rest | begins                         |
 */
export function createReadLoads<T>(held: ReadValue<T>) {
  /** The load that runs, or waits for the end of a write. */
  let running: LoadMode | null = null;
  /** Of the newest load; the answers to all others come too late. */
  let ticket = 0;
  let owesQuietLoad = false;
  /** The newest load began in this very moment, whoever else asks for one now. */
  let begins = false;
  let resting = false;
  let answeredAt = Number.NEGATIVE_INFINITY;
  /** When the latest answer was asked for. */
  let askedAt = Number.NEGATIVE_INFINITY;
  /** How often in a row the server itself has failed. */
  let troubles = 0;
  let insisting = 0;
  let awaitingFresh: ((fresh: T) => void)[] = [];
  /** News since the newest load began: its answer may not have them yet. */
  let news: ((held: T) => T)[] = [];

  function load(wanted: LoadMode): void {
    const mode = held.confirmed === undefined ? 'first' : wanted;
    const isQuiet = wanted === 'quiet';
    if (running !== null && URGENCY[mode] <= URGENCY[running]) {
      // The answer on its way may not know what there is news of.
      if (isQuiet) owesQuietLoad ||= !begins;
      else if (mode === 'first') held.set({ error: null });
    } else if (isQuiet && resting) {
      owesQuietLoad = true;
    } else {
      if (running === 'quiet' && mode === 'more') owesQuietLoad = true;
      // What went wrong stays to be read while nobody waits for another try.
      if (!isQuiet && mode !== 'more') held.set({ error: null });
      void start(mode);
    }
  }

  async function start(mode: LoadMode): Promise<void> {
    ticket += 1;
    const own = ticket;
    if (mode !== 'more') owesQuietLoad = false;
    running = mode;
    resting = false;
    begins = true;
    queueMicrotask(() => {
      begins = false;
    });
    held.set({
      busy: mode === 'quiet' || held.confirmed === undefined ? null : mode,
      ...(mode === 'more' && { moreError: null }),
    });
    const reading = held.reading();
    if (held.writes.isSending() || !reading) return;

    news = [];
    const asked = held.confirmed;
    const beganAt = performance.now();
    const [answer, failure] = await (async () => reading.ask(asked, mode))().then(
      (value) => [value] as const,
      (cause: unknown) => [undefined, cause] as const,
    );
    if (own !== ticket || held.writes.isSending()) return;
    running = null;
    if (answer === undefined) fail(mode, failure);
    else {
      take(mode, answer);
      if (mode !== 'more') askedAt = beganAt;
      // The very thing that was held before is no word from the server.
      const isWord = mode !== 'more' && (answer !== asked || !isObject(answer));
      if (isWord) for (const tell of awaitingFresh.splice(0)) tell(answer);
      else if (awaitingFresh.length > 0) rest(ASK_AGAIN_MS);
    }
    payQuietLoad();
  }

  function take(mode: LoadMode, answer: T): void {
    troubles = 0;
    answeredAt = performance.now();
    const settled = {
      busy: null,
      moreError: null,
      ...(mode !== 'more' && { error: null, outdated: false }),
    };
    const latest = news.reduce<T>((value, update) => update(value), answer);
    if (latest === held.confirmed) held.set(settled);
    else {
      held.confirmed = latest;
      held.publish(settled);
    }
  }

  function fail(mode: LoadMode, failure: unknown): void {
    const message = getApiError(failure);
    if (mode === 'more') {
      held.set({ busy: null, moreError: message });
      return;
    }
    held.set({ busy: null, outdated: true, ...(mode !== 'quiet' && { error: message }) });
    // A server in trouble gets ever longer rests; a line that died is worth another try soon.
    troubles = errorAnswer(failure) ? troubles + 1 : 1;
    rest(insisting > 0 ? ASK_AGAIN_MS : ASK_AGAIN_MS * 2 ** (troubles - 1));
  }

  function rest(ms: number): void {
    const own = ticket;
    resting = true;
    setTimeout(
      () => {
        if (own !== ticket) return;
        resting = false;
        payQuietLoad();
      },
      Math.min(ms, LONGEST_REST_MS),
    );
  }

  const isOfUse = () => held.isShown() || awaitingFresh.length > 0;

  function payQuietLoad(): void {
    const isInsisted = insisting > 0 && awaitingFresh.length > 0;
    if (isInsisted || (owesQuietLoad && isOfUse())) load('quiet');
  }

  return {
    load,
    payQuietLoad,
    isRunning: () => running !== null,
    isJustAnswered: () => performance.now() - answeredAt < JUST_NOW_MS,
    /** Nothing is under way, and nobody waits for an answer. */
    isIdle: () => running === null && !resting && awaitingFresh.length === 0,
    oweQuietLoad(): void {
      owesQuietLoad = true;
    },

    /** What was asked for before a write doesn't count: it begins again. */
    goOnAfterWrite(): void {
      if (running) void start(running);
      else payQuietLoad();
    },

    catchUp(isInSight: boolean, newsSince = Number.POSITIVE_INFINITY): void {
      if (askedAt > newsSince) return;
      // The load that runs may be the very one that found it.
      if (!isOfUse() || (running !== null && running !== 'more')) return;
      // A weak line is for what the person looks at; the rest is asked for when they get there.
      const canWait = !isInSight && held.confirmed !== undefined && awaitingFresh.length === 0;
      if (canWait) owesQuietLoad = true;
      else load('quiet');
    },

    noteNews(update: (value: T) => T): void {
      if (running) news.push(update);
    },

    /** The next answer from now on, however long it takes. */
    fresh: () => new Promise<T>((tell) => awaitingFresh.push(tell)),

    /** Asks again and again for what `found` waits for; rejects when that takes too long. */
    async insist<A>(found: Promise<A>): Promise<A> {
      insisting += 1;
      resting = false;
      load('quiet');
      try {
        return await withTimeout(found, INSISTING_LIMIT_MS);
      } finally {
        insisting -= 1;
      }
    },

    forget(): void {
      ticket += 1;
      running = null;
      resting = false;
      owesQuietLoad = false;
      troubles = 0;
      awaitingFresh = [];
      news = [];
    },
  };
}

const isObject = (value: unknown) => typeof value === 'object' && value !== null;

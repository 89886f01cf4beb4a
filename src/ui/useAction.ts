import { useEffect, useEffectEvent, useRef } from 'react';
import { isRefusal, mayBeDone } from '@/core/api/errorBody';
import { getApiError } from '@/core/api/errors';
import { awaitOutcome } from '@/core/awaitedOutcome';
import { sessionNumber } from '@/core/personalMemory';
import { isUndecided, lateOutcome } from '@/core/reads/lateOutcome';
import { noteWork, runOnce as runByKey, underWay, useUnderWay } from '@/core/reads/underWay';
import { t } from '@/core/words';
import { tellDone } from './tellDone';
import { useFault } from './useFault';
import { type Ask, useSingleRun } from './useSingleRun';

/**
 * A form that is kept while its sheet or screen is gone (`useKeptForm`). Opened again while it is
 * sent, it looks busy and follows that, instead of sending a second time.
 */
export type KeptWork<Sent = unknown> = {
  key: string;
  form: object;
  settle(sent: object): void;
  /** Done, and the form is still open; without `sent` the answer was lost. */
  onSent?: (sent?: Sent) => void;
};

/** What became of a try without an answer, and the form as it was sent. */
type Late = { isDone: boolean; form: object | undefined };

type How = { fallback?: string; ask?: Ask };

/**
 * A single run that answers whether its work was done, and tells a failure by `tell`. A second press
 * meanwhile answers no, and so does work that outlives its session: the next person hears nothing of
 * it. Where an answer was lost on a dead line, a form that is still open as it was sent gets its yes
 * when the line is back. A screen reader says that the work is done, unless that is told otherwise:
 * then it is `silent`.
 */
export function useAnsweredRun<Sent = unknown>(
  tell: (failure: unknown, fallback?: string) => void,
  kept?: KeptWork<Sent>,
  silent = false,
) {
  const [busy, runOnce] = useSingleRun();
  const busyElsewhere = useUnderWay(kept?.key) !== undefined;
  const here = useRef({ isOpen: true, tries: 0, kept });
  useEffect(() => {
    here.current.kept = kept;
  });

  const finish = (sent?: Sent): boolean => {
    const { isOpen, kept: latest } = here.current;
    if (isOpen && !silent) tellDone();
    if (isOpen) latest?.onSent?.(sent);
    return isOpen;
  };

  /** What was typed since stays, and its form open: that was not sent. */
  const hearLate = async (outcome: Promise<Late>): Promise<boolean> => {
    const session = sessionNumber();
    const { tries } = here.current;
    const { isDone, form } = await outcome;
    if (!isDone || session !== sessionNumber() || tries !== here.current.tries) return false;
    const isAsSent = JSON.stringify(here.current.kept?.form) === JSON.stringify(form);
    if (form) kept?.settle(form);
    let isClosing = false;
    // No press may get in between, as after any other end.
    if (isAsSent) {
      await runOnce(async () => {
        isClosing = finish();
      });
    }
    return isClosing;
  };

  const follow = async (
    begin: () => Promise<Sent | undefined>,
    { fallback, ask }: How,
  ): Promise<boolean> => {
    const session = sessionNumber();
    let isDone = false;
    let outcome: Promise<Late> | undefined;
    const send = async () => {
      here.current.tries += 1;
      const end = await begin().then(
        (sent) => ({ sent }),
        (failure: unknown) => ({ failure }),
      );
      if (session !== sessionNumber()) return;
      if ('sent' in end) {
        isDone = true;
        kept?.settle(kept.form);
        finish(end.sent);
        return;
      }
      tell(end.failure, fallback);
      // The next press is a first one again.
      if (!mayBeDone(end.failure)) kept?.settle({});
      outcome = lateOutcome(end.failure).then((done) => ({ isDone: done, form: kept?.form }));
      if (kept) noteWork(outcomeKey(kept), outcome);
    };
    await runOnce(() => awaitOutcome(send()), ask);
    return isDone || (outcome !== undefined && hearLate(outcome));
  };

  const rejoin = useEffectEvent(() => {
    if (!kept) return;
    const sending = underWay<Sent>(kept.key);
    const outcome = underWay<Late>(outcomeKey(kept));
    if (sending) void follow(() => sending, {});
    else if (outcome) void hearLate(outcome);
  });
  useEffect(() => {
    const place = here.current;
    place.isOpen = true;
    rejoin();
    return () => {
      place.isOpen = false;
    };
  }, []);

  const run = (work: () => Promise<Sent | undefined>, how: How = {}) =>
    follow(async () => (kept ? runByKey(kept.key, work) : work()), how);
  return [busy || busyElsewhere, run] as const;
}

const notDone = () => t('لم يتم الأمر. حاول مرة أخرى.', "This didn't go through. Try again.");

/** Under which it is noted that nobody knows yet what became of the last try. */
const outcomeKey = ({ key }: { key: string }) => `${key}/outcome`;

/**
 * The same with the failure told in words beside the button, as a sheet's is. `fallback` is said
 * where the server gives no reason.
 */
export function useAction<Sent = unknown>(kept?: KeptWork<Sent>, silent = false) {
  const [error, setError, shown] = useFault();
  const tellFailure = (failure: unknown, fallback?: string) => {
    const words = getApiError(failure, fallback);
    setError(words);
    if (!isUndecided(failure) || isRefusal(failure)) return;
    // These words ask the person to check once they are online again: by then the app has done so.
    const correct = (isDone: boolean) => {
      if (!isDone && shown.current === words) setError(notDone());
    };
    lateOutcome(failure).then(correct, () => {});
  };
  const [busy, runAnswered] = useAnsweredRun<Sent>(tellFailure, kept, silent);
  const run = (work: () => Promise<Sent | undefined>, ask?: Ask, fallback?: string) =>
    runAnswered(
      () => {
        setError(null);
        return work();
      },
      { fallback, ask },
    );
  return { busy, error, setError, run };
}

/**
 * The same where "Done" is not to be said: for a step on the way, such as to a payment page or a
 * mailed link, and where the screen or a dialog tells the outcome by itself.
 */
export const useSilentAction = <Sent = unknown>(kept?: KeptWork<Sent>) => useAction(kept, true);

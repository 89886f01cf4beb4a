import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { getApiError } from '@/core/api/errors';
import { lateOutcome } from '@/core/lateOutcome';
import { sessionNumber } from '@/core/personalMemory';

const NONE: ReadonlySet<string> = new Set();

/** False when the person thinks better of it. */
export type Ask = () => Promise<boolean>;

/**
 * One piece of work at a time for each row of a list: while it runs, a second tap on that row does
 * nothing, not even one that comes before the busy look is drawn.
 *
 *     const [running, run] = useSingleRuns();
 *     <Button loading={running.has(id)} onPress={() => run(id, () => remove(id))} />
 *
 * With a question before the work, `ask`, the row is held from the question on, and looks busy once
 * the work begins.
 */
export function useSingleRuns() {
  const [running, setRunning] = useState(NONE);
  const held = useRef(new Set<string>());

  const run = async (row: string, work: () => Promise<void>, ask?: Ask): Promise<void> => {
    if (held.current.has(row)) return;
    const begin = async () => {
      if (ask && !(await ask())) return;
      setRunning((others) => new Set([...others, row]));
      await work();
    };
    held.current.add(row);
    await begin().finally(() => {
      held.current.delete(row);
      setRunning((all) => new Set([...all].filter((one) => one !== row)));
    });
  };
  return [running, run] as const;
}

/** The same for a screen or a sheet, which does one thing at a time. */
export function useSingleRun() {
  const [running, run] = useSingleRuns();
  const runOnce = (work: () => Promise<void>, ask?: Ask) => run('', work, ask);
  return [running.size > 0, runOnce] as const;
}

/**
 * A single run that answers whether its work was done, and tells a failure by `tell`. A second press
 * meanwhile answers no, and so does work that outlives its session: the next person hears nothing of
 * it. Where an answer was lost on a dead line, a sheet that is still open gets its yes when the line
 * is back.
 */
export function useAnsweredRun() {
  const [busy, runOnce] = useSingleRun();
  const isOpen = useRef(true);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);

  const run = async (
    work: () => Promise<unknown>,
    tell: (failure: unknown) => void,
    ask?: Ask,
  ): Promise<boolean> => {
    const session = sessionNumber();
    let done = false;
    let turnsOutDone: Promise<boolean> | undefined;
    await runOnce(async () => {
      try {
        await work();
        done = session === sessionNumber();
      } catch (failure) {
        tell(failure);
        turnsOutDone = lateOutcome(failure);
      }
    }, ask);
    return done || ((await turnsOutDone) === true && isOpen.current);
  };
  return [busy, run] as const;
}

/** A form that is kept while its sheet or screen is gone, and may be opened again while it is sent. */
export type KeptWork<Sent = unknown> = {
  /** The form's own. */
  key: string;
  /** It was sent from where the form had been open before, with what that work gave. */
  onSent: (sent: Sent) => void;
};

type End = { failure: unknown } | { sent: unknown };
type Sending = { from: object; session: number; end: Promise<End> };
const sendings = new Map<string, Sending>();

/** What was begun elsewhere; the work of somebody who has signed out is nobody's business. */
function sendingElsewhere(key: string, here: object): Sending | undefined {
  const sending = sendings.get(key);
  const isOurs = sending?.session === sessionNumber() && sending.from !== here;
  return isOurs ? sending : undefined;
}

function noteSending(key: string, from: object, work: Promise<unknown>): void {
  const end = work.then(
    (sent): End => ({ sent }),
    (failure: unknown): End => ({ failure }),
  );
  const sending = { from, session: sessionNumber(), end };
  sendings.set(key, sending);
  void end.then(() => {
    if (sendings.get(key) === sending) sendings.delete(key);
  });
}

/**
 * The same with the failure told in words beside the button, as a sheet's is. `fallback` is said
 * where the server gives no reason. With `kept`, a form that is opened again while it is being sent
 * looks busy and follows that, instead of sending a second time.
 */
export function useAction<Sent = unknown>(kept?: KeptWork<Sent>) {
  const [busy, runAnswered] = useAnsweredRun();
  const [error, setError] = useState<string | null>(null);
  const [following, setFollowing] = useState(false);
  const here = useRef({ isOpen: true });

  const follow = async ({ session, end }: Sending, fallback?: string): Promise<void> => {
    setError(null);
    setFollowing(true);
    const ended = await end;
    setFollowing(false);
    if (!here.current.isOpen || session !== sessionNumber()) return;
    if ('sent' in ended) kept?.onSent(ended.sent as Sent);
    else setError(getApiError(ended.failure, fallback));
  };
  const rejoin = useEffectEvent(() => {
    const sending = kept && sendingElsewhere(kept.key, here.current);
    if (sending) void follow(sending);
  });
  useEffect(() => {
    const place = here.current;
    place.isOpen = true;
    rejoin();
    return () => {
      place.isOpen = false;
    };
  }, []);

  const run = async (work: () => Promise<Sent>, fallback?: string): Promise<boolean> => {
    const before = kept && sendingElsewhere(kept.key, here.current);
    if (before) {
      if (!following) void follow(before, fallback);
      return false;
    }
    return runAnswered(
      () => {
        setError(null);
        const sent = work();
        if (kept) noteSending(kept.key, here.current, sent);
        return sent;
      },
      (failure) => setError(getApiError(failure, fallback)),
    );
  };
  return { busy: busy || following, error, setError, run };
}

import { useEffect, useRef, useState } from 'react';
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

/**
 * The same with the failure told in words beside the button, as a sheet's is. `fallback` is said
 * where the server gives no reason.
 */
export function useAction() {
  const [busy, runAnswered] = useAnsweredRun();
  const [error, setError] = useState<string | null>(null);

  const run = (work: () => Promise<unknown>, fallback?: string): Promise<boolean> =>
    runAnswered(
      () => {
        setError(null);
        return work();
      },
      (failure) => setError(getApiError(failure, fallback)),
    );
  return { busy, error, setError, run };
}

import { useEffect, useRef, useState } from 'react';
import { noteScreenChange } from '@/device/doubleTap';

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
 * the work begins. It is free again when what became of it is drawn: until then its button may still
 * be there, although it has done its work.
 */
export function useSingleRuns() {
  const [running, setRunning] = useState(NONE);
  /** By row, whether its work is over. */
  const held = useRef(new Map<string, boolean>());
  useEffect(() => {
    for (const [row, isOver] of held.current) {
      if (isOver && !running.has(row)) held.current.delete(row);
    }
  }, [running]);

  const run = async (row: string, work: () => Promise<void>, ask?: Ask): Promise<void> => {
    if (held.current.has(row)) return;
    const begin = async () => {
      if (ask && !(await ask())) return;
      setRunning((others) => new Set([...others, row]));
      await work();
    };
    held.current.set(row, false);
    await begin().finally(() => {
      // What is under the finger may mean something else now, such as to pay another amount.
      noteScreenChange();
      held.current.set(row, true);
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

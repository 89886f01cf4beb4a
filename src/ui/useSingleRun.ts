import { useRef, useState } from 'react';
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
      // What is under the finger may mean something else now, such as to pay another amount.
      noteScreenChange();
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

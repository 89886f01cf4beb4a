import { create } from 'zustand';
import { onSessionEnd } from '../personalMemory';

type Work = { end: Promise<unknown>; what: unknown };

/** What runs, by key: one thing at a time for each, also after its screen has closed. */
const useWork = create<Record<string, Work | undefined>>()(() => ({}));
onSessionEnd(() => useWork.setState({}, true));

export const underWay = <T>(key: string): Promise<T> | undefined =>
  useWork.getState()[key]?.end as Promise<T> | undefined;

/** What was noted of the work under the key; undefined while nothing runs there. */
export const useUnderWay = <What = true>(key: string | undefined): What | undefined =>
  useWork((work) => (key === undefined ? undefined : work[key]?.what)) as What | undefined;

/** Takes the place of what was noted there before. */
export function noteWork(key: string, end: Promise<unknown>, what: unknown = true): void {
  const work = { end, what };
  useWork.setState({ [key]: work });
  const forget = () => {
    // Once the session has ended, the key may be another person's.
    if (useWork.getState()[key] === work) useWork.setState({ [key]: undefined });
  };
  end.then(forget, forget);
}

/** Begins some work, or joins what runs under its key already. */
export function runOnce<T>(key: string, work: () => Promise<T>, what?: unknown): Promise<T> {
  const running = underWay<T>(key);
  if (running) return running;
  const end = (async () => work())();
  noteWork(key, end, what);
  return end;
}

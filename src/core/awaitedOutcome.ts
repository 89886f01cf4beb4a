import { onSessionEnd } from './personalMemory';

const awaited = new Set<Promise<unknown>>();
let latest = Number.NEGATIVE_INFINITY;
// What an ended session has left open never settles: see `inThisSession`.
onSessionEnd(() => awaited.clear());

/** For what a person sends from a form: the form itself tells what becomes of it. */
export async function awaitOutcome<T>(work: Promise<T>): Promise<T> {
  awaited.add(work);
  try {
    return await work;
  } finally {
    awaited.delete(work);
    latest = performance.now();
  }
}

export const isOutcomeAwaited = () => awaited.size > 0;
/** When a form has last told an outcome. */
export const latestOutcomeAt = () => latest;

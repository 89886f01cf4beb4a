let awaited = 0;
let latest = Number.NEGATIVE_INFINITY;

/** For what a person sends from a form: the form itself tells what becomes of it. */
export async function awaitOutcome<T>(work: Promise<T>): Promise<T> {
  awaited += 1;
  try {
    return await work;
  } finally {
    awaited -= 1;
    latest = performance.now();
  }
}

export const isOutcomeAwaited = () => awaited > 0;
/** When a form has last told an outcome. */
export const latestOutcomeAt = () => latest;

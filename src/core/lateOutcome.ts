const outcomes = new WeakMap<Error, Promise<boolean>>();

/** For a write that failed as no answer came in good time: `outcome` tells later if it was done. */
export function expectOutcome(failure: unknown, outcome: Promise<boolean>): void {
  if (failure instanceof Error) outcomes.set(failure, outcome);
}

/** Whether what failed turns out to be done once the server can be asked; false when that is sure. */
export async function lateOutcome(failure: unknown): Promise<boolean> {
  return failure instanceof Error && ((await outcomes.get(failure)) ?? false);
}

const outcomes = new WeakMap<Error, Promise<boolean>>();
const openEnded = new WeakSet<Error>();

/** For a write that failed as no answer came in good time: `outcome` tells later if it was done. */
export function expectOutcome(failure: unknown, outcome: Promise<boolean>): void {
  if (failure instanceof Error) outcomes.set(failure, outcome);
}

/** Nobody knows yet whether it was done. */
export const isUndecided = (failure: unknown): boolean =>
  failure instanceof Error && outcomes.has(failure);

/** Whether what failed turns out to be done once the server can be asked; false when that is sure. */
export async function lateOutcome(failure: unknown): Promise<boolean> {
  return failure instanceof Error && ((await outcomes.get(failure)) ?? false);
}

/** It went out while the line was there, and nobody can tell what became of it. */
export function noteOpenEnd(failure: unknown): void {
  if (failure instanceof Error) openEnded.add(failure);
}

export const isOpenEnded = (failure: unknown): boolean =>
  failure instanceof Error && openEnded.has(failure);

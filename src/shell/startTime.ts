const jsStartedAt = Date.now();

/** Milliseconds since the app's code began to load. */
export function msSinceJsStart(now = Date.now()): number {
  return Math.max(0, now - jsStartedAt);
}

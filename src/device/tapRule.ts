/** A tap's place in points and its time in milliseconds. */
export type Tap = { x: number; y: number; at: number };

const DOUBLE_TAP_MS = 400;
/** How far a thumb strays between the two halves. */
const SAME_SPOT = 30;

/** Tells the second half of a double tap that would land on what the first half has opened. */
export function createTapRule() {
  let first: (Tap & { changedScreen: boolean }) | null = null;
  let ignoring = false;
  return {
    noteScreenChange(): void {
      if (first) first.changedScreen = true;
    },
    /** True when the tap that begins here does nothing. */
    begin(tap: Tap): boolean {
      ignoring =
        !!first?.changedScreen &&
        tap.at - first.at < DOUBLE_TAP_MS &&
        Math.hypot(tap.x - first.x, tap.y - first.y) <= SAME_SPOT;
      if (!ignoring) first = { ...tap, changedScreen: false };
      return ignoring;
    },
    /** A press acts when the finger leaves: the time counts from there. */
    end(at: number): void {
      if (first && !ignoring) first.at = at;
    },
  };
}

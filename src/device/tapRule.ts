/** A place in points, and a time in milliseconds. */
export type Touch = { x: number; y: number; at: number };
/** With what lies at its place. */
export type Tap = Touch & { on: unknown };

const DOUBLE_TAP_MS = 400;
/** How far a thumb strays between the two halves. */
const SAME_SPOT = 30;

const isNear = (one: Touch, other: Touch) =>
  Math.hypot(one.x - other.x, one.y - other.y) <= SAME_SPOT;

/** Tells the second half of a double tap that would land on what has taken the first one's place. */
export function createTapRule() {
  let first: (Tap & { changedScreen: boolean }) | null = null;
  let ignoring = false;
  let latestOn: unknown;
  return {
    noteScreenChange(): void {
      if (first) first.changedScreen = true;
    },
    /** True when the tap that begins here does nothing. */
    begin(tap: Tap): boolean {
      ignoring =
        first !== null &&
        (first.changedScreen || tap.on !== first.on) &&
        tap.at - first.at < DOUBLE_TAP_MS &&
        isNear(tap, first);
      if (!ignoring) first = { ...tap, changedScreen: false };
      latestOn = tap.on;
      return ignoring;
    },
    /** The tap that has begun means nothing. */
    forget(): void {
      first = null;
    },
    /** Whether the latest tap was on this, and does nothing. */
    ignores: (on: unknown) => ignoring && on === latestOn,
    /** A press acts when the finger leaves: the time counts from there. Who has swiped will do so again. */
    end(touch: Touch): void {
      if (!first || ignoring) return;
      if (isNear(touch, first)) first.at = touch.at;
      else first = null;
    },
  };
}

/**
 * The part of a long conversation that is drawn: it begins around the reader's place and grows as
 * they get near its ends. Ends are known by id, as rows come in on both sides.
 */
export type DrawnRange = {
  fromId: string;
  /** Null: up to the newest row, also to those that come. */
  toId: string | null;
  /** It began with the oldest row that was held; what has come above since isn't drawn yet. */
  beginsAtFirst: boolean;
};

const FIRST_ROWS = 15;
const MORE_ROWS = 20;

/** Begins at a row, or shows the newest ones. */
export function openRange(ids: readonly string[], topId?: string): DrawnRange {
  const at = topId === undefined ? -1 : ids.indexOf(topId);
  const from = at < 0 ? Math.max(0, ids.length - FIRST_ROWS) : at;
  const toId = at < 0 ? null : (ids[at + FIRST_ROWS] ?? null);
  return { fromId: ids[from] ?? '', toId, beginsAtFirst: from === 0 };
}

/** Both ends as places in the list, the second one not included; a range that is gone opens anew. */
export function placesOf(ids: readonly string[], range: DrawnRange): [from: number, to: number] {
  const from = ids.indexOf(range.fromId);
  if (from < 0) return [Math.max(0, ids.length - FIRST_ROWS), ids.length];
  const to = range.toId === null ? -1 : ids.indexOf(range.toId);
  return [from, to < 0 ? ids.length : to + 1];
}

/** The range itself when it reaches the end of the list already. */
export function grownRange(
  ids: readonly string[],
  range: DrawnRange,
  { up, down }: { up: boolean; down: boolean },
): DrawnRange {
  const [from, to] = placesOf(ids, range);
  const grownFrom = up ? Math.max(0, from - MORE_ROWS) : from;
  const grownTo = down ? to + MORE_ROWS : to;
  const fromId = ids[grownFrom] ?? range.fromId;
  const toId = grownTo >= ids.length ? null : (ids[grownTo - 1] ?? null);
  return fromId === range.fromId && toId === range.toId
    ? range
    : { fromId, toId, beginsAtFirst: grownFrom === 0 };
}

/** Gives each row its key as its name, and a new one whenever it has been moved past others. */
export function createRowNames() {
  let last: readonly string[] = [];
  const moves = new Map<string, number>();
  return (keys: readonly string[]): string[] => {
    for (const key of movedRows(last, keys)) moves.set(key, (moves.get(key) ?? 0) + 1);
    last = keys;
    return keys.map((key) => (moves.has(key) ? `${key} ${moves.get(key)}` : key));
  };
}

/** Those that were taken out and put elsewhere, while the others only made room. */
export function movedRows(before: readonly string[], now: readonly string[]): string[] {
  const [known, there] = [new Set(before), new Set(now)];
  let old = before.filter((key) => there.has(key));
  let rows = now.filter((key) => known.has(key));
  const moved: string[] = [];
  while (rows.some((key, index) => key !== old[index])) {
    const start = rows.findIndex((key, index) => key !== old[index]);
    const [expected, second, third] = old.slice(start);
    const [next, afterNext] = rows.slice(start);
    // Of two neighbours that changed places the lower one has moved: what is new goes up.
    const one = second === next && third === afterNext ? expected : next;
    moved.push(one as string);
    old = old.filter((key) => key !== one);
    rows = rows.filter((key) => key !== one);
  }
  return moved;
}

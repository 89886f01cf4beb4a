export type Row = { id: string | number };

function without<T extends Row>(rows: readonly T[], taken: readonly T[]): T[] {
  const ids = new Set(taken.map((row) => row.id));
  return rows.filter((row) => !ids.has(row.id));
}

/** The rows, then what a further page adds to them. */
export function appendUnique<T extends Row>(rows: readonly T[], page: readonly T[]): T[] {
  return [...rows, ...without(page, rows)];
}

/** A refreshed first page over a longer list, whose later pages stay. */
export function mergeFreshHead<T extends Row>(rows: readonly T[], fresh: readonly T[]): T[] {
  return [...fresh, ...without(rows, fresh)];
}

export function refreshHead<T extends Row>(
  rows: readonly T[],
  fresh: readonly T[],
  pagesLoaded: number,
): T[] {
  return pagesLoaded <= 1 ? [...fresh] : mergeFreshHead(rows, fresh);
}

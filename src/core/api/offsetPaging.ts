/** Rows of a first load and of each further page. */
export const PAGE_SIZE = 30;
export const MAX_PAGE_LIMIT = 500;

/** The limit of a reload that brings back every row already shown. */
export function refreshLimit(loaded: number): number {
  return Math.min(Math.max(loaded, PAGE_SIZE), MAX_PAGE_LIMIT);
}

export function totalFromResponse(
  headers: { [name: string]: unknown },
  offset: number,
  limit: number,
  count: number,
): number {
  const header = headers['x-total-count'];
  if (typeof header === 'number' || (typeof header === 'string' && header.trim() !== '')) {
    const total = Number(header);
    if (Number.isFinite(total) && total >= 0) return total;
  }
  // A full page hints at one more row at least.
  return offset + count + (count >= limit ? 1 : 0);
}

export function appendPage<Row extends { id: string }>(rows: Row[], page: Row[]): Row[] {
  const shown = new Set(rows.map((row) => row.id));
  return [...rows, ...page.filter((row) => !shown.has(row.id))];
}

type Parts = Record<string, unknown>;

/**
 * A newly read value in which all that says the same as before still is the same object, so that it
 * is not drawn anew. Rows are found again by their id, wherever they stand now.
 */
export function keepUnchanged<T>(old: unknown, fresh: T): T {
  if (old === fresh) return fresh;
  if (Array.isArray(old) && Array.isArray(fresh)) {
    const known = new Map(old.map((row) => [idOf(row), row]));
    const rows = fresh.map((row, index) => {
      const id = idOf(row);
      return keepUnchanged(id === undefined ? old[index] : known.get(id), row);
    });
    const same = rows.length === old.length && rows.every((row, index) => row === old[index]);
    return (same ? old : rows) as T;
  }
  if (!isRecord(old) || !isRecord(fresh)) return fresh;
  const names = Object.keys(fresh);
  const parts: Parts = {};
  for (const name of names) parts[name] = keepUnchanged(old[name], fresh[name]);
  const same =
    names.length === Object.keys(old).length &&
    names.every((name) => name in old && parts[name] === old[name]);
  return (same ? old : parts) as T;
}

function isRecord(value: unknown): value is Parts {
  return (
    typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype
  );
}

function idOf(row: unknown): unknown {
  return isRecord(row) ? row.id : undefined;
}

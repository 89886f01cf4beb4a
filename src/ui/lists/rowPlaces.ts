type Row = { id: string };

/** For `note`, in place of a row's id: a head above the rows that is too high to be left out. */
export const LIST_HEAD = 'head';

/**
 * Where each row of a list begins, by the heights that rows had when they were drawn. With it a list
 * can start far down at once, without drawing all that lies above.
 */
export function createRowPlaces(usualHeight: number, heights = new Map<string, number>()) {
  let rows: readonly Row[] = [];
  let starts: number[] = [];
  let stale = true;
  const headHeight = () => heights.get(LIST_HEAD) ?? 0;

  function placesOf(list: readonly Row[]): number[] {
    if (!stale && list === rows) return starts;
    let end = 0;
    rows = list;
    starts = list.map(({ id }) => {
      const start = end;
      end += heights.get(id) ?? usualHeight;
      return start;
    });
    stale = false;
    return starts;
  }

  return {
    usualHeight,
    /** To be kept while the list is away. */
    heights,
    note(id: string, height: number): void {
      if (heights.get(id) === height) return;
      heights.set(id, height);
      stale = true;
    },
    getItemLayout(list: ArrayLike<Row> | null | undefined, index: number) {
      const all = (list ?? []) as readonly Row[];
      const length = heights.get(all[index]?.id ?? '') ?? usualHeight;
      return { index, length, offset: headHeight() + (placesOf(all)[index] ?? 0) };
    },
    /** The row that lies at this distance from the list's beginning. */
    indexAt(list: readonly Row[], offset: number): number {
      return Math.max(
        0,
        placesOf(list).findLastIndex((start) => start <= offset - headHeight()),
      );
    },
  };
}

export type RowPlaces = ReturnType<typeof createRowPlaces>;

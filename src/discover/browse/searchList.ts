import { createStore } from 'zustand';
import { getApiError, isTransientApiError } from '@/core/api/errors';
import { listSnapshotGeneration } from '@/core/listSnapshots';
import { createRaceGuard } from '@/ui/lists/raceGuard';
import { appendUnique, type Row, refreshHead } from '@/ui/lists/rowMerging';

const RETRY_AFTER_MS = 900;

export type ListPage<T> = { rows: T[]; page: number; totalPages: number; total?: number };

/** "initial" replaces the rows by a skeleton, "refresh" keeps them on screen, "more" adds to them. */
export type LoadMode = 'initial' | 'refresh' | 'more';

type ListState<T> = {
  rows: T[];
  /** Of the last answer. */
  page: number;
  totalPages: number;
  /** Unknown until an answer tells it. */
  total: number | null;
  /** The load that the user is waiting for. */
  busy: LoadMode | null;
  failure: { mode: LoadMode; message: string } | null;
  /** The session that the rows were loaded in. */
  generation: number;
};

const NOTHING = { rows: [], page: 1, totalPages: 1, total: null };

type SearchListOptions<T> = {
  /** Rows that came back from memory. */
  restored?: Pick<ListState<T>, 'rows' | 'page' | 'totalPages'> | null;
  /** Tries once more after a failure that may pass. */
  persists?: boolean;
};

/**
 * The rows that fit the newest criteria, page by page. Only the newest load that the user waits for
 * may change them; a silent refresh gives way to any other load.
 */
export function createSearchList<T extends Row, Criteria>(
  fetchPage: (criteria: Criteria, page: number) => Promise<ListPage<T>>,
  { restored = null, persists = false }: SearchListOptions<T> = {},
) {
  const store = createStore<ListState<T>>()(() => ({
    ...NOTHING,
    ...(restored && { rows: restored.rows, page: restored.page, totalPages: restored.totalPages }),
    busy: restored ? null : 'initial',
    failure: null,
    generation: listSnapshotGeneration(),
  }));
  const { getState, setState } = store;
  const foreground = createRaceGuard();
  const background = createRaceGuard();
  let criteria: Criteria | null = null;
  let retryTimer: ReturnType<typeof setTimeout> | undefined;

  async function load(mode: LoadMode, isRetry = false): Promise<void> {
    if (criteria === null) return;
    background.begin();
    const ticket = foreground.begin();
    clearTimeout(retryTimer);
    const generation = listSnapshotGeneration();
    setState({ busy: mode, failure: null });
    try {
      const answer = await fetchPage(criteria, mode === 'more' ? getState().page + 1 : 1);
      if (foreground.isStale(ticket)) return;
      setState(({ rows }) => ({
        ...(mode === 'more'
          ? { rows: appendUnique(rows, answer.rows) }
          : { rows: answer.rows, generation }),
        page: answer.page,
        totalPages: answer.totalPages,
        total: answer.total ?? null,
        busy: null,
      }));
    } catch (cause) {
      if (foreground.isStale(ticket)) return;
      if (persists && mode !== 'more' && !isRetry && isTransientApiError(cause)) {
        retryTimer = setTimeout(() => void load(mode, true), RETRY_AFTER_MS);
        return;
      }
      setState({
        ...(mode === 'initial' && NOTHING),
        busy: null,
        failure: { mode, message: getApiError(cause) },
      });
    }
  }

  /** Brings the first page up to date behind the rows on screen; a failure changes nothing. */
  async function refreshSilently(): Promise<void> {
    if (criteria === null) return;
    const ticket = background.begin();
    const generation = listSnapshotGeneration();
    const answer = await fetchPage(criteria, 1).catch(() => null);
    if (!answer || background.isStale(ticket)) return;
    setState(({ rows, page }) => ({
      rows: refreshHead(rows, answer.rows, page),
      ...(page <= 1 && {
        totalPages: answer.totalPages,
        total: answer.total ?? null,
        generation,
      }),
      failure: null,
    }));
  }

  return {
    store,

    /** Shows what fits the criteria; rows that came back from memory stay, and are refreshed. */
    show(next: Criteria): void {
      const isRestored = criteria === null && restored !== null;
      criteria = next;
      if (isRestored) void refreshSilently();
      else void load('initial');
    },

    reload: () => void load('initial'),
    refresh: () => void load('refresh'),
    refreshSilently: () => void refreshSilently(),

    more(): void {
      const { busy, page, totalPages } = getState();
      if (!busy && page < totalPages) void load('more');
    },

    /** Repeats the load whose failure is shown. */
    retry(): void {
      const { failure } = getState();
      if (failure) void load(failure.mode);
    },

    drop(isGone: (row: T) => boolean): void {
      setState(({ rows }) => ({ rows: rows.filter((row) => !isGone(row)) }));
    },

    close(): void {
      foreground.begin();
      background.begin();
      clearTimeout(retryTimer);
    },
  };
}

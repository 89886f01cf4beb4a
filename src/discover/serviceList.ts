import { createStore } from 'zustand';
import { getApiError, isTransientApiError } from '@/core/api/errors';
import type { ServicePage, ServiceQuery } from '@/core/api/servicesApi';
import { listSnapshotGeneration } from '@/core/listSnapshots';
import type { ServiceCard } from '@/core/records/services';
import { createRaceGuard } from '@/ui/lists/raceGuard';
import { appendUnique, mergeFreshHead } from '@/ui/lists/rowMerging';
import { type BrowseCriteria, serviceQuery } from './browseCriteria';

const RETRY_AFTER_MS = 900;

type ListState = {
  items: ServiceCard[];
  /** Of the last answer. */
  page: number;
  totalPages: number;
  /** Unknown until an answer tells it. */
  total: number | null;
  loading: boolean;
  refreshing: boolean;
  appending: boolean;
  loadError: string | null;
  moreError: string | null;
  /** The session that the rows were loaded in. */
  generation: number;
};

type RestoredRows = Pick<ListState, 'items' | 'page' | 'totalPages'>;
/** "initial" replaces the list by a skeleton, "refresh" keeps it on screen. */
type LoadMode = 'initial' | 'refresh' | 'append';

const IDLE = { loading: false, refreshing: false, appending: false };

/**
 * The rows of the browse list. Only the newest load that the user sees may change them; a silent
 * refresh gives way to any other load.
 */
export function createServiceList(
  fetchPage: (query: ServiceQuery) => Promise<ServicePage>,
  restored: RestoredRows | null = null,
) {
  const store = createStore<ListState>()(() => ({
    items: [],
    page: 1,
    totalPages: 1,
    ...restored,
    total: null,
    ...IDLE,
    loading: !restored,
    loadError: null,
    moreError: null,
    generation: listSnapshotGeneration(),
  }));
  const { getState, setState } = store;
  const foreground = createRaceGuard();
  const background = createRaceGuard();
  let criteria: BrowseCriteria | null = null;
  let retryTimer: ReturnType<typeof setTimeout> | undefined;

  async function load(mode: LoadMode, page: number, isRetry = false): Promise<void> {
    if (!criteria) return;
    background.begin();
    const ticket = foreground.begin();
    clearTimeout(retryTimer);
    const generation = listSnapshotGeneration();
    setState({
      ...(mode === 'initial' && { loading: true }),
      ...(mode === 'refresh' && { refreshing: true }),
      ...(mode === 'append' && { appending: true }),
      loadError: null,
      moreError: null,
    });
    try {
      const answer = await fetchPage(serviceQuery(criteria, page));
      if (foreground.isStale(ticket)) return;
      setState(({ items, ...held }) => ({
        ...IDLE,
        items: mode === 'append' ? appendUnique(items, answer.data) : answer.data,
        generation: mode === 'append' ? held.generation : generation,
        page: answer.page,
        totalPages: answer.pages,
        total: answer.total,
      }));
    } catch (failure) {
      if (foreground.isStale(ticket)) return;
      if (mode === 'append') {
        setState({ ...IDLE, moreError: getApiError(failure) });
      } else if (!isRetry && isTransientApiError(failure)) {
        retryTimer = setTimeout(() => void load(mode, page, true), RETRY_AFTER_MS);
      } else {
        setState({
          ...IDLE,
          loadError: getApiError(failure),
          // The next rows start at the first page again.
          ...(mode === 'initial' && { items: [], page: 1, totalPages: 1, total: null }),
        });
      }
    }
  }

  /** Brings the first page up to date behind the rows on screen; a failure changes nothing. */
  async function refreshSilently(): Promise<void> {
    if (!criteria) return;
    const ticket = background.begin();
    const generation = listSnapshotGeneration();
    const answer = await fetchPage(serviceQuery(criteria, 1)).catch(() => null);
    if (!answer || background.isStale(ticket)) return;
    setState(({ items, page }) =>
      page > 1
        ? { items: mergeFreshHead(items, answer.data), loadError: null }
        : {
            items: answer.data,
            totalPages: answer.pages,
            total: answer.total,
            loadError: null,
            generation,
          },
    );
  }

  return {
    store,

    /** Shows what fits the criteria; rows that came back from memory stay, and are refreshed. */
    show(next: BrowseCriteria): void {
      const isRestored = criteria === null && restored !== null;
      criteria = next;
      if (isRestored) void refreshSilently();
      else void load('initial', 1);
    },

    reload: () => void load('initial', 1),
    refresh: () => void load('refresh', 1),
    refreshSilently: () => void refreshSilently(),

    more(): void {
      const { loading, refreshing, appending, page, totalPages } = getState();
      if (loading || refreshing || appending || page >= totalPages) return;
      void load('append', page + 1);
    },

    drop(isGone: (service: ServiceCard) => boolean): void {
      setState(({ items }) => ({ items: items.filter((service) => !isGone(service)) }));
    },

    close(): void {
      foreground.begin();
      background.begin();
      clearTimeout(retryTimer);
    },
  };
}

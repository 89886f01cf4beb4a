import { createStore } from 'zustand';
import { getApiError } from '@/core/api/errors';
import type { FreelancerQuery, usersApi } from '@/core/api/usersApi';
import { listSnapshotGeneration } from '@/core/listSnapshots';
import type { FreelancerProfile } from '@/core/records/account';
import { createRaceGuard } from '@/ui/lists/raceGuard';
import { appendUnique, refreshHead } from '@/ui/lists/rowMerging';

const PAGE_SIZE = 20;

export type SellerCriteria = { query: string; sort: 'rating' | 'newest'; onlineOnly: boolean };
/** "initial" replaces the list by a skeleton, "refresh" keeps it on screen. */
type LoadMode = 'initial' | 'refresh' | 'more';

type ListState = {
  rows: FreelancerProfile[];
  /** The last page loaded. */
  page: number;
  totalPages: number;
  loading: boolean;
  refreshing: boolean;
  loadingMore: boolean;
  error: string | null;
  /** The session that the rows were loaded in. */
  generation: number;
};

type RestoredRows = Pick<ListState, 'rows' | 'page' | 'totalPages'>;

const IDLE = { loading: false, refreshing: false, loadingMore: false };

/**
 * The rows of the seller list. Only the newest load that the user sees may change them; a silent
 * refresh gives way to any other load.
 */
export function createSellerList(
  fetchPage: typeof usersApi.searchFreelancers,
  restored: RestoredRows | null = null,
) {
  const store = createStore<ListState>()(() => ({
    rows: restored?.rows ?? [],
    page: restored?.page ?? 1,
    totalPages: restored?.totalPages ?? 1,
    ...IDLE,
    loading: !restored,
    error: null,
    generation: listSnapshotGeneration(),
  }));
  const { getState, setState } = store;
  const foreground = createRaceGuard();
  const background = createRaceGuard();
  let criteria: SellerCriteria | null = null;
  let failedMode: LoadMode = 'initial';

  const ask = (page: number) => fetchPage(sellerQuery(criteria, page));

  async function load(mode: LoadMode): Promise<void> {
    background.begin();
    const ticket = foreground.begin();
    const generation = listSnapshotGeneration();
    setState({
      ...IDLE,
      loading: mode === 'initial',
      refreshing: mode === 'refresh',
      loadingMore: mode === 'more',
      error: null,
    });
    try {
      const answer = await ask(mode === 'more' ? getState().page + 1 : 1);
      if (foreground.isStale(ticket)) return;
      setState((held) => ({
        ...IDLE,
        rows: mode === 'more' ? appendUnique(held.rows, answer.users) : answer.users,
        generation: mode === 'more' ? held.generation : generation,
        page: answer.page,
        totalPages: answer.total_pages,
      }));
    } catch (failure) {
      if (foreground.isStale(ticket)) return;
      failedMode = mode;
      setState({ ...IDLE, error: getApiError(failure), ...(mode === 'initial' && { rows: [] }) });
    }
  }

  /** Brings the first page up to date behind the rows on screen; a failure changes nothing. */
  async function refreshSilently(): Promise<void> {
    const ticket = background.begin();
    const generation = listSnapshotGeneration();
    const answer = await ask(1).catch(() => null);
    if (!answer || background.isStale(ticket)) return;
    setState(({ rows, page }) => ({
      rows: refreshHead(rows, answer.users, page),
      ...(page <= 1 && { totalPages: answer.total_pages, generation }),
      error: null,
    }));
  }

  return {
    store,

    /** Shows who fits the criteria; rows that came back from memory stay, and are refreshed. */
    show(next: SellerCriteria): void {
      const isRestored = criteria === null && restored !== null;
      criteria = next;
      if (isRestored) void refreshSilently();
      else void load('initial');
    },

    reload: () => void load('initial'),
    refresh: () => void load('refresh'),
    refreshSilently: () => void refreshSilently(),

    more(): void {
      const { loading, refreshing, loadingMore, error, page, totalPages } = getState();
      if (loading || refreshing || loadingMore || error !== null || page >= totalPages) return;
      void load('more');
    },

    /** Repeats the load whose failure is shown. */
    retry(): void {
      if (getState().error !== null) void load(failedMode);
    },

    drop(sellerId: string): void {
      setState(({ rows }) => ({ rows: rows.filter((seller) => seller.id !== sellerId) }));
    },

    close(): void {
      foreground.begin();
      background.begin();
    },
  };
}

function sellerQuery(criteria: SellerCriteria | null, page: number): FreelancerQuery {
  const q = criteria?.query.trim();
  return {
    ...(q && { q }),
    sort_by: criteria?.sort ?? 'rating',
    ...(criteria?.onlineOnly && { online_only: true }),
    page,
    page_size: PAGE_SIZE,
  };
}

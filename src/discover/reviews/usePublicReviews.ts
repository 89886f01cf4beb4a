import { useEffect, useState } from 'react';
import { type ReviewRole, reviewsApi } from '@/core/api/reviewsApi';
import type { Review } from '@/core/records/people';
import { useReconnectRefetch } from '@/core/useReconnectRefetch';
import { useRaceGuard } from '@/ui/lists/raceGuard';
import { appendUnique } from '@/ui/lists/rowMerging';

export const PUBLIC_REVIEWS_PAGE_SIZE = 5;

export type ReviewsSource =
  { kind: 'service'; serviceId: string } | { kind: 'user'; userId: string; role?: ReviewRole };
export type RoleCounts = Record<ReviewRole, number>;

type Loaded = {
  key: string;
  rows: Review[];
  total: number;
  /** The last page that came; 0 before the first. */
  page: number;
  totalPages: number;
  loading: boolean;
  failed: boolean;
};

/** The role that a person's reviews open on. */
export function firstRole(counts: RoleCounts | undefined): ReviewRole {
  return counts && counts.seller === 0 && counts.buyer > 0 ? 'buyer' : 'seller';
}

const sourceKey = (source: ReviewsSource) =>
  source.kind === 'user' ? `u:${source.userId}:${source.role ?? ''}` : `s:${source.serviceId}`;

const requestPage = (source: ReviewsSource, page: number) => {
  const query = { page, page_size: PUBLIC_REVIEWS_PAGE_SIZE };
  return source.kind === 'user'
    ? reviewsApi.getUserReviews(
        source.userId,
        source.role ? { ...query, role: source.role } : query,
      )
    : reviewsApi.getServiceReviews(source.serviceId, query);
};

/** The published reviews of one source, page by page. */
export function usePublicReviews(source: ReviewsSource, knownTotal: number | undefined) {
  const key = sourceKey(source);
  const guard = useRaceGuard();
  const nothingYet = (): Loaded => ({
    key,
    rows: [],
    total: knownTotal ?? 0,
    page: 0,
    totalPages: 0,
    loading: true,
    failed: false,
  });
  const [held, setHeld] = useState(nothingYet);
  let shown = held;
  if (held.key !== key) {
    shown = nothingYet();
    setHeld(shown);
  }

  const load = async (page: number) => {
    const ticket = guard.begin();
    try {
      const answer = await requestPage(source, page);
      if (guard.isStale(ticket)) return;
      setHeld(({ rows }) => ({
        key,
        rows: page === 1 ? answer.reviews : appendUnique(rows, answer.reviews),
        total: answer.total,
        page,
        totalPages: answer.total_pages,
        loading: false,
        failed: false,
      }));
    } catch {
      if (guard.isCurrent(ticket)) {
        setHeld((latest) => ({ ...latest, loading: false, failed: true }));
      }
    }
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: the key stands for the whole source
  useEffect(() => {
    void load(1);
    // An answer for a source that is no longer shown has nobody to go to.
    return () => void guard.begin();
  }, [key]);

  const { rows, total, page, totalPages, loading, failed } = shown;
  const loadNext = () => {
    if (loading) return;
    setHeld((latest) => ({ ...latest, loading: true, failed: false }));
    void load(page + 1);
  };
  useReconnectRefetch(() => failed && loadNext());

  return {
    rows,
    total,
    loading,
    failed,
    hasMore: page > 0 && page < totalPages,
    /** Known to be none, so that nobody has to wait for the first answer. */
    knownEmpty: knownTotal === 0 && page === 0 && rows.length === 0,
    /** The next page, or the one that failed. */
    loadNext,
  };
}

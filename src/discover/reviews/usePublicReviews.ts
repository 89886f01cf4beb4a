import { type ReviewRole, reviewsApi } from '@/core/api/reviewsApi';
import { useServerRead } from '@/core/reads/serverRead';
import { numberedPages } from '@/ui/lists/numberedPages';

export const PUBLIC_REVIEWS_PAGE_SIZE = 5;

export type ReviewsSource =
  { kind: 'service'; serviceId: string } | { kind: 'user'; userId: string; role?: ReviewRole };
export type RoleCounts = Record<ReviewRole, number>;

/** The role that a person's reviews open on. */
export function firstRole(counts: RoleCounts | undefined): ReviewRole {
  return counts && counts.seller === 0 && counts.buyer > 0 ? 'buyer' : 'seller';
}

const sourceKey = (source: ReviewsSource) =>
  source.kind === 'user' ? `u:${source.userId}:${source.role ?? ''}` : `s:${source.serviceId}`;

async function fetchPage(source: ReviewsSource, asked: number) {
  const query = { page: asked, page_size: PUBLIC_REVIEWS_PAGE_SIZE };
  const { reviews, total, total_pages } = await (source.kind === 'user'
    ? reviewsApi.getUserReviews(source.userId, { ...query, role: source.role })
    : reviewsApi.getServiceReviews(source.serviceId, query));
  return { rows: reviews, page: asked, totalPages: total_pages, total };
}

/** The published reviews of one source, page by page. */
export function usePublicReviews(source: ReviewsSource, knownTotal: number | undefined) {
  const { value, loading, loadingMore, error, moreFailed, ...read } = useServerRead(
    `reviews:${sourceKey(source)}`,
    numberedPages((page) => fetchPage(source, page)),
  );
  return {
    rows: value?.rows ?? [],
    total: value?.total ?? knownTotal ?? 0,
    loading: loading || loadingMore,
    failed: value ? moreFailed : error !== null,
    hasMore: value !== undefined && value.page < value.totalPages,
    /** Known to be none, so that nobody has to wait for the first answer. */
    knownEmpty: knownTotal === 0 && !value,
    /** The next page, or the one that failed. */
    loadNext: value ? read.retryMore : read.reload,
  };
}

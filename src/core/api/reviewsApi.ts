import type { Review } from '../records/people';
import { api, bodyOf, recordOf } from './client';
import { path } from './path';
import { withListsOf } from './tidyAnswer';

/** Longest public reply, in characters. */
export const MAX_RESPONSE_LENGTH = 700;
/** How long after it was written a reply may still be changed. */
export const RESPONSE_EDIT_WINDOW_HOURS = 48;
const HOUR_MS = 3_600_000;

export type ReviewDraft = {
  rating: number;
  comment?: string | null;
  communicationRating?: number | null;
  qualityRating?: number | null;
  professionalismRating?: number | null;
  timelinessRating?: number | null;
  privateFeedback?: string | null;
};

export type ReviewPage = { reviews: Review[]; page?: number; total_pages: number; total: number };
export type ReviewRole = 'seller' | 'buyer';

export type ReviewStats = {
  average_rating: number;
  total_reviews: number;
  rating_distribution: Record<'1' | '2' | '3' | '4' | '5', number>;
};

const body = (review: ReviewDraft) => ({
  rating: review.rating,
  comment: review.comment ?? null,
  communication_rating: review.communicationRating ?? null,
  quality_rating: review.qualityRating ?? null,
  professionalism_rating: review.professionalismRating ?? null,
  timeliness_rating: review.timelinessRating ?? null,
  private_feedback: review.privateFeedback ?? null,
});

export const reviewsApi = {
  submitOrderReview: (orderId: string, review: ReviewDraft) =>
    recordOf(api.post<Review>(path`/reviews/order/${orderId}`, body(review))),
  submitContractReview: (contractId: string, review: ReviewDraft) =>
    recordOf(api.post<Review>(path`/reviews/contract/${contractId}`, body(review))),
  getContractReviews: (contractId: string) =>
    bodyOf(api.get<Review[]>(path`/reviews/contract/${contractId}`)),
  getUserReviews: (
    userId: string,
    query: { page?: number; page_size?: number; role?: ReviewRole } = {},
  ) =>
    withListsOf(
      bodyOf(api.get<ReviewPage>(path`/reviews/user/${userId}`, { params: query })),
      'reviews',
    ),
  getServiceReviews: (serviceId: string, query: { page?: number; page_size?: number } = {}) =>
    withListsOf(
      bodyOf(api.get<ReviewPage>(path`/reviews/service/${serviceId}`, { params: query })),
      'reviews',
    ),
  getUserStats: (userId: string, role?: ReviewRole) =>
    bodyOf(
      api.get<ReviewStats>(path`/reviews/user/${userId}/stats`, {
        params: role ? { role } : undefined,
      }),
    ),
  submitResponse: (reviewId: string, response: string) =>
    recordOf(api.post<Review>(path`/reviews/${reviewId}/response`, { response })),
};

/** Whether the public reply can no longer be changed. */
export function isResponseLocked(
  review: Pick<Review, 'reviewee_response' | 'responded_at'>,
  now: number,
): boolean {
  if (!review.reviewee_response || !review.responded_at) return false;
  const age = now - Date.parse(review.responded_at);
  return age > RESPONSE_EDIT_WINDOW_HOURS * HOUR_MS;
}

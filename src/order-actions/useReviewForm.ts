import { type ReviewDraft, reviewsApi } from '@/core/api/reviewsApi';
import { sendAndLook, unlessRefused } from '@/core/reads/sendOnce';
import type { Review } from '@/core/records/people';
import { useAuthStore } from '@/core/session/authStore';
import { formatCount, t } from '@/core/words';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { useAction } from '@/ui/useAction';
import { actOnOrder } from './orderRead';

/** Characters, of the comment and of the private note. */
export const REVIEW_TEXT_MAX = 2000;

/** `visible_at`: from when on everybody reads it; missing when only the fact is known. */
export type SentReview = Pick<Review, 'rating' | 'visible_at'>;
export type SendReview = (review: ReviewDraft) => Promise<SentReview>;

const EMPTY = {
  rating: 0,
  comment: '',
  communication: 0,
  quality: 0,
  professionalism: 0,
  timeliness: 0,
  privateNote: '',
  privateOpen: false,
};
type ReviewForm = typeof EMPTY;
export type ReviewDetail = 'communication' | 'quality' | 'professionalism' | 'timeliness';

/** What the server gets: what was left out is null, never 0 or empty. */
function reviewToSend(form: ReviewForm): ReviewDraft {
  return {
    rating: form.rating,
    comment: form.comment.trim() || null,
    communicationRating: form.communication || null,
    qualityRating: form.quality || null,
    professionalismRating: form.professionalism || null,
    timelinessRating: form.timeliness || null,
    privateFeedback: form.privateNote.trim() || null,
  };
}

function reviewProblem({ rating, comment }: ReviewForm): string | null {
  if (rating < 1) {
    return t('يرجى اختيار تقييم من ١ إلى ٥ نجوم.', 'Please select a rating from 1 to 5 stars.');
  }
  if (comment.length <= REVIEW_TEXT_MAX) return null;
  return t(
    `التعليق طويل جدّاً (الحدّ الأقصى ${formatCount(REVIEW_TEXT_MAX)} حرف)`,
    `Comment too long (max ${REVIEW_TEXT_MAX} characters)`,
  );
}

/** `about`: the id of the order or the contract, for which it is kept until it is sent. */
export function useReviewForm(
  about: string,
  sendReview: SendReview,
  onSent: (review: SentReview) => void,
) {
  const { form, change, discard } = useKeptForm(`review:${about}`, EMPTY);
  const { busy, error, setError, run } = useAction();

  const send = async () => {
    const problem = reviewProblem(form);
    if (problem) return setError(problem);
    let sent: SentReview = { rating: form.rating };
    const done = await run(async () => {
      sent = await sendReview(reviewToSend(form));
    });
    if (!done) return;
    discard();
    onSent(sent);
  };
  return { form, change, busy, error, clearError: () => setError(null), send };
}

export const orderReview =
  (orderId: string): SendReview =>
  async (draft) => {
    const review = await actOnOrder(orderId, () => reviewsApi.submitOrderReview(orderId, draft), {
      isDone: unlessRefused((fresh) => fresh.has_reviewed),
      show: (held, answer) => ({
        ...held,
        has_reviewed: true,
        my_review_rating: answer?.rating ?? draft.rating,
        my_review_visible_at: answer?.visible_at ?? held.my_review_visible_at,
      }),
    });
    return review ?? { rating: draft.rating };
  };

export function useContractReview(contractId: string): SendReview {
  const userId = useAuthStore((state) => state.user?.id);
  const isMine = ({ reviewer }: Review) => reviewer?.id === userId;
  return async (draft) => {
    const sent = await sendAndLook(
      `contract-reviews/${contractId}`,
      () => reviewsApi.submitContractReview(contractId, draft),
      () => reviewsApi.getContractReviews(contractId),
      unlessRefused((reviews) => reviews.some(isMine)),
    );
    return Array.isArray(sent) ? sent.find(isMine)! : sent;
  };
}

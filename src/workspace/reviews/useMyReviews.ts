import { useState } from 'react';
import { type ReviewStats, reviewsApi } from '@/core/api/reviewsApi';
import { sendAndLook } from '@/core/reads/sendOnce';
import { useServerRead } from '@/core/reads/serverRead';
import type { Review } from '@/core/records/people';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { type NumberedPage, numberedPages } from '@/ui/lists/numberedPages';
import { doAndTell } from '@/ui/tellDone';
import { useSingleRuns } from '@/ui/useSingleRun';
import { noteEditorOpens } from '../openingEditor';

export const REVIEWS_PAGE_SIZE = 10;

type MyReviews = NumberedPage<Review> & { stats: ReviewStats | null };

/** The reviews that the person has received; the figures above them come with the first page. */
function readingOf(userId: string) {
  return numberedPages<Review, MyReviews>(async (page) => {
    const [answer, stats] = await Promise.all([
      reviewsApi.getUserReviews(userId, { page, page_size: REVIEWS_PAGE_SIZE }),
      page === 1 ? reviewsApi.getUserStats(userId) : null,
    ]);
    const { reviews: rows, total_pages: totalPages, total } = answer;
    return { rows, page, totalPages, total, stats };
  });
}

/** The review itself after a reply that nobody answered, from the page on which it stands. */
async function replyWithProof(userId: string, id: string, response: string, place: number) {
  const page = Math.floor(place / REVIEWS_PAGE_SIZE) + 1;
  const isReplied = (one: Review) => one.id === id && one.reviewee_response === response;
  const sent = await sendAndLook(
    `review-reply/${id}`,
    () => reviewsApi.submitResponse(id, response),
    () => reviewsApi.getUserReviews(userId, { page, page_size: REVIEWS_PAGE_SIZE }),
    ({ reviews }) => reviews.some(isReplied),
  );
  return 'reviews' in sent ? sent.reviews.find(isReplied)! : sent;
}

export function useMyReviews() {
  const userId = useAuthStore((state) => state.user?.id ?? '');
  const pages = readingOf(userId);
  const { value, ...read } = useServerRead<MyReviews>(`my-reviews:${userId}`, {
    ...pages,
    ask: async (held, mode) => {
      const next = await pages.ask(held, mode);
      return { ...next, stats: next.stats ?? held?.stats ?? null };
    },
  });
  const rows = value?.rows ?? [];

  // Not beyond the visit: far down, it would keep the others closed. What is typed stays with its review.
  const [opened, setOpened] = useState<string | null>(null);
  // One that is no longer there can't be answered, and must not keep the others closed either.
  const replyingTo = rows.some(({ id }) => id === opened) ? opened : null;
  const [posting, run] = useSingleRuns();

  const post = (id: string, response: string, onPosted: () => void) =>
    run(id, async () => {
      const place = rows.findIndex((one) => one.id === id);
      await doAndTell(t('تعذّر نشر الرد', "Couldn't post your reply"), async () => {
        await read.write(() => replyWithProof(userId, id, response, place), {
          show: (held, now) => ({
            ...held,
            rows: held.rows.map((one) => (now && one.id === now.id ? now : one)),
          }),
        });
        onPosted();
        setOpened(null);
      });
    });

  return {
    ...read,
    rows,
    stats: value?.stats ?? null,
    replyingTo,
    posting,
    openReply(id: string) {
      noteEditorOpens();
      setOpened(id);
    },
    closeReply: () => setOpened(null),
    post,
  };
}

import { type ReviewTime, servicesApi } from '@/core/api/servicesApi';
import { recallLastKnown } from '@/core/live/lastKnown';
import { useServerRead } from '@/core/reads/serverRead';
import { AR_UNITS, arabicCount, t } from '@/core/words';

const REVIEW_TIME_READ = 'listing.review-time';

/** Asks for the figures while a listing is written, so that they are there when it is sent. */
export function useReviewTime(): void {
  useServerRead<ReviewTime>(REVIEW_TIME_READ, { ask: () => servicesApi.getReviewTime() });
}

/** How long reviews usually take, as far as that is known. */
export const reviewTimeSentence = () =>
  sentenceOf(recallLastKnown<ReviewTime>(REVIEW_TIME_READ)?.median_hours);

/** Without a usable figure only that word will come. */
export function sentenceOf(medianHours: number | null | undefined): string {
  if (!medianHours || !Number.isFinite(medianHours) || medianHours < 0) {
    return t('سيصلك إشعار فور صدور القرار.', "You'll get a notification when there's a decision.");
  }
  const hours = Math.max(1, Math.round(medianHours));
  return t(
    `تستغرق المراجعة عادةً ${arabicCount(hours, AR_UNITS.hour)}، وسيصلك إشعار فور صدور القرار.`,
    `Review usually takes ${hours} ${hours === 1 ? 'hour' : 'hours'}. You'll get a notification when there's a decision.`,
  );
}

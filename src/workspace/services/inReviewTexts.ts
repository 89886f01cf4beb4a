import type { ReviewTime } from '@/core/api/servicesApi';
import { AR_UNITS, arabicCount, isAr } from '@/core/words';

export function inReviewTitle(count: number, ar: boolean = isAr): string {
  return ar ? `${arabicCount(count, AR_UNITS.service)} قيد المراجعة` : `${count} in review`;
}

/** Both figures, or the answer says nothing. */
export function isReviewTime(time: ReviewTime | null | undefined): boolean {
  return Boolean(time?.median_hours && time.p90_hours);
}

const englishHours = (hours: number) => `${hours} ${hours === 1 ? 'hour' : 'hours'}`;

export function inReviewText(time: ReviewTime | null | undefined, ar: boolean = isAr): string {
  const [median, p90] = [time?.median_hours ?? 0, time?.p90_hours ?? 0];
  if (!median || !p90) {
    return ar
      ? 'نراجع كل خدمة يدوياً قبل نشرها، وسيصلك إشعار فور صدور القرار.'
      : "We review every service by hand before publishing it. You'll get a notification as soon as there's a decision.";
  }
  return ar
    ? `خلال آخر ٣٠ يوماً استغرق نصف المراجعات ${arabicCount(median, AR_UNITS.hour)} أو أقل، و٩ من كل ١٠ خلال ${arabicCount(p90, AR_UNITS.hour)}. سيصلك إشعار فور صدور القرار.`
    : `Over the last 30 days, half of reviews took ${englishHours(median)} or less, and 9 in 10 were done within ${englishHours(p90)}. You'll get a notification as soon as there's a decision.`;
}

import { dateFormat } from '@/core/dates';
import type { Review } from '@/core/records/people';
import { t } from '@/core/words';

const MOST_STARS = 5;

export function reviewerName({ reviewer }: Pick<Review, 'reviewer'>): string {
  const { first_name, last_name, username } = reviewer ?? {};
  return `${first_name ?? ''} ${last_name ?? ''}`.trim() || username || '';
}

/** "5 March 2026"; empty for what is no time. */
export const formatDate = dateFormat({ day: 'numeric', month: 'long', year: 'numeric' }, 'en-GB');

export function dateLine({ created_at, edited_at }: Pick<Review, 'created_at' | 'edited_at'>) {
  return formatDate(created_at) + (edited_at ? t(' · (عُدّل)', ' · (edited)') : '');
}

export type StarShare = { star: number; count: number; percent: number };

/** How many gave five stars, four and so on. */
export function starShares(
  distribution: Partial<Record<string, number>> | null | undefined,
  total: number,
): StarShare[] {
  return Array.from({ length: MOST_STARS }, (_, place) => {
    const star = MOST_STARS - place;
    const count = distribution?.[star] ?? 0;
    return { star, count, percent: total > 0 ? Math.min(100, (count / total) * 100) : 0 };
  });
}

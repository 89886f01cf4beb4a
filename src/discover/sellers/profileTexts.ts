import type { FreelancerProfile } from '@/core/records/account';
import {
  AR_UNITS,
  arabicCount,
  type CountedNoun,
  counted,
  formatCount,
  formatPercent,
  formatRating,
  t,
} from '@/core/words';

/** With fewer orders a share says nothing. */
const MIN_ORDERS_FOR_COMPLETION = 5;

/** One figure that speaks for a person. */
export type TrustFigure = { label: string; value: string; starred?: boolean; detail?: string };

export function trustFigures(profile: FreelancerProfile): TrustFigure[] {
  const asBuyer = profile.buyer_total_reviews ?? 0;
  const orders = profile.total_completed_orders;
  const isRated = profile.avg_rating > 0;
  const figures: TrustFigure[] = [
    {
      label: asBuyer > 0 ? t('كبائع', 'As seller') : t('التقييم', 'Rating'),
      value: isRated ? formatRating(profile.avg_rating) : t('جديد', 'New'),
      starred: isRated,
      detail: profile.total_reviews > 0 ? reviewCount(profile.total_reviews) : undefined,
    },
  ];
  if (asBuyer > 0) {
    figures.push({
      label: t('كمشترٍ', 'As buyer'),
      value: formatRating(profile.buyer_avg_rating ?? 0),
      starred: true,
      detail: reviewCount(asBuyer),
    });
  }
  figures.push({ label: t('الطلبات', 'Orders'), value: formatCount(orders) });
  if (orders >= MIN_ORDERS_FOR_COMPLETION) {
    figures.push({
      label: t('الإنجاز', 'Completion'),
      value: formatPercent(Math.round(profile.completion_rate * 100)),
    });
  }
  if (profile.avg_response_time_hours != null) {
    figures.push({
      label: t('الردّ', 'Response'),
      value: formatResponseTime(profile.avg_response_time_hours),
    });
  }
  return figures;
}

const reviewCount = (count: number) => `(${counted(count, AR_UNITS.review, 'review')})`;

export function formatResponseTime(hours: number): string {
  if (hours < 1) return duration(Math.max(1, Math.round(hours * 60)), AR_UNITS.minute, 'm');
  if (hours < 24) return duration(Math.round(hours), AR_UNITS.hour, 'h');
  return duration(Math.round(hours / 24), AR_UNITS.day, 'd');
}

const duration = (count: number, noun: CountedNoun, englishUnit: string) =>
  t(arabicCount(count, noun), `${count}${englishUnit}`);

const EXPERIENCE = new Map([
  ['entry', t('مبتدئ', 'Entry-level')],
  ['intermediate', t('متوسط', 'Intermediate')],
  ['expert', t('خبير', 'Expert')],
]);

export function formatExperience(level: string): string {
  return EXPERIENCE.get(level) ?? level;
}

/** Anything that only sellers have makes a person a seller, whatever the account says. */
const sells = (profile: FreelancerProfile): boolean =>
  profile.is_seller ||
  profile.primary_role === 'freelancer' ||
  profile.skills.length > 0 ||
  Boolean(profile.title) ||
  profile.total_completed_orders > 0;

export const onlyBuys = (profile: FreelancerProfile): boolean =>
  profile.primary_role === 'client' && !sells(profile);

export function roleLabel(profile: FreelancerProfile): string | null {
  if (sells(profile)) return t('بائع', 'Seller');
  return onlyBuys(profile) ? t('مشترٍ', 'Buyer') : null;
}

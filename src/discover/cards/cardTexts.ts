import type { FreelancerProfile } from '@/core/records/account';
import type { CardSeller, ServiceCard } from '@/core/records/services';
import {
  AR_UNITS,
  arabicCount,
  counted,
  formatRating,
  isAr,
  META_SEP,
  numberFormat,
  spokenList,
  spokenRating,
  t,
} from '@/core/words';
import { formatIqd } from '@/ui/money';

const DAY_MS = 86_400_000;
const ABOUT_AN_HOUR = 1.5;
const QUICK_REPLY_HOURS = 24;

export type SellerSignal = { text: string; tone: 'positive' | 'neutral' };

type SellerActivity = {
  replyHours: number | null | undefined;
  portfolioCount: number | null | undefined;
  /** ISO date-time */
  lastActiveAt: string | null | undefined;
  ar: boolean;
  now: number;
};

/** The one thing that speaks for a seller without reviews. */
export function sellerSignal({
  replyHours,
  portfolioCount,
  lastActiveAt,
  ar,
  now,
}: SellerActivity): SellerSignal | null {
  const hours = Number(replyHours ?? 0);
  if (hours > 0 && hours <= QUICK_REPLY_HOURS) {
    return { text: replyText(hours, ar), tone: 'positive' };
  }
  const activeAt = Date.parse(lastActiveAt ?? '');
  const age = Number.isNaN(activeAt) ? Number.POSITIVE_INFINITY : now - activeAt;
  if (age < DAY_MS) return { text: ar ? 'نشط اليوم' : 'Active today', tone: 'positive' };
  const samples = portfolioCount ?? 0;
  if (samples > 0) return { text: workSamplesLabel(samples, ar), tone: 'neutral' };
  if (age < 7 * DAY_MS) {
    return { text: ar ? 'نشط هذا الأسبوع' : 'Active this week', tone: 'positive' };
  }
  return null;
}

function replyText(hours: number, ar: boolean): string {
  if (hours <= ABOUT_AN_HOUR) {
    return ar ? 'يردّ خلال ساعة تقريباً' : 'Replies in about an hour';
  }
  const whole = Math.round(hours);
  return ar
    ? `يردّ خلال ${arabicCount(whole, AR_UNITS.hour)} تقريباً`
    : `Replies in about ${whole} hours`;
}

export function workSamplesLabel(count: number, ar: boolean): string {
  if (ar) return count === 1 ? 'نموذج عمل واحد' : arabicCount(count, AR_UNITS.workSample);
  return `${numberFormat(false).format(count)} work ${count === 1 ? 'sample' : 'samples'}`;
}

function servicesLabel(count: number, ar: boolean): string {
  if (ar) return count === 1 ? 'خدمة واحدة' : arabicCount(count, AR_UNITS.service);
  return `${numberFormat(false).format(count)} ${count === 1 ? 'service' : 'services'}`;
}

type SellerOffer = Pick<
  FreelancerProfile,
  'services_count' | 'portfolio_count' | 'min_service_price'
>;

/** What a seller has to show, in one line. */
export function offerLine(seller: SellerOffer, ar: boolean): string | null {
  const services = seller.services_count ?? 0;
  const samples = seller.portfolio_count ?? 0;
  const parts: string[] = [];
  if (services > 0) {
    parts.push(servicesLabel(services, ar));
    if (seller.min_service_price != null) {
      const price = formatIqd(seller.min_service_price, ar);
      parts.push(ar ? `يبدأ من ${price}` : `from ${price}`);
    }
  }
  if (samples > 0) parts.push(workSamplesLabel(samples, ar));
  return parts.length > 0 ? parts.join(META_SEP) : null;
}

/** Empty for a card without a seller. */
type Named = Pick<CardSeller, 'first_name' | 'last_name' | 'username'>;

export function cardSellerName(seller: Named | null | undefined): string {
  if (!seller) return '';
  return `${seller.first_name ?? ''} ${seller.last_name ?? ''}`.trim() || (seller.username ?? '');
}

/** A rating speaks only together with the reviews that it comes from. */
export function hasRating(service: Pick<ServiceCard, 'avg_rating' | 'reviews_count'>): boolean {
  return service.avg_rating > 0 && service.reviews_count > 0;
}

/** What speaks for the seller of a service that has no rating yet. */
export function signalOf({ freelancer: seller }: ServiceCard, now: number) {
  return sellerSignal({
    replyHours: seller?.avg_response_time_hours,
    portfolioCount: seller?.portfolio_count,
    lastActiveAt: seller?.last_active_at,
    ar: isAr,
    now,
  });
}

/** What a service card shows beside its spoken name: said after it, as a hint. */
export function serviceCardHint(service: ServiceCard, now: number): string {
  const signal = signalOf(service, now);
  return spokenList([
    service.is_promoted && t('مميّز', 'Featured'),
    cardSellerName(service.freelancer),
    hasRating(service)
      ? counted(service.reviews_count, AR_UNITS.review, 'review')
      : (signal?.text ?? t('جديد', 'New')),
  ]);
}

/** A whole service card as a screen reader says it. */
export function spokenServiceCard(service: ServiceCard, sellerOnline: boolean): string {
  const parts = [service.title];
  if (service.min_price != null) {
    const price = formatIqd(service.min_price, isAr);
    parts.push(t(`من ${price}`, `from ${price}`));
  }
  if (hasRating(service)) {
    parts.push(spokenRating(formatRating(service.avg_rating)));
  }
  if (sellerOnline) parts.push(t('متصل الآن', 'Online now'));
  return parts.join(', ');
}

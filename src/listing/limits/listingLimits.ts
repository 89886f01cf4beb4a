import { dateFormat } from '@/core/dates';
import type { LimitMeter, ListingLimits } from '@/core/records/account';
import { isAr, numberFormat } from '@/core/words';

/** How many listings and projects a person may have and send; the server decides, the app only tells. */
export type LimitKind = 'services' | 'projects';

export type LimitRow = { label: string; value: string; full: boolean };

function metersOf(
  kind: LimitKind,
  { services, projects }: ListingLimits,
): [meter: LimitMeter, ar: string, en: string][] {
  return kind === 'services'
    ? [
        [services.total, 'الخدمات', 'Listings'],
        [services.review_queue, 'بانتظار المراجعة', 'Waiting for review'],
        [services.daily, 'أُرسلت اليوم', 'Sent today'],
      ]
    : [
        [projects.open, 'المشاريع المفتوحة', 'Open projects'],
        [projects.daily, 'نُشرت اليوم', 'Posted today'],
      ];
}

export function isListingLimits(value: unknown): value is ListingLimits {
  const limits = value as ListingLimits | null | undefined;
  if (!limits?.services || !limits.projects) return false;
  const meters = [...metersOf('services', limits), ...metersOf('projects', limits)];
  return meters.every(([meter]) => typeof meter?.used === 'number');
}

export const isFull = ({ used, limit }: LimitMeter): boolean =>
  typeof limit === 'number' && used >= limit;

/** What is used of each limit that there is. */
export function limitRows(kind: LimitKind, limits: ListingLimits, ar: boolean = isAr): LimitRow[] {
  const { format } = numberFormat(ar);
  return metersOf(kind, limits).flatMap(([meter, arabic, english]) => {
    if (typeof meter.limit !== 'number') return [];
    const [used, limit] = [format(meter.used), format(meter.limit)];
    return {
      label: ar ? arabic : english,
      value: ar ? `${used} من ${limit}` : `${used} of ${limit}`,
      full: isFull(meter),
    };
  });
}

/** "Sat, 14:05", by the phone's own clock. */
const whenFree = ({ frees_at }: LimitMeter, ar: boolean): string | null =>
  weekdayAndTime(frees_at, ar) || null;
const weekdayAndTime = dateFormat(
  { weekday: 'short', hour: 'numeric', minute: '2-digit' },
  'en-GB',
);

/** What the first full limit means for its owner, and what makes room again. */
export function fullLimitNotice(
  kind: LimitKind,
  limits: ListingLimits,
  ar: boolean = isAr,
): string | null {
  return kind === 'services'
    ? fullServicesNotice(limits.services, ar)
    : fullProjectsNotice(limits.projects, ar);
}

function fullServicesNotice(
  { total, review_queue, daily }: ListingLimits['services'],
  ar: boolean,
): string | null {
  const { format } = numberFormat(ar);
  if (isFull(total)) {
    const limit = format(total.limit ?? 0);
    return ar
      ? `استخدمت كل خدماتك المسموحة لمستواك (${limit}). الخدمات الموقوفة تُحتسب أيضاً. احذف خدمة لم تعد تحتاجها، أو أكمل المزيد من الطلبات لترتفع إلى المستوى التالي. يمكنك دائماً حفظ مسودات.`
      : `You've used all ${limit} listings your seller level allows; paused ones count too. Delete a listing you no longer need, or complete more orders to reach the next level. You can always save drafts.`;
  }
  if (isFull(review_queue)) {
    const used = format(review_queue.used);
    return ar
      ? `عدد خدماتك بانتظار المراجعة ${used}، وهو الحد لمستواك. احفظ الخدمة الجديدة كمسودة وأرسلها بعد صدور قرار في إحداها.`
      : `You have ${used} listings waiting for review, the limit for your level. Save new ones as drafts and send them once one is decided.`;
  }
  if (!isFull(daily)) return null;
  const used = format(daily.used);
  const time = whenFree(daily, ar);
  return ar
    ? `عدد ما أرسلته للمراجعة خلال آخر ٢٤ ساعة ${used}، وهو الحد اليومي.${time ? ` يمكنك إرسال التالية ${time}.` : ''} المسودات تُحفظ.`
    : `You've sent ${used} listings for review in the last 24 hours, the daily limit.${time ? ` You can send the next one ${time}.` : ''} Drafts are saved.`;
}

function fullProjectsNotice(
  { open, daily, hired_before }: ListingLimits['projects'],
  ar: boolean,
): string | null {
  const { format } = numberFormat(ar);
  if (isFull(open)) {
    const used = format(open.used);
    if (ar) {
      const which = hired_before ? 'لحسابك' : 'قبل أول توظيف';
      const more = hired_before ? '' : ' يرتفع الحد بعد أول توظيف.';
      return `عدد مشاريعك المفتوحة ${used}، وهو الحد ${which}. أغلق مشروعاً لم تعد تحتاجه، أو وظّف مستقلاً لأحدها، لتنشر مشروعاً جديداً.${more}`;
    }
    const which = hired_before ? 'for your account' : 'before your first hire';
    const more = hired_before ? '' : ' The limit goes up after your first hire.';
    return `You have ${used} open projects, the limit ${which}. Close one you no longer need, or hire for one, to post another.${more}`;
  }
  if (!isFull(daily)) return null;
  const used = format(daily.used);
  const time = whenFree(daily, ar);
  return ar
    ? `عدد ما نشرته خلال آخر ٢٤ ساعة ${used}، وهو الحد اليومي.${time ? ` يمكنك النشر مجدداً ${time}.` : ''}`
    : `You've posted ${used} projects in the last 24 hours, the daily limit.${time ? ` You can post again ${time}.` : ''}`;
}

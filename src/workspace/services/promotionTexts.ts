import type { ServicePromotion } from '@/core/records/services';
import { numberFormat } from '@/core/words';
import { arDays, baghdadDateTime, enDays } from '@/ui/baghdadTime';

const DAY_SECONDS = 86_400;
const SHOWN_STATES = ['running', 'paused', 'scheduled'];

/** Each service's promotions that are worth telling, the earliest first. */
export function promotionsByService(
  promotions: readonly ServicePromotion[],
): Map<string, ServicePromotion[]> {
  const byService = new Map<string, ServicePromotion[]>();
  for (const one of promotions) {
    if (!SHOWN_STATES.includes(one.state)) continue;
    byService.set(one.service_id, [...(byService.get(one.service_id) ?? []), one]);
  }
  for (const own of byService.values()) {
    own.sort((a, b) => {
      const [startA, startB] = [a.starts_at ?? '', b.starts_at ?? ''];
      return Number(startA > startB) - Number(startB > startA);
    });
  }
  return byService;
}

/** A day that has begun counts whole. */
export function promotionDaysLeft(seconds: number): number {
  return Math.max(1, Math.ceil(seconds / DAY_SECONDS));
}

/** Empty when the server did not say the times that it tells. */
export function promotionStatusLine(promotion: ServicePromotion, ar: boolean): string {
  const { state, remaining_seconds } = promotion;
  const start = baghdadDateTime(promotion.starts_at, ar);
  const end = baghdadDateTime(promotion.ends_at, ar);
  if (state === 'scheduled') {
    if (!start || !end) return '';
    return ar
      ? `تجديد مدفوع يبدأ ${start} وينتهي ${end}`
      : `Paid renewal starts ${start}, ends ${end}`;
  }
  if (typeof remaining_seconds !== 'number') return '';
  const left = promotionDaysLeft(remaining_seconds);
  const days = ar ? arDays(left) : enDays(left);
  if (state === 'paused') {
    return ar
      ? `الترويج متوقف مؤقتاً لأن الخدمة غير منشورة · بقي ${days} تُستكمل عند عودتها`
      : `Promotion paused while the service is not live · ${days} left, they continue when it's back`;
  }
  if (!end) return '';
  return ar ? `مروّجة حتى ${end} · بقي ${days}` : `Featured until ${end} · ${days} left`;
}

export function promotionViewsLine({ views }: ServicePromotion, ar: boolean): string | null {
  if (views === null || views === undefined) return null;
  const count = numberFormat(ar).format(views);
  return ar
    ? `${count} مشاهدة لصفحة الخدمة منذ بدء الترويج`
    : `${count} service page views since the promotion started`;
}

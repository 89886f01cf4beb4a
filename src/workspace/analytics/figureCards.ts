import type { ServiceAnalytics } from '@/core/api/servicesApi';
import { AR_UNITS, arabicCount, formatPercent, isAr } from '@/core/words';
import { feePercentText, formatCount, formatIqd } from '@/ui/money';

export type Figure = { label: string; value: string; hint: string };

/** The totals of a period; no fee is taken off any of them. */
export function figuresOf(figures: ServiceAnalytics, period: number, ar: boolean = isAr): Figure[] {
  const { impressions_total, unique_viewers, conversion_rate, orders_total } = figures;
  const fee = feePercentText(ar);
  // To one decimal.
  const conversion = Math.round(conversion_rate * 1000) / 10;
  return [
    {
      label: ar ? 'مرات ظهور الخدمة' : 'Times your service was shown',
      value: formatCount(impressions_total, ar),
      hint: ar ? arabicCount(period, AR_UNITS.day) : `${period} days`,
    },
    {
      label: ar ? 'الزوار الفريدون' : 'Unique viewers',
      value: formatCount(unique_viewers, ar),
      hint: ar ? 'جلسات مختلفة' : 'distinct sessions',
    },
    {
      label: ar ? 'من زاروا وطلبوا' : 'Visitors who ordered',
      value: formatPercent(conversion, ar),
      hint: ar
        ? arabicCount(orders_total, AR_UNITS.order)
        : `${formatCount(orders_total, false)} ${orders_total === 1 ? 'order' : 'orders'}`,
    },
    {
      label: ar ? `المبيعات قبل العمولة (${fee})` : `Sales before the ${fee} fee`,
      value: formatIqd(figures.revenue_iqd_total, ar),
      hint: ar ? 'كل الطلبات المدفوعة' : 'all paid orders',
    },
  ];
}

import type { ServiceAnalytics } from '@/core/api/servicesApi';
import { dateFormat } from '@/core/dates';

export type AnalyticsDay = ServiceAnalytics['daily'][number];

/** One day as the chart draws it. */
export type ChartBar = {
  date: string;
  /** Of the period's largest day, 0 to 1. */
  impressions: number;
  orders: number;
  rawImpressions: number;
  rawOrders: number;
};

/** In points; widths depend on the screen. */
export const CHART = {
  height: 182,
  baseline: 160,
  tallestBar: 152,
  dotRadius: 3,
  labelY: 176,
  labelSize: 10,
};
const LOWEST_BAR = 2;
const BAR_WIDTH = { least: 2, most: 18, shareOfSlot: 0.6 };
const MAX_LABELS = 5;
/** Half as wide as a date, which would be cut at the chart's edge. */
const HALF_LABEL = 16;

export function buildBars(daily: readonly AnalyticsDay[]): ChartBar[] {
  const mostImpressions = Math.max(0, ...daily.map(({ impressions }) => impressions));
  const mostOrders = Math.max(0, ...daily.map(({ orders }) => orders));
  return daily.map(({ date, impressions, orders }) => ({
    date,
    impressions: mostImpressions > 0 ? impressions / mostImpressions : 0,
    orders: mostOrders > 0 ? orders / mostOrders : 0,
    rawImpressions: impressions,
    rawOrders: orders,
  }));
}

/** Which days carry their date. */
export function labelIndices(length: number, max = MAX_LABELS): number[] {
  const all = Array.from({ length: Math.max(0, length) }, (_, place) => place);
  if (length <= max) return all;
  const step = Math.ceil((length - 1) / (max - 1));
  const last = length - 1;
  return all.filter((place) => place % step === 0 || place === last);
}

/** "2025-03-07" gives "07/03", as people here write it. */
export const shortDay = (date: string): string => dayAndMonth(date) || date;

const dayAndMonth = dateFormat({ day: 'numeric', month: 'numeric', timeZone: 'UTC' }, 'en-GB');

export type DrawnDay = {
  date: string;
  x: number;
  width: number;
  /** 0: nobody saw the service. */
  height: number;
  centre: number;
  /** How high the dot for the day's orders lies; null without orders. */
  dotY: number | null;
  /** Where its date is written, if it is. */
  labelX: number | null;
};

/** Where everything stands in a chart of that width. */
export function layOutDays(bars: readonly ChartBar[], chartWidth: number): DrawnDay[] {
  const slot = chartWidth / bars.length;
  const { least, most, shareOfSlot } = BAR_WIDTH;
  const width = Math.min(most, Math.max(least, slot * shareOfSlot));
  const labelled = new Set(labelIndices(bars.length));
  return bars.map((bar, place) => {
    const x = place * slot + (slot - width) / 2;
    const centre = x + width / 2;
    const height =
      bar.rawImpressions > 0 ? Math.max(LOWEST_BAR, bar.impressions * CHART.tallestBar) : 0;
    return {
      date: bar.date,
      x,
      width,
      height,
      centre,
      dotY: bar.rawOrders > 0 ? CHART.baseline - bar.orders * CHART.tallestBar : null,
      labelX: labelled.has(place)
        ? Math.min(Math.max(centre, HALF_LABEL), chartWidth - HALF_LABEL)
        : null,
    };
  });
}

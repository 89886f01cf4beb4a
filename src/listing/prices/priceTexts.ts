import type { PriceGuide, PriceHint } from '@/core/api/servicesApi';
import { formatCount, t } from '@/core/words';

export type PriceBand = { low: number; high: number };

// ---- What others ask ----

/** Null where the server knows no typical price for that package. */
export function guideBand(guide: PriceGuide | null, tier: string): PriceBand | null {
  const band = guide?.[tier];
  return band && Number.isFinite(band.low) && Number.isFinite(band.high) ? band : null;
}

const amount = (iqd: number) => formatCount(Math.round(iqd));

const range = (low: number, high: number) =>
  low === high ? amount(low) : `${amount(low)}–${amount(high)}`;

const place = (hint: PriceHint) =>
  hint.scope === 'platform' ? t('على نوفيل', 'on Nuvel') : t('في هذا التصنيف', 'in this category');

export function priceGuideLine(band: PriceBand | null): string {
  if (!band) return '';
  const prices = range(band.low, band.high);
  return t(
    `السعر المعتاد في هذا القسم: ${prices} د.ع`,
    `Typical price in this category: ${prices} IQD`,
  );
}

export function priceHintLine(hint: PriceHint | null, kind: 'service' | 'project'): string {
  if (!hint?.available || hint.typical_low == null || hint.typical_high == null) return '';
  const prices = range(hint.typical_low, hint.typical_high);
  return kind === 'service'
    ? t(
        `سعر البداية المعتاد ${place(hint)}: ${prices} د.ع`,
        `Typical starting price ${place(hint)}: ${prices} IQD`,
      )
    : t(
        `الميزانية المعتادة ${place(hint)}: ${prices} د.ع`,
        `Typical budget ${place(hint)}: ${prices} IQD`,
      );
}

/** For somebody who makes an offer on a project. */
export function bidHintLine(hint: PriceHint | null): string {
  if (!hint?.available || hint.typical_price == null) return '';
  const median = amount(hint.typical_price);
  return t(
    `متوسط ميزانيات المشاريع ${place(hint)}: ${median} د.ع`,
    `Median project budget ${place(hint)}: ${median} IQD`,
  );
}

// ---- A price that may be a slip ----

export type PriceStatus = 'unknown' | 'low' | 'ok' | 'high';

/** Null for no amount above 0. Takes ASCII digits. */
export function positiveAmount(price: string | number | null | undefined): number | null {
  const value = typeof price === 'string' ? Number(price.replace(/[^0-9.]/g, '')) : price;
  return value && Number.isFinite(value) && value > 0 ? value : null;
}

export function priceStatus(
  price: string | number | null | undefined,
  hint: PriceHint | null,
): PriceStatus {
  const value = positiveAmount(price);
  if (value === null || !hint?.available || !hint.typical_price) return 'unknown';
  const { typical_price, low_factor = 0, high_factor = Number.POSITIVE_INFINITY } = hint;
  if (value < typical_price * low_factor) return 'low';
  return value > typical_price * high_factor ? 'high' : 'ok';
}

/** Never keeps anybody from saving. */
export function priceStatusText(status: PriceStatus): string {
  if (status === 'low') {
    return t(
      'أقل بكثير من المعتاد. تأكد أنه لا ينقصه صفر. يمكنك الحفظ على أي حال.',
      'Far below the usual price. Check it is not missing a zero. You can still save it.',
    );
  }
  if (status === 'high') {
    return t(
      'أعلى بكثير من المعتاد. تأكد أنه لا يحوي صفراً زائداً. يمكنك الحفظ على أي حال.',
      'Far above the usual price. Check it has no extra zero. You can still save it.',
    );
  }
  return '';
}

/** What the server remarks about a project that it saved all the same. */
export function warningTexts(warnings: unknown): string[] {
  if (!Array.isArray(warnings)) return [];
  return (warnings as ({ message_ar?: unknown; message_en?: unknown } | null)[])
    .map((warning) => t(warning?.message_ar, warning?.message_en))
    .filter((text): text is string => typeof text === 'string' && text.trim() !== '');
}

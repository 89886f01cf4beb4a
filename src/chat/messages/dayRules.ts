import type { Message } from '@/core/records/messages';
import { isAr, t } from '@/core/words';

const DAY_MS = 86_400_000;

const formats = new Map<boolean, Intl.DateTimeFormat>();

function dateFormat(withYear: boolean): Intl.DateTimeFormat {
  let format = formats.get(withYear);
  if (!format) {
    format = new Intl.DateTimeFormat(isAr ? 'ar-IQ' : 'en-US', {
      weekday: 'short',
      month: 'short',
      day: 'numeric',
      ...(withYear && { year: 'numeric' }),
    });
    formats.set(withYear, format);
  }
  return format;
}

/** The start of a moment's day on this phone's calendar; NaN for an unreadable date. */
function midnight(moment: string | number): number {
  return new Date(moment).setHours(0, 0, 0, 0);
}

/** Whole calendar days; null for an unreadable date. */
export function daysAgo(iso: string, now: number): number | null {
  // Rounded, as a day has 23 or 25 hours when the clocks change.
  const days = Math.round((midnight(now) - midnight(iso)) / DAY_MS);
  return Number.isNaN(days) ? null : days;
}

export function dayLabel(iso: string, now: number): string {
  const days = daysAgo(iso, now);
  if (days === null) return '';
  if (days === 0) return t('اليوم', 'Today');
  if (days === 1) return t('أمس', 'Yesterday');
  const date = new Date(iso);
  return dateFormat(date.getFullYear() !== new Date(now).getFullYear()).format(date);
}

/** The ids of the rows that begin a day; rows are in the order in which they are shown. */
export function dayStartIds(rows: readonly Pick<Message, 'id' | 'created_at'>[]): Set<string> {
  const ids = new Set<string>();
  let day: number | undefined;
  for (const { id, created_at } of rows) {
    const start = midnight(created_at);
    if (Number.isNaN(start) || start === day) continue;
    ids.add(id);
    day = start;
  }
  return ids;
}

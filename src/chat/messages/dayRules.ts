import { dateFormat } from '@/core/dates';
import type { Message } from '@/core/records/messages';
import { t } from '@/core/words';

const DAY_MS = 86_400_000;

const DAY = { weekday: 'short', month: 'short', day: 'numeric' } as const;
const day = dateFormat(DAY);
const dayWithYear = dateFormat({ ...DAY, year: 'numeric' });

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
  const isThisYear = new Date(iso).getFullYear() === new Date(now).getFullYear();
  return isThisYear ? day(iso) : dayWithYear(iso);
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

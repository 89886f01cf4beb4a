import { baghdadFormat } from '@/core/dates';
import { AR_UNITS, arabicCount, t } from '@/core/words';

const MINUTE_MS = 60_000;
const MINUTES_PER_HOUR = 60;
const HOURS_PER_DAY = 24;
/** From this age on a row shows its calendar date. */
const RELATIVE_DAYS = 30;

type Unit = 'minute' | 'hour' | 'day';

function ago(count: number, unit: Unit, spoken: boolean): string {
  const english = spoken ? ` ${unit}${count === 1 ? '' : 's'}` : unit[0];
  return t(`منذ ${arabicCount(count, AR_UNITS[unit])}`, `${count}${english} ago`);
}

/** "Jun 5, 2027" by Baghdad's calendar; empty for what is no date. */
export const formatDay = baghdadFormat({ year: 'numeric', month: 'short', day: 'numeric' });

/** `spoken` for a screen reader, which takes "38m" for a length. */
export function formatRelativeDate(
  iso: string | null | undefined,
  now: number,
  spoken = false,
): string {
  const date = new Date(iso ?? '');
  if (Number.isNaN(date.getTime())) return '';

  const minutes = Math.floor((now - date.getTime()) / MINUTE_MS);
  if (minutes < 1) return t('الآن', 'just now');
  if (minutes < MINUTES_PER_HOUR) return ago(minutes, 'minute', spoken);
  const hours = Math.floor(minutes / MINUTES_PER_HOUR);
  if (hours < HOURS_PER_DAY) return ago(hours, 'hour', spoken);
  const days = Math.floor(hours / HOURS_PER_DAY);
  return days < RELATIVE_DAYS ? ago(days, 'day', spoken) : formatDay(iso);
}

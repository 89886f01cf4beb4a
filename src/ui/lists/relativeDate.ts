import { AR_UNITS, arabicCount, type CountedNoun, isAr, t } from '@/core/words';

const MINUTE_MS = 60_000;
const MINUTES_PER_HOUR = 60;
const HOURS_PER_DAY = 24;
/** From this age on a row shows its calendar date. */
const RELATIVE_DAYS = 30;

let calendarDate: Intl.DateTimeFormat | undefined;

function ago(count: number, noun: CountedNoun, englishUnit: string): string {
  return t(`منذ ${arabicCount(count, noun)}`, `${count}${englishUnit} ago`);
}

/** "Jun 5, 2027" by Baghdad's calendar; empty for what is no date. */
export function formatDay(iso: string | null | undefined): string {
  const date = new Date(iso ?? '');
  if (Number.isNaN(date.getTime())) return '';
  calendarDate ??= new Intl.DateTimeFormat(isAr ? 'ar-IQ' : 'en-US', {
    year: 'numeric',
    month: 'short',
    day: 'numeric',
    timeZone: 'Asia/Baghdad',
  });
  return calendarDate.format(date);
}

export function formatRelativeDate(iso: string | null | undefined, now: number): string {
  const date = new Date(iso ?? '');
  if (Number.isNaN(date.getTime())) return '';

  const minutes = Math.floor((now - date.getTime()) / MINUTE_MS);
  if (minutes < 1) return t('الآن', 'just now');
  if (minutes < MINUTES_PER_HOUR) return ago(minutes, AR_UNITS.minute, 'm');
  const hours = Math.floor(minutes / MINUTES_PER_HOUR);
  if (hours < HOURS_PER_DAY) return ago(hours, AR_UNITS.hour, 'h');
  const days = Math.floor(hours / HOURS_PER_DAY);
  return days < RELATIVE_DAYS ? ago(days, AR_UNITS.day, 'd') : formatDay(iso);
}

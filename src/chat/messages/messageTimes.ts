import { isAr } from '@/core/words';

let clock: Intl.DateTimeFormat | undefined;

/** Hour and minute on a 12-hour clock; empty for an unreadable date. */
export function formatTime(iso: string): string {
  const date = new Date(iso);
  if (Number.isNaN(date.getTime())) return '';
  clock ??= new Intl.DateTimeFormat(isAr ? 'ar-IQ' : 'en-US', {
    hour: 'numeric',
    minute: '2-digit',
    hour12: true,
  });
  return clock.format(date);
}

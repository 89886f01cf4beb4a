import { isAr } from '@/core/words';

let format: Intl.DateTimeFormat | undefined;

/** Day and hour in Baghdad, so that both sides read the same; `time` in milliseconds. */
export function disputeMoment(time: number): string {
  format ??= new Intl.DateTimeFormat(isAr ? 'ar-IQ' : 'en-GB', {
    day: 'numeric',
    month: 'short',
    hour: '2-digit',
    minute: '2-digit',
    timeZone: 'Asia/Baghdad',
  });
  return format.format(time);
}

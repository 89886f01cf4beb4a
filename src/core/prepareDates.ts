import { isAr } from './words';

/** The very first date takes the system some frames, whatever its form; all later ones take none. */
export function prepareDates(): void {
  new Intl.DateTimeFormat(isAr ? 'ar-IQ' : 'en-US', {
    month: 'short',
    timeZone: 'Asia/Baghdad',
  }).format(0);
}

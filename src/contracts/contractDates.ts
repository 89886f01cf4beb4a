import { isAr } from '@/core/words';

// Baghdad's days, so that both sides read the same one.
const formats = new Map<'short' | 'long', Intl.DateTimeFormat>();

function format(month: 'short' | 'long', time: string | null | undefined): string {
  const date = new Date(time ?? '');
  if (Number.isNaN(date.getTime())) return '';
  let known = formats.get(month);
  if (!known) {
    known = new Intl.DateTimeFormat(isAr ? 'ar-IQ' : 'en-US', {
      year: 'numeric',
      month,
      day: 'numeric',
      timeZone: 'Asia/Baghdad',
    });
    formats.set(month, known);
  }
  return known.format(date);
}

/** "Mar 14, 2027"; empty for what is no date. */
export const fmtDate = (time: string | null | undefined): string => format('short', time);

/** "March 14, 2027" */
export const fmtAutoRelease = (time: string | null | undefined): string => format('long', time);

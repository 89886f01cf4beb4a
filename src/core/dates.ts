import { isAr } from './words';

const BAGHDAD = 'Asia/Baghdad';
/** "09:11 ص" must not break before its last letter. */
const BEFORE_HALF_OF_DAY = /\s(?=(?:[صم]|[AP]M)$)/;

type Time = string | number | Date | null | undefined;

/**
 * A way to write dates: `const day = dateFormat({ month: 'short', day: 'numeric' }, 'en-GB')`. Empty
 * for what is no date. The system takes long to get one ready: it is made with the first date.
 */
export function dateFormat(
  fields: Intl.DateTimeFormatOptions,
  english: 'en-US' | 'en-GB' = 'en-US',
): (time: Time, ar?: boolean) => string {
  const formats = new Map<boolean, Intl.DateTimeFormat>();
  return (time, ar = isAr) => {
    const date = new Date(time ?? '');
    if (Number.isNaN(date.getTime())) return '';
    const format = formats.get(ar) ?? makeFormat(ar ? 'ar-IQ' : english, fields);
    formats.set(ar, format);
    return format.format(date).replace(BEFORE_HALF_OF_DAY, '\u00A0');
  };
}

function makeFormat(locale: string, fields: Intl.DateTimeFormatOptions): Intl.DateTimeFormat {
  try {
    return new Intl.DateTimeFormat(locale, fields);
  } catch {
    // This phone doesn't know the zone.
    return new Intl.DateTimeFormat(locale, { ...fields, timeZone: undefined });
  }
}

/** The same by Baghdad's clock, so that both sides read the same day. */
export const baghdadFormat: typeof dateFormat = (fields, english) =>
  dateFormat({ ...fields, timeZone: BAGHDAD }, english);

/** The very first date takes the system some frames, whatever its form; all later ones take none. */
export const prepareDates = () => void baghdadFormat({ month: 'short' })(0);

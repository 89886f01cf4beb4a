/** Baghdad keeps the same time all year. */
const AHEAD_OF_UTC_MS = 3 * 60 * 60 * 1000;

const MONTHS_AR = [
  'كانون الثاني',
  'شباط',
  'آذار',
  'نيسان',
  'أيار',
  'حزيران',
  'تموز',
  'آب',
  'أيلول',
  'تشرين الأول',
  'تشرين الثاني',
  'كانون الأول',
];
const MONTHS_EN = 'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(' ');

const twoDigits = (value: number) => String(value).padStart(2, '0');

const arabicDigits = (text: string) =>
  text.replace(/\d/g, (digit) => '٠١٢٣٤٥٦٧٨٩'.charAt(Number(digit)));

/** "5 Jun, 12:05", the same on every phone; empty for what is no time. */
export function baghdadDateTime(time: string | Date | null | undefined, ar: boolean): string {
  const there = new Date(new Date(time ?? '').getTime() + AHEAD_OF_UTC_MS);
  if (Number.isNaN(there.getTime())) return '';
  const [day, month] = [there.getUTCDate(), there.getUTCMonth()];
  const clock = `${twoDigits(there.getUTCHours())}:${twoDigits(there.getUTCMinutes())}`;
  return ar
    ? arabicDigits(`${day} ${MONTHS_AR[month]}، ${clock}`)
    : `${day} ${MONTHS_EN[month]}, ${clock}`;
}

export function arDays(days: number): string {
  if (days === 1) return 'يوم واحد';
  if (days === 2) return 'يومان';
  return arabicDigits(`${days} ${days >= 3 && days <= 10 ? 'أيام' : 'يوماً'}`);
}

export function enDays(days: number): string {
  return days === 1 ? '1 day' : `${days} days`;
}

import { formatLastSeen, presenceLabel } from './presenceWords';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const at = (...[year, month, day, hour = 0, minute = 0]: number[]) =>
  new Date(year ?? 0, (month ?? 1) - 1, day, hour, minute).getTime();
const NOON = at(2026, 5, 20, 12);

test.each([
  [NOON, -MINUTE, 'just now', 'الآن'],
  [NOON, 59_000, 'just now', 'الآن'],
  [NOON, 2 * MINUTE, '2 min ago', 'منذ دقيقتين'],
  [NOON, 59 * MINUTE, '59 min ago', 'منذ ٥٩ دقيقة'],
  [NOON, HOUR, '1 hour ago', 'منذ ساعة'],
  [NOON, 20 * HOUR, '20 hours ago', 'منذ ٢٠ ساعة'],
  [NOON, 24 * HOUR, 'yesterday', 'أمس'],
  [at(2026, 5, 20, 8), 40 * HOUR, '2 days ago', 'منذ يومين'],
  [at(2026, 5, 20, 0, 30), 25.5 * HOUR, '2 days ago', 'منذ يومين'],
  [at(2026, 1, 3, 12), 7 * 24 * HOUR, '7 days ago', 'منذ ٧ أيام'],
  [NOON, 8 * 24 * HOUR, 'May 12', '١٢ أيار'],
  [at(2026, 1, 3, 12), 8 * 24 * HOUR, 'Dec 26, 2025', '٢٦ كانون الأول ٢٠٢٥'],
])('at %d, %d ms later', (now, age, english, arabic) => {
  const lastSeen = new Date(now - age).toISOString();
  expect(formatLastSeen(lastSeen, now, false)).toBe(english);
  expect(formatLastSeen(lastSeen, now, true)).toBe(arabic);
});

test.each([
  [{ online: true, lastSeenAt: new Date(NOON - HOUR).toISOString() }, 'Online now'],
  [{ online: false, lastSeenAt: new Date(NOON - HOUR).toISOString() }, 'Last seen 1 hour ago'],
  [{ online: false, lastSeenAt: null }, null],
  [{ online: false, lastSeenAt: 'some day' }, null],
  [undefined, null],
])('%j reads %s', (presence, label) => {
  expect(presenceLabel(presence, NOON, false)).toBe(label);
});

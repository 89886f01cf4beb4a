const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

const NOW = Date.parse('2026-05-20T12:00:00Z');

test.each([
  [-5 * MINUTE, 'just now', 'الآن'],
  [59_000, 'just now', 'الآن'],
  [MINUTE, '1m ago', 'منذ دقيقة'],
  [2 * MINUTE, '2m ago', 'منذ دقيقتين'],
  [59 * MINUTE, '59m ago', 'منذ ٥٩ دقيقة'],
  [HOUR, '1h ago', 'منذ ساعة'],
  [5 * HOUR, '5h ago', 'منذ ٥ ساعات'],
  [29 * DAY, '29d ago', 'منذ ٢٩ يوم'],
  [30 * DAY, 'Apr 20, 2026', '٢٠ نيسان ٢٠٢٦'],
])('%s ms ago', (age, english, arabic) => {
  const iso = new Date(NOW - age).toISOString();
  for (const isRtl of [false, true]) {
    jest.isolateModules(() => {
      jest.doMock('@/device/direction', () => ({ isRtl }));
      const { formatRelativeDate } = require('./relativeDate') as typeof import('./relativeDate');
      expect(formatRelativeDate(iso, NOW)).toBe(isRtl ? arabic : english);
      expect(formatRelativeDate('yesterday', NOW)).toBe('');
    });
  }
});

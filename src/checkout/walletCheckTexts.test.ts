import { formatPayBy, holdLabel } from './walletCheckTexts';

test.each([
  [0, '1 hour', 'ساعة واحدة'],
  [90, '2 hours', 'ساعتين'],
  [5 * 60, '5 hours', '٥ ساعات'],
  [12 * 60, '12 hours', '١٢ ساعة'],
  [24 * 60, '24 hours', '٢٤ ساعة'],
  [48 * 60, '2 days', 'يومين'],
  [50 * 60, '50 hours', '٥٠ ساعة'],
  [72 * 60, '3 days', '٣ أيام'],
])('%i minutes are %s', (minutes, english, arabic) => {
  expect(holdLabel(minutes, false)).toBe(english);
  expect(holdLabel(minutes, true)).toBe(arabic);
});

test("the time to pay is Baghdad's", () => {
  expect(formatPayBy('2026-03-01T22:05:00Z', false)).toMatch(/^2 March\D+01:05$/);
  expect(formatPayBy('2026-03-01T22:05:00Z', true)).toMatch(/^٢ آذار/);
  expect(formatPayBy('soon', false)).toBe('soon');
});

import type { CustomOffer } from '@/core/records/messages';
import { offerExpiredOnLine, offerTimeLeftLine, withLiveOfferStatus } from './offerRules';

const NOW = Date.parse('2026-03-08T10:00:00Z');
const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const inMs = (ms: number) => new Date(NOW + ms).toISOString();

test.each([
  ['pending', inMs(0), 'expired'],
  ['pending', inMs(1), 'pending'],
  ['pending', undefined, 'pending'],
  ['pending', 'soon', 'pending'],
  ['accepted', inMs(-1), 'accepted'],
] as const)('a stored %s that ends %s is %s now', (status, expires_at, expected) => {
  const offer = { status, expires_at } as CustomOffer;
  const live = withLiveOfferStatus(offer, NOW);
  expect(live.status).toBe(expected);
  expect(live === offer).toBe(status === expected);
});

test.each([
  [59_000, 'Expires in 1 minute', 'ينتهي خلال دقيقة'],
  [HOUR, 'Expires in 1 hour', 'ينتهي خلال ساعة'],
  [24 * HOUR - MINUTE, 'Expires in 23 hours', 'ينتهي خلال ٢٣ ساعة'],
  [48 * HOUR, 'Expires in 2 days', 'ينتهي خلال يومين'],
  [7 * 24 * HOUR - MINUTE, 'Expires in 7 days', 'ينتهي خلال ٧ أيام'],
  [7 * 24 * HOUR - 2 * HOUR, 'Expires in 6 days', 'ينتهي خلال ٦ أيام'],
  [0, null, null],
])('%d ms before the end', (left, english, arabic) => {
  const line = (ar: boolean) => offerTimeLeftLine(inMs(left), NOW, ar);
  expect([line(false), line(true)]).toEqual([english, arabic]);
});

test('the day of the end is that of Baghdad', () => {
  expect(offerExpiredOnLine('2026-03-08T22:00:00Z', false)).toBe('Expired on 9 March 2026');
  expect(offerExpiredOnLine('soon', false)).toBeNull();
});
